#pragma once
// A level that a player has made, tried by its author or played by somebody else. Its cells are the whole enemy; it is
// fought with the pets chosen for it, and is neither saved nor revived.

#include "game/battle/modes/ActivityBattle.h"
#include "game/battle/modes/BorrowedPets.h"

namespace Morvell {

class CreationBattle : public ActivityBattle {
public:
    CreationBattle() : ActivityBattle(Morvell::BattleType::Creation) {}

    bool ShowTurnplateAward() const override { return false; }
    bool CanRevive() const override { return false; }
    void CreateMonster(bool isFist) override;
    bool CheckChapterVictory() override;

private:
    std::vector<std::unique_ptr<BattleFsmState>> GetAllStatus() override;
    void OnPreStartBattle() override;
    void OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) override;
    void OnStopBattle(bool shutdown) override;

    BorrowedPets _pets;
};

} // namespace Morvell
