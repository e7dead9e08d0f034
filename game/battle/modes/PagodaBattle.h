/*
 * Fills in the hooks of an activity battle for the tower: start adds the skill buffs, the end
 * sends the floor, the answer updates the tower's progress, and a normal stop leads back to its
 * window.
 */
#pragma once
// One floor of the trial tower, fought with the tower skills and without a revival.

#include "game/battle/modes/ActivityBattle.h"

namespace Morvell {

class PagodaBattle : public ActivityBattle {
public:
    PagodaBattle() : ActivityBattle(Morvell::BattleType::Activity_Gagoda) {}

    bool ShowTurnplateAward() const override { return false; }
    bool CanRevive() const override { return false; }

private:
    // Private, because these are called through the base classes' virtual functions and not by
    // users of this type.
    std::vector<std::unique_ptr<BattleFsmState>> GetAllStatus() override;
    void OnPreStartBattle() override;
    void OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) override;
    void OnStartBattle() override;
    void OnEndActivityBattleBack(const std::vector<ItemData>& changeItems,
                                 const ServerHelper::EndChallengeDay_RecvData& endData) override;
    void EndFight_WebBack(const std::vector<ItemData>& award) override;
    void OnStopBattle(bool shutdown) override;
};

} // namespace Morvell
