#pragma once
// The hero's equipment.

#include "game/config/BattleEnums.h"
#include "game/config/Enums.h"
#include "game/config/Row.h"

namespace Morvell {

/// One line of the advancement help.
struct EquipComposeRuleConfig : IConfig {
    int Grade = 0; ///< 0: in the list of normal equipment
    int Quality = 0; ///< equipment quality of the target pictured
    int BaseEquip = 0; ///< equipment id of the target pictured
    int ComposeEquipType = 0; ///< ingredients are 1 copies of the piece, 2 any piece of the part
    int ComposeEquipQuality = 0; ///< equipment quality of the ingredient pictured
    int ComposeEquipNum = 0; ///< number of ingredient slots drawn; also selects the look of the line
    int ShowEquip = 0; ///< equipment id of the ingredient pictured
    ROW_COLUMNS(Grade, Quality, BaseEquip, ComposeEquipType, ComposeEquipQuality, ComposeEquipNum, ShowEquip)
};

/// One piece of equipment.
struct EquipConfig : IConfig {
    EquipGrade Grade = {}; ///< Normal 0, Deity 1; random equipment drops choose only among Normal rows
    int Name = 0; ///< text id of the name
    EquipPart Part = {}; ///< the slot the piece is worn in
    std::vector<int> Additions; ///< buff ids of the piece's additions, in unlock order
    std::vector<int> AdditionsDes; ///< texts that describe the additions, in the same order
    std::string ModelAB; ///< bundle of the model that the hero wears; empty: none
    std::string ModelName; ///< the model's key in that bundle
    std::string Icon; ///< icon, package Public
    std::string Desc; ///< unused
    ROW_COLUMNS(Grade, Name, Part, Additions, AdditionsDes, ModelAB, ModelName, Icon, Desc)
};

/// The cost of raising a piece from this level.
struct EquipGradeConfig : IConfig {
    int NeedCoin = 0; ///< gold (item 1000) spent
    int NeedMat = 0; ///< count of the part's upgrade material spent: item 2000 + the EquipPart value
    ROW_COLUMNS(NeedCoin, NeedMat)
};

/// One grade, part and quality of equipment. Id: 1000 + grade x 1000 + part x 100 + quality.
struct EquipQualityConfig : IConfig {
    int IconBGID = 0; ///< IconBGConfig row of the item cell's frames
    EquipGrade Grade = {}; ///< grade of the pieces the row applies to
    int Quality = 0; ///< quality number of its recycling row
    PropertityType ProperType = {}; ///< the piece's main attribute
    int BaseProper = 0; ///< the main attribute's value at level 1
    int GrowProper = 0; ///< its growth a level
    EquipPart Part = {}; ///< part of the pieces the row applies to
    int IsCompose = 0; ///< 1: can be advanced
    int EquipComposeQuality = 0; ///< the equipment quality the piece has after advancing
    int ComposeType = 0; ///< what merges into it: 1 the same piece, 2 the same part; else nothing
    int ComposeUseQuality = 0; ///< the equipment quality an ingredient piece must have
    int ComposeEquipGradeType = 0; ///< an ingredient's grade is 0 equal to, 1 at least, 2 at most ComposeUseGrade
    int ComposeUseGrade = 0; ///< the grade compared
    int ComposeNum = 0; ///< number of ingredient pieces needed
    std::vector<int> ComposeReplaceItem; ///< items that stand in for missing ingredients, in this order
    int ShowEquip = 0; ///< equipment id pictured in the empty ingredient slots when ComposeType is not 1
    int IsLowQuality = 0; ///< 1: can be reduced
    std::vector<std::string> EquipDecomposeCost; ///< cost of a reduction, "item:count"
    int LowSelfQuality = 0; ///< the equipment quality the piece has after a reduction
    std::vector<std::string> EquipDecomposeItem; ///< items given back by a reduction, "item_quality_count"
    ROW_COLUMNS(IconBGID, Grade, Quality, ProperType, BaseProper, GrowProper, Part, IsCompose, EquipComposeQuality,
                ComposeType, ComposeUseQuality, ComposeEquipGradeType, ComposeUseGrade, ComposeNum,
                ComposeReplaceItem, ShowEquip, IsLowQuality, EquipDecomposeCost, LowSelfQuality, EquipDecomposeItem)
};

/// One equipment quality.
struct EquipQualityLevelConfig : IConfig {
    int SequipMaxLevel = 0; ///< highest level of a Deity piece of this quality
    int MaxLevel = 0; ///< highest level of a Normal piece of this quality
    int ShowQuality = 0; ///< the colour quality shown
    int ShowQualityLevel = 0; ///< the +N shown after the quality's name and on the item cell's badge; 0 shows none
    int QualityDescribe = 0; ///< text id of the quality's name
    int SkillNum = 0; ///< number of the piece's Additions unlocked at this quality
    ROW_COLUMNS(SequipMaxLevel, MaxLevel, ShowQuality, ShowQualityLevel, QualityDescribe, SkillNum)
};

/// One level of the suit bonus.
struct EquipSuitConfig : IConfig {
    int AdditionATKValue = 0; ///< per cent of attack
    int AdditionsCrit = 0; ///< critical hits in per mille
    int IsEquipQualityLevel = 0; ///< 1: the line shows both additions
    int BuffId = 0; ///< unused
    ROW_COLUMNS(AdditionATKValue, AdditionsCrit, IsEquipQualityLevel, BuffId)
};

} // namespace Morvell
