/*
 * Fills a general dialog from one DTParams and reports the answer. A button runs its own action
 * and then closes the window; closing in turn hands the state of the choice to onClose.
 */
#include "game/ui/dialogs/UIDialogTipsController.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

void UIDialogTipsController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Txt_Title = content->GetText("Txt_Title");
    RText_Data = content->GetText("RText_Data");
    List_Context = content->GetList("List_Context");
    if (List_Context) {
        // The text sits inside a list so that it can scroll. The single item must exist before
        // Txt_content can be looked up in it.
        List_Context->SetNumItems(1);
        Txt_content = List_Context->GetChildAt(0).As<UiComponent>()->GetText("Txt_content");
    }
    // The component and the text inside it bear the same name.
    if (const Ref<UiComponent> warning = content->GetCom("Txt_Warning")) Txt_Warning = warning->GetText("Txt_Warning");
    Btn_Select = content->GetButton("Btn_Select");
    Btn_OK = content->GetButton("Btn_OK");
    Btn_Cancel = content->GetButton("Btn_Cancel");
}

void UIDialogTipsController::AddEvent() {
    ListenClick<&UIDialogTipsController::OnOk>(Btn_OK);
    ListenClick<&UIDialogTipsController::OnCancel>(Btn_Cancel);
}

void UIDialogTipsController::SetText() { SetPart(RText_Data, LanguageHelper::GetLanguage(302327)); }

void UIDialogTipsController::UpdatePanel(bool isOpen) {
    // Any other update would undo the player's choice, which is reset further down.
    if (!isOpen) return;
    constexpr int notice = 110007;
    ContentPane()->SetPage("showWarning", _params.showWarning);
    ContentPane()->SetPage("showUserChiose", _params.showUserChiose);
    ContentPane()->SetPage("showBtns", _params.showBtns);
    SetPart(Txt_Title, _params.title.empty() ? LanguageHelper::GetLanguage(notice) : _params.title);
    SetPart(Txt_content, _params.content);
    SetPart(Txt_Warning, _params.Warning);
    // Clears what an earlier dialog left selected. A preset by SetUserChiose therefore counts only
    // after this.
    SetUserChiose(false);
    if (!List_Context) return;
    List_Context->ResizeToFit();
    // The text is already set, so the fitted height is that of the new content: 60 becomes 100,
    // 200 stays, 900 becomes 350 and scrolls.
    List_Context->SetHeight(std::clamp(List_Context->Height(), MinHeight, MaxHeight));
    List_Context->ScrollTop();
}

void UIDialogTipsController::SetUserChiose(bool value) {
    if (Btn_Select) Btn_Select->SetSelected(value);
}

void UIDialogTipsController::Answer(const std::function<void()>& action) {
    if (action) Guarded(action);
    ClosePanel();
}

void UIDialogTipsController::DoClosePanel_Derive() {
    // Taken out before it is called, so closing again from inside it does not run it twice.
    const auto onClose = std::exchange(_params.onClose, {});
    // A choice that was not offered counts as not selected, whatever the button's state.
    if (onClose) onClose(_params.showUserChiose && Btn_Select && Btn_Select->IsSelected());
}

} // namespace Morvell
