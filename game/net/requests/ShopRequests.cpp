/*
 * Buys from the shop and the tower's shop, and brings the replies into the player's goods and the
 * shops' counters. A purchase first books its gains; if the good is a box, its contents are then
 * gathered, counted for the tasks and shown in the opening window. That order matters, because the
 * contents of a chest are looked up among the pieces the player already has. Wishes are sent
 * without a callback, so their callers learn nothing of the outcome.
 */
#include "game/net/requests/ShopRequests.h"

#include "game/activities/tasks/TaskService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/config/rows/ShopRows.h"
#include "game/config/rows/TowerRows.h"
#include "game/equipment/EquipServices.h"
#include "game/net/Request.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/PayRequests.h"
#include "game/pets/PetData.h"
#include "game/shop/ShopServices.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/shop/store/UIOpenShopBoxController.h"
#include "game/ui/UIServices.h"

namespace Morvell::ServerHelper {

namespace {
// Turns the gained things into what the opening window shows. Pets are built from the reply
// itself, whereas pieces are fetched by id from EquipServices, so the reply must have been booked
// before this runs. A piece that cannot be found ends in an Error.
UIOpenShopBoxController::Rewards BoxContents(bool isEgg, const std::vector<Equip4>& gained) {
    std::vector<std::shared_ptr<PetData>> pets;
    std::vector<std::shared_ptr<Equip>> pieces;
    for (const Equip4& thing : gained) {
        if (isEgg)
            pets.push_back(std::make_shared<PetData>(thing.ToData<PetSaveData>()));
        else if (!pieces.emplace_back(EquipServices::Instance().GetEquip(thing.id)))
            throw Error("a chest has given a piece that the player does not have");
    }
    if (isEgg) return pets;
    return pieces;
}

void OpenBoughtBox(const ShopItemConfig& good, int count, const BuyShop_RecvData& reply) {
    const bool isEgg = ShopServices::GetBoxType(good.ShopModelType) == ShopBoxType::PetBox;
    if (ShopRules::BringsLuckyCoins(good)) SlotMachineServices::Instance().SetSlotInfoChanged();
    auto contents = BoxContents(isEgg, reply.changeEquips);
    TaskService& tasks = TaskService::Instance();
    // `count` is the number of boxes bought, not of things gained. Ten eggs add 10 to OpenPetBox,
    // OpenHighGradeBox and OpenBox; ten chests below Purple add 10 to OpenBox alone.
    if (isEgg) tasks.AddTaskValue(TaskType::OpenPetBox, 0, count);
    if (isEgg || good.Quality >= Quality::Purple) tasks.AddTaskValue(TaskType::OpenHighGradeBox, 0, count);
    // The counters of the box are stored before its window opens, so that the window can already
    // find the new ones.
    ShopServices::Instance().SetBoxMeg(good, reply.boxBdCount, reply.minBdCount, count);
    UIOpenShopBoxController::Open(good, count, std::move(contents));
    tasks.AddTaskValue(TaskType::OpenBox, 0, count);
}
} // namespace

void buyShop(const ShopItemConfig& shopItemConfig, BuyShopType state, int shopCount, Action onBack, OnError onError) {
    // Only a purchase for money carries an order id; the other ways to buy send an empty token.
    const bool isPaid = state == BuyShopType::IsPay, isBox = ShopServices::IsBox(shopItemConfig.ShopModelType);
    const BuyShop_SendData data{.buyType = static_cast<int>(state),
                                .shopItemId = shopItemConfig.Id,
                                .shopCount = shopCount,
                                .buyToken = isPaid ? SDKHelper::PayOrderId() : ""};
    // Keeps a pointer to the row, not a copy, so `shopItemConfig` must stay in place until the
    // reply has come.
    const auto take = [=, good = &shopItemConfig](const BuyShop_RecvData& reply) {
        ShopServices& shop = ShopServices::Instance();
        if (state == BuyShopType::IsAD) shop.SyncWeb_AdData(reply.adInfo);
        shop.BuyBack(reply.shopItemId);
        ChangeProps(reply, {.Reason = {isPaid ? Reason::Purchasing : Reason::BuyProp, ChangeScene::Shop},
                            .UseRefreshEffect = isBox ? RefreshUIEffectType::N : RefreshUIEffectType::JiangLi_Fei,
                            .IsOpenReceiveNow = isPaid});
        // Has to follow ChangeProps, or BoxContents would look for pieces that have not been
        // booked yet and throw.
        if (isBox) OpenBoughtBox(*good, shopCount, reply);
        UIServices::Instance().UpdateWindow(UiEnum::Panel_Shop);
        Run(onBack);
        // The order is closed last, after the goods are booked and the caller has been told.
        if (isPaid) EndPurchase();
    };
    Request<BuyShop_RecvData>("buyShop", data, take, std::move(onError));
}

void saveWishEquip(std::vector<int> ids) {
    Request("saveWishEquip", saveWishEquip_SenData{.wishEquipIds = std::move(ids)});
}

void wishPet(int id) { Request("wishPet", wishPet_SenData{.configId = id}); }

void buyTrialShop(const TrialShopConfig& trialShopConfig, Action onBack) {
    const BuyTrialShop_SenData data{.trialShopItemId = trialShopConfig.Id, .trialShopCount = 1};
    Request<BuyTrialShop_RecvData>("buyTrialShop", data, [=](const BuyTrialShop_RecvData& reply) {
        ChangeProps(reply, {.UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei});
        // One good's count is updated here; handleRefresh uses the other overload to put in the
        // whole new stock.
        Player().SyncWeb_PagodaShop(reply.trialShopItemId, reply.buyCount);
        Run(onBack);
    });
}

void handleRefresh(Action onBack) {
    Request<HandleRefresh_RecvData>("handleRefresh", Account_SendData{}, [=](const HandleRefresh_RecvData& reply) {
        ChangeProps(reply);
        Player().SyncWeb_PagodaShop(reply.trialShopList);
        Run(onBack);
    });
}

} // namespace Morvell::ServerHelper
