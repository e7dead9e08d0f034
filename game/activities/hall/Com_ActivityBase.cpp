/*
 * Shows one activity in the hall and leads the player from its button into a battle or a window.
 * SetData keeps a pointer to the activity's data, fills in what depends on the config and ends in
 * Refresh, which redraws what changes with time. A press ends in OnClickBtn_Start: modes with a
 * window open it, the others must pass CanJoinBattle before StartBattle sends the request, and the
 * battle begins in the reply. These methods read Activity without a test, so SetData has to come
 * first and the data has to outlive its use here.
 */
#include "game/activities/hall/Com_ActivityBase.h"

#include "engine/base/Log.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/activities/hall/Com_RankGrad.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/root/BattleRoads.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/ConfigService.h"
#include "game/config/SharedSettings.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ArenaRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/FunctionRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/creation/levels/CreationServer.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/modes/ranked/UIRankRoomController.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/net/requests/HallRequests.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
constexpr int NotOpenYet = 130109;

// Ids without a row are dropped, so the result can be shorter than the list and positions in the
// two need not agree.
std::vector<const ItemConfig*> ItemRowsOf(const std::vector<int>& ids) {
    std::vector<const ItemConfig*> rows;
    for (const int id : ids)
        if (const ItemConfig* row = ConfigService::Get<ItemConfig>(id)) rows.push_back(row);
    return rows;
}

// Tells the first condition only, even where the function has several. A needed level of 12 gives
// the level text with 12; a chapter condition names the chapter's Index, not its id. No row, no
// condition, another kind of condition or an unknown chapter gives the "not open yet" text.
std::string UnlockText(int functionId) {
    constexpr int afterChapter = 130186, atLevel = 130187;
    const FunctionConfig* function = ConfigService::Get<FunctionConfig>(functionId);
    if (!function || function->ConditionTypes.empty()) return LanguageHelper::GetLanguage(NotOpenYet);
    const auto type = static_cast<ConditionType>(function->ConditionTypes.front());
    const int value = function->ConditionArgs.at(0);
    if (type == ConditionType::RoleLevel) return LanguageHelper::GetLanguageFormat(atLevel, {value});
    const ChapterConfig* chapter = type == ConditionType::Chpater ? ConfigService::Get<ChapterConfig>(value) : nullptr;
    return chapter ? LanguageHelper::GetLanguageFormat(afterChapter, {chapter->Index})
                   : LanguageHelper::GetLanguage(NotOpenYet);
}

/// The challenge's factors on the monsters' health and attack. Above the easiest they grow with each chapter that the
/// player is ahead of his level.
Vec2 ScalesOfChallenge(const ChallengeDayConfig& challenge) {
    constexpr int growthSetting = 66;
    const auto* base = ConfigService::Get<ChallengeDayBaseDataConfig>(Player().PlayerLevel);
    // A level without a row of its own takes the last row, so the table needs at least one.
    if (!base) base = ConfigService::GetAll<ChallengeDayBaseDataConfig>().back();
    const auto difficulty = static_cast<std::size_t>(challenge.Difficulty);
    // Being behind the preset chapter counts as 0, so the factors never fall below the base. With
    // chapter 8 unlocked and 5 preset, the player is 3 ahead.
    const int ahead = difficulty == 0 ? 0 : std::max(0, Player().UnlockMaxChapterIndex - base->PresetChapter);
    // A setting of 10 and 3 chapters ahead give 1 + 30 / 100 = 1.3, so a base health factor of 2
    // becomes 2.6. The cast comes before the division to keep the fraction.
    return Vec2(base->BaseHp.at(difficulty), base->BaseATK.at(difficulty)) *
           (1 + static_cast<float>(SettingNumber(growthSetting) * ahead) / 100);
}

// Without a challenge the chapter comes from the activity's own data row, which must exist, as
// must the chapter's row. `baseChapterId` is handed on and plays no part in that choice.
void BeginActivityBattle(const ActivityConfig& row, const ChallengeDayConfig* challenge, int baseChapterId) {
    const int chapterId =
        challenge ? challenge->BeginChapterID : ConfigService::Get<ActivityDataConfig>(row.ConfigId)->ChapterId;
    // A challenge leaves the player's current chapter as it was; the other activities move it to
    // theirs.
    if (!challenge) Player().CurChapterID.SetValue(chapterId);
    // The two pairs of factors multiply: 1.5 from the activity and 1.3 from the challenge make
    // 1.95. Without a challenge the activity's own factors stay unchanged.
    const Vec2 scales = Vec2(row.BaseHpIndex, row.BaseATKIndex) * (challenge ? ScalesOfChallenge(*challenge) : Vec2(1));
    BattleRoads::BeginActivity(row.Id, row.BattleType, ConfigService::Get<ChapterConfig>(chapterId)->Index,
                               baseChapterId, scales.x, scales.y);
}

