// The wishing well: each wish wins a reward of the level that is still hidden, and the one that the player has chosen
// leads to the next level. While it is open, battles bring its tickets and it sells packs of them.

#include "game/config/Lotteries.h"
#include "game/config/rows/LotteryRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/LotteryRecords.h"
#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"
#include "server/requests/Fights.h"
#include "server/requests/Purchases.h"
#include "server/requests/Slots.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// One player's progress in the well. Choice and Won belong to the current level and start anew
// with the next; Wishes, ClaimedTasks and GiftsBought go on through the levels. The requests reach
// it through MineIn with the current period.
struct WellVisits {
    static constexpr Kept As{"wishingWell"};
    int Period = 0;
    int Level = 1, Wishes = 0;
    int Choice = -1;               ///< of this level, from 0; fixed by its first wish
    std::vector<WishItemData> Won; ///< at this level
    std::vector<int> ClaimedTasks;
    std::map<int, int> GiftsBought;
    template <class F> void Fields(F&& f) {
        f("period", Period), f("level", Level), f("wishes", Wishes), f("choice", Choice), f("won", Won),
            f("claimedTasks", ClaimedTasks), f("giftsBought", GiftsBought);
    }
};

struct TicketsToday {
    static constexpr Kept As{"wishTickets", Kept::Today};
    int Found = 0;
    template <class F> void Fields(F&& f) { f("found", Found); }
};

Period WellPeriod(Visit& visit) { return PeriodOf(visit, CalendarEvent::WishingWell); }
// Both are needed: the event must be running and the player's level high enough.
bool CanWish(Visit& visit) { return WellPeriod(visit).IsOpen && visit.Me.Level >= WishRules::OpenLevel; }

WellVisits& OpenWell(Visit& visit) {
    // Checked before the progress is fetched, so a closed well ends the request here.
    Require(CanWish(visit), "the well is closed");
    return MineIn<WellVisits>(visit, WellPeriod(visit));
}

void GiveFromWell(Visit& visit, const ItemData_Web& thing) { visit.Give({thing.configId, thing.count, thing.quality}); }

/// The pools that the next wish draws from, all alike.
std::vector<int> HiddenPools(const WellVisits& well, const WishConfig& level) {
    std::vector<int> pools = level.WishPoolId;
    // The chosen reward's pool joins late: with a minimum of 3 it can be drawn from the fourth
    // wish of the level on.
    if (std::ssize(well.Won) >= level.WishPoolOpMin) pools.push_back(level.WishPoolOpId);
    // Must follow the line above, so that the chosen reward's pool, once won, is also taken out.
    // That matters at the last level, which goes on after it.
    for (const WishItemData& won : well.Won) std::erase(pools, won.id);
    return pools;
}

wish_RecvData MakeWish(Visit& visit, const wish_SendData& send) {
    WellVisits& well = OpenWell(visit);
    const WishConfig& level = RowOf<WishConfig>(well.Level);
    // Once something is won at this level, the index in the request is ignored and the first
    // choice holds.
    if (well.Won.empty()) well.Choice = send.index;
    const std::vector<std::string> choices = WishRules::Options(level.WishPoolOpId);
    // Checked before the payment and also for a stored choice, since it is used as an index below.
    Require(well.Choice >= 0 && well.Choice < std::ssize(choices), "nothing was chosen");
    visit.Pay({level.UseItem, level.Cost});

    const auto alike = [](const auto&) { return 1; };
    const int pool = Draw(HiddenPools(well, level), alike);
    const bool isChoice = pool == level.WishPoolOpId;
    // The choice's pool gives what the player picked; from another pool one of its options is
    // drawn, all alike.
    const ItemData_Web thing = ResolveAward(isChoice ? choices[well.Choice] : Draw(WishRules::Options(pool), alike));
    GiveFromWell(visit, thing);
    ++well.Wishes;
    // The pool is noted with the reward, as HiddenPools goes by it to leave the pool out of later
    // wishes.
    well.Won.push_back({pool, thing});
    if (isChoice && well.Level < WishRules::MaxLevel()) { // the last level goes on until it is empty
        ++well.Level;
        // An empty list also lets the next wish set a new choice.
        well.Won.clear();
        well.Choice = -1;
    }
    return {visit.Totals(), pool, well.Level, thing};
}

