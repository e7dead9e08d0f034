// Errands in the shop: keys and adverts first, then gems, for three pets and after that for golden chests.

#include "game/app/account/PlayerDataServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ShopRows.h"
#include "game/pets/PetServices.h"
#include "game/shop/ShopServices.h"
#include "game/shop/store/UIShopController.h"
#include "tests/player/Errands.h"

namespace Morvell::Errands {

namespace {
constexpr int ShopFunction = 2, SilverChest = 1024, GoldenChest = 1025, PlainEgg = 1601;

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
        const ShopRules::Cost cost = ShopServices::GetCost(*ConfigService::Get<ShopItemConfig>(goodId), 1);
        if (!wants(cost.IsKey) || !Player().HaveItemNum(cost.Id, cost.Count)) return;
        const int before = me.Diary.Changes();
        me.Press(row + "/Btn_Buy");
        if (me.Diary.Changes() == before) throw Error(row + " gives nothing");
    }
}
} // namespace

void OpenChests(Walker& me) {
    if (!GoToPage(me, ShopModelType::BoxGeneral)) return;
    Draw(me, "BoxGeneral/GListContent/0", SilverChest, [](bool isForKey) { return isForKey; });
    Draw(me, "BoxGeneral/GListContent/1", GoldenChest, [](bool) { return true; });
}

void HatchEggs(Walker& me) {
    if (!GoToPage(me, ShopModelType::Pet_Egg)) return;
    Draw(me, "Pet_Egg/GListContent/0", PlainEgg,
         [](bool) { return std::ssize(PetServices::Instance().AllPetList) < PetRules::SlotCount; });
}

} // namespace Morvell::Errands
