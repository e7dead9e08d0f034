#pragma once
// The daily challenge: a chapter with stronger monsters and the day's conditions. The level reached counts.

#include "game/battle/modes/ActivityBattle.h"

namespace Morvell {

class ChallengeBattle : public ActivityBattle {
public:
    ChallengeBattle() : ActivityBattle(Morvell::BattleType::ChallengeDay) {}

private:
    std::vector<std::unique_ptr<BattleFsmState>> GetAllStatus() override;
    void OnPreStartBattle() override;
    void OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) override;
};

} // namespace Morvell
