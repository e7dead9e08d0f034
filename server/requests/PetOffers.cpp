// The flash sale and the trade-in, whose goods are pets. While the calendar has them open, each day has offers of its
// own for a player who keeps pets.

#include "game/config/TradeInRules.h"
#include "game/config/rows/GiftRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/net/records/GiftRecords.h"
#include "game/net/records/LoginRecords.h"
#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"
#include "server/requests/Purchases.h"
#include "server/requests/Slots.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// How often each offer was taken today, by the id of its row. The sale and the trade-in have
// separate tables, so each has its own map.
struct PetOffersToday {
    static constexpr Kept As{"petOffers", Kept::Today};
    std::map<int, int> Bought, Traded;
    template <class F> void Fields(F&& f) { f("bought", Bought), f("traded", Traded); }
};

/// The rows of a table take turns, two a day.
template <class Row> std::vector<const Row*> OffersOfTheDay(Visit& visit, CalendarEvent event) {
    constexpr std::size_t offersADay = 2;
    std::vector<const Row*> offers;
    // No offers at all while the event is closed or the player has no pets; the requests that buy
    // go through here too.
    if (!PeriodOf(visit, event).IsOpen || visit.Me.Pets.pets.empty()) return offers;
    const auto& rows = ConfigService::GetAll<Row>();
    const auto day = static_cast<std::size_t>(visit.DayNumber());
    // With 5 rows, day 3 gives rows 1 and 2, day 4 gives 3 and 4, and day 5 starts again at 0. The
    // minimum keeps a table of one row from offering it twice, and an empty table from dividing by
    // zero.
    for (std::size_t i = 0; i < std::min(offersADay, rows.size()); ++i)
        offers.push_back(rows[(day * offersADay + i) % rows.size()]);
    return offers;
}

// The id comes from the game, so it is held against today's list again. The rows are compared by
// address, which needs `RowOf` and `GetAll` to give the same objects.
template <class Row> const Row& OfferOfTheDay(Visit& visit, CalendarEvent event, int id) {
    const Row& row = RowOf<Row>(id);
    Require(Has(OffersOfTheDay<Row>(visit, event), &row), "it is not on offer today");
    return row;
}

// Used both for the list and for the purchase, so that what is shown and what is given come from
// the same slots.
template <class Row> Slots SlotsOfPetOffer(Visit& visit, SaveGiftSelectType type, const Row& row) {
    return WithChoices(visit, type, row.Id, SlotsOf(row.Award, row.Award_Op, row.BGState));
}

std::int64_t EndOfPetOffers(const Visit& visit) { return visit.Me.DayBegin + Clock::Day; }

// The record for the game has its fields in another order than `Amount`, with the quality before
// the count, and takes the count as an `int`.
ItemData_Web PriceOnWire(const std::string& cell) {
    const Amount price = Price(cell);
    return {price.Id, price.Quality, static_cast<int>(price.Count)};
}

// --- the flash sale ---

std::vector<LimitSaleInfo> ListSales(Visit& visit) {
    std::vector<LimitSaleInfo> sales;
    // An item price is read just for sales of that kind; the others send an empty one. Looking up
    // a row in `Bought` that was not bought yet adds it with zero. What is left does not go below
    // zero: 3 bought of at most 2 shows 0.
    for (const FlashSaleConfig* row : OffersOfTheDay<FlashSaleConfig>(visit, CalendarEvent::FlashSale))
        sales.push_back({row->Id, row->Name, row->Discount, row->UseType,
                         row->UseType == SaleForItem ? PriceOnWire(row->PriceItem) : ItemData_Web(),
                         EndOfPetOffers(visit), row->ADName, row->Price, row->Price_CN, row->PayID,
                         std::max(0, row->MaxBuyCount - visit.Mine<PetOffersToday>().Bought[row->Id]),
                         SlotsOfPetOffer(visit, SaveGiftSelectType::LimitSaleGift, *row)});
    return sales;
}

