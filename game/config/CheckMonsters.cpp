/*
 * Tests one monster's row for values out of range and for columns that contradict each other. It
 * first gathers the skills of five columns into one set, then uses that set and the passive skills
 * for the rules that tie columns together, and at last checks ranges, the two packed texts and the
 * size. A failed rule is reported and the next one still runs.
 */
#include "game/config/CheckMonsters.h"

#include "engine/base/Text.h"
#include "game/config/rows/MonsterRows.h"

#include <algorithm>
#include <set>

namespace Morvell {

void CheckMonster(const MonsterConfig& row, const TableReport& report) {
    // The names stand for the numbers in the columns; where no value is written, counting goes on
    // from the one before. So Immune is 4, Rebirth 5 and TurnFace 6, while Transfer is 3 and
    // Impact 4.
    enum Skill { Summon = 6, Split = 8, ChangeFace = 19, LastSkill = 25 };
    enum Passive { Unyielding = 1, Block = 3, Immune, Rebirth, TurnFace };
    enum Attack { Never, Near, Remote };
    enum Move { Jump = 2, Transfer, Impact };
    enum Type { Normal = 1, Boss, Derivant };
    constexpr int lastDeBuff = 6, lastDamageType = 4;
    const auto require = [&](bool isRight, const char* column, const char* reason) {
        if (!isRight) report({"MonsterConfig", row.Line, column, reason});
    };
    const auto hasPassive = [&](int kind) { return std::ranges::count(row.PassiveSkills, kind) > 0; };

    std::set<long long> skills;
    for (const auto& [column, group] : {std::pair("BronSkills", &row.BronSkills), {"Attacks", &row.Attacks},
                                        {"AtkSkills", &row.AtkSkills}, {"MoveSkills", &row.MoveSkills},
                                        {"DeadSkills", &row.DeadSkills}})
        for (const std::string& entry : *group)
            for (const std::string& word : Engine::SplitText(entry, '_')) {
                // A word that is no whole number becomes -1 and so fails the range test. It still
                // enters the set, where it matches none of the skills asked for below. An entry
                // 6_8 counts as Summon and Split.
                const long long skill = Engine::ToInteger(word).value_or(-1);
                require(skill >= 0 && skill <= LastSkill, column, "names no skill");
                skills.insert(skill);
            }
    for (const int kind : row.PassiveSkills)
        require(kind == Unyielding || (kind >= Block && kind <= TurnFace), "PassiveSkills", "names no passive skill");
    for (const int kind : row.ImmuneBuffLst)
        require(kind >= 0 && kind <= lastDeBuff, "ImmuneBuffLst", "names no debuff");
    require(row.ImmuneBuffLst.empty() || hasPassive(Immune), "PassiveSkills", "ImmuneBuffLst needs the passive 4");
    require(!skills.contains(ChangeFace) || hasPassive(TurnFace), "PassiveSkills", "the skill 19 needs the passive 6");
    require(row.DerivantId > 0 || !(skills.contains(Summon) || skills.contains(Split)), "DerivantId",
            "a monster that summons or splits needs one");

    require(row.MonsterType >= Normal && row.MonsterType <= Derivant, "MonsterType", "is not 1, 2 or 3");
    require(row.MoveType >= 0 && row.MoveType <= Impact, "MoveType", "is not 0 to 4");
    require(row.AttackType >= Never && row.AttackType <= Remote, "AttackType", "is not 0, 1 or 2");
    require(row.AttackType == Never || !row.Attacks.empty(), "Attacks", "a monster that attacks needs one");
    require(row.AttackType != Near || (row.MoveType != Jump && row.MoveType != Transfer), "AttackType",
            "who jumps or teleports never lands in the attack row");

    const std::vector<std::string> drop = Engine::SplitText(row.DropHp, ',');
    require(row.DropHp.empty() || (drop.size() == 2 && Engine::ToNumber(drop[0]) && Engine::ToInteger(drop[1])),
            "DropHp", "is not chance,count");
    const std::vector<std::string> damage = Engine::SplitText(row.DamageRatio, '-');
    // An unreadable type becomes 5, one above the last, and fails. 2-1.5 passes as type 2 with the
    // ratio 1.5. The size test must come first, because both parts are indexed after it.
    require(row.DamageRatio.empty() || (damage.size() == 2 && Engine::ToNumber(damage[1]) &&
                                        Engine::ToInteger(damage[0]).value_or(lastDamageType + 1) <= lastDamageType),
            "DamageRatio", "is not type-ratio");

    // SuperBoss takes 3 by 3 cells, Boss 2 by 2, SuperMonster 1 by 2 and the others 1 by 1. A
    // wrong height is reported under SizeX, too.
    const bool isLarge = row.BaseType == BaseCellType::Boss || row.BaseType == BaseCellType::SuperBoss;
    const int width = row.BaseType == BaseCellType::SuperBoss ? 3 : isLarge ? 2 : 1;
    const int height = row.BaseType == BaseCellType::SuperMonster ? 2 : width;
    require(row.SizeX == width && row.SizeY == height, "SizeX", "the size is not that of BaseType");
    require(!isLarge || row.MonsterType == Boss, "BaseType", "only bosses are that large");
}

} // namespace Morvell
