/*
 * Keeps the lists behind the recycling window and its shop, and broadcasts changes to the items.
 * GetNewData gathers the pieces and pets that the rules allow into two private lists, and
 * UpdateSortDataLst copies them through the filter into MyItemData. Adding and removing touch one
 * side only, so the window has to pair the calls to move an item across. Once the server has
 * answered, RecycleItemsByIds removes the items from their services and gathers the lists again.
 */
#include "game/equipment/recycling/RecycleServer.h"

#include "engine/base/Log.h"
#include "game/app/framework/EventServices.h"
#include "game/app/items/ItemServices.h"
#include "game/config/ConfigService.h"
#include "game/config/RecycleRules.h"
#include "game/config/rows/RecycleRows.h"
#include "game/equipment/EquipServices.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

// --- what may be recycled ---

void RecycleServer::GetNewData() {
    _pets = GetSortPetDataLst();
    _equips = GetSortEquipDataLst();
}

std::vector<EquipPtr> RecycleServer::GetSortEquipDataLst() {
    std::vector<EquipPtr> equips;
    EquipServices::Instance().GetAllEquipOutEquipped(equips);
    std::erase_if(equips, [](const EquipPtr& equip) {
        return !RecycleRules::CanRecycle(*equip->QualityConfig, equip->QualityIndex(), equip->Level());
    });
    EquipServices::EquipSort(equips, EquipSortType::Quality);
    return equips;
}

PetList RecycleServer::GetSortPetDataLst() {
    PetList pets = PetServices::Instance().GetAllPet(false);
    std::erase_if(pets, [](const PetPtr& pet) {
        return !RecycleRules::CanRecycle(*pet->QualityConfig, pet->Quality(), pet->Level());
    });
    PetServices::PetSort(pets, PetSortType::Quality);
    return pets;
}

// The filter is remembered so that AddMyItem and RemoveMyItem can send it along with their event.
// All passes both tests, which puts pieces before pets.
void RecycleServer::UpdateSortDataLst(RecycleSortType sortType) {
    _sortType = sortType;
    MyItemData.clear();
    if (sortType != RecycleSortType::Pet) MyItemData.insert(MyItemData.end(), _equips.begin(), _equips.end());
    if (sortType != RecycleSortType::Equip) MyItemData.insert(MyItemData.end(), _pets.begin(), _pets.end());
}

// Only the private list changes here; MyItemData is stale until a listener answers the event with
// UpdateSortDataLst. The new item is pushed to the end, hence the sort.
void RecycleServer::AddMyItem(const Item& item) {
    if (const EquipPtr* equip = std::get_if<EquipPtr>(&item)) {
        _equips.push_back(*equip);
        EquipServices::EquipSort(_equips, EquipSortType::Quality);
    } else {
        _pets.push_back(std::get<PetPtr>(item));
        PetServices::PetSort(_pets, PetSortType::Quality);
    }
    EventServices::Broadcast(CustomEventType::UpdateMyItemSort, _sortType);
}

void RecycleServer::RemoveMyItem(const Item& item) {
    // The pointers are compared, so this removes that very object and not another with the same
    // values.
    if (const EquipPtr* equip = std::get_if<EquipPtr>(&item)) std::erase(_equips, *equip);
    else std::erase(_pets, std::get<PetPtr>(item));
    EventServices::Broadcast(CustomEventType::UpdateMyItemSort, _sortType);
}

// --- the recycler ---

void RecycleServer::AddRecycleItem(const Item& item) {
    RecycleItemData.push_back(item);
    EventServices::Broadcast(CustomEventType::UpdateRecycleItem);
}

void RecycleServer::RemoveRecycleItem(const Item& item) {
    std::erase(RecycleItemData, item);
    EventServices::Broadcast(CustomEventType::UpdateRecycleItem);
}

// An item without a recycling row is logged and adds nothing: awards of 10 and 5 with one row
// missing give 15.
int RecycleServer::UpdateRecycleCanGetRedGemNum() const {
    int sum = 0;
    for (const Item& item : RecycleItemData) {
        const int id = std::visit([](const auto& thing) { return thing->GetRecycleConfigId(); }, item);
        const RecyclingConfig* row = ConfigService::Get<RecyclingConfig>(id);
        if (row) sum += ItemServices::Instance().Resolve(row->Award).value().Num;
        else LogInfo("未找到该回收配置：{}", id);
    }
    return sum;
}

bool RecycleServer::RecycleLstHaveGradeGreaterThanS() const {
    return std::ranges::any_of(RecycleItemData, [](const Item& item) {
        return std::visit([](const auto& thing) { return static_cast<int>(thing->QualityConfig->Grade) > 0; }, item);
    });
}

// Two passes, because the recycler holds both kinds in mixed order: piece 7, pet 3, piece 9 become
// 3, 7, 9.
std::vector<std::int64_t> RecycleServer::GetRecycleItemsIdLst() const {
    std::vector<std::int64_t> ids;
    for (const Item& item : RecycleItemData)
        if (const PetPtr* pet = std::get_if<PetPtr>(&item)) ids.push_back((*pet)->Identify());
    for (const Item& item : RecycleItemData)
        if (const EquipPtr* equip = std::get_if<EquipPtr>(&item)) ids.push_back((*equip)->Identify());
    return ids;
}

// Each id is tried as a pet first, and as a piece only if no pet has it. An id that neither
// service knows is passed over.
void RecycleServer::RecycleItemsByIds(const std::vector<std::int64_t>& ids) {
    for (const std::int64_t id : ids) {
        if (const PetPtr pet = PetServices::Instance().GetPet(id)) PetServices::Instance().RemovePet(pet);
        else if (const EquipPtr equip = EquipServices::Instance().GetEquip(id))
            EquipServices::Instance().RemoveEquip(equip);
    }
    GetNewData();
    // Items that were not among the ids are gathered again by GetNewData if the rules still allow
    // them, so emptying the recycler does not lose them.
    RecycleItemData.clear();
    EventServices::Broadcast(CustomEventType::RefreshAllEquips);
}

// --- the shop ---

void RecycleServer::SyncShopInfo(std::vector<RecycleShopInfo> shopInfos) {
    ShopInfos = std::move(shopInfos);
    // Stable, so goods with an equal sort value stay in the order received.
    std::ranges::stable_sort(ShopInfos, {}, &RecycleShopInfo::sort);
    UIServices::Instance().UpdateWindow(UiEnum::Panel_Recycle);
}

// An unknown good is ignored. Nothing is redrawn here; the caller has to ask for that.
void RecycleServer::SetShopCount(int configId, int count) {
    const auto found = std::ranges::find(ShopInfos, configId, &RecycleShopInfo::configId);
    if (found != ShopInfos.end()) found->count = count;
}

} // namespace Morvell
