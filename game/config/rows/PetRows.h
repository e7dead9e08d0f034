#pragma once
// How pets grow, merge and fight.

#include "game/config/BattleEnums.h"
#include "game/config/Enums.h"
#include "game/config/Row.h"

namespace Morvell {

/// The cost of raising a pet from this level.
struct PetGradeConfig : IConfig {
    int NeedCoin = 0; ///< coins (item 1000) needed
    int NeedMat = 0; ///< count of the pet's grade material (the item named by the pet row's grade item) needed
    ROW_COLUMNS(NeedCoin, NeedMat)
};

/// Attributes and merging of pets. Id: 510000 + grade x 10000 + element x 1000 + attribute type x 100 + quality.
struct PetQualityConfig : IConfig {
    int IconBGID = 0; ///< row id of the icon background table
    int AttributeType = 0; ///< attribute type of the pet
    EquipGrade Grade = {}; ///< grade
    int Quality = 0; ///< quality
    std::vector<std::string> BaseProper; ///< base attributes, "attribute:value"
    std::vector<std::string> GrowProper; ///< their growth a level, "attribute:value"
    PetElement Element = {}; ///< element
    int IsPetCompose = 0; ///< 1: can be merged
    int PetComposeQuality = 0; ///< quality the pet reaches by the merge
    int ComposePetType = 0; ///< the merge consumes pets of 1 the same id, 2 the same element, 3 any
    int ComposePetQuality = 0; ///< quality the consumed pets must have
    int ComposePetGradeType = 0; ///< their grade is 0 equal to, 1 at least, 2 at most ComposePetGrade
    int ComposePetGrade = 0; ///< grade compared
    int ComposePetNum = 0; ///< number of pets consumed
    std::vector<int> ComposeReplaceItem; ///< item ids that can stand in for missing pets
    int ShowPet = 0; ///< pictured in the merge preview: a pet, or an item when any pet will do
    int IsLowQuality = 0;
    std::vector<std::string> PetDecomposeCost; ///< cost of decomposing, "item:count"
    int LowSelfQuality = 0;
    std::vector<std::string> PetDecomposeItem; ///< items gained by decomposing, "item_quality_count"
    ROW_COLUMNS(IconBGID, AttributeType, Grade, Quality, BaseProper, GrowProper, Element, IsPetCompose,
                PetComposeQuality, ComposePetType, ComposePetQuality, ComposePetGradeType, ComposePetGrade,
                ComposePetNum, ComposeReplaceItem, ShowPet, IsLowQuality, PetDecomposeCost, LowSelfQuality,
                PetDecomposeItem)
};

/// One pet quality.
struct PetQualityLevelConfig : IConfig {
    int SpetMaxLevel = 0;
    int MaxLevel = 0; ///< highest level
    int ShowQuality = 0; ///< quality used for the colour of texts
    int ShowQualityLevel = 0; ///< step shown beside the quality name; below 1 none is shown
    int QualityDescribe = 0; ///< text id of the quality name
    int SkillNum = 0; ///< number of skills
    ROW_COLUMNS(SpetMaxLevel, MaxLevel, ShowQuality, ShowQualityLevel, QualityDescribe, SkillNum)
};

/// One line of the merge rules shown to the player.
struct PetQualityRuleConfig : IConfig {
    int Grade = 0; ///< grade
    int Quality = 0; ///< quality of the pet shown as the merge source
    int BasePet = 0; ///< pet id shown as the merge source
    int ComposePetType = 0; ///< kind of the consumed pets, as in PetQualityConfig
    int ComposePetQuality = 0; ///< quality of the pet shown as the result
    int ComposePetNum = 0; ///< number of material slots shown
    int ShowPet = 0; ///< pet or item shown as the result
    ROW_COLUMNS(Grade, Quality, BasePet, ComposePetType, ComposePetQuality, ComposePetNum, ShowPet)
};

/// One pet skill.
struct PetSkillConfig : IConfig {
    int PetSkillName = 0; ///< text id of the name
    int CoolingTime = 0; ///< cool-down; below 1 no cool-down is shown
    int PetSkillDesc = 0; ///< text id of the description
    std::string PetSkillIcon; ///< icon name in the UI package Public
    int PetSkillBuffId = 0; ///< row id of the buff table applied by the skill
    std::vector<int> DefaultBuffId; ///< buff row ids applied by default
    EffectTriType SkillTriType = {}; ///< the moment at which it acts
    PetAnimType AnimType = {}; ///< pet animation played
    bool IsFirstFindTarget = false; ///< unused
    ROW_COLUMNS(PetSkillName, CoolingTime, PetSkillDesc, PetSkillIcon, PetSkillBuffId, DefaultBuffId, SkillTriType,
                AnimType, IsFirstFindTarget)
};

} // namespace Morvell