WishTask_RecvData ClaimWishTask(Visit& visit, const WishTask_SendData& send) {
    const WishTaskConfig& task = RowOf<WishTaskConfig>(send.configId);
    WellVisits& well = OpenWell(visit);
    // Wishes made at earlier levels count too, as the number is not reset with the level.
    Require(well.Wishes >= task.WishTime, "there are wishes missing");
    Require(!Has(well.ClaimedTasks, task.Id), "this box was claimed");
    well.ClaimedTasks.push_back(task.Id);
    GiveFromWell(visit, ResolveAward(task.Award));
    return visit.Totals();
}

void FindWishTicket(Visit& visit, const FightEnd& fight, EndFight_RecvData&) {
    // CanWish must be asked first: OpenWell would otherwise fail the whole request that ends the
    // fight whenever the well is closed.
    if (!BringsTickets(visit, fight) || !CanWish(visit)) return;
    const WishConfig& level = RowOf<WishConfig>(OpenWell(visit).Level);
    int& found = visit.Mine<TicketsToday>().Found;
    // At the day's limit nothing is drawn any more. The fraction lies below 1, so a CoinRandom of
    // 30 brings a ticket in about 30 of 100 fights.
    if (found >= level.CoinLimit || Engine::Random::Fraction() * 100 >= level.CoinRandom) return;
    ++found;
    // The ticket is the item that the player's current level takes as payment.
    visit.Give({level.UseItem, 1});
}

Slots WishGiftSlots(Visit& visit, const WishGiftConfig& row) {
    return WithChoices(visit, SaveGiftSelectType::WishGift, row.Id, SlotsOf(row.Award, row.Award_Op));
}

WishGift ShownWishGift(Visit& visit, const WishGiftConfig& row, const Period& period, int bought) {
    WishGift gift;
    gift.giftId = row.Id;
    gift.discount = row.Discount;
    gift.price = RowOf<ShopId>(row.PayID).GPPrice;
    gift.endTime = period.End;
    gift.payId = row.PayID;
    gift.giftInfo = WishGiftSlots(visit, row);
    // Does not go below 0, even if more were bought than the row now allows.
    gift.buyCount = std::max(0, row.MaxCount - bought);
    // The length of the whole period, not the time that remains.
    gift.continueTime = static_cast<int>(period.End - period.Begin);
    gift.maxCount = row.MaxCount;
    return gift;
}

WishInfo ShownWell(Visit& visit) {
    const Period period = WellPeriod(visit);
    // A closed well tells only when it opens next.
    if (!period.IsOpen) return {.wishNextTime = period.NextBegin};
    // Asks for the period alone and not for the player's level, so the well is shown to players
    // who cannot wish yet.
    WellVisits& well = MineIn<WellVisits>(visit, period);
    WishInfo shown{period.End, well.Level, well.Wishes, well.Won, well.Choice};
    // A task with enough wishes still counts as Counting until it is claimed; its WishTime goes
    // along with the number of wishes.
    for (const WishTaskConfig* task : ConfigService::GetAll<WishTaskConfig>())
        shown.wishTasks.push_back({task->Id, Has(well.ClaimedTasks, task->Id) ? WishTask::Claimed : WishTask::Counting,
                                   task->WishTime, ResolveAward(task->Award)});
    for (const WishGiftConfig* row : ConfigService::GetAll<WishGiftConfig>())
        shown.wishGifts.push_back(ShownWishGift(visit, *row, period, well.GiftsBought[row->Id]));
    shown.wishNextTime = period.NextBegin;
    return shown;
}
} // namespace

BuyOperateGift_RecvData BuyWishGift(Visit& visit, const BuyOperateGift_SendData& send) {
    const WishGiftConfig& row = RowOf<WishGiftConfig>(send.configId);
    // OpenWell is an argument, so it runs before the purchase does: with the well closed nothing
    // is bought.
    Purchase(visit, BuyShopType::IsPay, {.ShopId = row.PayID, .Most = row.MaxCount},
             OpenWell(visit).GiftsBought[row.Id], send.buyToken);
    // The slots are worked out as in the shown gift, with the player's choices in them, and are
    // given once the purchase has gone through.
    GiveSlotsOrFirst(visit, WishGiftSlots(visit, row), send.selects);
    return {visit.Totals()};
}

void AddWishingWellRequests(Requests& requests) {
    requests.Add("wish", MakeWish);
    requests.Add("wishTaskAward", ClaimWishTask);
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.wishInfo = ShownWell(visit); });
    // Listens to the end of each fight; FindWishTicket itself sorts out those that bring no
    // ticket.
    requests.On.FightEnded.Add(FindWishTicket);
}

} // namespace Morvell::Server
