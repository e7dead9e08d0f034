#pragma once
// The reel: the level stands still while a boss lives, and each boss brings a choice of nine skills.

#include "game/battle/modes/ActivityBattle.h"

namespace Morvell {

class ReelBattle : public ActivityBattle {
public:
    ReelBattle() : ActivityBattle(Morvell::BattleType::Activity_Reel) {}

    void CreateMonster(bool isFist) override;
    bool CheckChapterVictory() override;

private:
    std::vector<std::unique_ptr<BattleFsmState>> GetAllStatus() override;
    void OnPreStartBattle() override;
    void OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) override;
};

} // namespace Morvell
