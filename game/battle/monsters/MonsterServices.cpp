/*
 * Makes and owns the monsters, and keeps the lists that the battle goes through. CreatMonster
 * reuses one from the pool for its ID or builds a new one. _monsters holds the ownership, while
 * pools and lists only point at what it owns. A monster that leaves the field passes from the
 * current lists to DieMsterLst, and Recycle puts it back into its pool. The methods at the end
 * clear all this, and do so in an order that leaves no list pointing at a deleted monster.
 */
#include "game/battle/monsters/MonsterServices.h"

#include "engine/base/Log.h"
#include "game/app/Define.h"
#include "game/app/framework/EventServices.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/bars/DgeUiService.h"
#include "game/battle/board/CellObjService.h"
#include "game/battle/board/CellObject.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/ObstacleService.h"
#include "game/battle/bosses/IceServer.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/CreateMonsterAgent.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Boss.h"
#include "game/battle/monsters/MonsterClasses.h"
#include "game/battle/monsters/UnitLists.h"
#include "game/battle/monsterskills/MissileService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/MonsterRows.h"
#include "game/resources/ParticleService.h"
#include "game/resources/ResourcesService.h"
#include "game/ui/UIServices.h"

namespace Morvell {

MonsterServices::MonsterServices() = default;
MonsterServices::~MonsterServices() = default;

// The mask has one bit set, at the place of the layer's number: layer 8 would give 256.
void MonsterServices::InitData() { MonsterCastLayer = 1 << Constant::Layer::Monster; }

// --- making ---

const MonsterConfig* MonsterServices::GetMonsterConfig(int monsterId) const {
    return ConfigService::TryGet<MonsterConfig>(monsterId);
}

Monster* MonsterServices::CreatMonster(const MonsterData& data, bool playBron, const Step& onBeforeInit,
                                       const Step& onAfterInit) {
    std::vector<Monster*>& pool = _monsterPool[data.ID];
    // A pooled monster whose scene object is gone cannot be shown again, so it is dropped from the
    // pool; _monsters still owns it.
    std::erase_if(pool, [](const Monster* pooled) { return !pooled->GObj; });
    Monster* monster = nullptr;
    if (pool.empty()) {
        monster = CreateMonsterFromBundle(data, playBron, onBeforeInit);
    } else {
        monster = pool.back();
        pool.pop_back();
        // The step runs before the data is set, just as Init is given it for a new monster, so
        // callers need not know whether theirs came from the pool.
        if (onBeforeInit) onBeforeInit(monster);
        monster->SetMonsterData(data, playBron, true);
    }
    // A monster that could not be made is null, and the second step is then left out, so callers'
    // steps may use their argument without a test.
    if (monster && onAfterInit) onAfterInit(monster);
    return monster;
}

Monster* MonsterServices::CreateMonsterFromBundle(const MonsterData& data, bool playBron, const Step& onBeforeInit) {
    const MonsterConfig* row = GetMonsterConfig(data.ID);
    const Ref<SceneObject> object =
        row ? ResourcesService::Instance().GetSceneObject(row->Package, row->Model) : nullptr;
    if (!object) {
        LogError("获取怪物配置错误！怪物ID:{}", data.ID);
        MapServices& map = MapServices::Instance();
        // The cell may have been set aside for this monster. It is freed, or it would stay
        // occupied with nobody in it; a cell that already holds a unit is left alone.
        if (const Cell* cell = map.FindCell(data.Pos); cell && !cell->CellObj) map.SetMapInfo({data.Pos, false, {}});
        return nullptr;
    }
    // The pointer stays good when _monsters grows, because the list holds owners and not the
    // monsters themselves. It ends when RefreshData clears the list.
    Monster* monster = _monsters.emplace_back(NewMonsterFor(*row)).get();
    monster->Init(data, object, playBron, onBeforeInit);
    return monster;
}

void MonsterServices::CreateMonsters(const std::vector<MonsterData>& dataList, float hpScale, float atkScale,
                                     CreateMonsterAgent& agent) {
    constexpr int spawnSound = 13016;
    // With nothing to create, the sound and the skill boxes of the next level are left out as
    // well.
    if (dataList.empty()) return;
    AudioServices::Instance().Play2DSound(spawnSound);
    for (const MonsterData& data : dataList)
        CreatMonster(data, true, {}, [&](Monster* monster) {
            // The agent's changes come before the monster joins the list on which
            // IsCreateMonsterEnd waits.
            agent.OnCreateMonster(monster, hpScale, atkScale);
            AddBronLst(monster);
        });
    CreateNextLevelSkillBox();
}

void MonsterServices::CreateNextRoundMonster(float hpScale, float atkScale, CreateMonsterAgent& agent) {
    if (CanCreateMonster) CreateMonsters(LevelService::Instance().GetLevelMonsterData(), hpScale, atkScale, agent);
}

void MonsterServices::CreateNextLevelSkillBox() {
    for (CellObject* pickUp : LevelService::Instance().TryGetNextLevelSkillBox()) AddBronLst(pickUp);
}

// --- lists ---

void MonsterServices::AddBronLst(CellBase* cell) { AddOnce(_nextRoundCellObjLst, cell); }
void MonsterServices::RemoveBronLst(CellBase* cell) { std::erase(_nextRoundCellObjLst, cell); }

bool MonsterServices::IsCreateMonsterEnd() {
    // Each query drops those that have left Born, so the list shrinks from call to call. If
    // nothing was added, creation counts as ended at once.
    std::erase_if(_nextRoundCellObjLst,
                  [](const Ref<CellBase>& cell) { return !cell || cell->State != BattleState::Born; });
    return _nextRoundCellObjLst.empty();
}

std::vector<Monster*> MonsterServices::GetNextBronMonster() const {
    std::vector<Monster*> born;
    for (const Ref<CellBase>& cell : _nextRoundCellObjLst) AddOnce(born, dynamic_cast<Monster*>(cell.Get()));
    return born;
}

void MonsterServices::AddMonster(Monster* monster, bool newAdd) {
    AddOnce(CurCellObjects, monster);
    AddOnce(CurMonsters, monster);
    // The event goes out after both lists have the monster, so that listeners can already find it
    // there.
    EventServices::Broadcast(CustomEventType::MonsterEnterWorld, monster, newAdd);
}

void MonsterServices::RemoveMonster(Monster* monster) {
    // The caches of born and split monsters are included, or a later step would wait for or cast
    // with one that has left. CurBossLst is not: a boss leaves it through RemoveFromBossLst.
    for (auto* list : {&CurMonsters, &CurBornMonsterCache, &_splitMonstersCache, &PreviewMsterLst})
        std::erase(*list, monster);
    std::erase(CurCellObjects, monster);
    AddOnce(DieMsterLst, monster);
    EventServices::Broadcast(CustomEventType::MonsterLeaveWorld, monster);
}

void MonsterServices::Recycle(Monster* monster) { AddOnce(_monsterPool[monster->Config->Id], monster); }
void MonsterServices::AddBoosLst(Monster* monster) { AddOnce(CurBossLst, monster); }
void MonsterServices::RemoveFromBossLst(Monster* monster) { std::erase(CurBossLst, monster); }
void MonsterServices::AddSplitMonster(Monster* monster) { AddOnce(_splitMonstersCache, monster); }
void MonsterServices::RemoveSplitMonster(Monster* monster) { std::erase(_splitMonstersCache, monster); }

Monster* MonsterServices::GetCurBattleBoss() const {
    // The list is searched by type because it can also hold others: Restore adds monsters that
    // come from a boss's split.
    const auto found = std::ranges::find(CurBossLst, MonsterType::Boss, &Monster::MonsterType);
    return found == CurBossLst.end() ? nullptr : *found;
}

Monster* MonsterServices::GetMonster(std::int64_t hashCode) const {
    const auto found = std::ranges::find(CurMonsters, hashCode, &Monster::HashCode);
    return found == CurMonsters.end() ? nullptr : *found;
}

CellObject* MonsterServices::GetCellObject(std::int64_t hashCode) const {
    const auto found = std::ranges::find(CurCellObjects, hashCode, &CellBase::HashCode);
    // A hash code that belongs to a monster is found in this list too; the cast then answers null.
    return found == CurCellObjects.end() ? nullptr : dynamic_cast<CellObject*>(*found);
}

// --- the end of a level ---

void MonsterServices::CheckAllMonsterDie() {
    if (!CheckMonsterNotInBattle()) return;
    BallServices::Instance().RecycleAllBallToFirstBall();
    MsterOrderIndex = 1;
}

bool MonsterServices::CheckGameVictory() {
    // CurBossLst must be empty, so a boss that has left the field but not yet this list still puts
    // off the victory.
    if (!LevelService::Instance().CanCheckGameOver() || !CurBossLst.empty()) return false;
    MsterOrderIndex = 1;
    return true;
}

void MonsterServices::KillRoundMonsters() {
    ForEachUnit(CurMonsters, [](Monster& monster) {
        // The class decides here, not MonsterType: whatever is made as a Boss is spared.
        if (!dynamic_cast<Boss*>(&monster)) monster.Die();
    });
}

void MonsterServices::AllMonsterDead() {
    ForEachUnit(CurCellObjects, [](CellBase& unit) { unit.Die(); });
    CurCellObjects.clear();
}

// --- clips ---

void MonsterServices::SetPauseAni(bool isPause) {
    for (Monster* monster : CurMonsters) {
        if (isPause) monster->SkeletonHandler->Pause();
        else if (!monster->IsConfined()) monster->SkeletonHandler->Resume();
    }
}

void MonsterServices::UpdateAllMonsterTimeScale() {
    for (CellBase* unit : CurCellObjects) unit->SkeletonHandler->SetTimeScale(Define::GameScacle);
    // The dying have already left CurCellObjects, so they need a loop of their own to follow a
    // change of speed.
    for (Monster* dying : DieMsterLst) dying->SkeletonHandler->SetTimeScale(Define::GameScacle);
}

// --- clearing up ---

void MonsterServices::ClearCacheData() {
    // This only empties the lists. Whoever needs the units recycled must do it first, as
    // RefreshData does, since afterwards nothing here leads to them.
    for (auto* list : {&CurBossLst, &CurMonsters, &DieMsterLst, &PreviewMsterLst, &_splitMonstersCache,
                       &CurBornMonsterCache})
        list->clear();
    CurCellObjects.clear();
    _curCellsCache.clear();
    _nextRoundCellObjLst.clear();
}

void MonsterServices::RefreshData() {
    ClearEditorMonster();
    ForEachUnit(CurCellObjects, [](CellBase& unit) { unit.ForceRecycle(); });
    ForEachUnit(DieMsterLst, [](Monster& monster) {
        // One that is no longer Dead is done with dying, which is also how IsAllMonsterDieEnd sees
        // it, and is not recycled again.
        if (monster.State == BattleState::Dead) monster.Recycle();
    });
    MapServices::Instance().ClearMapInfos();
    DgeUiService::Instance().Clear();
    ClearCacheData();
    // The pools hold plain pointers, so they are emptied before _monsters deletes what they point
    // to.
    _monsterPool.clear();
    _monsters.clear();
    const Ref<SceneObject> root = Define::Monster();
    // Going from the last child to the first keeps the indices still to come valid when a child
    // goes away: with three children they are 2, 1, 0.
    for (int i = root->ChildCount() - 1; i >= 0; --i)
        if (const Ref<SceneObject> child = root->Child(i)) child->Destroy();
}

void MonsterServices::RecycleAllCellObj() {
    RefreshData();
    MsterOrderIndex = 1;
    ParticleService::Instance().RecycleAll();
}

Routine MonsterServices::RecycleMonsterWhenEndGame(Action com) {
    // The load mask covers the whole clearing, which is spread over several frames. Missiles,
    // obstacles and the other services are cleared a frame before the monsters.
    UIServices::Instance().OpenLoadMask();
    co_await NextFrame();
    MissileService::Instance().RecycleWhenEndGame();
    MapServices::Instance().RecycleWhenEndGame();
    ObstacleService::Instance().RecycleWhenEndGame();
    IceServer::Instance().ClearData();
    CellObjService::Instance().ClearData();
    co_await NextFrame();
    RefreshData();
    // A battle of type Creation keeps its assets loaded.
    if (BattleServices::Instance().NowBattleType() != BattleType::Creation)
        co_await ResourcesService::Instance().UnloadAssetWhenEndGame();
    // The caller's action runs after all is cleared but before the mask is closed, so what it sets
    // up is ready when the mask goes.
    if (com) com();
    UIServices::Instance().CloseLoadMask();
}

} // namespace Morvell
