/*
 * Brings the player's equipped pets into a battle and runs their skills one at a time. InitData
 * must have measured the slots before CreatePetsToBattle places the pets there.
 * CheckPetsSomeTypeBuff then queues casters, and CheckAllPetSkillComplet is polled until it
 * returns true: it starts the first in the queue, waits for its effects and its clip, and goes on
 * to the next. ClearPetBattleData parks the pets, which stay in the pool for a later battle.
 */
#include "game/pets/battle/BattlePets.h"

#include "engine/base/Log.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/rows/ItemRows.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/pets/battle/PetBase.h"

#include <algorithm>

namespace Morvell {

BattlePets::BattlePets() = default;
BattlePets::~BattlePets() = default;

void BattlePets::InitData() {
    constexpr int firstColumn = 2, columnsApart = 4;
    constexpr float shareBelowHero = 0.66f, drop = 0.3f;
    const MapServices& map = MapServices::Instance();
    const Vec3 hero = map.RoleDefaultCenter;
    // 66% of the way from the hero down to the board's lower edge, then 0.3 lower: with the hero
    // at -4 and the edge at -6, y is -4 - 1.32 - 0.3 = -5.62.
    const float y = hero.y - (hero.y - map.LeftBottom.y) * shareBelowHero - drop;
    // Slot 0 stands at column 2, slot 1 at column 6, and so on; only x is taken from the board.
    for (int slot = 0; slot < PetRules::SlotCount; ++slot)
        PetDefaultPos[slot] = {map.GetPosition({firstColumn + columnsApart * slot, 2}).x, y, hero.z};
}

PetBase* BattlePets::CreatePet(const std::shared_ptr<PetData>& data) {
    std::erase_if(PetPool, [](const auto& pet) { return !pet->IsActive && !pet->GObj; }); // gone with their scene
    // The row decides the model, so a parked pet of the same row will do even if it was made for
    // other PetData; Birth gives it the new data.
    const auto parked = std::ranges::find_if(
        PetPool, [&](const auto& pet) { return !pet->IsActive && pet->ConfigId() == data->Config->Id; });
    PetBase* pet = (parked != PetPool.end() ? *parked : PetPool.emplace_back(std::make_unique<PetBase>(data))).get();
    pet->Birth(data);
    return pet;
}

void BattlePets::CreatePetsToBattle(Hero* hero) {
    const PetServices& collection = PetServices::Instance();
    for (int slot = 0; slot < PetRules::SlotCount; ++slot) {
        const PetPtr data = collection.GetPet(collection.CurUsePetList[slot]);
        if (!data) continue;
        // Guarded slot by slot, because making a pet throws when its model is not loaded.
        // CreatePet runs before the list grows, so a failure leaves no empty entry. As slots can
        // be skipped, an index in InBattlePets is not a slot number.
        Guarded([&] { InBattlePets.emplace_back(CreatePet(data))->SetLocalPos(PetDefaultPos[slot]); });
    }
    // What their skills give at the start is in the record of a resumed battle already.
    BuffOtherData& gathered = RestoreGameService::Instance().HeroSaveData.Value().BuffOtherData;
    // A copy, because gathered refers to the record itself and would change along with it.
    const BuffOtherData saved = gathered;
    hero->SetBattlePetsData(InBattlePets);
    if (BattleServices::Instance().CurrentBattle->isRestore) gathered = saved;
}

void BattlePets::RestorePetData(const std::vector<PetBase*>& pets, const PetSkillDatas& saveData) {
    // A pet without an entry in the save keeps its fresh cool-downs, but its counter is still
    // redrawn.
    for (PetBase* pet : pets) {
        if (const auto saved = saveData.find(pet->ConfigId()); saved != saveData.end())
            pet->PetSkill->Restore(saved->second);
        pet->RefreshUiStete();
    }
}

void BattlePets::ClearPetBattleData() {
    // The caster and the queue are plain pointers to pets, so they are dropped before the pets are
    // recycled.
    CurReleasingPet = nullptr;
    WaitSkillPet.clear();
    for (PetBase* pet : std::exchange(InBattlePets, {})) pet->ForceRecycle();
    CanFreeze = true;
}

Vec3 BattlePets::GetPetInBattlePos(const PetData& pet) const {
    const auto& slots = PetServices::Instance().CurUsePetList;
    if (const auto slot = std::ranges::find(slots, pet.Identify()); slot != slots.end())
        return PetDefaultPos[slot - slots.begin()];
    LogError("没有找到当前装备的宠物信息");
    return PetDefaultPos[1];
}

void BattlePets::SetPetAnimSpeed(const std::vector<PetBase*>& pets, float speed) {
    for (PetBase* pet : pets) pet->Animation().ChangeSpeed(speed);
}

void BattlePets::CheckAllPetCollingTime() {
    for (PetBase* pet : InBattlePets) pet->CheckPetCollingTime();
}

bool BattlePets::CheckPetsSomeTypeBuff(const std::vector<PetBase*>& pets, EffectTriType type) {
    // Others may be waiting already, so growth counts, not emptiness: two waiting before and two
    // after gives false.
    const std::size_t before = WaitSkillPet.size();
    for (PetBase* pet : pets)
        if (!pet->PetSkill->IsFreeze && pet->MyBuffState().HaveSomeTypeBuff(type)) WaitSkillPet.push_back({pet, type});
    return WaitSkillPet.size() > before;
}

// With a single pet waiting, one call starts it, later calls return false while effects or its
// clip run, and the call that finishes it finds the queue empty and returns true.
bool BattlePets::CheckAllPetSkillComplet() {
    if (!CurReleasingPet && !StartNextSkill()) return true;
    if (!VFXServices::Instance().CheckVfxComplet()) return false;
    if (CurReleasingPet && !CurReleasingPet->CheckSkillComplete()) return false;
    // The completion buffs fire before the queue is looked at again, so a skill that they queue is
    // started below and keeps the result false.
    if (PetBase* done = std::exchange(CurReleasingPet, nullptr))
        done->MyBuffState().TriBuffEffect(EffectTriType::PetSkillComplete);
    return !StartNextSkill();
}

// True means that an entry was taken, not that a cast began: a skill that refuses leaves nobody
// casting, and the next poll goes on.
bool BattlePets::StartNextSkill() {
    if (WaitSkillPet.empty()) return false;
    const Waiting next = WaitSkillPet.front();
    // Taken out before the skill starts, since a skill without a clip fires its buffs at once and
    // these may change the queue.
    WaitSkillPet.pop_front();
    CurReleasingPet = next.Pet;
    if (!next.Pet->TriSkill(next.Type)) CurReleasingPet = nullptr;
    return true;
}

bool BattlePets::IsInSkillQueue(int id) const {
    return std::ranges::any_of(WaitSkillPet, [id](const Waiting& one) { return one.Pet->ConfigId() == id; });
}

} // namespace Morvell
