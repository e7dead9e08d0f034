#pragma once
// What the battles of the element arena and of the ranked season have in common: a boss that cannot be felled and
// grows deadly at last, and the damage done to it as the score.

#include "game/battle/flow/HeroTurn.h"
#include "game/battle/modes/ActivityBattle.h"

namespace Morvell {

class DamageBattle : public ActivityBattle {
public:
    DamageBattle(Morvell::BattleType battleType, ActivityType activity)
        : ActivityBattle(battleType), _activity(activity) {}

protected:
    void OnPreStartBattle() override;
    void AddEvent() override;
    void DelEvent() override;
    void OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) override;
    void EndFight_WebBack(const std::vector<ItemData>& award) override;

    static void ShowDeathRound();
    static void MakeDeadly(Monster& boss);

    bool canDrop = true; ///< the next hit on a boss may drop something

private:
    void MonsterOnHurt(Monster* monster, double hurtValue);
    const ActivityType _activity;
};

/// A resumed battle goes on with the monsters' attack, so that leaving the game never buys another shot.
class PlayerReadyAttack_Damage : public Flow::PlayerReadyAttack {
    bool CheckSkillSkip(BattleFsm& fsm) override;
    void OnUpdate(BattleFsm& fsm, float elapseSeconds, float realElapseSeconds) override;
    bool _isInit = false, _isSkipped = false;
};

} // namespace Morvell
