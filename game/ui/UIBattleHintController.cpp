/*
 * Shows a notice that takes no touches while its ShowOtherTime transition plays, and closes the
 * window when that ends, or at once if the layout has no such transition.
 */
#include "game/ui/UIBattleHintController.h"

#include "engine/ui/UiTransition.h"
#include "game/app/texts/LanguageHelper.h"

namespace Morvell {

void UIBattleHintController::OpenPanel_Derive() {
    constexpr int extraShot = 302044;
    ContentPane()->SetTouchable(false);
    if (const Ref<UiComponent> sign = ContentPane()->GetCom("Com_OtherTime"))
        if (const Ref<UiText> text = sign->GetText("Text_Title")) text->SetText(LanguageHelper::GetLanguage(extraShot));
    const Ref<UiTransition> show = ContentPane()->GetTransition("ShowOtherTime");
    if (show)
        show->Play(Guard([this] { ClosePanel(); }));
    else
        ClosePanel();
}

// UIServices keeps the window object, so the pane is made touchable again.
void UIBattleHintController::DoClosePanel_Derive() { ContentPane()->SetTouchable(true); }

} // namespace Morvell
