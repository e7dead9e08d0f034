// Offers that pop up when something has happened: one of a kind at a time, and each kind a few times a day. One that
// has run out is kept until the next of its kind, so that a payment that came late still gets its goods.

#include "game/config/rows/ArenaPrizeRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/LotteryRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/net/records/GiftRecords.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/PayRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"
#include "server/requests/Slots.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// End is a moment, not a duration. It decides when the next of the group may pop up, but not
// whether this one can still be bought.
struct PoppedOffer {
    int Group = 0, Gift = 0;
    std::int64_t End = 0;
    template <class F> void Fields(F&& f) { f("group", Group), f("gift", Gift), f("end", End); }
};

struct PoppedOffers {
    static constexpr Kept As{"popGifts"};
    std::vector<PoppedOffer> Offers;
    template <class F> void Fields(F&& f) { f("offers", Offers); }
};

// Kept apart from the offers, so that buying or replacing one does not give back a pop of the day.
struct PopsToday {
    static constexpr Kept As{"popGifts", Kept::Today};
    std::map<int, int> Counts; ///< by group
    template <class F> void Fields(F&& f) { f("counts", Counts); }
};

// Both the list and the purchase build their slots here, so that the player gets what he was
// shown.
Slots SlotsOfPopGift(Visit& visit, const PopGiftConfig& gift) {
    return WithChoices(visit, SaveGiftSelectType::TimeOperateGift, gift.Id,
                       SlotsOf(RowOf<AwardConfig>(gift.AwardId).GetItems, gift.Award_Op));
}

std::vector<TimeOperateGift> ListPopGifts(Visit& visit) {
    constexpr int worthTexts = 156100; // "200%" and so on, by the multiple
    std::vector<TimeOperateGift> gifts;
    // By reference, because the cut of the end below has to stay in the player's record.
    for (PoppedOffer& offer : visit.Mine<PoppedOffers>().Offers) {
        const auto* group = ConfigService::Get<PopGiftBaseConfig>(offer.Group);
        const auto* gift = ConfigService::Get<PopGiftConfig>(offer.Gift);
        // An offer whose rows are gone from the configuration is left out of the list but stays in
        // the record.
        if (!group || !gift) continue;
        // No offer can have more left than its group's full time: with a ContinueTime of 3600, an
        // end 5000 ahead is cut to 3600 from now.
        offer.End = std::min(offer.End, visit.Now + group->ContinueTime); // the clock was put back
        gifts.push_back({gift->Id, group->Name, worthTexts + gift->Discount, gift->Price, offer.End,
                         static_cast<int>(group->PopGiftType) - 1, 0, gift->PayID, SlotsOfPopGift(visit, *gift)});
    }
    return gifts;
}

AddPopGift_RecvData TriggerPopGift(Visit& visit, const AddPopGift_SendData& send) {
    const auto& groups = ConfigService::GetAll<PopGiftBaseConfig>();
    // The request counts the kinds from 0 and the enum from 1, hence the difference; ListPopGifts
    // sends the same number back.
    const auto found = std::ranges::find_if(
        groups, [&](const PopGiftBaseConfig* row) { return static_cast<int>(row->PopGiftType) - 1 == send.type; });
    Require(found != groups.end(), "there is no such kind of offer");
    const PopGiftBaseConfig& group = **found;

    std::vector<PoppedOffer>& offers = visit.Mine<PoppedOffers>().Offers;
    const auto held = std::ranges::find(offers, group.Id, &PoppedOffer::Group);
    // A group that has not popped today is entered here with 0.
    int& pops = visit.Mine<PopsToday>().Counts[group.Id];
    // When the day's pops are used up nothing is touched, not even an offer that has ended, so
    // that one can still be paid for. The reply is the full list in either case.
    if (pops < group.JoinPopCount && (held == offers.end() || held->End <= visit.Now)) {
        if (held != offers.end()) offers.erase(held);
        // The constant weight gives each gift of the group the same chance.
        offers.push_back({group.Id, Draw(group.PopGiftId, [](int) { return 1; }), visit.Now + group.ContinueTime});
        ++pops;
    }
    return {ListPopGifts(visit)};
}

BuyOperateGift_RecvData BuyPopGift(Visit& visit, const BuyOperateGift_SendData& send) {
    const auto isBought = [&](const PoppedOffer& offer) { return offer.Gift == send.configId; };
    // Looked up by the gift and without a look at its end, which is what lets a late payment
    // through. Taking the offer out also means that one pop is bought once.
    Require(std::erase_if(visit.Mine<PoppedOffers>().Offers, isBought) > 0, "there is no such offer");
    const PopGiftConfig& gift = RowOf<PopGiftConfig>(send.configId);
    Deliver(visit, send.buyToken, gift.PayID);
    GiveSlotsOrFirst(visit, SlotsOfPopGift(visit, gift), send.selects);
    return {visit.Totals(), ListPopGifts(visit)};
}

/// The gifts of other features are bought by the same request; their ids are rows of their own tables.
BuyOperateGift_RecvData BuyAnyOperateGift(Visit& visit, const BuyOperateGift_SendData& send) {
    // The tables are asked in this order, so an id must be in just one of them: one that is also a
    // wish gift would never reach the pop gifts.
    if (ConfigService::TryGet<WishGiftConfig>(send.configId)) return BuyWishGift(visit, send);
    if (ConfigService::TryGet<ElementGiftConfig>(send.configId)) return BuyArenaGift(visit, send);
    return BuyPopGift(visit, send);
}
} // namespace

void AddPopGiftRequests(Requests& requests) {
    requests.Add("triggerTimeGift", TriggerPopGift);
    requests.Add("buyOperateGift", BuyAnyOperateGift);
    // The ends move on with the corrected clock, so that offers keep the time they had left. Two
    // days behind adds twice Clock::Day to each.
    requests.On.ClockWasBehind.Add([](Visit& visit, int days) {
        for (PoppedOffer& offer : visit.Mine<PoppedOffers>().Offers) offer.End += days * Clock::Day;
    });
    requests.On.Login.Add([](Visit& visit, Login_RecvData& reply) { reply.timeOperateGifts = ListPopGifts(visit); });
}

} // namespace Morvell::Server
