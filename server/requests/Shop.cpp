// The shop's tab: what is on sale today, what it costs, and the wishes for chests and eggs.

#include "game/config/ShopRules.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/ShopRecords.h"
#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/requests/BoxDraws.h"
#include "server/requests/Features.h"
#include "server/requests/Purchases.h"

#include <set>

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Decides what the shop offers, sells it and remembers purchases, box luck and wishes. BuyShop
// asks IsOnSale, lets PayForGood settle the payment and count the purchase, and only then draws
// from the box and gives the awards. This record lasts, while ShopToday holds the day's choice of
// goods and the day's counts. ShopInfo reads both for the snapshot, and the wishes travel with the
// login reply.
struct ShopHistory {
    static constexpr Kept As{"shop"};
    std::map<int, int> Bought;    ///< by good
    std::map<int, BoxLuck> Boxes; ///< by box
    std::vector<int> WishedGear;
    int WishedPet = 0;
    template <class F> void Fields(F&& f) {
        f("bought", Bought), f("boxes", Boxes), f("wishedGear", WishedGear), f("wishedPet", WishedPet);
    }
};

// An empty DailyGoods means that the day's choice has not been drawn. Adverts have counts of their
// own, so a good taken for an advert does not use up its paid purchases.
struct ShopToday {
    static constexpr Kept As{"shop", Kept::Today};
    std::vector<int> DailyGoods;
    std::map<int, int> Bought, Adverts; ///< by good
    template <class F> void Fields(F&& f) { f("dailyGoods", DailyGoods), f("bought", Bought), f("adverts", Adverts); }
};

// Looks without inserting, as [] would: ShopInfo takes the mere presence of a good as a purchase.
int TimesIn(const std::map<int, int>& counts, int good) { return counts.contains(good) ? counts.at(good) : 0; }

// --- what is on sale ---

const std::vector<int>& DailyGoods(Visit& visit) {
    constexpr int forAdvert = 1, forGold = 3, forGems = 2;
    std::vector<int>& goods = visit.Mine<ShopToday>().DailyGoods;
    // Drawn on the first call and then kept, so the shop window and the check in IsOnSale agree
    // for the rest of the day.
    if (!goods.empty()) return goods;
    // The list is taken by value because the drawn goods are erased from it, and the config has to
    // stay whole.
    const auto choose = [&](std::vector<int> from, int count) {
        // Goods have equal weight and are drawn without repeats. A list of two asked for three
        // gives both and stops.
        for (; count > 0 && !from.empty(); --count) {
            goods.push_back(Draw(from, [](int) { return 1; }));
            std::erase(from, goods.back());
        }
    };
    const auto& lists = RowOf<ShopDailyShopConfig>(1);
    choose(lists.freeShopItem, forAdvert);
    choose(lists.goldShopItems, forGold);
    choose(lists.diamondShopItems, forGems);
    return goods;
}

bool IsAlwaysShown(const ShopItemConfig& good) {
    return Has(RowOf<ShopModelConfig>(ShopRules::PageRow(good.ShopModelType)).ShowItems, good.Id);
}

/// The box of a page whose turn it is, or none.
std::vector<ShopModelItem_Web> BoxInTurn(Visit& visit, ShopModelType page) {
    const Period period = PeriodOf(visit, CalendarEvent::TimedShop);
    // Eggs that are on show anyway take no turn, so they are left out of the rotation.
    const auto boxes = ConfigService::Get<ShopItemConfig>([&](const ShopItemConfig& good) {
        return good.ShopModelType == page && !(page == ShopModelType::Pet_Egg && IsAlwaysShown(good));
    });
    // The test for an empty list also keeps the remainder below from dividing by zero.
    if (!period.IsOpen || boxes.empty()) return {};
    // Periods walk through the boxes in a circle: period 7 with 3 boxes gives index 1, the second
    // box.
    const ShopItemConfig& box = *boxes[static_cast<std::size_t>(period.Number) % boxes.size()];
    return {{box.Id, period.End, box.BuyCountShow > 0 ? box.BuyCountShow : Terms::Unlimited}};
}

