/*
 * Runs the battles of the side modes and the daily challenge from start to result.
 * startChallengeDay stores the fight id that endChallengeDay later puts into its report, so the
 * two belong together in this order. A reply's counts go to the activity it concerns, the state of
 * the daily challenge goes to the player, and goods go through ChangeProps. Only starting and
 * ending a battle report errors to the caller.
 */
#include "game/net/requests/HallRequests.h"

#include "game/activities/hall/ActivityServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/rows/ActivityRows.h"
#include "game/net/Request.h"
#include "game/net/records/HallRecords.h"
#include "game/net/requests/PassRequests.h"
#include "game/ui/UIServices.h"

namespace Morvell::ServerHelper {

namespace {
// Relies on an activity's config id being the same number as its ActivityType.
ActivityDataBase& ActivityOfId(int id) {
    return ActivityServices::Instance().GetActivity(static_cast<ActivityType>(id));
}

// Shared by all kinds of report. Rank and Challenge have fields of their own in the reply, which
// are taken only for that type; the join count, level and goods are taken for each.
std::vector<ItemData> TakeActivityResult(ActivityType type, const EndChallengeDay_RecvData& reply) {
    if (type == ActivityType::Rank) ActivityServices::Instance().NeedRefreshRank = reply.needRefresh;
    if (type == ActivityType::Challenge) {
        Player().ChallengeMeg.maxLevel = reply.challengeMaxLevel;
        Player().ChallengeMeg.challengeAward = reply.awardReceive;
    }
    ActivityServices::Instance().GetActivity(type).SetJoinCount(reply.count);
    // The level goes first, because ChangeProps is told what SetRoleLevel returned.
    const int levels = Player().SetRoleLevel(reply.level, false);
    return ChangeProps(reply, {.ChangeLevel = levels});
}
} // namespace

void changeDifficult(const ChallengeDayConfig& challenge, Action onBack) {
    const ChangeDifficult_SenData data{.type = static_cast<int>(ActivityType::Challenge),
                                       .cDayDifficult = static_cast<int>(challenge.Difficulty)};
    // The row is captured by address and stored by address in both services. It has to be one that
    // stays in place, such as a row of the config tables; a local copy would be gone when the
    // reply comes.
    Request<Empty_RecvData>("changeDifficult", data, [row = &challenge, onBack](const Empty_RecvData&) {
        Player().SelectChallengeDayConfig = BattleServices::Instance().SelectChallengeDayConfig = row;
        Run(onBack);
    });
}

void buyChallengeTime(int activityId, Action onBack) {
    const auto take = [=](const BuyChallengeTime_RecvData& reply) {
        // The remaining purchases and the price are taken over before the window is updated, so
        // that it draws the new numbers.
        ActivityOfId(activityId).SetLeftBuyCount(reply.remainCount);
        ChangeProps(reply.changeResources, {.Reason = {Reason::BuyProp, ChangeScene::MainMenu}});
        UIServices::Instance().UpdateWindow(UiEnum::Panel_Activity);
        Run(onBack);
    };
    Request<BuyChallengeTime_RecvData>("buyChallengeTime", BuyChallengeTime_SendData{.configId = activityId}, take);
}

void getChallengeAward(int index, Action onBack) {
    const auto take = [=](const GetChallengeAward_RecvData& reply) {
        // The state of the boxes comes from the server as a whole; `index` isn't used to mark one
        // here.
        Player().ChallengeMeg.challengeAward = reply.awardReceive;
        ChangeProps({reply.changeResources, reply.dropItems, reply.dropEquips},
                    {.UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei});
        Run(onBack);
    };
    Request<GetChallengeAward_RecvData>("getChallengeAward", GetChallengeAward_SenData{.index = index}, take);
}

void startChallengeDay(const ActivityConfig& activityConfig, std::string activityInfo, bool isRestoreFight,
                       std::function<void(int)> onBack, OnError onError) {
    // A restored battle sends the id that is still stored in FightId, and a new one sends 0,
    // unlike startFight, where a new fight has -1.
    const StartChallengeDay_SendData data{.configId = activityConfig.Id,
                                          .isRestoreFight = isRestoreFight,
                                          .activityInfo = std::move(activityInfo),
                                          .fightId = isRestoreFight ? Player().FightId.Value() : 0};
    // Only the type is copied out of the config, so the callback doesn't depend on activityConfig
    // still being there.
    const auto take = [type = activityConfig.ActivityType, onBack](const StartChallengeDay_RecvData& reply) {
        ChangeProps({reply.changeResources, reply.changeItems, {}});
        ActivityOfId(reply.configId).SetJoinCount(reply.count);
        // Must be stored before onBack starts the battle, as endChallengeDay reads it from here.
        Player().FightId.SetValue(reply.fightId);
        if (type == ActivityType::Challenge) Player().ChallengeMeg.baseChapterId = reply.baseChapterId;
        Run(onBack, reply.baseChapterId);
    };
    Request<StartChallengeDay_RecvData>("startChallengeDay", data, take, std::move(onError));
}

// The report is taken by value because the fight id is filled in here; whatever the caller has set
// there is overwritten.
template <class Report>
void endChallengeDay(Report endFightData, const ActivityConfig& config, OnActivityEnd onEndFight, OnError onError) {
    endFightData.fightId = Player().FightId;
    const auto take = [type = config.ActivityType, onEndFight](const EndChallengeDay_RecvData& reply) {
        // The save is cleared before the check, so it goes even when the result is refused.
        // endFight clears it only for an accepted one.
        RestoreGameService::Instance().ClearSaveData(false);
        if (!reply.flag) return BattleServices::Instance().OnVeriftBackError(reply.code);
        const std::vector<ItemData> gains = TakeActivityResult(type, reply);
        getWarInfo();
        Run(onEndFight, gains, reply);
    };
    Request<EndChallengeDay_RecvData>("endChallengeDay", std::move(endFightData), take, std::move(onError));
}

// The template's body is in this file, so each report type has to be listed here. A new one
// without its own line compiles at the caller but fails to link.
template void endChallengeDay(EndActivityDataBase, const ActivityConfig&, OnActivityEnd, OnError);
template void endChallengeDay(EndActivity_DailyChallenge, const ActivityConfig&, OnActivityEnd, OnError);
template void endChallengeDay(EndActivity_Pagoda, const ActivityConfig&, OnActivityEnd, OnError);
template void endChallengeDay(EndActivity_Rank, const ActivityConfig&, OnActivityEnd, OnError);

} // namespace Morvell::ServerHelper
