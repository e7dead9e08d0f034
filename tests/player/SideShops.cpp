// Errands in the shops that have a currency of their own. He saves for the dearest good that he is short of.

#include "game/activities/carnival/CarnivalService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/items/ItemServices.h"
#include "game/config/ConfigService.h"
#include "game/config/WarSoulRules.h"
#include "game/config/rows/ArenaRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/TowerRows.h"
#include "game/equipment/EquipServices.h"
#include "game/equipment/recycling/RecycleServer.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/pets/souls/WarSoulServices.h"
#include "tests/player/Errands.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell::Errands {

namespace {
/// One that is in stock.
struct Good {
    // Counts the sold-out entries before it as well, since they keep their places in the window's
    // list.
    int Cell; ///< in its list
    ItemData Price;
    int Award;
    // Used by the arena's shop alone, whose cells are counted within each page.
    int Page = 0;
};
using Goods = std::vector<Good>;

// Goes from the highest price to the lowest and returns the first good that he needs and can pay.
// A needed good that he can't pay reserves its currency: with 80 coins and goods for 100 and 50 he
// buys nothing, and without `saves` he takes the one for 50. Goods of which he has enough reserve
// nothing. Prices are compared by number only, even across currencies.
std::optional<Good> NextToBuy(Goods goods, bool saves = true) {
    std::ranges::stable_sort(goods, std::greater(), [](const Good& good) { return good.Price.Num; });
    std::set<int> saved;
    for (const Good& good : goods) {
        if (saved.contains(good.Price.Id) || !IsShortOf(good.Award)) continue;
        if (Player().HaveItemNum(good.Price.Id, good.Price.Num)) return good;
        if (saves) saved.insert(good.Price.Id);
    }
    return {};
}

Goods TowerGoods() {
    Goods goods;
    for (int cell = 0; const PagodaShopMeg& offer : Player().PagodaShopMegs) {
        const TrialShopConfig& row = *ConfigService::Get<TrialShopConfig>(offer.trialShopItemId);
        // An offer needs purchases left and a tower floor that he has already passed.
        if (offer.buyCount > 0 && row.Unlock <= PagodaServices::Instance().PassPagodaIndex_Max)
            goods.push_back({cell, ItemServices::Instance().ParseConsume(row.Price, '_'), row.AwardId});
        ++cell;
    }
    return goods;
}

Goods ArenaGoods() {
    ElementArenaServices& arena = ElementArenaServices::Instance();
    Goods goods;
    // Without a season there are no goods, so SpendCrests returns before it enters the arena.
    if (!arena.CurSeasonConfig) return goods;
    for (const PetElement page : ElementArenaServices::GetElementShopTypes())
        for (int cell = 0; const int id : arena.GetElementShopTypeData(page)) {
            if (const ElementShopData& good = arena.GetElementShopData(id); !good.IsSoldOut())
                goods.push_back({cell, ItemServices::Instance().ParseConsume(good.Config->Price, '_'),
                                 good.Config->AwardId, static_cast<int>(page)});
            ++cell;
        }
    return goods;
}

Goods CarnivalGoods() {
    std::vector<CarnivalItemInfo> listed = CarnivalService::Instance().ItemInfoLst;
    // The cell is the place in the order of FunId, so the copy is sorted before the cells are
    // counted; equal ones keep their order.
    std::ranges::stable_sort(listed, {}, &CarnivalItemInfo::FunId);
    Goods goods;
    for (int cell = 0; cell < std::ssize(listed); ++cell)
        if (const CarnivalItemInfo& good = listed[cell]; good.LeftCount > 0)
            goods.push_back({cell, ItemData(good.ItemID, good.NeedNum, -1), good.AwardID});
    return goods;
}

// While the shrine has a next step, ShenHunStone is kept throughout, LingHunStone only as long as
// that step is not a grade. Once there is no next step, both may be spent.
bool IsKeptForShrine(GoodsId currency) {
    const WarSoulServices& souls = WarSoulServices::Instance();
    if (!souls.NextShrineConfig()) return false;
    const bool needsGrade = WarSoulRules::NeedsGrade(souls.WarSoulInfo.shrineLevel, souls.WarSoulInfo.shrineGrade);
    return currency == GoodsId::ShenHunStone || (currency == GoodsId::LingHunStone && !needsGrade);
}

Goods RecyclerGoods() {
    Goods goods;
    for (int cell = 0; const RecycleShopInfo& good : RecycleServer::Instance().ShopInfos) {
        if (good.CanBuy() && !IsKeptForShrine(static_cast<GoodsId>(good.price.configId)))
            goods.push_back({cell, ItemData(good.price.configId, good.cost(), -1), good.awardId});
        ++cell;
    }
    return goods;
}

/// The cells in the recycler's list, the last first, of the pieces that merging has left over: he keeps the best
/// spare ones of each part, and all divine ones.
std::vector<int> SurplusPieces() {
    constexpr int kept = 2;
    std::map<EquipPart, int> counts;
    std::vector<int> cells;
    for (int cell = 0; const EquipPtr& piece : RecycleServer::GetSortEquipDataLst()) {
        // The grade is tested first, so only normal pieces are counted. If cells 3, 4 and 7 hold
        // normal pieces of one part, only 7 is surplus; this takes the list's order as best first.
        if (piece->Config->Grade == EquipGrade::Normal && ++counts[piece->Config->Part] > kept)
            cells.insert(cells.begin(), cell);
        ++cell;
    }
    return cells;
}

void OpenRecycler(Walker& me) {
    // Both halves of Recycle may call this, and the second finds the window open if the first had
    // work.
    if (Walker::IsOpen(UiEnum::Panel_Recycle)) return;
    me.GoTo(Tab::Gear);
    me.Press("Panel_Equip/Btn_OpenRecycle");
}
} // namespace