bool IsOnSale(Visit& visit, const ShopItemConfig& good) {
    using enum ShopModelType;
    const ShopModelType page = good.ShopModelType;
    // A chapter gift needs a chapter beyond the lock, other goods only the chapter itself: with a
    // lock of 5, the gift comes at 6 and the rest at 5.
    if (page == GiftChapter) return visit.Me.Chapter > good.LockChapterID;
    if (visit.Me.Chapter < good.LockChapterID) return false;
    if (page == DailyShop) return Has(DailyGoods(visit), good.Id);
    // Timed boxes and restricted pet boxes go by their turn even if the page lists them. An egg
    // may qualify either way: on show here, or in turn below.
    if (page != BoxTime && page != Pet_Restrict && IsAlwaysShown(good)) return true;
    if (page != BoxTime && page != Pet_Restrict && page != Pet_Egg) return false;
    const auto inTurn = BoxInTurn(visit, page);
    return !inTurn.empty() && inTurn.front().itemId == good.Id;
}

ShopAdData AdvertsOf(Visit& visit, int good) {
    // The last value is the end of the player's current day.
    return {good, TimesIn(visit.Mine<ShopToday>().Adverts, good), visit.Me.DayBegin + Clock::Day};
}

// --- buying ---

void PayForGood(Visit& visit, const ShopItemConfig& good, const BuyShop_SendData& send) {
    using enum ShopModelType;
    ShopToday& today = visit.Mine<ShopToday>();
    // An advert is settled here with its own allowance and counter; no price is set and nothing is
    // paid.
    if (send.buyType == static_cast<int>(BuyShopType::IsAD)) {
        const Terms terms{.IsForAdvert = !good.ADName.empty(), .Most = ShopRules::AdAllowance(good).ADMaxCount};
        return Purchase(visit, send.buyType, terms, today.Adverts[good.Id], "", send.shopCount);
    }
    const ShopModelType page = good.ShopModelType;
    const bool isForGood = page == GiftTyro || page == GiftChapter;
    Terms terms{.ShopId = good.PayID};
    // The order matters, as a later line overrides the earlier one: a daily gift is limited to 1,
    // but with a BuyCountShow of 3 it may be bought three times.
    if (isForGood || page == DailyShop || page == GiftDaily) terms.Most = 1;
    if (good.BuyCountShow > 0) terms.Most = good.BuyCountShow;
    const ShopRules::Cost cost = ShopRules::CostOf(good, send.shopCount, [&](int id) { return visit.Count(id); });
    // Names only what is paid with, at a count of 0. The full cost for this number of goods is
    // taken after Purchase.
    if (cost.Id != 0 && cost.Count > 0) terms.Price = Amount{cost.Id, 0}; // ten have a price of their own
    // Gifts for beginners and for chapters count for good, the rest by the day. The reference lets
    // Purchase work on the stored count.
    int& bought = (isForGood ? visit.Mine<ShopHistory>().Bought : today.Bought)[good.Id];
    Purchase(visit, send.buyType, terms, bought, send.buyToken, send.shopCount);
    if (send.buyType == static_cast<int>(BuyShopType::UseResource)) visit.Pay({cost.Id, cost.Count});
}

BuyShop_RecvData BuyShop(Visit& visit, const BuyShop_SendData& send) {
    const auto& good = RowOf<ShopItemConfig>(send.shopItemId);
    const bool isBox = ShopRules::BoxTypeOf(good.ShopModelType) != ShopBoxType::N;
    // Goods other than boxes are sold singly, and boxes singly or by ten.
    Require(send.shopCount == 1 || (isBox && send.shopCount == ShopRules::TenDraws), "it is not sold in this number");
    Require(IsOnSale(visit, good), "it is not on sale");
    PayForGood(visit, good, send);

    ShopHistory& mine = visit.Mine<ShopHistory>();
    // Stays at its defaults for goods that are not boxes, so the reply has values to show for them
    // too.
    BoxLuck luck;
    if (isBox) {
        std::vector<int> wishes = mine.WishedGear;
        // Gear and pet wishes go to the draw in one list; without a wished pet its last entry is
        // 0.
        wishes.push_back(mine.WishedPet);
        // Luck is stored by box rather than by good, so two goods with the same box share it.
        for (int i = 0; i < send.shopCount; ++i) visit.Give(DrawFromBox(good, mine.Boxes[good.ShopBoxID], wishes));
        luck = mine.Boxes[good.ShopBoxID];
        if (ShopRules::BringsLuckyCoins(good)) GiveLuckyCoinsForChests(visit, send.shopCount);
    }
    for (const int award : good.AwardID) visit.GiveAward(award);
    // exchange returns the old count and leaves 1, so the extra award comes only if the count was
    // still 0. Goods without such an award are not marked here.
    if (good.FirstBuyAwardID != 0 && std::exchange(mine.Bought[good.Id], 1) == 0) visit.GiveAward(good.FirstBuyAwardID);
    return {visit.Totals(), good.Id, luck.SinceBig, luck.SinceSmall, AdvertsOf(visit, good.Id)};
}

