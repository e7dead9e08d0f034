// Pets are placed in the battle slots, levelled, merged and reduced. What was paid for the levels of a pet comes back
// whenever it loses them, also when it is used up as material.

#include "game/config/PetRules.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/net/records/PetRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

#include <set>

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
using PetIds = std::set<std::int64_t>;
constexpr int PetGold = static_cast<int>(GoodsId::Gold);

// The reference leads into the player's list of pets. Adding or removing a pet may move the
// others, so it must not be used after that.
Equip4& OwnPet(Visit& visit, std::int64_t id) {
    std::vector<Equip4>& pets = visit.Me.Pets.pets;
    const auto found = std::ranges::find(pets, id, &Equip4::id);
    Require(found != pets.end(), "the player has no such pet");
    return *found;
}

const PetConfig& KindOfPet(const Equip4& pet) { return RowOf<PetConfig>(pet.configId); }
// Each kind of pet has its own row for a quality, so the row changes as soon as `qualityId` does.
// A caller that needs the old rule must take it first.
const PetQualityConfig& QualityOfPet(const Equip4& pet) {
    return RowOf<PetQualityConfig>(PetRules::QualityRowId(KindOfPet(pet), pet.qualityId));
}
bool IsPetPlaced(const Visit& visit, const Equip4& pet) { return Has(visit.Me.Pets.wearPets, pet.id); }

// --- the line-up ---

WearPet_RecvData WearPet(Visit& visit, const WearPet_SendData& send) {
    std::vector<std::int64_t>& slots = visit.Me.Pets.wearPets;
    // Gives the list its full length before it is indexed; slots that are added hold 0, which
    // means empty.
    slots.resize(PetRules::SlotCount);
    Require(send.index >= 0 && send.index < PetRules::SlotCount, "there is no such slot");
    const Equip4& pet = OwnPet(visit, send.petId);
    if (send.operate == WearPet_SendData::TakeOut) {
        Require(slots[send.index] == pet.id, "the pet is not in this slot");
        slots[send.index] = 0;
        return {slots};
    }
    Require(send.operate == WearPet_SendData::PutIn, "a pet is put in or taken out");
    // Emptied before the check, so that the pet being replaced does not count as placed. One pet
    // can thus take the slot of another of its kind, and putting the same pet in again does no
    // harm.
    slots[send.index] = 0;
    // The pet itself is among those looked at, so it is also refused while it stands in another
    // slot.
    for (const Equip4& other : visit.Me.Pets.pets)
        Require(other.configId != pet.configId || !IsPetPlaced(visit, other), "such a pet is in another slot");
    slots[send.index] = pet.id;
    return {slots};
}

// --- levels ---

bool CanPayPetLevel(const Visit& visit, const Equip4& pet) {
    // Asks the same as `RaisePetLevel` but refuses nothing, so that the loop over levels can end
    // quietly.
    const PetConfig& kind = KindOfPet(pet);
    const PetRules::LevelPrice price = PetRules::PriceOfLevels(kind, pet.level, pet.level + 1);
    return pet.level < PetRules::MaxLevel(kind, pet.qualityId) && visit.Count(PetGold) >= price.Gold &&
           visit.Count(kind.GradeItem) >= price.Food;
}

void RaisePetLevel(Visit& visit, Equip4& pet) {
    const PetConfig& kind = KindOfPet(pet);
    Require(pet.level < PetRules::MaxLevel(kind, pet.qualityId), "the pet is at its highest level");
    // The price of a single step, from the present level to the next, so it must be worked out
    // before the level rises.
    const PetRules::LevelPrice price = PetRules::PriceOfLevels(kind, pet.level, pet.level + 1);
    visit.Pay({kind.GradeItem, price.Food});
    visit.Pay({PetGold, price.Gold});
    ++pet.level;
}

GradePet_RecvData PetLevelReply(Visit& visit, const Equip4& pet) {
    const OnlyAward_RecvData totals = visit.Totals();
    return {pet.id, pet.level, totals.changeResources, totals.changeItems};
}

GradePet_RecvData GradePet(Visit& visit, const GradePet_SendData& send) {
    Equip4& pet = OwnPet(visit, send.petId);
    RaisePetLevel(visit, pet);
    return PetLevelReply(visit, pet);
}

