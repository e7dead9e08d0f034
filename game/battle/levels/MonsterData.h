#pragma once
// An order for one monster: which, where, and when it was given.

#include "game/battle/BattleTypes.h"

namespace Morvell {

struct MonsterData {
    Morvell::AttrType AttrType = AttrType::Normal;
    GridPoint Pos; ///< the middle of its footprint
    int ID = 0;
    bool BossSplit = false; ///< it comes from a boss that has split
    int BirthLevel = 0;     ///< the chapter's level, from 1
    int Roll = 0;           ///< the round

    MonsterData() = default;
    MonsterData(int id, GridPoint pos, int birthLevel, int roll, bool bossSplit = false)
        : Pos(pos), ID(id), BossSplit(bossSplit), BirthLevel(birthLevel), Roll(roll) {}
    MonsterData(int id, Morvell::AttrType attrType, GridPoint pos, int birthLevel, int roll)
        : AttrType(attrType), Pos(pos), ID(id), BirthLevel(birthLevel), Roll(roll) {}

    template <class F> void Fields(F&& f) {
        f("AttrType", AttrType), f("Pos", Pos), f("ID", ID), f("BossSplit", BossSplit), f("BirthLevel", BirthLevel),
            f("Roll", Roll);
    }
};

} // namespace Morvell
