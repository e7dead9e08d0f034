#pragma once
// Follows buffs from what gives them, through the effects of battle, to all that these give in turn.

#include "game/config/BattleEnums.h"

#include <map>
#include <set>
#include <vector>

namespace Morvell {

class BuffReach {
public:
    /// Gear, pets, war souls, costumes and the shrine.
    void FollowThings();
    void FollowCards(const std::set<int>& groups);
    void ReachBuff(int id);
    void ReachBall(int id);

    std::set<int> Buffs, ElementEffects, Balls;
    std::set<EffectFuncType> Effects;
    std::map<EffectFuncType, std::set<int>> EffectTypes; ///< the numbers that effects are given
    std::set<TriCondition> Conditions;
    std::set<EffectTriType> Moments;
    std::set<EffectFindType> Shapes;
    std::set<ElementVFXType> Visuals;

private:
    void ReachBuffs(const std::vector<int>& ids);
    void ReachEffect(EffectFuncType kind, int type, int value);
    void ReachElementEffect(int id);
};

} // namespace Morvell