GradePet_RecvData OneKeyGradePet(Visit& visit, const GradePet_SendData& send) {
    Equip4& pet = OwnPet(visit, send.petId);
    // The first level is raised without asking, so that a player who cannot pay for even one is
    // refused. After that the loop stops at the highest level or when gold or food runs short.
    do RaisePetLevel(visit, pet);
    while (CanPayPetLevel(visit, pet));
    return PetLevelReply(visit, pet);
}

// --- merges ---

bool IsPetMaterial(const Visit& visit, const Equip4& main, const PetQualityConfig& rule, const Equip4& material) {
    return material.id != main.id && material.qualityId == rule.ComposePetQuality && !IsPetPlaced(visit, material) &&
           PetRules::IsMaterial(KindOfPet(main), rule, KindOfPet(material), material.qualityId);
}

/// The material joins `used`, to be removed when all merges are done.
void MergePet(Visit& visit, Equip4& main, const std::vector<Equip4*>& materials, const std::vector<Item2>& standIns,
              PetIds& used) {
    // The rule belongs to the quality before the merge. It is a row of the tables, so it stays the
    // same when the pet's quality changes below.
    const PetQualityConfig& rule = QualityOfPet(main);
    Require(rule.IsPetCompose >= 1, "the pet cannot advance");
    std::int64_t count = std::ssize(materials);
    for (Equip4* material : materials) {
        Require(IsPetMaterial(visit, main, rule, *material), "this pet is no material for the merge");
        // `insert` tells whether the id was new. Without this, one pet could count as two
        // materials.
        Require(used.insert(material->id).second, "a pet is named twice");
        TakePetLevelsBack(visit, *material);
    }
    for (const Item2& item : standIns) {
        // A count below zero would lower the number of materials and turn the payment round.
        Require(item.count > 0 && PetRules::IsStandIn(rule, item.configId), "this item is no material for the merge");
        visit.Pay({item.configId, item.count});
        count += item.count;
    }
    Require(count == rule.ComposePetNum, "the merge takes another number of materials");
    // The main pet keeps its level; materials alone have theirs taken back.
    main.qualityId = rule.PetComposeQuality;
}

void RemovePets(Visit& visit, const PetIds& ids) {
    std::erase_if(visit.Me.Pets.pets, [&](const Equip4& pet) { return ids.contains(pet.id); });
}

CompoundPet_RecvData CompoundPet(Visit& visit, const CompoundPet_SendData& send) {
    Equip4& main = OwnPet(visit, send.compoundPet);
    std::vector<Equip4*> materials;
    // The pointers lead into the list of pets, so no pet may be added or removed until the merge
    // is done.
    for (const std::int64_t id : send.consumePetIds) materials.push_back(&OwnPet(visit, id));
    PetIds used;
    MergePet(visit, main, materials, send.needitems, used);
    const OnlyAward_RecvData totals = visit.Totals();
    // The main pet goes into the reply before the materials are removed, because erasing moves the
    // pets behind them and `main` would then refer to another one.
    const CompoundPet_RecvData reply{totals.changeResources, totals.changeItems, main};
    RemovePets(visit, used);
    return reply;
}

/// Takes what the player has of a merge's stand-ins off `missing`.
std::vector<Item2> FindPetStandIns(const Visit& visit, const PetQualityConfig& rule, int& missing) {
    // Nothing is paid here; `MergePet` does that. With 3 missing, 2 of the first item and 5 of the
    // second, it lists 2 and 1 and leaves `missing` at 0. If too few are found, `missing` stays
    // above zero and the caller gives the merge up.
    std::vector<Item2> items;
    for (const int id : rule.ComposeReplaceItem) {
        const int count = std::min(missing, visit.Count(id));
        if (count > 0) items.push_back({id, count});
        missing -= count;
    }
    return items;
}