void OpenOverHall(UiEnum window, UiPackageEnum package = UiPackageEnum::Activity) {
    UIServices::Instance().OpenWindow(window, UiLayer::Middle, package);
}
} // namespace

Com_ActivityBase::Com_ActivityBase(const Ref<UiComponent>& component)
    : Com(component), btn_Start(component->GetCom("Btn_Start")), list_Awards(component, Vec2(80, 20)) {
    // The lambda calls a virtual method, so a derived entry's own answer to the press runs
    // although the handler is added here.
    btn_Start.Button->OnClick.Add(this, "start", [this](UiTouch&) { OnClickBtn_Start(); });
    Com->GetButton("Btn_Help")->OnClick.Add<&Com_ActivityBase::OnClickBtn_Help>(this);
}

ActivityType Com_ActivityBase::Type() const { return Activity->Config->ActivityType; }

void Com_ActivityBase::SetData(const ActivityDataBase& activity) {
    constexpr int start = 110034, enter = 301141, times = 110114, triesLeft = 110173, timeLeft = 130170,
                  seasonLeft = 301139;
    using enum ActivityType;
    Activity = &activity;
    const ActivityConfig& row = *activity.Config;
    // Must agree with the cases of OnClickBtn_Start: the types excluded here start a battle
    // straight from the hall. It decides the button's text, its price and whether it turns grey.
    const bool hasWindow = Type() != Reel && Type() != Cavern && Type() != Challenge;
    const bool isSeason = Type() == Rank || Type() == ElementArena;
    // Pages count from 0 and rows from 1, so the activity with Id 1 shows page 0.
    Com->SetPage("Com_Type", row.Id - 1);
    Com->SetPage("Com_JoinCount", row.Times > 0);
    Com->SetPage("ElementType", 0); // the list's items change places: this one may have been the arena's
    SetPart(Com->GetText("Txt_Name"), LanguageHelper::GetLanguage(row.ActivityName));
    SetPart(Com->GetText("Txt_Desc"), LanguageHelper::GetLanguage(row.ActivityDescribe));
    SetPart(Com->GetText("Txt_TimeTitle"), LanguageHelper::GetLanguage(isSeason ? seasonLeft : timeLeft));
    SetPart(Com->GetText("Text_HaveJoinCount"),
            LanguageHelper::GetLanguageFormat(triesLeft, {activity.HaveJoinCount()}));
    btn_Start.SetData(LanguageHelper::GetLanguage(hasWindow ? enter : start),
                      LanguageHelper::GetLanguageFormat(times, {row.NeedSP}), GoodsId::Energy);
    // The energy price shows only where this button itself starts the battle and the battle costs
    // something.
    btn_Start.SetBtnType(!hasWindow && row.NeedSP > 0 ? Btn_Start::ShowProp : Btn_Start::NoneProp);
    // A mode with a window stays lit with no tries left, since the press still opens the window.
    btn_Start.Button->SetGrayed(!hasWindow && activity.HaveJoinCount() < 1);
    if (Type() == ElementArena)
        ShowArenaSeason();
    else
        list_Awards.SetData(ItemRowsOf(row.ShowAwardItems));
    if (Type() == Rank && Player().NowRankConfig)
        Com_RankGrad(Com->GetCom("Com_RankGrad")).SetData(*Player().NowRankConfig);
    Refresh();
}

// Runs after SetData has written the config's name, because the season's name replaces it. With no
// season running the config's name stays.
void Com_ActivityBase::ShowArenaSeason() {
    const ElementSeasonConfig* season = ElementArenaServices::Instance().CurSeasonConfig;
    if (!season) return;
    SetPart(Com->GetText("Txt_Name"), LanguageHelper::GetLanguage(season->Name));
    Com->SetPage("ElementType", static_cast<int>(season->Element));
    list_Awards.SetData(ItemRowsOf(season->ShowAward));
}

