#pragma once
// Monsters, their encyclopedia, and their strength in player-made levels.

#include "game/config/BattleEnums.h"
#include "game/config/Row.h"

namespace Morvell {

/// One entry of the monster chart.
struct MonsterChartConfig : IConfig {
    int NameID = 0; ///< text id of the entry's name
    std::string Icon; ///< icon, package Public
    int MonsterID = 0; ///< the monster (MonsterConfig row) the entry stands for
    Morvell::MonsterCharType MonsterCharType = {}; ///< the chart tab: Boss 0, Attend 1
    std::vector<int> StarExpend; ///< fragments of each star-up
    std::vector<int> StarID; ///< the MonsterChartStarConfig row of each star-up, same order as StarExpend
    int MaxLevel = 0; ///< highest level of the entry
    std::vector<int> PropertyType; ///< attribute kinds the entry gives, one per element
    std::vector<int> PropertyBeginValue; ///< for each kind, its value at level 1
    std::vector<int> PropertyAddValue; ///< for each kind, its growth a level
    int LevelBeginExpend = 0; ///< a level-up from level L costs this + L x LevelAddExpend - 1
    int LevelAddExpend = 0; ///< see LevelBeginExpend
    ROW_COLUMNS(NameID, Icon, MonsterID, MonsterCharType, StarExpend, StarID, MaxLevel, PropertyType,
                PropertyBeginValue, PropertyAddValue, LevelBeginExpend, LevelAddExpend)
};

/// One chart skill as shown in the chart.
struct MonsterChartSkillConfig : IConfig {
    std::string Icon; ///< icon, package Public
    int NameID = 0; ///< text id of the name
    ROW_COLUMNS(Icon, NameID)
};

/// One star-up of a chart entry.
struct MonsterChartStarConfig : IConfig {
    std::vector<int> PropertyType; ///< unused
    std::vector<int> PropertyRate; ///< its first element fills the description when RateToDescribe is 1
    int SkillID = 0; ///< the chart skill (MonsterChartSkillConfig row) this star-up grants; 0: none
    int RateToDescribe = 0; ///< 1: PropertyRate[0] fills the description
    int Describe = 0; ///< text id of the star-up's description
    ROW_COLUMNS(PropertyType, PropertyRate, SkillID, RateToDescribe, Describe)
};

/// One monster or boss.
struct MonsterConfig : IConfig {
    std::string Name; ///< a plain name, shown only on the buttons of the developer level editor
    int NameID = 0; ///< text id of the name
    std::string Icon; ///< icon, package Public
    std::string Package; ///< asset bundle of the monster's model and missile
    std::string Model; ///< the model's key in that bundle
    int MonsterChartID = 0; ///< the monster's entry in the monster chart (MonsterChartConfig row)
    int MonsterDesc = 0; ///< text id of the description
    int MonsterType = 0; ///< 1 normal, 2 boss, 3 derived
    float HpRatio = 0; ///< factor on the monster's HP when it is born normally
    std::vector<std::string> BasePropertity; ///< attribute additions, "attribute:value"
    std::vector<int> PassiveSkills; ///< passive skill kinds
    std::vector<int> ImmuneBuffLst; ///< debuff kinds it is immune to
    float SplitHpRatio = 0; ///< factor on its HP when born from a split
    float ATKRatio = 0; ///< factor on the chapter's BaseATK
    std::string DropHp; ///< health pick-ups, "chance,count"; or empty
    std::string Missile; ///< key of its missile in Package
    std::string DamageRatio; ///< extra damage, "type-ratio"; or empty
    int AttackType = 0; ///< 0 none, 1 near, 2 remote
    int AtkInterval = 0; ///< rounds between two attacks
    std::vector<std::string> BronSkills; ///< skills cast at birth: ids joined by "_" are cast together
    std::vector<std::string> Attacks; ///< attacks, in the same form
    std::vector<std::string> AtkSkills; ///< skills cast with an attack
    std::vector<std::string> MoveSkills; ///< skills cast when it moves
    std::vector<std::string> DeadSkills; ///< skills cast when it dies
    int MoveType = 0; ///< 0 none, 1 move, 2 jump, 3 transfer, 4 impact
    int DerivantId = 0; ///< the monster created when this one splits or spawns derivants
    BaseCellType BaseType = {}; ///< footprint on the board
    int SizeX = 0; ///< horizontal scale of the monster's cell background and birth effect
    int SizeY = 0; ///< vertical scale of the same
    std::string Peculiarity; ///< unused
    ROW_COLUMNS(Name, NameID, Icon, Package, Model, MonsterChartID, MonsterDesc, MonsterType, HpRatio, BasePropertity,
                PassiveSkills, ImmuneBuffLst, SplitHpRatio, ATKRatio, DropHp, Missile, DamageRatio, AttackType,
                AtkInterval, BronSkills, Attacks, AtkSkills, MoveSkills, DeadSkills, MoveType, DerivantId, BaseType,
                SizeX, SizeY, Peculiarity)
};

/// Monster strength in player-made levels; the id is the monster's level.
struct MonsterEditorLevel : IConfig {
    int Atk = 0; ///< attack at that level
    int Hp = 0; ///< HP at that level
    int BossAtk = 0; ///< further factor on a boss's attack
    int BossHp = 0; ///< further factor on a boss's HP
    ROW_COLUMNS(Atk, Hp, BossAtk, BossHp)
};

} // namespace Morvell
