#pragma once
// The rule of the arena's season, which acts each time before the player aims. Ice throws a monster into the first row,
// thunder lays a fog, light puts boulders in the way; fire has none.

#include "game/battle/GridPoint.h"
#include "game/battle/flow/FsmTasks.h"

#include <memory>

namespace Morvell {

class BattleFeature : public FsmTaskBase {
public:
    void OnStartTask() override;
    bool OnCheckCompleteTask() override { return !*_isJumping; }

private:
    void PushRandomMonsterToFirstRow();
    void CreateFog();
    static void CreateObstacle();

    std::shared_ptr<bool> _isJumping = std::make_shared<bool>(false); ///< a jump may outlast the battle
    GridPoint lastPos;                                                ///< the middle of the last fog
};

} // namespace Morvell