// DoubleTime is the moment the bonus ends, in seconds: at 940 an end of 1000 leaves 60 to show,
// and at 1000 it is over. For other activities the page is set back to 0.
void Com_ActivityBase::ShowDoubleTime() {
    const std::int64_t left = ElementArenaServices::Instance().DoubleTime - TimeHelper::ClientNowSeconds();
    const bool isDouble = Type() == ActivityType::ElementArena && left > 0;
    Com->SetPage("IsDouble", isDouble);
    if (isDouble) SetPart(Com->GetText("Txt_DBTime"), TimeHelper::SencondToUI(left, UITextTimeType::T4));
}

void Com_ActivityBase::Refresh() {
    // The values are the page numbers of Com_State, so their order has to match the component's
    // pages.
    enum { Closed, Locked, Open };
    constexpr int opensIn = 130185;
    // The lock comes before the clock: an activity that is running but still locked shows as
    // Locked.
    const int state = Activity->IsLock() ? Locked : Activity->IsInActivityTime() ? Open : Closed;
    Com->SetPage("Com_State", state);
    SetPart(Com->GetText("Txt_Time"), Activity->RemainingTimeText());
    ShowDoubleTime();
    if (state == Locked) SetPart(Com->GetText("Text_LockTitle"), UnlockText(Activity->Config->FunctionId));
    // Closed and Locked share Text_LockTitle, each with its own words; only Closed goes on to show
    // the time until the opening.
    if (state != Closed) return;
    SetPart(Com->GetText("Text_LockTitle"), LanguageHelper::GetLanguage(opensIn));
    SetPart(Com->GetText("Text_LockTime"), Activity->OpenNeedTimeText());
}

bool Com_ActivityBase::HasEnergy() const {
    if (Player().HaveItemNum(GoodsId::Energy, Activity->Config->NeedSP)) return true;
    UIServices::Instance().ShowNoItem(static_cast<int>(GoodsId::Energy));
    return false;
}

// Tries are tested before energy, so a player who lacks both hears only about the tries.
bool Com_ActivityBase::CanJoinBattle() const {
    constexpr int noTriesLeft = 130175;
    if (Activity->HaveJoinCount() > 0) return HasEnergy();
    UIServices::Instance().ShowToast(noTriesLeft);
    return false;
}

void Com_ActivityBase::StartBattle() const {
    if (BattleServices::Instance().InBattle()) return LogWarning("战斗中点击进入活动");
    // The chosen difficulty is read before the request, so the battle in the reply uses the one
    // that was current at the press.
    const ChallengeDayConfig* challenge =
        Type() == ActivityType::Challenge ? Player().SelectChallengeDayConfig : nullptr;
    // The reply captures the config rows and not the entry, so it needs no living entry, but the
    // rows must still be loaded. The chapter it receives is passed on as the base chapter.
    ServerHelper::startChallengeDay(*Activity->Config, "", false, [row = Activity->Config, challenge](int chapterId) {
        // Counted for whichever activity starts here, not for the daily challenge alone.
        TaskService::Instance().AddTaskValue(TaskType::DayChallenge, 0, 1);
        BeginActivityBattle(*row, challenge, chapterId);
    });
}

void Com_ActivityBase::OnClickBtn_Start() {
    switch (Type()) {
    case ActivityType::Rank:
        return UIRankRoomController::Open();
    // The window opens from the callback, once its assets are loaded.
    case ActivityType::Pagoda:
        return PagodaServices::Instance().LoadWindowAssets(
            [] { OpenOverHall(UiEnum::Panel_Pagoda, UiPackageEnum::Pagoda); });
    case ActivityType::ElementArena:
        return OpenOverHall(UiEnum::Panel_ElementArena);
    case ActivityType::Create:
        return CreationServer::Instance().OpenWorkshop();
    // Types without a case above fight straight from the hall; CanJoinBattle has already told the
    // player why when it refuses.
    default:
        if (CanJoinBattle()) StartBattle();
    }
}

void Com_ActivityBase::OnClickBtn_Help() {
    constexpr int howToPlay = 130183, renewsAtMidnight = 302005;
    std::vector<std::string> pages;
    // One page for each id, in the config's order. The renewal text is the one that takes an
    // argument, the time in the player's zone.
    for (const int id : Activity->Config->HelpDescribe)
        pages.push_back(id == renewsAtMidnight ? LanguageHelper::GetLanguageFormat(id, {TimeHelper::ZoneTimeText()})
                                               : LanguageHelper::GetLanguage(id));
    UIServices::Instance().OpenDescribe(LanguageHelper::GetLanguage(howToPlay), std::move(pages));
}

} // namespace Morvell
