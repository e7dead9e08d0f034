/*
 * Sends the requests of the ranked season and the element arena and carries the answers into the
 * game's state. The functions return at once; their reply handlers run later and work on the
 * service singletons. Where a reply brings gains, they are booked with ChangeProps, and the
 * caller's callback runs after the state it may want to read has been set. The two ranking queries
 * of the arena store nothing and hand the reply straight to the caller.
 */
#include "game/net/requests/SeasonRequests.h"

#include "game/activities/hall/ActivityServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/net/Request.h"
#include "game/net/requests/PayRequests.h"
#include "game/ui/UIServices.h"

namespace Morvell::ServerHelper {

void getRankScene(Action onBack) {
    Request<getRankScene_RecvData>("getRankScene", OnlyRole_SendData(), [=](const getRankScene_RecvData& reply) {
        ChangeProps(reply);
        Player().SycnWed_RankInfo(reply.rankInfo, reply.rankLevelAward);
        Run(onBack);
    });
}

void getRankAward(RankGradeType rankGradeType, Action onBack) {
    const auto take = [=](const OnlyAward_RecvData& reply) {
        ChangeProps(reply, {.UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei});
        Player().SetRankGradeAwardState(rankGradeType);
        Run(onBack);
    };
    Request<OnlyAward_RecvData>("getRankAward", getRankAward_SendData{.levelId = static_cast<int>(rankGradeType)},
                                take);
}

// Must be called during a battle: the hero and its ShotBallAttack are dereferenced without a
// check.
void recordRankDamage() {
    const BattleServices& battle = BattleServices::Instance();
    // The harm passes through double and is then cut to a whole number, so 1234.9 goes out as
    // 1234.
    const RecordRankDamage_SendData send{
        .ballNum = static_cast<int>(HeroServices::Instance().MyHero()->ShotBallAttack->CurHaveBall.size()),
        .damage = static_cast<std::int64_t>(static_cast<double>(battle.OnBattleData.HarmValue_ToBoss)),
        .level = battle.RollCount()};
    Request<fightRecord_RecvData>("recordRankDamage", send, [](const fightRecord_RecvData& reply) {
        // A reply whose flag is true changes nothing; otherwise its code is handed to the battle.
        if (!reply.flag) BattleServices::Instance().OnVeriftBackError(reply.code);
    });
}

// The handler holds a share of `gift`, so the old gift is still there to be replaced when the
// reply comes.
void buyOperateGift_Element(std::shared_ptr<TimeOperateGift> gift, Action onComplete) {
    buyOperateGift(*gift, [=](const BuyOperateGift_RecvData& reply) {
        const std::vector<TimeOperateGift>& next = reply.timeOperateGifts;
        // Only the first gift of the list becomes the successor. An empty list passes null, so the
        // old gift goes without a new one.
        ElementArenaServices::Instance().ReplaceGift(
            gift, next.empty() ? nullptr : std::make_shared<TimeOperateGift>(next.front()));
        Run(onComplete);
        EventServices::Broadcast(CustomEventType::ElementGiftChange);
    });
}

void ElementArena::attendElement(OnRankInfo onComplete) {
    Request<RankInfo>("attendElement", Account_SendData(), std::move(onComplete));
}

void ElementArena::queryGlobalElement(OnRankInfo onComplete) {
    Request<RankInfo>("queryGlobalElement", Account_SendData(), std::move(onComplete));
}

void ElementArena::buyElementShop(int configId) {
    const auto take = [](const BuyElementShop_RecvData& reply) {
        // The server's count overwrites the local one instead of being added to it.
        ElementArenaServices::Instance().GetElementShopData(reply.configId).BuyCount = reply.buyCount;
        UIServices::Instance().OpenGetAward(ChangeProps(reply), true);
        EventServices::Broadcast(CustomEventType::RefreshElementShop);
    };
    Request<BuyElementShop_RecvData>("buyElementShop", BuyElementShop_SendData{.configId = configId}, take);
}

void ElementArena::clearElement(Action onComplete) {
    Request<ClearElement_RecvData>("clearElement", Account_SendData(), [=](const ClearElement_RecvData& reply) {
        ActivityServices::Instance().GetActivity(ActivityType::ElementArena).SetJoinCount(reply.count);
        // This count is raised by one here, while the join count above is taken from the reply, so
        // the handler has to run once per clear.
        ++ElementArenaServices::Instance().ElementWeekCount;
        UIServices::Instance().OpenGetAward(ChangeProps(reply), true);
        Run(onComplete);
    });
}

} // namespace Morvell::ServerHelper
