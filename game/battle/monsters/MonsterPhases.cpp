// The monsters' part of a round: what its states start, and what they wait for.
#include "game/app/framework/TimerService.h"
#include "game/battle/board/CellObject.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/ObstacleService.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsters/UnitLists.h"
#include "game/battle/monsterskills/MissileService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
using Movers = std::vector<Ref<CellBase>>;
using Attackers = std::vector<Ref<Monster>>;

// Starts the monsters' steps of a round and answers whether they have ended. A step gathers those
// that take part in a cache and sets them going; the matching query then looks at their states,
// and empties the cache once none is busy. Attack, AtkSkill and MoveSkill share _curCellsCache, so
// one of them must be over before the next begins. The move goes from the bottom row up, and in
// chapters with obstacles the blocked units get a sidestep or a second try.
template <class List>
bool AnyIsIn(const List& units, BattleState state) {
    return std::ranges::any_of(units, [state](const auto& unit) { return unit && unit->State == state; });
}

/// Those that are still there, the bottom row first and from the left: the lower ones make room for the upper ones.
Movers LstOrder(Movers units) {
    std::erase(units, nullptr);
    // The row decides before the column: a unit at x 3, y 1 gives the pair (1, 3) and comes before
    // one at x 0, y 2 with (2, 0).
    std::ranges::stable_sort(units, {}, [](const Ref<CellBase>& unit) { return std::pair(unit->Pos.y, unit->Pos.x); });
    return units;
}

/// Answers with those that were blocked.
Movers MoveAll(const Movers& units) {
    Movers blocked;
    for (const Ref<CellBase>& unit : LstOrder(units)) {
        if (!unit || unit->State == BattleState::Dead) continue;
        const bool hasMoved = unit->Move();
        // The unit may be gone after its own Move, so the reference is tested again. A null that
        // gets into blocked does no harm, as LstOrder drops it on the next pass.
        if (unit) unit->MoveSuccessd = hasMoved;
        if (!hasMoved) blocked.push_back(unit);
    }
    return blocked;
}

bool IsLeapingBoss(const Ref<CellBase>& unit) {
    const auto* monster = dynamic_cast<const Monster*>(unit.Get());
    return monster && monster->MonsterType == MonsterType::Boss &&
           (monster->MoveType == MoveType::Jupm || monster->MoveType == MoveType::Transfer);
}

/// A group for each column that has any, from the left; last those that stand between columns.
std::vector<Attackers> GetColMonsterLst(const Attackers& monsters) {
    // The extra group is for those between columns. With three columns there are four groups; an x
    // that is not in MonColLst makes find return the end, which gives index 3, the last one.
    std::vector<Attackers> groups(MapServices::MonColLst.size() + 1);
    for (const Ref<Monster>& monster : monsters) {
        const auto column = std::ranges::find(MapServices::MonColLst, monster->Pos.x) - MapServices::MonColLst.begin();
        groups[static_cast<std::size_t>(column)].push_back(monster);
    }
    std::erase_if(groups, [](const Attackers& group) { return group.empty(); });
    return groups;
}
} // namespace

// --- births ---

bool MonsterServices::IsMonsterPopPanelComplete() const {
    return !UIServices::Instance().IsWindowOpen(UiEnum::Panel_BossComeStage);
}

// Monsters whose skill repeats join those already waiting in CurBornMonsterCache, and then all of
// them cast. The cache stays filled so that IsMonsterBronStepEnd knows whom to wait for.
void MonsterServices::BornSkill() {
    for (Monster* monster : CurMonsters)
        if (monster->ActionHandler->RepeatBronSkill) AddOnce(CurBornMonsterCache, monster);
    ForEachUnit(CurBornMonsterCache, [](Monster& monster) { monster.BornSkill(); });
}

bool MonsterServices::IsMonsterBronStepEnd() {
    const auto changesForm = [](const Monster* monster) {
        return monster->HasHideSkill() && monster->State == BattleState::Skill;
    };
    // A monster with a hide skill holds the step up while it is in Skill even if it is not in the
    // cache, since the first test goes over all of CurMonsters.
    if (std::ranges::any_of(CurMonsters, changesForm) || AnyIsIn(CurBornMonsterCache, BattleState::Skill)) return false;
    CurBornMonsterCache.clear();
    return true;
}

bool MonsterServices::IsAllSplitMonsterBronEnd() {
    const auto isIdle = [](const Monster* monster) { return monster->State == BattleState::Idle; };
    // An empty cache counts as ended. A split monster that leaves the field does not block this
    // for good, because RemoveMonster takes it out of the cache.
    if (!std::ranges::all_of(_splitMonstersCache, isIdle)) return false;
    _splitMonstersCache.clear();
    return true;
}

// --- around the player's shot ---

void MonsterServices::Ready() {
    ForEachUnit(CurMonsters, [](Monster& monster) { monster.Ready(); });
}

bool MonsterServices::IsAllMonsterDieEnd() {
    if (AnyIsIn(DieMsterLst, BattleState::Dead)) return false;
    DieMsterLst.clear();
    return true;
}

void MonsterServices::PickUpDrops() {
    CheckLastRowCellObj();
    DropService::Instance().PickUpDrops();
}

