/*
 * Prepares the game once the login's account data is in place. InitPlayerData() starts a new
 * account's first day, handles the day change, runs one of two ordered tables of service steps and
 * then settles version, frame rate and saved battle. A flag kept apart from the player's data
 * picks the table: the long one at the first entry, the short one at each later entry.
 */
#include "game/app/account/LoginEntry.h"

#include "engine/base/Log.h"
#include "engine/scene/Device.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/account/DayChange.h"
#include "game/app/account/EnergyCountServices.h"
#include "game/app/account/FeatureLinks.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/GameModule.h"
#include "game/app/items/ItemServices.h"
#include "game/app/settings/GameConfigService.h"
#include "game/app/sound/AudioServices.h"

#include <span>

namespace Morvell {

namespace {

struct EntryState : Singleton<EntryState> {
    bool IsInit = false;
};

/// A service's part of the entry. One without a function is still to be built: its place in the order is here.
struct Step {
    const char* Service;
    // Holds only lambdas without captures, since these turn into a plain function pointer. Null
    // makes the loop pass over the step without a log line.
    void (*Run)() = nullptr;
};

const Step FirstLogin[] = {
    {"EnergyCountServices", [] { EnergyCountServices::Instance().Init(); }},
    {"WishService"},
    {"AudioServices", [] { AudioServices::Instance().InitData(); }},
    {"GameConfigService", [] { GameConfigService::Instance().InitData(); }},
    {"TalentServices"},
    {"EquipServices"},
    {"PropertityServices"},
    {"MonsterServices"},
    {"BallServices"},
    {"IndicatorServices"},
    {"MapServices"},
    {"PetServices"},
    {"BallBuffServices"},
    {"ItemServices", [] { ItemServices::Instance().InitData(); }},
    {"FunctionServices"},
    {"GuideServices"},
    {"BattleSkillServices"},
    {"HintServices"},
    {"FriendServices"},
    {"SlotMachineServices"},
    {"BattlePassServices"},
    {"PlayerDataServices", [] { PlayerDataServices::Instance().InitData(); }},
    {"RestoreGameService"},
};

// PlayerDataServices is set up here again because each login makes it anew. AudioServices only
// refreshes what its first entry loaded.
const Step LaterLogin[] = {
    {"AudioServices", [] { AudioServices::Instance().RefreshData(); }},
    {"EquipServices"},
    {"TalentServices"},
    {"PropertityServices"},
    {"FunctionServices"},
    {"GuideServices"},
    {"HintServices"},
    {"PlayerDataServices", [] { PlayerDataServices::Instance().InitData(); }},
    {"MonsterServices"},
    {"CellObjService"},
    {"IceServer"},
    {"FriendServices"},
    {"HeroEquipServices"},
};

/// A step that fails costs only itself.
void Run(std::span<const Step> steps) {
    for (const Step& step : steps)
        if (step.Run && !Guarded(step.Run)) LogError("{} could not be made ready", step.Service);
}

/// Offers to go on with a battle that was left running, or forgets it.
void OfferRestore() {
    // The order of the tests matters: the battle feature is asked only after the account says that
    // a battle was left running. If any of the three fails, the saved battle is dropped.
    const PlayerDataServices& player = PlayerDataServices::Instance();
    const bool canRestore =
        player.fightChapterId && FeatureLinks::CheckRestoreGame() && player.CoustomData.FightGuide;
    if (!canRestore) FeatureLinks::ClearSavedBattle();
}

} // namespace

bool LoginEntry::IsInit() {
    return EntryState::Instance().IsInit;
}

void LoginEntry::ClearPlayerRunData() {
    PlayerDataServices::Instance().ChapterBoxData.clear();
}

void LoginEntry::InitPlayerData() {
    PlayerDataServices& player = PlayerDataServices::Instance();
    player.IsNewPlayer(); // from here on the account's first day runs
    if (player.DayFirtLogin) DayChange::RefreshDayData(true);
    Run(IsInit() ? std::span<const Step>(LaterLogin) : std::span<const Step>(FirstLogin));
    // Set after the run, because the line above picks the table by it. It is set even when steps
    // failed, so FirstLogin does not run twice.
    EntryState::Instance().IsInit = true;
    DayChange::Start();
    player.CheckItemData();
    // Written after the steps, so a step that compares versions has to run before this line to see
    // the earlier one.
    player.LastLoadDataGameVersion.SetValue(ApplicationVersion);
    player.IsNewDay.SetValue(0);
    constexpr int messengerFrameRate = 60;
    // With the flag USEWXSDK the rate is fixed at 60 and the player's stored choice is left
    // unread, but not overwritten.
    Device::SetFrameRate(ApplicationSettings::Flag("USEWXSDK") ? messengerFrameRate : player.CurrentFrame.Value());
    OfferRestore();
    GameModule::Instance().ClearGameTime();
}

} // namespace Morvell
