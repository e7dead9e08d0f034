/*
 * Extends the base message box with a list of awards; each override runs the base's part first,
 * then adds the list's.
 */
#include "game/ui/dialogs/UIPopItemWindowController.h"

namespace Morvell {

void UIPopItemWindowController::GetAllComponent() {
    UIPopBase::GetAllComponent();
    _awards = std::make_unique<List_Awards>(ContentPane());
}

void UIPopItemWindowController::OpenPanel_Derive() {
    UIPopBase::OpenPanel_Derive();
    SetTitlEAndContent(windowTask.Title, windowTask.Content);
    _awards->SetData(windowTask.ItemDatas);
}

} // namespace Morvell
