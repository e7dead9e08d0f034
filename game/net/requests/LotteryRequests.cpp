/*
 * Sends the draws and wishes to the server and turns the replies into changes of
 * SlotMachineServices, WishService and the player's goods. Each function builds a `take` lambda
 * that holds its arguments by value, so the reply may come after the function has returned.
 * Service state is changed before the caller's callback runs, so the callback can read it. In
 * `wish` the payout is left to a closure that the caller has to run.
 */
#include "game/net/requests/LotteryRequests.h"

#include "game/net/Request.h"
#include "game/net/records/LotteryRecords.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/shop/wish/WishService.h"
#include "game/ui/UIServices.h"

namespace Morvell::ServerHelper {

void raffle(int count, Action onComplete, OnError failedAction) {
    const auto take = [=](const raffle_RecvData& reply) {
        // `count` is the number that was asked for, while the ids and infos come from the reply.
        SlotMachineServices::Instance().RaffleSlotData(count, reply.raffleIds,
                                                       {reply.raffleInfoList.begin(), reply.raffleInfoList.end()});
        ChangeProps(reply, {.Reason = MenuReward});
        Run(onComplete);
    };
    Request<raffle_RecvData>("raffle", raffle_SendData{.count = count}, take, std::move(failedAction));
}

void raffleAward(int configId, int selectIndex, Action onComplete, OnError failedAction) {
    const auto take = [=](const raffleAward_RecvData& reply) {
        ChangeProps(reply, ShowRewardNow);
        SlotMachineServices::Instance().ChangeRaffleInfos(configId, selectIndex);
        Run(onComplete);
    };
    Request<raffleAward_RecvData>("raffleAward", raffleAward_SendData{.configId = configId, .selectIndex = selectIndex},
                                  take, std::move(failedAction));
}

void getRaffleInfo(Action onComplete, OnError failedAction) {
    const auto take = [=](const getRaffleInfo_RecvData& reply) {
        SlotMachineServices::Instance().SetHistory(reply);
        // Only `changeItems` is passed on, wrapped in a record of its own, with the default way of
        // showing it.
        ChangeProps(OnlyAward_RecvData{.changeItems = reply.changeItems});
        Run(onComplete);
    };
    Request<getRaffleInfo_RecvData>("getRaffleInfo", getRaffleInfo_SendData(), take, std::move(failedAction));
}

void add(Action onComplete, OnError failedAction) {
    const auto take = [=](const add_RecvData& reply) {
        // The server's count replaces the local one instead of being added to it, so repeated
        // calls cannot drift. The window is updated afterwards, when the new count is in place.
        SlotMachineServices::Instance().RaffleCount = reply.raffleCount;
        UIServices::Instance().UpdateWindow(UiEnum::Panel_SlotMachine);
        Run(onComplete);
    };
    Request<add_RecvData>("add", add_SendData(), take, std::move(failedAction));
}

void wish(int index, OnWish onComplete, OnError failedAction) {
    const auto take = [=](const wish_RecvData& reply) {
        WishService& well = WishService::Instance();
        const bool hasLevelChanged = well.CheckWishInfo(reply.wishId, reply.awardItem, reply.wishLevel);
        if (hasLevelChanged) well.RefreshSelectedWishData(reply.awardItem);
        // Copies the reply, because the parameter is a reference that may be gone when the window
        // runs this later. `finish` is reached only through `onComplete`, so a caller must pass a
        // callback and run it, or the goods are not booked here.
        const Action finish = [reply, hasLevelChanged] {
            ChangeProps(reply, ShowReward);
            if (hasLevelChanged) WishService::Instance().WishInfoLevelUp();
        };
        Run(onComplete, finish, reply.wishId, hasLevelChanged);
    };
    Request<wish_RecvData>("wish", wish_SendData{.index = index}, take, std::move(failedAction));
}

void wishTaskAward(int cfgId, Action onSuccess) {
    const auto take = [=](const WishTask_RecvData& reply) {
        PropChange how = ShowRewardNow;
        // Works on a copy, so the shared ShowRewardNow keeps its own reason.
        how.Reason.ReasonData = Reason::BuyProp;
        ChangeProps(reply, how);
        WishService::Instance().UpdateTaskData(cfgId);
        Run(onSuccess);
    };
    Request<WishTask_RecvData>("wishTaskAward", WishTask_SendData{.configId = cfgId}, take);
}

} // namespace Morvell::ServerHelper
