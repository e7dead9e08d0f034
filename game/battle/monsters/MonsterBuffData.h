#pragma once
// What a level changes about all its monsters. The level service holds the one record; every monster points to it.

namespace Morvell {

struct MonsterBuffData {
    bool DoubleMonster = false; ///< twice as many monsters join the last level's boss
    bool IsAnyPos = false;      ///< monsters are born anywhere, not only in the top row
    float HpAddRatio = 0;       ///< HP x (1 + ratio)
    float SideHurtAddRatio = 0; ///< hits from the left or the right x (1 + ratio)
    bool BackHurtReduce = false; ///< hits from behind deal exactly 1
    float AtkAddRatio = 0;       ///< ATK x (1 + ratio)
    // Per cent by which the hits of an element grow.
    int ThunderHurtAddValue = 0, FireHurtAddValue = 0, IceHurtAddValue = 0, LaserHurtAddValue = 0;
    int MissileHurtAddValue = 0;
    bool DeadCure = false;   ///< a dying monster heals its neighbours
    bool RoundCure = false;  ///< monsters heal in each round
    bool ImmuneCtrl = false; ///< bosses can't be frozen, stunned or kept from attacking
    bool ImmuneCrit = false; ///< no hit is critical

    void Reset() { *this = {}; }
};

} // namespace Morvell
