/*
 * Shows the pause window with a layout that depends on the battle type, and handles going on,
 * giving up and muting the music. On opening, the battle type is turned into a page, the page
 * selects the layout in the loader, and the loader is then filled and measured. Leaving goes
 * through a question in a second window; only its OK button ends the battle. Both ways out close
 * the window and resume the board, because the board stands still while the window is open.
 */
#include "game/battle/windows/UIPauseController.h"

#include "engine/ui/UiTransition.h"
#include "game/app/root/SceneServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/core/BoardControl.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/windows/SkillLists.h"
#include "game/config/rows/ChapterRows.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {

/// The pages of "ComType": the layouts Com_PauseContent_0 to _3.
enum class PausePage { Skills, SkillsAndBuffs, Tower, Turret };

// Battles not named here depend on the chapter: one with a non-empty ShowBuffId gets
// SkillsAndBuffs (page 1), while a chapter without buffs, or no chapter at all, gets Skills (page
// 0). The result is used as a page index, so the order of PausePage has to follow the layouts.
PausePage PausePageOf(BattleType battleType) {
    switch (battleType) {
    case BattleType::ChallengeDay:
    case BattleType::Activity_ElementArena:
        return PausePage::SkillsAndBuffs;
    case BattleType::Activity_Gagoda:
        return PausePage::Tower;
    case BattleType::ShootBall:
        return PausePage::Turret;
    default:
        const ChapterConfig* chapter = LevelService::Instance().ChapterConfig;
        return chapter && !chapter->ShowBuffId.empty() ? PausePage::SkillsAndBuffs : PausePage::Skills;
    }
}

// Each early return comes before the lookup of children that the remaining pages need. Turret
// fills nothing, Skills stops after the taken skills, and both SkillsAndBuffs and Tower go on to
// the battle's buffs.
void FillPausePage(PausePage page, const Ref<UiComponent>& content) {
    constexpr int skills = 110006, skillsTaken = 302154;
    constexpr float towerItemSize = 115;
    if (page == PausePage::Turret) return;
    const Com_PauseShowSkill taken(content->GetCom("Com_PauseShowSkill"));
    if (page == PausePage::Tower) {
        taken.ShowTaken(skillsTaken, towerItemSize);
        Com_PauseShowSkill(content->GetCom("Com_PagodaShowSkill")).ShowTowerSkills();
    } else {
        taken.ShowTaken(skills);
    }
    if (page == PausePage::Skills) return;
    const Com_BattleBuffs buffs(content->GetCom("Com_BattleBuffs"));
    // The answer of ShowCurrent decides whether the buff block is seen at all, so the block is
    // filled and shown or hidden in one step.
    buffs.Com->SetVisible(buffs.ShowCurrent());
}

} // namespace

void UIPauseController::GetAllComponent() {
    Btn_Continue = ContentPane()->GetButton("Btn_Continue");
    Btn_Home = ContentPane()->GetButton("Btn_Home");
    Btn_Sound = ContentPane()->GetButton("Btn_Sound");
    Loader_Content = ContentPane()->GetLoader("Loader_Content");
}

void UIPauseController::SetText() {
    constexpr int pause = 110005;
    ContentPane()->GetText("Text_Pause")->SetText(LanguageHelper::GetLanguage(pause));
}

void UIPauseController::AddEvent() {
    ListenClick<&UIPauseController::OnClickBtn_Continue>(Btn_Continue);
    ListenClick<&UIPauseController::OnClickBtn_Home>(Btn_Home);
    ListenClick<&UIPauseController::OnClickBtn_Sound>(Btn_Sound);
}

void UIPauseController::OpenPanel_Derive() {
    const PausePage page = PausePageOf(BattleServices::Instance().NowBattleType());
    ContentPane()->SetPage("ComType", static_cast<int>(page));
    // The order matters: the page is chosen first, then its content is filled, and only then is
    // the loader given the content's height, so that the height belongs to the filled lists.
    FillPausePage(page, Loader_Content->Component());
    Loader_Content->SetHeight(Loader_Content->Component()->Height());
    Btn_Sound->SetPage("IsMute", AudioServices::Instance().IsBGMMute());
    ContentPane()->GetTransition("Enter")->Play();
}

void UIPauseController::OnClickBtn_Continue() {
    BoardControl::GameResume();
    ClosePanel();
    TrackCustom::GameContinueTrack();
}

void UIPauseController::OnClickBtn_Home() { Question().OpenUI(); }

/// The battle may end under the question: then there is nothing to give up any more.
void UIPauseController::DoClosePanel_Derive() {
    // Without this the question would stay up after its window has gone, and its OK button would
    // still offer to give up.
    if (Question().IsOnScreen()) UIServices::Instance().CloseWindow(UiEnum::Panel_PopWindow);
}

// Builds a new task on every call. The home button uses it to open the question and the closing
// uses it to find out whether it is on screen, so both work from the same texts. A Creation battle
// has its own wording for leaving.
PopWindowTask UIPauseController::Question() {
    constexpr int title = 110004, leaveBattle = 110003, leaveLevel = 302469, ok = 110001, no = 110002;
    const bool isCreation = BattleServices::Instance().NowBattleType() == BattleType::Creation;
    return PopWindowTask::Create(LanguageHelper::GetLanguage(title),
                                 LanguageHelper::GetLanguage(isCreation ? leaveLevel : leaveBattle))
        .SetBtnOk(Guard([this] { GiveUp(); }), ok)
        .SetBtnNo(no);
}

// The board is resumed before the way back to the main screen starts, as nothing later in this
// method would lift the pause.
void UIPauseController::GiveUp() {
    ClosePanel();
    BoardControl::GameResume();
    SceneFlow::BackMain(MainMenuType::Home);
    TrackCustom::ReportGameQuitTrack();
}

void UIPauseController::OnClickBtn_Sound() {
    AudioServices::Instance().ChangeBGMute();
    // The page is read back from the audio service after the switch, as in the opening, so the
    // button keeps no state of its own that could drift.
    Btn_Sound->SetPage("IsMute", AudioServices::Instance().IsBGMMute());
}

} // namespace Morvell
