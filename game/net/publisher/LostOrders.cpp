/*
 * Delivers paid orders that the server still lists as open. PayByDropOrder copies the list and
 * starts a routine that takes one order after the other: it waits for a free main window, sends
 * the request that Route picks and lets Hear wait for the result. The list itself is the sign of a
 * running delivery, so it has to be emptied whenever the routine ends.
 */
#include "game/net/publisher/LostOrders.h"

#include "engine/base/Log.h"
#include "game/net/NetworkServices.h"
#include "game/net/publisher/Purchase.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/PayRequests.h"
#include "game/screens/guides/GuideServices.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
bool IsMainWindowFree() {
    const UIServices& windows = UIServices::Instance();
    return windows.IsWindowOpen(UiEnum::Panel_Main) && !windows.IsWindowOpen(UiEnum::Panel_Receive) &&
           !windows.IsWindowOpen(UiEnum::Panel_PopWindow) && !GuideServices::Instance().CurrentGuide() &&
           !SDKHelper::IsInPur();
}
} // namespace

void SDKHelper::CheckPayByDropOrder() { ServerHelper::lostOrderQuery(); }

void LostOrders::PayByDropOrder(const std::vector<ServerHelper::lostOrder>& lostOrders) {
    // The order of a purchase that is under way is among them, and is not lost.
    if (IsDelivering() || SDKHelper::IsInPur()) return;
    if (lostOrders.empty()) return LogInfo("没有需要补单的订单");
    _lostOrders.assign(lostOrders.begin(), lostOrders.end());
    _rebuyRoutine = StartRoutine(this, CallRebuyLostOrders());
}

void LostOrders::Stop() {
    _rebuyRoutine.Stop();
    _lostOrders.clear();
}

Routine LostOrders::CallRebuyLostOrders() {
    // The order stays at the front until it is done, so IsDelivering holds during the last one,
    // too.
    for (; !_lostOrders.empty(); _lostOrders.pop_front()) {
        co_await Until(IsMainWindowFree);
        UIServices::Instance().OpenLoadMask();
        const ServerHelper::lostOrder order = _lostOrders.front();
        LogWarning("补单操作 id{} orderId{}", order.payId, order.token);
        Purchase::Instance().PayOrderId = order.token;
        const int shopId = SDKHelper::GetExcelIdByShopId(order.payId);

        std::string request;
        // An error here leaves the name empty, and the order is treated like one whose product no
        // offer has.
        Guarded([&] { request = Route(shopId); });
        if (request.empty())
            LogError("补单时没有找到ShopId内容");
        else
            co_await Hear(request);
        // Only a refusal by the server leads to the substitute; after a lost connection the goods
        // may still be had later.
        if (request.empty() || _outcome == Outcome::Refused) {
            ServerHelper::getSupplementGift(std::to_string(shopId));
            co_await Hear("getSupplementGift");
        }
        UIServices::Instance().CloseLoadMask();
        if (_outcome != Outcome::Answered) {
            // Leaving here skips the loop's pop_front; without the clearing, IsDelivering would
            // stay true and later lists would be ignored.
            _lostOrders.clear();
            co_return;
        }
    }
    LogInfo("补单完成");
}

/// The requests for goods tell their callers nothing of a failure; the road of all requests does.
Routine LostOrders::Hear(std::string request) {
    NetworkServices& network = NetworkServices::Instance();
    // The request is already on its way, so the outcome is reset and the listeners are added
    // before the first wait.
    _outcome = Outcome::Open;
    network.onRemoteCallback.Add(this, "lost order", [this, request](const std::string& name) {
        if (name == request) _outcome = Outcome::Answered;
    });
    network.onRemoteFailed.Add(this, "lost order", [this, request](const std::string& name) {
        if (name == request) _outcome = Outcome::Refused;
    });
    // This event names no request. It therefore counts only after onRemoteFailed has named ours,
    // and changes that refusal into a lost connection.
    network.onNetworkError.Add(this, "lost order", [this](std::int64_t, const std::string&) {
        if (_outcome == Outcome::Refused) _outcome = Outcome::NoConnection;
    });
    co_await Until([this] { return _outcome != Outcome::Open; });
    network.onRemoteCallback.Remove(this, "lost order");
    network.onRemoteFailed.Remove(this, "lost order");
    network.onNetworkError.Remove(this, "lost order");
}

} // namespace Morvell