LimitSale_RecvData BuyInSale(Visit& visit, const LimitSale_SendData& send) {
    const auto& sale = OfferOfTheDay<FlashSaleConfig>(visit, CalendarEvent::FlashSale, send.configId);
    // A reference to the count in the record, handed to `Purchase` and read again for the reply.
    // Entries added to the map meanwhile do not invalidate it.
    int& bought = visit.Mine<PetOffersToday>().Bought[sale.Id];
    // A sale for items takes its price from the table's cell. Any other kind is paid for with an
    // order, whose token comes with the request.
    if (sale.UseType == SaleForItem)
        Purchase(visit, BuyShopType::UseResource, {.Price = Price(sale.PriceItem), .Most = sale.MaxBuyCount}, bought);
    else
        Purchase(visit, BuyShopType::IsPay, {.ShopId = sale.PayID, .Most = sale.MaxBuyCount}, bought, send.payToken);
    GiveSlotsOrFirst(visit, SlotsOfPetOffer(visit, SaveGiftSelectType::LimitSaleGift, sale), send.selects);
    return {visit.Totals(), sale.Id, sale.MaxBuyCount - bought};
}

// --- the trade-in ---

LimitExchangeMsg ListTrades(Visit& visit) {
    LimitExchangeMsg trades;
    for (const TimeExchangeConfig* row : OffersOfTheDay<TimeExchangeConfig>(visit, CalendarEvent::TradeIn)) {
        // Set inside the loop, so the end time stays at its default when there is no offer.
        trades.endTime = EndOfPetOffers(visit);
        std::vector<ItemData_Web> prices;
        for (const std::string& price : row->PriceItem) prices.push_back(PriceOnWire(price));
        trades.gifts.push_back({row->Id, row->Name, row->Discount, row->PricePoints, std::move(prices),
                                std::max(0, row->MaxBuyCount - visit.Mine<PetOffersToday>().Traded[row->Id]),
                                trades.endTime, SlotsOfPetOffer(visit, SaveGiftSelectType::LimitExchange, *row)});
    }
    return trades;
}

/// Takes it away, gives back what its levels cost, and answers its points.
int HandInPet(Visit& visit, std::int64_t id) {
    std::vector<Equip4>& pets = visit.Me.Pets.pets;
    const auto pet = std::ranges::find(pets, id, &Equip4::id);
    // A pet in a battle slot is refused, so no slot is left with the id of a pet that is gone.
    Require(pet != pets.end() && !Has(visit.Me.Pets.wearPets, id), "there is no such spare pet");
    // Empty for a grade and quality that the trade-in does not take, which is not the same as a
    // pet worth no points.
    const std::optional<int> points = TradeInPoints(RowOf<PetConfig>(pet->configId).Grade, pet->qualityId);
    Require(points.has_value(), "such a pet is not taken");
    // Must come before the pet is erased, since it reads the pet's kind and level. The iterator is
    // used once more below, so what is given back must not add to the pets.
    TakePetLevelsBack(visit, *pet);
    pets.erase(pet);
    return *points;
}

LimitExchange_RecvData TradePetsIn(Visit& visit, const LimitExchange_SendData& send) {
    const auto& trade = OfferOfTheDay<TimeExchangeConfig>(visit, CalendarEvent::TradeIn, send.configId);
    // Counts and checks in one step: with a `MaxBuyCount` of 2, the third trade makes the count 3
    // and is refused.
    Require(++visit.Mine<PetOffersToday>().Traded[trade.Id] <= trade.MaxBuyCount, "no trade is left");
    int points = 0;
    // A pet named twice is refused the second time, because the first call has already removed it.
    for (const std::int64_t id : send.petIds) points += HandInPet(visit, id);
    // Points above the price are not paid back: pets worth 12 points for a price of 10 bring no
    // more than pets worth 10.
    Require(points >= trade.PricePoints, "the pets are worth too little");
    // The items are asked for on top of the pets, not in their place.
    for (const std::string& price : trade.PriceItem) visit.Pay(Price(price));
    GiveSlotsOrFirst(visit, SlotsOfPetOffer(visit, SaveGiftSelectType::LimitExchange, trade), send.selects);
    return {visit.Totals(), send.petIds};
}
} // namespace

void AddPetOfferRequests(Requests& requests) {
    requests.Add("getFlashSaleAward", BuyInSale);
    requests.Add("exchangeTimeGift", TradePetsIn);
    requests.On.Snapshot([](Visit& visit, auto& reply) {
        reply.flashSaleItemPList = ListSales(visit);
        reply.exchangeTimeInfo = ListTrades(visit);
    });
}

} // namespace Morvell::Server
