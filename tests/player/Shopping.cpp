// Errands in the shop: keys and adverts first, then gems: for three pets, and after that for golden chests, but on
// every third day for eggs.

#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/items/AwardServices.h"
#include "game/app/items/ItemServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ShopRows.h"
#include "game/pets/PetServices.h"
#include "game/shop/ShopServices.h"
#include "game/shop/offers/GiftServices.h"
#include "game/shop/store/UIShopController.h"
#include "game/shop/tracks/RightActivity.h"
#include "tests/player/Errands.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell::Errands {

namespace {
constexpr int ShopFunction = 2, SilverChest = 1024, GoldenChest = 1025, SmallGold = 1401, PlainEgg = 1601;

// True on days 2, 5, 8 and so on; OpenChests and HatchEggs both ask it, so that gems go to one of
// them at a time.
bool IsEggDay() { return TimeHelper::Day() % 3 == 2; }

// Finds the good by its address, so it must be the shop's own row and not a copy. The result is
// the row's index in its page, as the list paths of the buttons need it.
auto CellOf(const ShopItemConfig& good) {
    const ShopServices::Goods listed = ShopServices::Instance().GetSellItems(good.ShopModelType);
    return std::ranges::find(listed, &good) - listed.begin();
}

// Returns false before it touches anything when the shop is locked or lacks the page. The tab has
// to be opened first, because the jump is made on the open window.
bool GoToPage(Walker& me, ShopModelType page) {
    if (!Walker::HasFunction(ShopFunction) || !ShopServices::Instance().HaveShopModel(page)) return false;
    me.GoTo(Tab::Shop);
    UIServices::Instance().GetOpeningWindow<UIShopController>(UiEnum::Panel_Shop)->JumpShopModel(page);
    me.Hand.Advance(0.3f);
    return true;
}

/// Draws from a row as long as he wants and can pay.
void Draw(Walker& me, const std::string& row, int goodId, const std::function<bool(bool isForKey)>& wants) {
    if (me.IsCareful && ShopServices::Instance().HaveAd(goodId)) me.TryPress(row + "/Btn_AD");
    while (true) {
        // Asked anew before each draw, since the same row may be paid with a key now and with
        // something else next time; `wants` decides by that.
        const ShopRules::Cost cost = ShopServices::GetCost(*ConfigService::Get<ShopItemConfig>(goodId), 1);
        if (!wants(cost.IsKey) || !Player().HaveItemNum(cost.Id, cost.Count)) return;
        const int before = me.Diary.Changes();
        me.Press(row + "/Btn_Buy");
        // A press that leaves the diary unchanged would leave the price payable too, and the loop
        // would not end.
        if (me.Diary.Changes() == before) throw Error(row + " gives nothing");
    }
}
} // namespace

void OpenChests(Walker& me) {
    if (!GoToPage(me, ShopModelType::BoxGeneral)) return;
    Draw(me, "BoxGeneral/GListContent/0", SilverChest, [](bool isForKey) { return isForKey; });
    // Keys are spent on any day, other payment only when it is not an egg day.
    Draw(me, "BoxGeneral/GListContent/1", GoldenChest, [](bool isForKey) { return isForKey || !IsEggDay(); });
}

void HatchEggs(Walker& me) {
    if (!GoToPage(me, ShopModelType::Pet_Egg)) return;
    Draw(me, "Pet_Egg/GListContent/0", PlainEgg,
         [](bool) { return IsEggDay() || std::ssize(PetServices::Instance().AllPetList) < PetRules::SlotCount; });
}

void TakeDailyGoods(Walker& me) {
    const ShopServices& shop = ShopServices::Instance();
    // The lock is tested first, so the diary is not asked about the shop while the shop is closed.
    if (!Walker::HasFunction(ShopFunction) || !me.Diary.Begins("shop")) return;
    if (GoToPage(me, ShopModelType::DailyShop))
        for (const ShopItemConfig* good : shop.GetSellItems(ShopModelType::DailyShop)) {
            const bool isAdvert = !good->ADName.empty();
            const bool isCheap = good->ExpendID == static_cast<int>(GoodsId::Gold) &&
                                 Player().HaveItemNum(GoodsId::Gold, good->ExpendNumber);
            // The condition reads as isAdvert ? IsCareful : (isCheap && IsShortOf). An advert is
            // thus taken whatever he owns, while a good for gold must be payable at this moment
            // and needed. Goods for other currencies are passed over.
            if (isAdvert ? me.IsCareful : isCheap && IsShortOf(good->AwardID.at(0)))
                me.PressForGain(fmt::format("DailyShop/GListContent/{}/{}", CellOf(*good),
                                            isAdvert ? "Btn_AD" : "Com_ExpendItem"));
        }
    if (!me.IsCareful || !GoToPage(me, ShopModelType::Resource_Gold)) return;
    while (shop.HaveAd(SmallGold)) me.PressForGain("Resource_Gold/GListContent/0");
}

void TakeFreeGifts(Walker& me) {
    if (!me.IsCareful) return;
    // The window stays open from one period to the next, and the period's number is also its place
    // in the title list. If the button in town can't be pressed, the loop ends and the gift of his
    // choice is still tried.
    for (const GiftPeriod period : {GiftPeriod::Day, GiftPeriod::Week, GiftPeriod::Month}) {
        if (!GiftServices::Instance().HasFreeAdGift(period)) continue;
        if (!Walker::IsOpen(UiEnum::Panel_Gift) && !me.OpenFromTown("RightMenu/Btn_Gift")) break;
        me.Press(fmt::format("Panel_Gift/List_Title/{}", static_cast<int>(period)));
        me.PressForGain("Panel_Gift/List_Goods/0");
    }
    const auto& chosenGifts = RightActivity::Instance().OptionalGiftMegs;
    // Only the first gift is looked at. Opening the window comes last in the condition, so he does
    // not go there for a gift that is used up.
    if (chosenGifts.empty() || chosenGifts[0]->buyCount < 1 || !me.OpenFromTown("RightMenu/Btn_OptionalGift")) return;
    const std::string gift = "Panel_OptionalGift/ListContent/0";
    // Each slot gets its choice before the advert button below is pressed.
    for (int slot = 0; slot < me.CountOf(gift + "/ListContent"); ++slot) {
        me.Press(fmt::format("{}/ListContent/{}", gift, slot));
        me.Choose();
    }
    me.PressForGain(gift + "/Btn_AD");
}

// Judges an award by its first item alone. What is not a plain item, and gold and gems, he can
// always use; of the rest he wants 5 if they come singly, or 30 packs: an award of 10 pieces
// counts as needed until he has 300. This limit also ends the buying loops of the side shops.
bool IsShortOf(int awardId) {
    constexpr int enoughSingles = 5, enoughPacks = 30;
    const ItemData thing = AwardServices::Instance().GetAwardMeg(awardId)->at(0);
    if (ItemServices::GetGameItemType(thing.Id) != ItemType::Item) return true;
    if (thing.Id == static_cast<int>(GoodsId::Gold) || thing.Id == static_cast<int>(GoodsId::Gem)) return true;
    return !Player().HaveItemNum(thing.Id, thing.Num == 1 ? enoughSingles : enoughPacks * thing.Num);
}

} // namespace Morvell::Errands
