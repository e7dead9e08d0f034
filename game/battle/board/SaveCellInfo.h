#pragma once
// The units of the board as the resume record keeps them. Pick-ups leave a monster's fields at their defaults.

#include "game/battle/BattleTypes.h"
#include "game/battle/buffs/BuffSaveData.h"
#include "game/battle/levels/MonsterData.h"

#include <optional>
#include <vector>

namespace Morvell {

/// How far a monster has come in each of its lists of skills.
struct SkillsIndex {
    int indexBronSkill = 0, indexAtk = 0, indexAtkSkill = 0, indexMoveSkill = 0, indexDeadSkill = 0;

    template <class F> void Fields(F&& f) {
        f("indexBronSkill", indexBronSkill), f("indexAtk", indexAtk), f("indexAtkSkill", indexAtkSkill);
        f("indexMoveSkill", indexMoveSkill), f("indexDeadSkill", indexDeadSkill);
    }
};

/// A freeze, a stun or another debuff with the rounds that it has left.
struct SavedDeBuff {
    DeBuffType Type = DeBuffType::None;
    int Rounds = 0;

    template <class F> void Fields(F&& f) { f("Type", Type), f("Rounds", Rounds); }
};

struct SaveCellInfo {
    CellType Type = CellType::Monster;
    GridPoint Pos;
    BattleState State = BattleState::None;
    CellObjType ObjType = CellObjType::None;
    int BirthLevelID = 0; ///< of a pick-up

    template <class F> void Fields(F&& f) {
        f("Type", Type), f("Pos", Pos), f("State", State), f("ObjType", ObjType), f("BirthLevelID", BirthLevelID);
    }
};

struct SaveMonsterInfo : SaveCellInfo {
    double Hp = 0;
    bool IsHideState = false;
    bool Unassailable = false;
    bool IsActive = true;
    bool CanMove = true;
    bool CanAtk = true;
    Morvell::SkillsIndex SkillsIndex;
    int AtkInterval = 0; ///< rounds until its next attack
    std::vector<BuffSaveData> BuffSaveDatas;
    std::vector<SavedDeBuff> DeBuffs;
    bool IsSplit = false; ///< it is weaker, as the child of a split
    bool BornSkillDue = false; ///< it has just come, and has not cast its birth skills yet
    bool RebirthSpent = false;
    int RoundsToRise = 0; ///< above 0 while it lies waiting for its rebirth
    bool FaceTurned = false;
    std::optional<MonsterData> RestoreData; ///< what the monster is made from again

    /// Keeps the monster's buffs that last for rounds.
    void SaveMonsterBuffData(Monster* monster);

    template <class F> void Fields(F&& f) {
        SaveCellInfo::Fields(f);
        f("Hp", Hp), f("IsHideState", IsHideState), f("Unassailable", Unassailable), f("IsActive", IsActive);
        f("CanMove", CanMove), f("CanAtk", CanAtk), f("SkillsIndex", SkillsIndex), f("AtkInterval", AtkInterval);
        f("BuffSaveDatas", BuffSaveDatas), f("RestoreData", RestoreData);
        f("DeBuffs", DeBuffs), f("IsSplit", IsSplit), f("BornSkillDue", BornSkillDue);
        f("RebirthSpent", RebirthSpent), f("RoundsToRise", RoundsToRise), f("FaceTurned", FaceTurned);
    }
};

} // namespace Morvell