// --- wishes ---

Empty_RecvData SaveWishEquip(Visit& visit, const saveWishEquip_SenData& send) {
    std::set<EquipPart> parts;
    for (const int id : send.wishEquipIds) {
        const auto& piece = RowOf<EquipConfig>(id);
        // insert reports false for a part that is already in the set, which limits the list to one
        // wish per part.
        Require(piece.Grade == EquipGrade::Normal && parts.insert(piece.Part).second, "this cannot be wished for");
    }
    // The new list replaces the old one whole; an empty one clears the wishes.
    visit.Mine<ShopHistory>().WishedGear = send.wishEquipIds;
    return {};
}

Empty_RecvData WishPet(Visit& visit, const wishPet_SenData& send) {
    Require(RowOf<PetConfig>(send.configId).Grade == PetGrade::SS, "this cannot be wished for");
    visit.Mine<ShopHistory>().WishedPet = send.configId;
    return {};
}

// --- the snapshot ---

ShopWebData ShopInfo(Visit& visit) {
    using enum ShopModelType;
    const ShopHistory& mine = visit.Mine<ShopHistory>();
    const ShopToday& today = visit.Mine<ShopToday>();
    ShopWebData info{.activityShopGift = BoxInTurn(visit, BoxTime),
                     .activityShopPetBox = BoxInTurn(visit, Pet_Restrict),
                     .activityShopPetLoopBox = BoxInTurn(visit, Pet_Egg)};
    std::map<int, int> drawsToday; // by box
    for (const ShopItemConfig* good : ConfigService::GetAll<ShopItemConfig>()) {
        const ShopModelType page = good->ShopModelType;
        // Goods in the lasting record go to the list of their page; those of pages without a list
        // of their own end up in the last one.
        if (mine.Bought.contains(good->Id))
            (page == GiftTyro      ? info.buyNewbieShopItems
             : page == GiftChapter ? info.buyChapterShopItems
                                   : info.buyDiamondShopItems)
                .push_back(good->Id);
        if (page == GiftDaily && today.Bought.contains(good->Id)) info.buyDayShopItems.push_back(good->Id);
        if (today.Adverts.contains(good->Id)) info.shopAdInfos.push_back(AdvertsOf(visit, good->Id));
        // Several goods can share a box: 2 purchases of one and 3 of another make 5 for it.
        drawsToday[good->ShopBoxID] += TimesIn(today.Bought, good->Id);
    }
    for (const auto& [box, luck] : mine.Boxes)
        info.boxInfoS.push_back({box, luck.SinceBig, luck.SinceSmall, drawsToday[box]});
    for (const int good : DailyGoods(visit))
        info.dailyshop.push_back({good, today.Bought.contains(good) || today.Adverts.contains(good)});
    return info;
}
} // namespace

void AddShopRequests(Requests& requests) {
    requests.Add("buyShop", BuyShop);
    requests.Add("saveWishEquip", SaveWishEquip);
    requests.Add("wishPet", WishPet);
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.shopInfo = ShopInfo(visit); });
    requests.On.Login.Add([](Visit& visit, Login_RecvData& reply) {
        reply.wishEquipIds = visit.Mine<ShopHistory>().WishedGear;
        reply.wishPet = visit.Mine<ShopHistory>().WishedPet;
    });
}

} // namespace Morvell::Server
