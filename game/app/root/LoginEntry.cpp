/*
 * Takes an account into the game after a login. ClearPlayerRunData drops what the last account
 * left, and InitPlayerData then brings the services up to date from the player data. The first
 * login of a run goes through the full set-up list, later ones through a shorter list that mostly
 * refreshes; a common list follows both. The flag in EntryState decides between them. At the end
 * an unfinished battle is offered or its record forgotten. A banned player gets a message window
 * instead.
 */
#include "game/app/root/LoginEntry.h"

#include "engine/base/Record.h"
#include "engine/scene/Device.h"
#include "engine/ui/UiPackages.h"
#include "game/activities/LeftActivity.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/account/EnergyCountServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/GameModule.h"
#include "game/app/framework/Steps.h"
#include "game/app/items/ItemServices.h"
#include "game/app/root/DayChange.h"
#include "game/app/settings/GameConfigService.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/app/texts/WordFilter.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/board/CellObjService.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/bosses/IceServer.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/hero/HeroEquipServices.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/creation/levels/CreationServer.h"
#include "game/equipment/EquipServices.h"
#include "game/modes/friends/FriendServices.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/net/publisher/SDKConfig.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/pets/PetServices.h"
#include "game/pets/talents/TalentServices.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/screens/guides/GuideServices.h"
#include "game/screens/hints/HintServices.h"
#include "game/shop/ShopServices.h"
#include "game/shop/offers/TimeOperateGiftServices.h"
#include "game/shop/pass/BattlePassServices.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {

// Holds what is read from the ban message; `id` stays 0 when reading does not set it.
struct BannedMeg {
    std::int64_t id = 0;
    template <class F> void Fields(F&& f) { f("id", id); }
};

// Kept as a singleton so that GameController::End resets it with the others: a game started again
// in the same process takes the full set-up.
struct EntryState : Singleton<EntryState> {
    bool IsInit = false;
};

// Runs once, before IsInit becomes true. EquipServices stands before PropertityServices here and
// in LaterLogin; keep that order when adding lines.
const Step FirstLogin[] = {
    {"EnergyCountServices", [] { EnergyCountServices::Instance().Init(); }},
    {"AudioServices", [] { AudioServices::Instance().InitData(); }},
    {"GameConfigService", [] { GameConfigService::Instance().InitData(); }},
    {"TalentServices", [] { TalentServices::Instance().InitData(); }},
    {"EquipServices", [] { EquipServices::Instance().RefreshEquipData(); }},
    {"PropertityServices", [] { PropertityServices::Instance().InitData(); }},
    {"MonsterServices", [] { MonsterServices::Instance().InitData(); }},
    {"MapServices", [] { MapServices::Instance().InitData(); }},
    {"PetServices", [] { PetServices::Instance().InitData(); }},
    {"BallBuffServices", [] { BallBuffServices::Instance().InitData(); }},
    {"WordFilter", [] { WordFilter::Init(); }},
    {"ItemServices", [] { ItemServices::Instance().InitData(); }},
    {"FunctionServices", [] { FunctionServices::Instance().InitData(); }},
    {"GuideServices", [] { GuideServices::Instance().InitData(); }},
    {"BattleSkillServices", [] { BattleSkillServices::Instance().InitData(); }},
    {"HintServices", [] { HintServices::Instance().InitData(); }},
    {"FriendServices", [] { FriendServices::Instance().InitData(); }},
    {"SlotMachineServices", [] { SlotMachineServices::Instance().InitData(); }},
    {"BattlePassServices", [] { BattlePassServices::Instance().InitData(); }},
    {"PlayerDataServices", [] { PlayerDataServices::Instance().InitData(); }},
};

// For a change of account, or a new login, in a running game. A service that stands only in
// FirstLogin keeps what it set up then, so one that holds data of the account needs a line here as
// well.
const Step LaterLogin[] = {
    {"AudioServices", [] { AudioServices::Instance().RefreshData(); }},
    {"EquipServices", [] { EquipServices::Instance().RefreshEquipData(); }},
    {"PropertityServices", [] { PropertityServices::Instance().RefreshData(); }},
    {"FunctionServices", [] { FunctionServices::Instance().RefreshData(); }},
    {"GuideServices", [] { GuideServices::Instance().RefreshData(); }},
    {"HintServices", [] { HintServices::Instance().RefreshData(); }},
    {"PlayerDataServices", [] { PlayerDataServices::Instance().InitData(); }},
    {"MonsterServices", [] { MonsterServices::Instance().RefreshData(); }},
    {"CellObjService", [] { CellObjService::Instance().ClearData(); }},
    {"IceServer", [] { IceServer::Instance().ClearData(); }},
    {"FriendServices", [] { FriendServices::Instance().Refresh(); }},
    {"HeroEquipServices", [] { HeroEquipServices::Instance().RefreshData(); }},
};