void MonsterServices::CheckLastRowCellObj() {
    ForEachUnit(CurCellObjects, [](CellBase& unit) {
        auto* pickUp = dynamic_cast<CellObject*>(&unit);
        if (pickUp && pickUp->InAtkRow() && pickUp->ObjType != CellObjType::IcePiton)
            pickUp->PickUp(HeroServices::Instance().GetMyHero());
    });
}

bool MonsterServices::IsPickUpComplete(bool withCoin, DropState* state) const {
    // The caller may pass null for state; a local that starts as None is then handed over in its
    // place.
    DropState unasked = DropState::None;
    return DropService::Instance().IsAllDropsPickUpEnd(state ? *state : unasked, withCoin);
}

void MonsterServices::LevelUp() { LevelService::Instance().OnLevelUp(true); }

// --- attacks and skills ---

void MonsterServices::Attack() {
    constexpr float columnSeconds = 0.2f, atMost = 5;
    _curCellsCache.clear();
    for (Monster* monster : CurMonsters)
        if (monster->State == BattleState::PreAttack) _curCellsCache.emplace_back(monster);
    // Without this the first call of nextColumn would read groups[0] of an empty list.
    if (_curCellsCache.empty()) return;
    // The callback owns its groups and its position. Each call serves one column and answers true
    // after the last: with three groups the answers are false, false, true.
    auto nextColumn = [groups = GetColMonsterLst(_curCellsCache), next = std::size_t{0}]() mutable {
        for (const Ref<Monster>& monster : groups[next++]) {
            if (monster && monster->State == BattleState::PreAttack) monster->Attack();
            // Monster::Attack does nothing when CanAtk is false. The state would then stay
            // PreAttack, and IsAllAttackComplete would go on answering false.
            if (monster && monster->State == BattleState::PreAttack) monster->Idle(); // it may not any more
        }
        return next == groups.size();
    };
    TimerService::Instance().Decrease(this, atMost, {}, columnSeconds, std::move(nextColumn));
}

bool MonsterServices::IsAllAttackComplete() {
    if (AnyIsIn(_curCellsCache, BattleState::PreAttack) || AnyIsIn(_curCellsCache, BattleState::Attack)) return false;
    // An attacker can be done while its missile is still under way, so the states alone do not end
    // the step.
    if (MissileService::Instance().HasMissile()) return false;
    _curCellsCache.clear();
    return true;
}

void MonsterServices::AtkSkill() { CastGroup(&ActionHandler::AtkSkills, &Monster::AtkSkill); }
void MonsterServices::MoveSkill() { CastGroup(&ActionHandler::MoveSkills, &Monster::MoveSkill); }

// The two member pointers choose which skill group is asked for and which Monster method casts it,
// so that both kinds of skill share one selection and one wait in IsAllSkillsComplete.
void MonsterServices::CastGroup(SkillGroup ActionHandler::*group, void (Monster::*cast)()) {
    _curCellsCache.clear();
    for (Monster* monster : CurMonsters)
        if ((*monster->ActionHandler.*group).HasSkill()) _curCellsCache.emplace_back(monster);
    // The loop runs over a copy, so a cast that changes _curCellsCache cannot upset it; the null
    // test passes over casters that an earlier cast removed.
    for (const Ref<Monster>& caster : Attackers(_curCellsCache))
        if (caster) (*caster.*cast)();
}

bool MonsterServices::IsAllSkillsComplete() {
    if (AnyIsIn(_curCellsCache, BattleState::Skill)) return false;
    _curCellsCache.clear();
    return true;
}

// --- the move ---

void MonsterServices::AllCellMove() {
    const ChapterConfig* chapter = LevelService::Instance().ChapterConfig;
    if (chapter && !chapter->ObsLst.empty()) return CellHorMove();
    MoveAll(Movers(CurCellObjects.begin(), CurCellObjects.end()));
}

// Who is stuck on an obstacle steps aside, and then those behind him try again.
void MonsterServices::CellHorMove() {
    Movers walkers, leapingBosses, stuck;
    // Bosses that jump or teleport are kept apart and go last, when the walkers have taken their
    // cells.
    for (CellBase* unit : CurCellObjects) (IsLeapingBoss(unit) ? leapingBosses : walkers).emplace_back(unit);
    Movers blocked = MoveAll(walkers);
    for (const Obstacle* obstacle : ObstacleService::Instance().CurObstacleLst) {
        // Rows count upwards, so the unit that an obstacle stops stands one CellStep higher than
        // the obstacle.
        auto* above =
            MapServices::Instance().TryGetCellObj<CellBase>(obstacle->Pos + GridPoint{0, MapServices::CellStep});
        if (above && above->CanMove && std::ranges::count(blocked, Ref(above)) > 0) AddOnce(stuck, above);
    }
    stuck = LstOrder(std::move(stuck));
    // Being stable, this sort keeps the order of LstOrder among units with the same AxleDis: the
    // lower one still goes first.
    std::ranges::stable_sort(stuck, {}, [](const Ref<CellBase>& unit) { return unit->AxleDis(); });
    for (const Ref<CellBase>& unit : stuck) {
        unit->HorMove();
        // Whoever has had his sidestep is taken off the list, or the second pass would also move
        // him down in the same round.
        std::erase(blocked, unit);
    }
    MoveAll(blocked);
    MoveAll(leapingBosses);
}

bool MonsterServices::IsAllCellMoveComplete() const { return !AnyIsIn(CurCellObjects, BattleState::Move); }

} // namespace Morvell
