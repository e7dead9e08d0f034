/*
 * Carries the battle pass requests and writes their replies into BattlePassServices. The full
 * state comes in through one overload of getWarInfo, whether a caller hands over the record or the
 * request below fetches it. Claiming and buying levels update only the part that they touch and
 * then refresh the UI. openSeniorWar depends on a paid order that is still open, and closes it
 * when the reply has been booked.
 */
#include "game/net/requests/PassRequests.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/net/Request.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/requests/PayRequests.h"
#include "game/shop/pass/BattlePassServices.h"

namespace Morvell::ServerHelper {

void getWarInfo(const getWarInfo_RecvData& recvData, bool isInGame) {
    BattlePassServices& pass = BattlePassServices::Instance();
    pass.RefreshBPData(recvData.seniorState, recvData.warLevel, recvData.warExp, recvData.month);
    pass.SetReceiveData(recvData.rewardsLevel, recvData.seniorRewardsLevel, recvData.bankRewardsLevel);
    // The request below passes false, because it refreshes the UI itself.
    if (isInGame) pass.AcrossDayRefreshBP();
}

void getWarInfo(Action onComplete, OnError failedAction) {
    const auto take = [=](const getWarInfo_RecvData& reply) {
        getWarInfo(reply, false);
        BattlePassServices::Instance().RefreshBattlePassUI();
        Run(onComplete);
    };
    Request<getWarInfo_RecvData>("getWarInfo", getWarInfo_SendData(), take, std::move(failedAction));
}

void openSeniorWar(Action onComplete, OnError failedAction) {
    const auto take = [=](const openSeniorWar_RecvData& reply) {
        ChangeProps(reply, {.UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei});
        BattlePassServices::Instance().SetBuyBp();
        Player().SetMaxEnergy();
        // Only sends a request: the new totals arrive later, so `onComplete` must not count on
        // them.
        getPayInfo();
        Run(onComplete);
        // Comes last, so the order is still open while `onComplete` runs.
        SDKHelper::EndPay();
    };
    Request<openSeniorWar_RecvData>("openSeniorWar", openSeniorWar_SendData{.buyToken = SDKHelper::PayOrderId()}, take,
                                    std::move(failedAction));
}

void getWarAwards(int level, BPAwardType type, Action onComplete, OnError failedAction) {
    const auto take = [=](const getWarAwards_RecvData& reply) {
        BattlePassServices& pass = BattlePassServices::Instance();
        // Must run before SetReceiveData, which takes over the new list. With 3 levels claimed so
        // far and 5 in the reply, 3 and 5 are tracked.
        TrackCustom::TrackActivityReward(pass.CurSeason, static_cast<int>(type), pass.ClaimedCount(type),
                                         static_cast<int>(reply.rewardsLevel.size()));
        pass.SetReceiveData(type, reply.rewardsLevel);
        pass.SetLevelDatsa(reply.warLevel, reply.warExp);
        ChangeProps(reply, ShowReward);
        pass.RefreshBattlePassUI();
        Run(onComplete);
    };
    // The server's types are one higher than the enum's values: a type of value 0 is sent as 1.
    // The tracking above gets the value without the shift.
    const getWarAwards_SendData data{.warLevel = level, .warType = static_cast<int>(type) + 1};
    Request<getWarAwards_RecvData>("getWarAwards", data, take, std::move(failedAction));
}

void levelUpByDiamond(Action onComplete, OnError failedAction) {
    const auto take = [=](const levelUpByDiamond_RecvData& reply) {
        // The reply's level is taken over and experience starts again at 0, whatever had been
        // gathered before.
        BattlePassServices::Instance().SetLevelDatsa(reply.warLevel, 0);
        BattlePassServices::Instance().RefreshBattlePassUI();
        ChangeProps(reply.changeResources, {.Reason = {Reason::BuyProp, ChangeScene::MainMenu}});
        Run(onComplete);
    };
    Request<levelUpByDiamond_RecvData>("levelUpByDiamond", levelUpByDiamond_SendData(), take, std::move(failedAction));
}

} // namespace Morvell::ServerHelper
