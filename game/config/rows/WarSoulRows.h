#pragma once
// War souls and the shrine.

#include "game/config/Enums.h"
#include "game/config/Row.h"

namespace Morvell {

/// One step of the shrine.
struct ShrineConfig : IConfig {
    int Next = 0; ///< next step
    TalentType ShrineType = {}; ///< unused
    int GradeLimit = 0; ///< grade limit
    int NeedCoin = 0; ///< coins (item 1000) needed
    std::string NeedMat; ///< "item:count"
    int Describe = 0; ///< text id of the description
    int IsBuff = 0; ///< 1: AdditionValue is a passive skill; needs AdditionType 0
    int AdditionType = 0; ///< attribute type added; 0: none
    int AdditionValue = 0; ///< value added, or the passive skill
    std::string CanShowADiitionValue; ///< addition text shown
    int ShrineKindType = 0; ///< unused
    ROW_COLUMNS(Next, ShrineType, GradeLimit, NeedCoin, NeedMat, Describe, IsBuff, AdditionType, AdditionValue,
                CanShowADiitionValue, ShrineKindType)
};

/// One war soul.
struct WarSpiritConfig : IConfig {
    int Name = 0; ///< text id of the name
    PetGrade Grade = {}; ///< grade
    Morvell::Quality Quality = {}; ///< quality
    int IconBGID = 0; ///< row id of the icon background table
    std::vector<int> PetSkills; ///< skill of each level (WarSpiritSkillConfig)
    int GradeItem = 0; ///< item id of the grade material
    int AssetsID = 0; ///< bundle group of the model; 0: none
    std::string Icon; ///< icon name in the UI package Public
    ROW_COLUMNS(Name, Grade, Quality, IconBGID, PetSkills, GradeItem, AssetsID, Icon)
};

/// The cost of a war soul's level; 1000 + level for grade S.
struct WarSpiritLevelConfig : IConfig {
    PetGrade Grade = {}; ///< grade
    int NeedMat = 0; ///< count of grade material needed
    ROW_COLUMNS(Grade, NeedMat)
};

/// One slot of a war soul.
struct WarSpiritPositionConfig : IConfig {
    TalentType ShrineType = {}; ///< unused
    ROW_COLUMNS(ShrineType)
};

/// One skill of a war soul.
struct WarSpiritSkillConfig : IConfig {
    int WarSkillName = 0; ///< text id of the name
    int CoolingTime = 0; ///< cool-down
    int WarSkillDesc = 0; ///< text id of the description, a format text filled with DescValue
    std::vector<std::string> DescValue; ///< values put into the description's placeholders, in order
    std::vector<int> ValuesRatio; ///< ratios used by the skill class
    std::vector<int> Values; ///< values used by the skill class (meaning per skill)
    std::string WarSkillIcon; ///< icon name
    int BuffId = 0; ///< buff row id
    WarSoulSkillTargetType TargetType = {}; ///< target shape
    ROW_COLUMNS(WarSkillName, CoolingTime, WarSkillDesc, DescValue, ValuesRatio, Values, WarSkillIcon, BuffId,
                TargetType)
};

} // namespace Morvell
