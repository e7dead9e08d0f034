#pragma once
// What is counted in one battle. It is stored with a battle that can be resumed.

namespace Morvell {

struct OnBattleData {
    double HarmValue_ToMonster = 0; ///< damage to all monsters, bosses included
    double HarmValue_ToBoss = 0;
    int ReviveCount = 0;
    int MaxComboCount = 0;
    double MaxRoleHP = 0;
    double MaxRoleATK = 0;
    int RollCount = 0;
    int KilledNum = 0; ///< kills that the tasks do not know of yet

    template <class F> void Fields(F&& f) {
        f("HarmValue_ToMonster", HarmValue_ToMonster), f("HarmValue_ToBoss", HarmValue_ToBoss),
            f("ReviveCount", ReviveCount), f("MaxComboCount", MaxComboCount), f("MaxRoleHP", MaxRoleHP),
            f("MaxRoleATK", MaxRoleATK), f("RollCount", RollCount), f("KilledNum", KilledNum);
    }

    void AddHarmValue(bool isBoss, double addValue);
    void AddKillCount() { ++KilledNum; }
    /// Reports the kills to the tasks.
    void ClearKillNum();
    void SetMaxComboCount(int value);
    /// Keeps the highest hit points and attack; `propertityType` is a PropertityType, others are ignored.
    void SetPropertityMax(int propertityType, double value);
    OnBattleData Clone() const { return *this; }
};

} // namespace Morvell
