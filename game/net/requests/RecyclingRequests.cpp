/*
 * Turns equipment into goods and trades in the recycling shop. Both gains are booked from the
 * reply before the callback runs, while the shop's list goes straight into RecycleServer without
 * telling the caller.
 */
#include "game/net/requests/RecyclingRequests.h"

#include "game/equipment/recycling/RecycleServer.h"
#include "game/net/Request.h"
#include "game/net/records/RecyclingRecords.h"

namespace Morvell::ServerHelper {

namespace {
// Shared by recycling and exchange, so both gains are shown in the same way.
constexpr PropChange RecyclingGain{.UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei, .IsOpenReceiveNow = true};
} // namespace

void recycling(std::vector<std::int64_t> ids, std::function<void(const std::vector<std::int64_t>&)> onComplete) {
    Request<Recycle_Recv>("recycling", Recycle_Send{.entityIds = std::move(ids)}, [=](const Recycle_Recv& reply) {
        ChangeProps(reply, RecyclingGain);
        // Passes on the ids from the reply, not those sent, so the caller should drop just the
        // pieces that the server names.
        Run(onComplete, reply.ids);
    });
}

void getRecyclingShop() {
    Request<RecycleShop_Recv>("getRecyclingShop", RecycleShop_Send{}, [](const RecycleShop_Recv& reply) {
        RecycleServer::Instance().SyncShopInfo(reply.shops);
    });
}

void exchangeRecyclingShop(int configId, int buyCount, std::function<void(int)> onComplete) {
    const RecycleExchange_Send data{.configId = configId, .count = buyCount};
    Request<RecycleExchange_Recv>("exchangeRecyclingShop", data, [=](const RecycleExchange_Recv& reply) {
        ChangeProps(reply, RecyclingGain);
        Run(onComplete, reply.count);
    });
}

} // namespace Morvell::ServerHelper
