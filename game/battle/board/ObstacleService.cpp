/*
 * Puts a map's blocks on the board and reuses them. LoadObstacle takes a block from the pool of
 * its map id and name, or creates one, and lists it in CurObstacleLst; recycling moves it back to
 * that pool. `_all` owns the blocks while the list and the pools hold bare pointers, and
 * RecycleWhenEndGame destroys pooled blocks but leaves standing ones alone.
 */
#include "game/battle/board/ObstacleService.h"

#include "game/app/Define.h"
#include "game/battle/board/MapServices.h"

namespace Morvell {

void Obstacle::Init(int mapId, Ref<SceneObject> object, GridPoint pos, std::string name) {
    MapId = mapId;
    GObj = std::move(object);
    Name = std::move(name);
    Active();
    StandAt(pos);
}

void Obstacle::SetParent() { GObj->SetParent(Define::Obstacles()); }

void Obstacle::Recycle() {
    SetMapInfo(false);
    MapCell::Recycle();
    ObstacleService::Instance().Recycle(this);
}

Obstacle* ObstacleService::LoadObstacle(int mapId, GridPoint pos, const std::string& name) {
    std::vector<Obstacle*>& pool = _obstaclePools[{mapId, name}];
    Obstacle* obstacle = pool.empty() ? CreateObstacle(mapId, pos, name) : pool.back();
    if (!pool.empty()) {
        pool.pop_back();
        obstacle->Restore(pos);
    }
    if (obstacle) CurObstacleLst.push_back(obstacle);
    return obstacle;
}

Obstacle* ObstacleService::CreateObstacle(int mapId, GridPoint pos, const std::string& name) {
    Ref<SceneObject> object = MapServices::Instance().LoadObstacle(mapId, name);
    if (!object) return nullptr;
    Obstacle* obstacle = _all.emplace_back(std::make_unique<Obstacle>()).get();
    obstacle->Init(mapId, std::move(object), pos, name);
    return obstacle;
}

void ObstacleService::Recycle(Obstacle* obstacle) {
    // Pools the block only if it was still listed, so a second call cannot pool it twice.
    if (std::erase(CurObstacleLst, obstacle)) _obstaclePools[{obstacle->MapId, obstacle->Name}].push_back(obstacle);
}

void ObstacleService::ClearObstacles() {
    // Walks a copy, because Recycle erases the block from CurObstacleLst.
    for (Obstacle* obstacle : std::vector(CurObstacleLst)) obstacle->Recycle();
}

void ObstacleService::RecycleWhenEndGame() {
    // Empties the pools before the blocks are freed, so no pool keeps a dangling pointer.
    for (const auto& [key, pool] : std::exchange(_obstaclePools, {})) {
        for (Obstacle* pooled : pool) {
            pooled->Destroy();
            std::erase_if(_all, [pooled](const auto& owned) { return owned.get() == pooled; });
        }
    }
}

} // namespace Morvell
