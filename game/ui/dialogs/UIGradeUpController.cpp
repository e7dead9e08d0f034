/*
 * Presents a newly reached level and reveals its rewards. SetValues stores the rewards; opening
 * plays a sound, hides the close button and starts the reveal, through the opening effect's hook
 * or directly where there is no effect. The reveal's callback brings the button back, so the two
 * sides share its visibility.
 */
#include "game/ui/dialogs/UIGradeUpController.h"

#include "engine/ui/UiTransition.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

void UIGradeUpController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    if (const Ref<UiComponent> title = content->GetCom("Com_Title")) {
        TextTitle = title->GetText("TextTitle");
        Text_Title = title->GetText("Text_Title");
    }
    if (const Ref<UiComponent> level = content->GetCom("RoleLevelMeg")) Text_Grade = level->GetText("Text_Grade");
    TextAwardTitle = content->GetText("TextAwardTitle");
    // The callback undoes the hiding in OpenPanel_Derive.
    _reveal.emplace(content->GetList("List_Awards"), 140.0f, [this] {
        if (Btn_Close) Btn_Close->SetVisible(true);
    });
    // With an effect, its SetAward hook sets the moment at which the rewards start.
    if (OpenEffect) OpenEffect->SetHook("SetAward", [this] { _reveal->Show(_awards); });
}

void UIGradeUpController::SetValues(const Values& values) { _awards = Arg<std::vector<ItemData>>(values, 0); }

void UIGradeUpController::SetText() {
    const int level = PlayerDataServices::Instance().PlayerLevel;
    SetPart(Text_Title, LanguageHelper::GetLanguage(110135));
    SetPart(TextTitle, LanguageHelper::GetLanguageFormat(110189, {level}));
    SetPart(Text_Grade, std::to_string(level));
    SetPart(Btn_Close, LanguageHelper::GetLanguage(110055));
    SetPart(TextAwardTitle, LanguageHelper::GetLanguage(110054));
}

void UIGradeUpController::OpenPanel_Derive() {
    constexpr int LevelUp = 11003;
    AudioServices::Instance().Play2DSound(LevelUp);
    if (Btn_Close) Btn_Close->SetVisible(false);
    // Skipped when there is an effect, or the reveal would be started here and again by the hook.
    if (!OpenEffect) _reveal->Show(_awards);
}

void UIGradeUpController::DoClosePanel_Derive() {
    _reveal->Fly();
    _reveal->Clear();
}

} // namespace Morvell