void SpendMedals(Walker& me) {
    // The goods are checked before he enters, which spares him a walk for nothing.
    if (!NextToBuy(TowerGoods()) || !me.Enter(ActivityType::Pagoda)) return;
    me.Press("Panel_Pagoda/Btn_Shop");
    // The list is built anew after each purchase, as stock, purse and need have changed. It ends
    // when nothing needed can be paid, or when he saves.
    while (const auto good = NextToBuy(TowerGoods())) {
        me.Press(fmt::format("Panel_TrialShop/ListContent/{}/Com_Expend", good->Cell));
        me.PressForGain(me.Hand.Find("Panel_CommonBuy/Btn_BuyExpend_0") ? "Panel_CommonBuy/Btn_BuyExpend_0"
                                                                        : "Panel_CommonBuy/Btn_BuyExpend_1");
    }
}

void SpendCrests(Walker& me) {
    if (!NextToBuy(ArenaGoods()) || !me.Enter(ActivityType::ElementArena)) return;
    me.Press("Panel_ElementArena/Btn_Shop");
    while (const auto good = NextToBuy(ArenaGoods())) {
        // The page is pressed each time, because the next good may be on another one and its cell
        // means nothing elsewhere.
        me.Press(fmt::format("Panel_ElementArenaShop/List_Page/{}", good->Page));
        me.PressForGain(fmt::format("Panel_ElementArenaShop/List_Content/{}/Txt_Consume", good->Cell));
    }
}

void SpendLanterns(Walker& me) {
    // Once the tasks have ended, saving for a dearer good has no point, so he then takes the
    // dearest that he can pay.
    const bool moreWillCome = !CarnivalService::Instance().IsTaskEnd();
    if (!NextToBuy(CarnivalGoods(), moreWillCome) || !me.OpenFromTown("LeftMenu/Btn_Carnival")) return;
    me.Press("Panel_Carnival/Btn_Exchange");
    while (const auto good = NextToBuy(CarnivalGoods(), moreWillCome)) {
        me.Press(fmt::format("Panel_Carnival/List_Exchange/{}/Brn_Get", good->Cell));
        me.Press("Panel_CarnivalRechargePop/Btn_Max");
        me.PressForGain("Panel_CarnivalRechargePop/Btn_Yes");
    }
}

void Recycle(Walker& me) {
    // The cells are gathered once, before the first press, and hold only for the list as it was
    // then.
    if (const std::vector<int> cells = SurplusPieces(); !cells.empty()) {
        OpenRecycler(me);
        for (const int cell : cells) {
            me.Press(fmt::format("Panel_Recycle/List_MyItem/{}", cell));
            me.Hand.Advance(0.3f); // it flies
        }
        me.PressForGain("Panel_Recycle/Btn_Recycle");
    }
    // Buying follows recycling, so that what the pieces bring can be spent in the same visit.
    while (const auto good = NextToBuy(RecyclerGoods())) {
        OpenRecycler(me);
        me.Press("Panel_Recycle/List_PageTitle/1");
        me.Press(fmt::format("Panel_Recycle/List_Shop/{}", good->Cell));
        me.Press("Panel_RecycleShopPopWindow/Btn_Max");
        me.PressForGain("Panel_RecycleShopPopWindow/Btn_Buy");
    }
}

} // namespace Morvell::Errands
