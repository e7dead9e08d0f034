#pragma once
// The hero's side of a battle that can be resumed. BuffOtherData, AddTempBall, SelectPos and the war souls' uses are also
// the running battle's own state: effects change them in place.

#include "game/battle/BattleTypes.h"
#include "game/battle/buffs/BuffSaveData.h"

#include <map>
#include <vector>

namespace Morvell {

/// How far one skill of a pet has come.
struct PetSkillData {
    int CoolingTime = 0;
    int CurElapsedCount = 0; ///< rounds since its last use
    int BuffId = 0;
    template <class F> void Fields(F&& f) {
        f("CoolingTime", CoolingTime), f("CurElapsedCount", CurElapsedCount), f("BuffId", BuffId);
    }
};
/// By the rows of PetConfig, then of PetSkillConfig.
using PetSkillDatas = std::map<int, std::map<int, PetSkillData>>;

/// A buff that lies on a cell, such as fire.
struct SceneBuffSaveData : BuffSaveData {
    GridPoint Pos;
    template <class F> void Fields(F&& f) { BuffSaveData::Fields(f), f("Pos", Pos); }
};

struct HeroSaveData {
    std::vector<int> BallData;
    std::vector<BuffSaveData> BuffState;
    std::map<int, BuffSaveData> PetBuffSaveDatas; ///< always empty
    std::vector<int> SkillData;                   ///< the skills taken, in their order
    double CurHp = 100;
    PetSkillDatas BattlePetSaveData;
    std::map<PropertityType, int> PropertityTriLimit;
    Morvell::BuffOtherData BuffOtherData;
    GridPoint SelectPos;          ///< chosen for a war soul's skill; (0, 0): none
    std::vector<int> AddTempBall; ///< balls that a war soul has lent
    double Shield = 0, PetShield = 0; ///< what is left of them: they outlast what gave them
    std::vector<SceneBuffSaveData> SceneBuffs;
    float EquipChance = 0, ItemChance = 0, PetItemChance = 0; ///< of the next kill: they grow with each miss

    template <class F> void Fields(F&& f) {
        f("BallData", BallData), f("BuffState", BuffState), f("PetBuffSaveDatas", PetBuffSaveDatas),
            f("SkillData", SkillData), f("CurHp", CurHp), f("BattlePetSaveData", BattlePetSaveData),
            f("PropertityTriLimit", PropertityTriLimit), f("BuffOtherData", BuffOtherData), f("SelectPos", SelectPos),
            f("AddTempBall", AddTempBall), f("Shield", Shield), f("PetShield", PetShield),
            f("SceneBuffs", SceneBuffs), f("EquipChance", EquipChance), f("ItemChance", ItemChance),
            f("PetItemChance", PetItemChance);
    }

    bool HasData() const { return !BallData.empty(); }
    /// Health, balls, limits, pets and buffs, also those on the board, as they are now.
    void Save(Hero& hero);
    void SaveSkillData();
    void ResetData();
};

/// Each war soul's skill can be used once a battle.
struct WarSoulSaveData {
    std::vector<int> UsedWarSoul; ///< the oldest use first
    std::map<int, int> UsedWarSoulCount;
    template <class F> void Fields(F&& f) { f("UsedWarSoul", UsedWarSoul), f("UsedWarSoulCount", UsedWarSoulCount); }

    bool CanUse(int id) const;
    void AddUseData(int id);
    /// Frees the oldest use; false when there is none.
    bool RemoveFirstUsed();
    void ClearData() { *this = {}; }
};

} // namespace Morvell
