/*
 * Fills three announcement windows, plays the arrival sounds and closes each window from the end
 * of a transition. The warning closes when its one transition has run. The two arrival windows
 * share an opening routine that plays a transition in, waits, and plays it back; the boss's window
 * replaces the content step of that routine and sets a title of its own.
 */
#include "game/battle/windows/Banners.h"

#include "engine/ui/UiTransition.h"
#include "game/activities/chart/MonsterChartServices.h"
#include "game/app/RoutineHelper.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/monsters/Monster.h"
#include "game/config/rows/MonsterRows.h"
#include "game/ui/UiKitHelper.h"

namespace Morvell {

void UIBossComeFutureController::SetText() {
    ContentPane()->GetText("Txt_Title")->SetText(LanguageHelper::GetLanguage(TextID));
}

void UIBossComeFutureController::OpenPanel_Derive() {
    ContentPane()->GetTransition("ShowEff")->Play(Guard([this] { ClosePanel(); }));
}

// The config is kept and not the monster. A null monster leaves _config null, and Describe then
// leaves texts and icon as they are.
void UIMonsterComeStageController::SetValues(const Values& values) {
    const Monster* monster = Arg<Monster*>(values, 0);
    _config = monster ? monster->Config : nullptr;
}

void UIMonsterComeStageController::OpenPanel_Derive() {
    constexpr float seconds = 3;
    constexpr int arrivalSound = 11020;
    const Ref<UiTransition> inoutAnim = ContentPane()->GetTransition("inoutAnim");
    inoutAnim->Play();
    // The three seconds count from the start of the entry, not from its end; the closing then
    // waits for the reversed transition.
    RoutineHelper::DelayToDo(Opening(), seconds,
                             [this, inoutAnim] { inoutAnim->PlayReverse(Guard([this] { ClosePanel(); })); });
    OnSetContent();
    AudioServices::Instance().Play2DSound(arrivalSound);
}

void UIMonsterComeStageController::OnSetContent() {
    Describe();
    ContentPane()->SetPage("IsNew", _config && MonsterChartServices::MeetMonster(*_config));
}

void UIMonsterComeStageController::Describe() const {
    if (!_config) return;
    ContentPane()->GetText("Txt_Name")->SetText(LanguageHelper::GetLanguage(_config->NameID));
    ContentPane()->GetText("Txt_Desc")->SetText(LanguageHelper::GetLanguage(_config->MonsterDesc));
    ContentPane()->GetLoader("Loader_Icon")->SetUrl(UiKitHelper::GetMosnterIcon(_config->Icon));
}

void UIBossComeStageController::SetText() {
    constexpr int bossHasCome = 130107;
    ContentPane()->GetText("TextTitel")->SetText(LanguageHelper::GetLanguage(bossHasCome));
}

// Runs in place of the base step, so a boss neither asks MeetMonster nor sets the page "IsNew".
// The arrival sound of OpenPanel_Derive still follows this one.
void UIBossComeStageController::OnSetContent() {
    constexpr int bossSound = 13003;
    Describe();
    AudioServices::Instance().Play2DSound(bossSound);
}

} // namespace Morvell
