#pragma once
// What the resume record keeps of buffs.

#include <vector>

namespace Morvell {

/// One stack of a RoundBuff.
struct RoundData {
    int ResidualRound = 0; ///< rounds left for this stack
    int BuffCount = 0;

    bool operator==(const RoundData&) const = default;
    template <class F> void Fields(F&& f) { f("ResidualRound", ResidualRound), f("BuffCount", BuffCount); }
};

/// One buff, made by BuffBase::SaveBuff. A RoundBuff with stacks has no rounds of its own, and its count is what
/// is no stack yet.
struct BuffSaveData {
    int BuffId = 0;
    int ResidualRound = 0;
    int CurCount = 0;
    std::vector<RoundData> RroundDatas;

    bool operator==(const BuffSaveData&) const = default;
    template <class F> void Fields(F&& f) {
        f("BuffId", BuffId), f("ResidualRound", ResidualRound), f("CurCount", CurCount), f("RroundDatas", RroundDatas);
    }
};

/// Values of a battle that effects gather; saved with the hero.
struct BuffOtherData {
    int DieEnergy = 0;   ///< gathered by AddDieEnergy, spent by CheckDieEnergy
    int PetShotBall = 1; ///< balls that a shooting pet fires

    void Clear() { *this = {}; }
    template <class F> void Fields(F&& f) { f("DieEnergy", DieEnergy), f("PetShotBall", PetShotBall); }
};

} // namespace Morvell