/// Each pet takes part once. Those of the highest levels advance, and those of the lowest are used up.
OneKeyCompoundPet_RecvData OneKeyCompoundPet(Visit& visit, const Account_SendData&) {
    std::vector<Equip4*> waiting;
    for (Equip4& pet : visit.Me.Pets.pets) waiting.push_back(&pet);
    // From the highest level down; pets of equal level keep the order of the list.
    std::ranges::stable_sort(waiting, std::greater(), &Equip4::level);

    std::vector<Equip4> advanced;
    PetIds used;
    // A null pointer marks a pet that has taken part, either as the one that advanced or as
    // material.
    for (Equip4*& main : waiting) {
        // Pets in battle slots are left out as main pets too, although `CompoundPet` lets them
        // advance.
        if (!main || main->qualityId > PetRules::MostQuickQuality || IsPetPlaced(visit, *main)) continue;
        const PetQualityConfig& rule = QualityOfPet(*main);
        if (rule.IsPetCompose < 1) continue;
        std::vector<Equip4*> materials;
        int missing = rule.ComposePetNum;
        // Runs from the back, where the lowest levels are. If pets of levels 9, 5, 2 and 1 suit
        // each other and a merge takes 2, the one of level 9 uses up 1 and 2, and the one of level
        // 5 finds no pet left.
        for (auto other = waiting.rbegin(); other != waiting.rend() && missing > 0; ++other) {
            if (!*other || !IsPetMaterial(visit, *main, rule, **other)) continue;
            materials.push_back(*other);
            --missing;
        }
        // Items fill up just what pets could not.
        const std::vector<Item2> standIns = FindPetStandIns(visit, rule, missing);
        // Nothing has been paid or marked so far, so the pets collected here stay free for the
        // next main pet.
        if (missing > 0) continue;
        MergePet(visit, *main, materials, standIns, used);
        // Copies the pet with its new quality and clears its place in one step, so it neither
        // advances again nor becomes material in this request.
        advanced.push_back(*std::exchange(main, nullptr));
        for (Equip4* material : materials) *std::ranges::find(waiting, material) = nullptr;
    }
    Require(!advanced.empty(), "there is nothing to merge");
    // Left until all merges are done, since removing pets earlier would make the pointers in
    // `waiting` invalid.
    RemovePets(visit, used);
    const OnlyAward_RecvData totals = visit.Totals();
    return {totals.changeResources, totals.changeItems, advanced, {used.begin(), used.end()}};
}

// --- reductions ---

ResetPet_RecvData PetReductionReply(Visit& visit, const Equip4& pet) {
    const OnlyAward_RecvData totals = visit.Totals();
    return {totals.changeResources, totals.changeItems, totals.changeEquips, pet.id, pet.level, pet.qualityId};
}

ResetPet_RecvData ResetPet(Visit& visit, const ResetPet_SendData& send) {
    Equip4& pet = OwnPet(visit, send.petId);
    // A pet of level 1 has had no levels paid for, so there would be nothing to return.
    Require(pet.level > 1, "the pet has no levels to give back");
    TakePetLevelsBack(visit, pet);
    return PetReductionReply(visit, pet);
}

DecomposePet_RecvData DecomposePet(Visit& visit, const DecomposePet_SendData& send) {
    Equip4& pet = OwnPet(visit, send.petId);
    // The row of the quality before it is lowered. It is read to the end for the cost, the new
    // quality and the goods, so it must not be looked up again after the change.
    const PetQualityConfig& row = QualityOfPet(pet);
    Require(PetRules::CanLower(row), "this quality cannot be lowered");
    for (const std::string& cost : row.PetDecomposeCost) visit.Pay(Price(cost));
    // The levels go first, so the pet starts its lower quality at level 1.
    TakePetLevelsBack(visit, pet);
    pet.qualityId = row.LowSelfQuality;
    const Equip4 lowered = pet; // pets that come back may move it
    for (const std::string& text : row.PetDecomposeItem) visit.Give(Award(text, '_'));
    return PetReductionReply(visit, lowered);
}
} // namespace

// Gives back the full price from level 1 to the present one and sets the pet to 1. The price must
// be worked out before the level is reset, or it would come to nothing. Resets, reductions, merges
// and the trade-in all use it, and whoever removes the pet calls it beforehand.
void TakePetLevelsBack(Visit& visit, Equip4& pet) {
    const PetConfig& kind = KindOfPet(pet);
    const PetRules::LevelPrice paid = PetRules::PriceOfLevels(kind, 1, pet.level);
    pet.level = 1;
    visit.Give({PetGold, paid.Gold});
    visit.Give({kind.GradeItem, paid.Food});
}

void AddPetRequests(Requests& requests) {
    requests.Add("wearPet", WearPet);
    requests.Add("gradePet", GradePet);
    requests.Add("oneKeyGradePet", OneKeyGradePet);
    requests.Add("compoundPet", CompoundPet);
    requests.Add("oneKeyCompoundPet", OneKeyCompoundPet);
    requests.Add("decomposePet", DecomposePet);
    requests.Add("resetPet", ResetPet);
}

} // namespace Morvell::Server
