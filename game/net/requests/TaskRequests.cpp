/*
 * Reports task progress to the server, claims the awards of tasks and buys in the carnival. The
 * three uploads pass on only a failure. Both kinds of claim share one path that books the gains,
 * shows them, marks the task as claimed, tells the caller and then reports the claim to tracking.
 * The carnival's purchases book their goods first and then update CarnivalService, before the
 * callback runs.
 */
#include "game/net/requests/TaskRequests.h"

#include "game/activities/carnival/CarnivalService.h"
#include "game/activities/tasks/TaskService.h"
#include "game/config/rows/TaskRows.h"
#include "game/net/Request.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/requests/PassRequests.h"
#include "game/net/requests/PayRequests.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell::ServerHelper {

namespace {
constexpr PropChange CarnivalPurchase{.Reason = {Reason::Recharge, ChangeScene::MainMenu},
                                      .UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei};

// A weekly task is reported by its label and nothing else. The other groups go out twice, with
// differing numbers: self_task gets the group less one, TrackTask the group itself, so group 2 is
// sent as 1 and as 2.
void TrackTaskClaim(const TaskConfig& row) {
    const int group = static_cast<int>(row.Group);
    if (row.Group == TaskGroup::Week) return TrackCustom::self_event(row.Label, row.Id, 1);
    TrackCustom::self_task(group - 1, row.Id, 1);
    TrackCustom::TrackTask(group, row.Id);
}

// Common path of taskAward and carnivalTask, which differ in the server's method and in whether
// Glory is moved to the front.
void ClaimTask(const char* method, int taskId, OnTask onTaskWawrd, bool showsGloryFirst) {
    const auto take = [=](const OnlyAward_RecvData& reply) {
        std::vector<ItemData> gains =
            ChangeProps(reply, {.Reason = MenuReward, .UseRefreshEffect = RefreshUIEffectType::Fei});
        const auto glory = std::ranges::find(gains, static_cast<int>(GoodsId::Glory), &ItemData::Id);
        // Moves the first Glory entry to the front and keeps the order of the rest: Gold, Glory,
        // Exp becomes Glory, Gold, Exp. Without Glory the list stays as it is.
        if (showsGloryFirst && glory != gains.end()) std::rotate(gains.begin(), glory, glory + 1);
        UIServices::Instance().OpenGetAward(gains, false);
        // Gained WarMakesExp also changes what getWarInfo fetches, so that is asked for anew.
        if (std::ranges::count(gains, static_cast<int>(GoodsId::WarMakesExp), &ItemData::Id) > 0) getWarInfo();
        // The task is looked up by id when the reply arrives, as no reference to it was kept. If
        // it is gone by then, the gains stay booked and shown, but neither the callback nor
        // tracking hears of it.
        TaskData* task = TaskService::Instance().GetTaskData(taskId);
        if (!task) return;
        task->SetHaveGet();
        Run(onTaskWawrd, *task);
        TrackTaskClaim(task->GetConfig());
    };
    Request<OnlyAward_RecvData>(method, TaskAward_SendData{.taskConfigId = taskId}, take);
}
} // namespace

// The empty braces stand where the handler for success would be, so `onError` is the only word the
// caller gets.
void updateTaskState(std::vector<Task_WebData> taskDatas, OnError onError) {
    Request("updateTask", Task_SendData{.tasks = std::move(taskDatas)}, {}, std::move(onError));
}

void UploadMianTaskCollect(std::vector<Task_WebInfo> tasksInfo, OnError onError) {
    Request("uploadTaskCollect", Task_SendInfo{.taskCollects = std::move(tasksInfo)}, {}, std::move(onError));
}

void UploadCarnivalTaskCollect(std::vector<Task_WebInfo> tasksInfo, OnError onError) {
    Request("updateCarnivalTask", Task_SendInfo{.taskCollects = std::move(tasksInfo)}, {}, std::move(onError));
}

void taskAward(const TaskData& taskData, OnTask onTaskWawrd) {
    ClaimTask("taskAward", taskData.TaskID, std::move(onTaskWawrd), true);
}

void carnivalTask(const TaskData& taskData, OnTask onTaskWawrd) {
    ClaimTask("carnivalTask", taskData.TaskID, std::move(onTaskWawrd), false);
}

void CarnivalRechargeItem(int shopId, int rechNum, Action onGetItemEnd) {
    // The carnival's id is read when the request is sent, so the purchase belongs to the carnival
    // known at that moment.
    const RechargeItem_SendData send{
        .configId = shopId, .carnivalId = CarnivalService::Instance().GetCarnivalID(), .count = rechNum};
    Request<RechargeItem_RecvData>("exchangeCarnivalShop", send, [=](const RechargeItem_RecvData& reply) {
        ChangeProps(reply, CarnivalPurchase);
        CarnivalService::Instance().UpdateShopInfo(reply.shopItems);
        UIServices::Instance().UpdateWindow(UiEnum::Panel_CarnivalRechargePop);
        Run(onGetItemEnd);
    });
}

void CarnivalGiftItem(int giftId, Action onBuyItemEnd) {
    const GiftItem_SendData send{.buyToken = SDKHelper::PayOrderId(), .popGiftId = giftId};
    Request<GiftItem_RecvData>("buyCarnivalGift", send, [=](const GiftItem_RecvData& reply) {
        ChangeProps(reply, CarnivalPurchase);
        // The server's remaining count is stored before the shop's info is brought up to date and
        // the order is closed.
        CarnivalService::Instance().UpdateGiftInfo(reply.popGiftId, reply.leftCount);
        CarnivalService::Instance().UpdateShopInfo();
        EndPurchase();
        Run(onBuyItemEnd);
    });
}

} // namespace Morvell::ServerHelper
