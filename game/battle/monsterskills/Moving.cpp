/*
 * Moves units to other cells in two stages. First the map and the unit's Pos change, so that the
 * next unit of the same loop sees the board as it now is; then Carry lets the scene object follow
 * by a tween. Push and Propel work from the lowest row upwards, Swap in random order. A unit that
 * finds no place keeps its cells and isn't carried.
 */
#include "game/battle/monsterskills/Moving.h"

#include "game/app/helpers/ListHelper.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/TweenMove.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/resources/CustomEffect.h"

#include <algorithm>

namespace Morvell::MonsterSkill {

namespace {

constexpr float CarrySeconds = 0.35f;

/// Takes the scene object to the cell that the unit has now. It counts as casting on the way, unless something else
/// gives it a state.
void Carry(CellBase* unit, decltype(&TweenMove::DoMove) move) {
    // The old state is kept for the arrival, and Skill marks the unit as busy until then.
    const BattleState before = std::exchange(unit->State, BattleState::Skill);
    move(unit->GObj, unit->GetPosition(), CarrySeconds, [unit = Ref(unit), before] {
        if (!unit || unit->State == BattleState::Dead) return;
        // Only the state set here is undone. If the unit was given Confine on the way, it stays in
        // Confine.
        if (unit->State == BattleState::Skill) unit->State = before;
        // Thrown out of the attack row, it can't strike from where it is.
        if (unit->State == BattleState::PreAttack && !unit->InAtkRow()) unit->OnRepelEnd();
    });
}

std::vector<CellBase*> UnitsFromBelow() {
    std::vector<CellBase*> units = MonsterServices::Instance().CurCellObjects;
    // The lower unit moves first and frees its cell for the one above it. In the other order the
    // upper one would find the cell taken and stay. The list is a copy, so sorting doesn't touch
    // the service's own.
    std::ranges::stable_sort(units, {}, [](const CellBase* unit) { return std::pair(unit->Pos.y, unit->Pos.x); });
    return units;
}

} // namespace

void Push::StartSkill() {
    MonsterServices& monsters = MonsterServices::Instance();
    const MapServices& map = MapServices::Instance();
    monsters.PlayEffect("fx_168_7", Monster->GetVFXRoot()->Position());
    for (CellBase* unit : UnitsFromBelow()) {
        if (unit == Monster) continue;
        if (const Ref<CustomEffect> frost = monsters.PlayEffect("fx_168_8", unit->Position()))
            frost->SetParent(unit->GObj);
        const GridPoint next = unit->Pos - GridPoint{0, MapServices::CellStep};
        // Its own cells must be off the map for the test: a unit two cells high that goes down one
        // row needs the cell its lower half stands on.
        unit->SetMapInfo(false);
        // One cell outside the map or occupied is enough to keep the whole unit where it is.
        const bool isFree = std::ranges::all_of(unit->GetChildsPos(next), [&](GridPoint cell) {
            return map.IsPosInMap(cell) && !map.IsPosHasBeenOccupy(cell);
        });
        if (isFree) unit->Pos = next;
        // Runs for a blocked unit too, which otherwise would vanish from the map.
        unit->SetMapInfo(true);
        if (isFree) Carry(unit, TweenMove::DoMove);
    }
}

void Propel::ReleaseSkill(Action onEnd) {
    OnSkillEnd = std::move(onEnd);
    PlayClip(Skeleton().ExistAnimation("skill_3") ? "skill_3" : Skeleton().Skill);
}

void Propel::StartSkill() {
    MonsterServices::Instance().PlayEffect("Boss_Season3_wind", Monster->GetVFXRoot()->Position());
    for (CellBase* unit : UnitsFromBelow()) {
        const std::optional<GridPoint> lowest =
            unit->BaseType() == BaseCellType::Base ? unit->TryGetImpactPos() : std::nullopt;
        if (!lowest) continue;
        // Has to come before Carry, which flies to the position that belongs to the unit's current
        // cell.
        unit->OnMoveSetMapInfo(*lowest);
        Carry(unit, TweenMove::DoMove);
    }
}

void Swap::ReleaseSkill(Action onEnd) {
    MonsterServices::Instance().PlayEffect("fx_171_7", Monster->Position());
    Skill::ReleaseSkill(std::move(onEnd));
}

void Swap::StartSkill() {
    std::vector<Morvell::Monster*> others = MonsterServices::Instance().CurMonsters;
    std::erase(others, Monster);
    for (Morvell::Monster* other : ListHelper::RandomSortList(others)) {
        // Lifted off the map while a place is sought, and entered again below at the new or the
        // old cells.
        other->SetMapInfo(false);
        const std::optional<GridPoint> place =
            MapServices::Instance().TrtGetRandomNullPos(other->BaseType(), other->Pos);
        if (place) other->Pos = *place;
        other->SetMapInfo(true);
        if (place) Carry(other, TweenMove::DoJump);
    }
}

} // namespace Morvell::MonsterSkill
