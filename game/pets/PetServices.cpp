/*
 * Keeps the player's pets in four views that share the same objects: by identity, in order of
 * arrival, by element and by table row. Hold adds a pet to all four and RemovePet takes it out of
 * them. The line-up stores identities and looks the pets up when asked, so an identity that is no
 * longer held yields no pet. Requests to wear or take off a pet change the slots only in their
 * completion callbacks. The merge sets are a snapshot, which ReflushAllCanAdvancePets must rebuild
 * after pets, slots or items change.
 */
#include "game/pets/PetServices.h"

#include "engine/base/Log.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/net/records/PetRecords.h"
#include "game/net/requests/PetRequests.h"
#include "game/pets/PetData.h"
#include "game/shop/offers/LimitedOffers.h"

#include <algorithm>

namespace Morvell {

namespace {
// Used when a slot changes and when a pet in a slot changes level or quality; changes to other
// pets do not set the label.
void LineUpHasChanged() { PropertityServices::Instance().SetChangeLabel(AddProType::Pet); }

// The slot is written before the broadcast, so listeners already read the new line-up. An index
// outside the slots throws from at().
void SetPetSlot(int index, std::int64_t identify) {
    PetServices::Instance().CurUsePetList.at(index) = identify;
    LineUpHasChanged();
    EventServices::Broadcast(CustomEventType::TakePetChange);
}

// Captures the identity by value, because the reply may arrive after the caller's reference to the
// pet has ended.
std::function<void()> TellOfNewLevel(const PetData& pet) {
    return [identify = pet.Identify()] { EventServices::Broadcast(CustomEventType::GradePet, identify); };
}
} // namespace

PetServices::PetServices() = default;

// --- the collection ---

void PetServices::InitAllPets(const PetList& pets, const std::vector<std::int64_t>& slots) {
    // All views are emptied first, since Hold skips an identity that AllPet still contains.
    AllPet.clear();
    AllPetList.clear();
    PetElementGroups.clear();
    PetIdGroups.clear();
    for (const PetPtr& pet : pets) Hold(pet);
    CurUsePetList.fill(0);
    // Slots missing from the list stay 0, and surplus ones are ignored.
    std::copy_n(slots.begin(), std::min(slots.size(), CurUsePetList.size()), CurUsePetList.begin());
    // Comes last because it reads both the collection and the slots: a worn pet is no material.
    ReflushAllCanAdvancePets();
}

void PetServices::Hold(const PetPtr& pet) {
    // The map decides for all views: a duplicate identity returns here, before it could enter the
    // list or the groups a second time.
    if (!AllPet.emplace(pet->Identify(), pet).second) return;
    AllPetList.push_back(pet);
    PetElementGroups.AddItem(pet->Config->Element, pet);
    PetIdGroups.AddItem(pet->Config->Id, pet);
}

void PetServices::AddPet(const PetPtr& pet, bool isRefund) {
    // The held object is updated in place and the passed one is not stored, so pointers to the
    // held pet elsewhere see the change.
    if (AllPet.contains(pet->Identify())) {
        ChangePet(pet->Identify(), pet->Quality(), pet->Level());
        return;
    }
    Hold(pet);
    if (!isRefund) TaskService::Instance().UpdateGetPetTask(*pet);
    LimitExchangeService::Instance().ReadPetDatas();
}

void PetServices::RemovePet(const PetPtr& pet) { RemovePet(pet->Identify()); }

void PetServices::RemovePet(std::int64_t identify) {
    // This pointer keeps the pet alive after the map lets go of it; the group removals below still
    // read its Config.
    const PetPtr pet = NeedPet(identify);
    if (!pet) return;
    AllPet.erase(identify);
    std::erase(AllPetList, pet);
    PetElementGroups.RemoveItem(pet->Config->Element, pet);
    PetIdGroups.RemoveItem(pet->Config->Id, pet);
}

PetPtr PetServices::ChangePetLevel(std::int64_t identify, int level) {
    const PetPtr pet = NeedPet(identify);
    if (!pet) return nullptr;
    pet->UpdateLevel(level);
    if (IsEquipedPet(identify)) LineUpHasChanged();
    TaskService::Instance().CheckTaskMaxValue(TaskType::PetLevel, 0, level);
    return pet;
}

PetPtr PetServices::ChangePet(std::int64_t identify, int quality, int level) {
    const PetPtr pet = NeedPet(identify);
    if (!pet) return nullptr;
    // Written before UpdateQuality, which ends by working out the attributes for the stored level,
    // so one pass covers both changes.
    pet->SaveData.Level = level;
    pet->UpdateQuality(quality);
    if (IsEquipedPet(identify)) LineUpHasChanged();
    return pet;
}

PetPtr PetServices::ChangePet(const ServerHelper::Equip4& entry) {
    const PetPtr pet = ChangePet(entry.id, entry.qualityId, entry.level);
    if (pet) TaskService::Instance().UpdateGetPetTask(*pet);
    return pet;
}

PetPtr PetServices::GetPet(std::int64_t identify) const {
    const auto found = AllPet.find(identify);
    return found == AllPet.end() ? nullptr : found->second;
}

PetPtr PetServices::NeedPet(std::int64_t identify) const {
    PetPtr pet = GetPet(identify);
    if (!pet) LogError("the server names a pet that the player does not have: {}", identify);
    return pet;
}

PetList PetServices::GetAllPet(bool includeEquiped) const {
    PetList pets = AllPetList;
    if (!includeEquiped) std::erase_if(pets, [this](const PetPtr& pet) { return IsEquipedPet(pet->Identify()); });
    return pets;
}

PetList PetServices::GetPetsByElementType(PetElement element) const {
    const auto found = PetElementGroups.find(element);
    return found == PetElementGroups.end() ? PetList() : found->second;
}

PetList PetServices::GetMaxGradePets() const {
    PetList best;
    for (const PetPtr& pet : AllPetList) {
        // Pets are of one kind when they point to the same table row. The strict comparison below
        // keeps the earlier pet on a tie: of qualities 3, 5 and 5, the first 5 remains.
        const auto same = std::ranges::find(best, pet->Config, &PetData::Config);
        if (same == best.end())
            best.push_back(pet);
        else if (pet->Quality() > (*same)->Quality())
            *same = pet;
    }
    return best;
}

// --- the line-up ---

PetList PetServices::GetCurPets() const {
    // Empty slots are skipped, so a position in this list is not a slot number: slots 7, 0, 9 give
    // two pets.
    PetList pets;
    for (const std::int64_t identify : CurUsePetList)
        if (PetPtr pet = GetPet(identify)) pets.push_back(std::move(pet));
    return pets;
}

std::vector<int> PetServices::GetCurUsePetIds() const {
    std::vector<int> ids;
    for (const PetPtr& pet : GetCurPets()) ids.push_back(pet->Config->Id);
    return ids;
}

bool PetServices::IsEquipedPet(std::int64_t identify) const {
    // 0 marks an empty slot and would otherwise be found as if it were a pet.
    return identify != 0 && std::ranges::find(CurUsePetList, identify) != CurUsePetList.end();
}

int PetServices::FindEquipedSamePetIndex(const PetData& pet) const {
    for (int index = 0; index < PetRules::SlotCount; ++index)
        if (const PetPtr placed = GetPet(CurUsePetList[index]); placed && placed->Config == pet.Config) return index;
    return -1;
}

bool PetServices::HasEmptyPetSolt() const { return std::ranges::find(CurUsePetList, 0) != CurUsePetList.end(); }

bool PetServices::IsRecommendEquipedHint(const PetData& pet) const {
    const auto isWorse = [&](std::int64_t identify) {
        const PetPtr placed = GetPet(identify);
        return !placed || placed->Quality() < pet.Quality();
    };
    const int same = FindEquipedSamePetIndex(pet);
    // A pet of the same kind in the line-up is the only one compared. With slots of quality 4, 4
    // and 6, a pet of quality 5 is recommended, unless the 6 is of its own kind. A slot without a
    // pet counts as worse.
    return same >= 0 ? isWorse(CurUsePetList[same]) : std::ranges::any_of(CurUsePetList, isWorse);
}

bool PetServices::IsAnyPetRecommendEquiped() const {
    return std::ranges::any_of(AllPetList, [this](const PetPtr& pet) {
        return !IsEquipedPet(pet->Identify()) && IsRecommendEquipedHint(*pet);
    });
}

void PetServices::TakeOnPet(const PetData& pet, int index, std::function<void()> onComplete) {
    const std::int64_t identify = pet.Identify();
    // Index and identity are copied into the callback. The slot is written first, so onComplete
    // already finds the new line-up.
    ServerHelper::Pet::wearPet(index, ServerHelper::WearPet_SendData::PutIn, identify, [=] {
        SetPetSlot(index, identify);
        if (onComplete) onComplete();
    });
}

void PetServices::TakeOffPet(const PetData& pet) {
    const auto slot = std::ranges::find(CurUsePetList, pet.Identify());
    if (slot == CurUsePetList.end()) return;
    // Worked out now and captured by value, as the slot must still be known when the reply comes.
    // A pet that is not worn has returned above without a request.
    const int index = static_cast<int>(slot - CurUsePetList.begin());
    ServerHelper::Pet::wearPet(index, ServerHelper::WearPet_SendData::TakeOut, *slot, [=] { SetPetSlot(index, 0); });
}

// --- levels ---

int PetServices::GetPetMaxLevel(const PetData& pet) { return PetRules::MaxLevel(*pet.Config, pet.Quality()); }

bool PetServices::CheckCanLevelUp(const PetPtr& pet, bool checkConsume) {
    // Null is a normal input here: IsAnyEquipedPetGrade passes the result of GetPet for empty
    // slots too.
    if (!pet || pet->Level() >= GetPetMaxLevel(*pet)) return false;
    return !checkConsume || Player().GetItemNum(pet->Config->GradeItem) >=
                                PetRules::PriceOfLevels(*pet->Config, pet->Level(), pet->Level() + 1).Food;
}

bool PetServices::IsAnyEquipedPetGrade() const {
    return std::ranges::any_of(CurUsePetList, [this](std::int64_t id) { return CheckCanLevelUp(GetPet(id), true); });
}

std::vector<ItemData> PetServices::GetRetrogressData(const PetData& pet) {
    if (pet.Level() <= 1) return {};
    // Sums the price from level 1 up to the present level, so a pet at level 5 gets back what
    // levels 2 to 5 cost.
    const PetRules::LevelPrice paid = PetRules::PriceOfLevels(*pet.Config, 1, pet.Level());
    return {{GoodsId::Gold, paid.Gold}, {pet.Config->GradeItem, paid.Food, -1}};
}

void PetServices::GradePet(const PetData& pet) { ServerHelper::Pet::gradePet(pet.Identify(), TellOfNewLevel(pet)); }

void PetServices::GradePetFast(const PetData& pet) {
    ServerHelper::Pet::oneKeyGradePet(pet.Identify(), TellOfNewLevel(pet));
}

// --- merges ---

bool PetServices::CheckAdvPetMat(const PetData& curPet, const PetData& matPet) const {
    // Compares addresses, so a pet is recognised as itself only when both references lead to the
    // same object, not to a copy.
    return &matPet != &curPet &&
           PetRules::IsMaterial(*curPet.Config, *curPet.QualityConfig, *matPet.Config, matPet.Quality()) &&
           !IsEquipedPet(matPet.Identify());
}

void PetServices::ReflushAllCanAdvancePets() {
    CanAdvancePets.clear();
    CanFastAdvancePets.clear();
    AdvPetMats.clear();
    for (const PetPtr& pet : AllPetList) {
        const PetQualityConfig& rule = *pet->QualityConfig;
        if (rule.IsPetCompose < 1) continue;
        const bool isOwnKind = rule.ComposePetType == static_cast<int>(PetRules::Kinship::SamePet);
        std::vector<std::int64_t> materials;
        // When only its own kind will do, the search is limited to that group; CheckAdvPetMat
        // still tests each candidate.
        for (const PetPtr& other : isOwnKind ? PetIdGroups[pet->Config->Id] : AllPetList)
            if (CheckAdvPetMat(*pet, *other)) materials.push_back(other->Identify());

        std::int64_t held = std::ssize(materials);
        // Each replacement item counts as one pet: two materials and one item satisfy a
        // ComposePetNum of 3. Every pet is counted on its own, so several can rely on the same
        // materials.
        for (const int itemId : rule.ComposeReplaceItem) held += Player().GetItemNum(itemId);
        const std::int64_t identify = pet->Identify();
        // Stored before the count is tested, so AdvPetMats also lists pets that still have too few
        // materials.
        if (!materials.empty()) AdvPetMats[identify] = std::move(materials);
        if (held < rule.ComposePetNum) continue;
        CanAdvancePets.insert(identify);
        // The quick merge is stricter: the pet must not exceed MostQuickQuality and must not be in
        // a slot.
        if (pet->Quality() <= PetRules::MostQuickQuality && !IsEquipedPet(identify))
            CanFastAdvancePets.insert(identify);
    }
}

void PetServices::Advance(const PetData& advancePet, const PetList& consumePets, const std::map<int, int>& consumeItems,
                          std::function<void(const PetPtr&)> onComplete) {
    // Only identities go into the request, in the order of consumePets.
    std::vector<std::int64_t> consumed;
    for (const PetPtr& pet : consumePets) consumed.push_back(pet->Identify());
    ServerHelper::Pet::compoundPet(advancePet.Identify(), consumed, consumeItems, [=](const PetPtr& advanced) {
        // The caller's callback runs before the broadcast, so its work is done when the listeners
        // of CompoundPet are told. QuickAdvance keeps the same order.
        if (onComplete) onComplete(advanced);
        EventServices::Broadcast(CustomEventType::CompoundPet);
    });
}

void PetServices::QuickAdvance(std::function<void(const PetList&)> onComplete) {
    ServerHelper::Pet::oneKeyCompoundPet([=](const PetList& advanced) {
        if (onComplete) onComplete(advanced);
        EventServices::Broadcast(CustomEventType::CompoundPet);
    });
}

} // namespace Morvell
