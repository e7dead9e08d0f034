#pragma once
// The turret game as a battle: no rounds, but a look each second whether the level is cleared or lost.

#include "game/battle/core/BattleBase.h"

namespace Morvell {

class ShootBallBattle : public BattleBase {
public:
    ShootBallBattle() : BattleBase(BattleType::ShootBall) {}

    bool ShowTurnplateAward() const override { return false; }
    bool CanRevive() const override { return false; }
    void OnBattleOver() override;
    /// Success: the level is cleared.
    static Morvell::GameStatus GetGameState();
    /// Counts the gold, reports the level and shows its result.
    static void LevelEnd(Morvell::GameStatus gameStatus);

private:
    std::vector<std::unique_ptr<BattleFsmState>> GetAllStatus() override;
    void OnPreStartBattle() override;
    void OnStartBattle() override {}
    void OnUpdateBattle() override;
    void OnStopBattle(bool shutdown) override;

    float oneTime = 0; ///< seconds since the last look
};

} // namespace Morvell
