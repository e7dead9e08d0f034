#pragma once
// The element arena: the player fights with the season's pets, under its feature, against monsters that grow each
// round.

#include "game/battle/levels/CreateMonsterAgent.h"
#include "game/battle/modes/BorrowedPets.h"
#include "game/battle/seasons/DamageBattle.h"

namespace Morvell {

struct ElementSeasonConfig;

class ElementArenaBattle : public DamageBattle {
public:
    ElementArenaBattle() : DamageBattle(BattleType::Activity_ElementArena, ActivityType::ElementArena) {}

    bool CanRevive() const override { return false; }
    CreateMonsterAgent& GetCreateMonsterAgent() override { return _agent; }
    void OnRollStart(int roll) override;
    void OnRollUp(int /*newRoll*/) override { canDrop = true; }

private:
    /// Gives a monster the growth of all rounds so far.
    class ElementArenaCreateMonaterAgent : public CreateMonsterAgent {
    public:
        int Turn = 0; ///< the last round whose growth the monsters have
        void OnCreateMonster(Monster* monster, float hpScale, float atkScale) override;
        void OnRestoreMonster(Monster* monster, float hpScale, float atkScale) override;
    };

    BattleStates GetAllStatus() override;
    void OnPreStartBattle() override;
    void OnStopBattle(bool shutdown) override;

    ElementArenaCreateMonaterAgent _agent;
    const ElementSeasonConfig* SeasonConfig = nullptr;
    BorrowedPets _pets;
};

} // namespace Morvell