// DayChange comes last, so the clock is first watched when the other services are ready for a
// change of day.
const Step EachLogin[] = {
    {"RightActivity", [] { RightActivity::Instance().ChangeEvent(true); }},
    {"TimeOperateGiftServices", [] { TimeOperateGiftServices::Instance().SetEvent(true); }},
    {"DayChange", DayChange::Start},
};

// Must run before the new account's data come in; afterwards it would wipe those too.
const Step BeforeReply[] = {
    {"CreationServer", [] { CreationServer::Instance().ForgetAccount(); }},
    {"PlayerDataServices", [] { PlayerDataServices::Instance().ChapterBoxData.clear(); }},
    {"ShopServices", [] { ShopServices::Instance().ClearData(); }},
    {"PagodaServices", [] { PagodaServices::Instance().FirstAwards.clear(); }},
};

/// Offers to go on with a battle that was left running, or forgets it.
void OfferRestore() {
    const PlayerDataServices& player = PlayerDataServices::Instance();
    RestoreGameService& record = RestoreGameService::Instance();
    // Three things must hold: a fight chapter in the player data, a usable record and FightGuide
    // set. With fightChapterId 0 the record is not even examined, and the other branch clears it.
    if (player.fightChapterId && record.CheckRestoreGame() && player.CoustomData.FightGuide)
        UIServices::Instance().SetCheckPanel(false, WaitOpenUIType::RestoreGame);
    else
        record.ClearSaveData(false);
}

} // namespace

bool LoginEntry::IsInit() { return EntryState::Instance().IsInit; }

void LoginEntry::ClearPlayerRunData() { RunSteps(BeforeReply); }

void LoginEntry::InitPlayerData() {
    PlayerDataServices& player = PlayerDataServices::Instance();
    player.IsNewPlayer(); // from here on the account's first day runs
    UiPackages::SetBranch(LanguageHelper::GetLanguageBranch());
    // Comes before the login lists, so the services start from counters that are already reset.
    // ClearSaveData_NewData has then also run on the resume record before OfferRestore looks at
    // it.
    if (player.DayFirtLogin) DayChange::RefreshDayData(true);
    if (IsInit()) {
        RunSteps(LaterLogin);
    } else {
        RunSteps(FirstLogin);
        // Asked at the first login of a run only: going back to the login window and in again on
        // the same day does not bring the sign-in window up a second time from here.
        if (player.DayFirtLogin && LeftActivity::Instance().CanShow_SignIn())
            UIServices::Instance().SetCheckPanel(false, WaitOpenUIType::SignIn);
        // Set after the list, so IsInit() still answers false to the steps of the first login.
        EntryState::Instance().IsInit = true;
    }
    RunSteps(EachLogin);
    // Needs the services of the lists above, ItemServices among them.
    player.CheckItemData();
    // Written after the login steps, which can therefore still see the version that loaded the
    // data last time.
    player.LastLoadDataGameVersion.SetValue(ApplicationVersion);
    // Ends the span in which the login steps could see a new day. A change of day during play sets
    // the flag again.
    player.IsNewDay.SetValue(0);
    constexpr int messengerFrameRate = 60;
    // With USEWXSDK the rate is fixed at 60 and the player's own setting is passed over.
    Device::SetFrameRate(SDKConfig::Instance().SdkConfigData.USEWXSDK ? messengerFrameRate
                                                                      : player.CurrentFrame.Value());
    // Stands after the lists because the offer opens over a game whose services are set up for
    // this account.
    OfferRestore();
    GameModule::Instance().ClearGameTime();
}

void LoginEntry::PlayerIsBanned(const std::string& meg) {
    constexpr int content = 302155, title = 302156;
    BannedMeg ban;
    ReadRecord(meg, ban);
    // The two constants are ids in the text table, so the tables must be registered. The message
    // is a format that takes the ban's id first and the feedback data second.
    PopWindowTask::Create(
        LanguageHelper::GetLanguage(title),
        LanguageHelper::GetLanguageFormat(content, {ban.id, SDKHelper::GetFeedBackData()}))
        .OpenUI();
}

} // namespace Morvell
