// Spare pieces and pets become red gems, which buy in the shop of the recycling window.

#include "game/config/EquipRules.h"
#include "game/config/PetRules.h"
#include "game/config/RecycleRules.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/RecycleRows.h"
#include "game/net/records/RecyclingRecords.h"
#include "server/requests/AllRequests.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
/// Takes it out of `things`; none when it is not among them.
std::optional<Equip4> TakeToRecycle(std::vector<Equip4>& things, const std::vector<std::int64_t>& worn,
                                    std::int64_t id) {
    // An id that is missing here is no failure yet: Recycle looks among the pieces first and then
    // among the pets.
    const auto found = std::ranges::find(things, id, &Equip4::id);
    if (found == things.end()) return {};
    Require(!Has(worn, id), "what is in use is not recycled");
    // A copy, because erasing invalidates the iterator, and the caller still needs the thing's
    // config, quality and level.
    const Equip4 taken = *found;
    things.erase(found);
    return taken;
}

// Shared by pieces and pets, whose quality rows are of different types. The quality row decides
// whether the thing may go at its level, and also names the row that holds the yield.
template <class QualityRow> void GiveYield(Visit& visit, const Equip4& thing, const QualityRow& row) {
    Require(RecycleRules::CanRecycle(row, thing.qualityId, thing.level), "this cannot be recycled");
    visit.Give(Award(RowOf<RecyclingConfig>(RecycleRules::YieldRowId(row)).Award));
}

Recycle_Recv Recycle(Visit& visit, const Recycle_Send& send) {
    Require(!send.entityIds.empty(), "there is nothing to recycle");
    // Things leave their lists one by one, so an id named twice is not found the second time and
    // the request fails.
    for (const std::int64_t id : send.entityIds) {
        if (const auto piece = TakeToRecycle(visit.Me.Equips, visit.Me.WearEquips, id)) {
            const EquipConfig& kind = RowOf<EquipConfig>(piece->configId);
            // For a piece the quality row follows from grade, part and quality together; for a
            // pet, further down, from its config row and quality.
            const int row = EquipRules::QualityRowId(kind.Grade, kind.Part, piece->qualityId);
            GiveYield(visit, *piece, RowOf<EquipQualityConfig>(row));
        } else {
            const auto pet = TakeToRecycle(visit.Me.Pets.pets, visit.Me.Pets.wearPets, id);
            Require(pet.has_value(), "he has no such piece or pet, or has named it twice");
            const int row = PetRules::QualityRowId(RowOf<PetConfig>(pet->configId), pet->qualityId);
            GiveYield(visit, *pet, RowOf<PetQualityConfig>(row));
        }
    }
    return {visit.Totals(), send.entityIds};
}

// --- the shop ---

struct RecyclingToday {
    static constexpr Kept As{"recyclingShop", Kept::Today};
    // Goods without a limit are counted here as well, though their count restricts nothing.
    std::map<int, int> Bought; ///< of each good
    template <class F> void Fields(F&& f) { f("bought", Bought); }
};

int Left(Visit& visit, const RecyclingExchangeConfig& good) {
    // With a limit of 5 and 2 bought, 3 are left. The floor of 0 covers goods whose count is above
    // limitedNum, as can happen to those without a limit.
    return std::max(0, good.limitedNum - visit.Mine<RecyclingToday>().Bought[good.Id]);
}

RecycleShop_Recv GetRecyclingShop(Visit& visit, const OnlyRole_SendData&) {
    RecycleShop_Recv reply;
    for (const RecyclingExchangeConfig* good : ConfigService::GetAll<RecyclingExchangeConfig>()) {
        const Amount price = Price(good->Price);
        // The count is worked out from limitedNum even for a good without a limit, so it has to be
        // read together with limitedType.
        reply.shops.push_back({.configId = good->Id,
                               .sort = good->Sort,
                               .count = Left(visit, *good),
                               .awardId = good->AwardId,
                               .name = good->Name,
                               .limitedType = good->limitedType,
                               .price = {price.Id, price.Quality, static_cast<int>(price.Count)}});
    }
    return reply;
}

RecycleExchange_Recv ExchangeRecyclingShop(Visit& visit, const RecycleExchange_Send& send) {
    const RecyclingExchangeConfig& good = RowOf<RecyclingExchangeConfig>(send.configId);
    const bool hasLimit = good.limitedType != RecycleShopInfo::WithoutLimit;
    // A good without a daily limit still has a cap for a single request.
    const int most = hasLimit ? Left(visit, good) : RecycleShopInfo::MostAtOnce;
    // The lower bound matters as much as the upper one: a count of -2 would turn a price of 10
    // into -20.
    Require(send.count > 0 && send.count <= most, "so many are not for sale");
    Amount price = Price(good.Price);
    // The configured price is for one: 4 of a good at 30 cost 120.
    price.Count *= send.count;
    visit.Pay(price);
    visit.Mine<RecyclingToday>().Bought[good.Id] += send.count;
    visit.GiveAward(good.AwardId, send.count);
    // Left is asked again after the count went up, so the reply shows what remains after this
    // purchase.
    return {visit.Totals(), Left(visit, good)};
}
} // namespace

void AddRecyclingRequests(Requests& requests) {
    requests.Add("recycling", Recycle);
    requests.Add("getRecyclingShop", GetRecyclingShop);
    requests.Add("exchangeRecyclingShop", ExchangeRecyclingShop);
}

} // namespace Morvell::Server
