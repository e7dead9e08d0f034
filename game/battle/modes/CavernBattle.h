#pragma once
// The cavern: one formation of monsters, to be cleared in as many rounds as it takes.

#include "game/battle/modes/ActivityBattle.h"

namespace Morvell {

class CavernBattle : public ActivityBattle {
public:
    CavernBattle() : ActivityBattle(Morvell::BattleType::Activity_Cavern) {}

    void CreateMonster(bool isFist) override;
    bool CheckChapterVictory() override;

private:
    std::vector<std::unique_ptr<BattleFsmState>> GetAllStatus() override;
    void OnPreStartBattle() override;
    void OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) override;
};

} // namespace Morvell
