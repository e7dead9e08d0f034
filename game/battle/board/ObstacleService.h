#pragma once
// The fixed blocks of a map, which hold their cells for a whole battle, and their pools.

#include "game/app/framework/Singleton.h"
#include "game/battle/board/MapCell.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Morvell {

class Obstacle : public MapCell {
public:
    int MapId = 0;    ///< whose bundle holds its object
    std::string Name; ///< of that object

    void Init(int mapId, Ref<SceneObject> object, GridPoint pos, std::string name);
    void Restore(GridPoint pos) { StandAt(pos); }

    using MapCell::SetParent;
    void SetParent() override;
    void SetCellType() override { CellType = Morvell::CellType::Obstacle; }
    void Recycle() override;
    void ForceRecycle() override { Recycle(); }
};

class ObstacleService : public Singleton<ObstacleService> {
public:
    std::vector<Obstacle*> CurObstacleLst; ///< those that stand on the board

    /// None when the map has no such object.
    Obstacle* LoadObstacle(int mapId, GridPoint pos, const std::string& name);
    void Recycle(Obstacle* obstacle);
    void ClearObstacles();
    /// Destroys the pooled ones.
    void RecycleWhenEndGame();

private:
    Obstacle* CreateObstacle(int mapId, GridPoint pos, const std::string& name);

    std::vector<std::unique_ptr<Obstacle>> _all;
    std::map<std::pair<int, std::string>, std::vector<Obstacle*>> _obstaclePools;
};

} // namespace Morvell
