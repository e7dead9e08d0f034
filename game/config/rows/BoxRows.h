#pragma once
// Chests, eggs and draws: what they hold and what they guarantee.

#include "game/config/Enums.h"
#include "game/config/Row.h"

namespace Morvell {

/// What chests, eggs and draws of war souls share.
struct BoxRow : IConfig {
    int ManTitle = 0; ///< text id of the main title
    std::vector<float> QualityUpValue; ///< featured rates; the first two count
    std::vector<std::string> QualityShowValue; ///< rate lines, "group_rate": shown, and drawn with
    std::vector<int> QualityShowText; ///< text of each rate line
    int GuaranteesBegin = 0; ///< of war souls: draws until the normal guarantee
    int GuaranteesWeight = 0; ///< unused
    int Guarantees = 0; ///< of chests and eggs: draws until the normal guarantee
    int GuaranteesDescribe = 0; ///< text id of the normal guarantee's description
    int BigGuaranteesBegin = 0; ///< of war souls: draws until the big guarantee
    int BigGuarantees = 0; ///< of chests and eggs: draws until the big guarantee
    int BigGuaranteesWeight = 0; ///< unused
    int BigGuaranteesDescribe = 0; ///< text id of the big guarantee's description
    int HideGuaranteesBegin = 0; ///< unused
    int HideGuarantees = 0; ///< unused
    int HideGuaranteesWeight = 0; ///< unused
    std::string UpCondition; ///< unused
    std::vector<std::string> Specified; ///< unused
    int UpWeightRatio = 0; ///< unused
};

/// One equipment chest.
struct ShopBoxConfig : BoxRow {
    int Title = 0; ///< text id of the title
    int Name = 0; ///< text id of the name
    int Describes = 0; ///< text id of the description
    int UpEquiptGroup = 0; ///< featured group; 0: none
    int UpEquipGroupText = 0; ///< unused
    std::vector<std::string> EquipValue; ///< unused
    int GuaranteesEquipGroup = 0; ///< group of the normal guarantee
    int BigGuaranteesEquipGroup = 0; ///< group of the big guarantee
    int HideGuaranteesEquipGroup = 0; ///< unused
    ROW_COLUMNS(ManTitle, Title, Name, Describes, UpEquiptGroup, QualityUpValue, UpEquipGroupText, QualityShowValue,
                EquipValue, QualityShowText, GuaranteesEquipGroup, GuaranteesBegin, GuaranteesWeight, Guarantees,
                GuaranteesDescribe, BigGuaranteesEquipGroup, BigGuaranteesBegin, BigGuarantees, BigGuaranteesWeight,
                BigGuaranteesDescribe, HideGuaranteesEquipGroup, HideGuaranteesBegin, HideGuarantees,
                HideGuaranteesWeight, UpCondition, Specified, UpWeightRatio)
};

/// A group of equipment that a box can give.
struct ShopEquipGroupConfig : IConfig {
    int ShowItem = 0; ///< thing shown for the group
    std::vector<std::string> EquiptGroup; ///< members, numbers separated by "_"; the second is the quality
    std::string KuangColour; ///< frame colour
    ROW_COLUMNS(ShowItem, EquiptGroup, KuangColour)
};

/// One pet egg.
struct ShopPetBoxConfig : BoxRow {
    int Title = 0; ///< text id of the title
    int Name = 0; ///< text id of the name
    int Describes = 0; ///< text id of the description
    PetElement PetElementType = {}; ///< element of the egg
    int IconBGID = 0; ///< row id of the icon background table
    int BoxType = 0; ///< box type
    int UpPetGroup = 0; ///< featured group; 0: none
    int UpPetGroupText = 0; ///< text id of the featured group's label
    std::vector<std::string> PetValue; ///< unused
    int GuaranteesPetGroup = 0; ///< group of the normal guarantee
    int BigGuaranteesPetGroup = 0; ///< group of the big guarantee
    int HideGuaranteesPetGroup = 0; ///< unused
    ROW_COLUMNS(ManTitle, Title, Name, Describes, PetElementType, IconBGID, BoxType, UpPetGroup, QualityUpValue,
                UpPetGroupText, QualityShowValue, QualityShowText, PetValue, GuaranteesPetGroup, GuaranteesBegin,
                GuaranteesWeight, Guarantees, GuaranteesDescribe, BigGuaranteesPetGroup, BigGuaranteesBegin,
                BigGuarantees, BigGuaranteesWeight, BigGuaranteesDescribe, HideGuaranteesPetGroup,
                HideGuaranteesBegin, HideGuarantees, HideGuaranteesWeight, UpCondition, Specified, UpWeightRatio)
};

/// A group of pets that a box can give.
struct ShopPetGroupConfig : IConfig {
    int ShowItem = 0; ///< thing shown for the group
    std::vector<std::string> PetGroup; ///< members, numbers separated by "_"; the second is the quality
    std::string KuangColour; ///< frame colour
    ROW_COLUMNS(ShowItem, PetGroup, KuangColour)
};

/// One step of the blessing of war soul draws.
struct ShopWarBlessingConfig : IConfig {
    int DrawTime = 0; ///< draw count at which the step is reached
    std::vector<std::string> Award; ///< rewards of the step, one item per entry
    ROW_COLUMNS(DrawTime, Award)
};

/// One draw of war souls.
struct ShopWarBoxConfig : BoxRow {
    int PriorityExpendID = 0; ///< priority cost item
    int PriorityExpendNumber = 0; ///< count of the priority item for one draw
    int PriorityExpendNumberTen = 0; ///< count of the priority item for ten draws
    int ExpendID = 0; ///< cost item
    int ExpendNumber = 0; ///< count of the cost item for one draw
    int ExpendNumTen = 0; ///< count of the cost item for ten draws
    int BoxType = 0; ///< 0: no end time
    int UpWarSpiritGroup = 0; ///< featured group, whose first soul is shown over the draws; 0: none
    int UpWarSpiritGroupText = 0; ///< unused
    std::vector<std::string> WarSpiritValue; ///< unused
    int GuaranteesWarSpiritGroup = 0; ///< group of the normal guarantee
    int BigGuaranteesWarSpiritGroup = 0; ///< group of the big guarantee
    int HideGuaranteesWarSpiritGroup = 0; ///< unused
    ROW_COLUMNS(ManTitle, PriorityExpendID, PriorityExpendNumber, PriorityExpendNumberTen, ExpendID, ExpendNumber,
                ExpendNumTen, BoxType, UpWarSpiritGroup, QualityUpValue, UpWarSpiritGroupText, QualityShowValue,
                QualityShowText, WarSpiritValue, GuaranteesWarSpiritGroup, GuaranteesBegin, GuaranteesWeight,
                Guarantees, GuaranteesDescribe, BigGuaranteesWarSpiritGroup, BigGuaranteesBegin, BigGuarantees,
                BigGuaranteesWeight, BigGuaranteesDescribe, HideGuaranteesWarSpiritGroup, HideGuaranteesBegin,
                HideGuarantees, HideGuaranteesWeight, UpCondition, Specified, UpWeightRatio)
};

/// A group of war souls that a box can give.
struct ShopWarGroupConfig : IConfig {
    std::vector<int> ShowItem; ///< thing shown for the group
    std::vector<std::string> WarSpiritGroup; ///< members, "item_quality_count"; each is as likely as the others
    std::string KuangColour; ///< frame colour
    ROW_COLUMNS(ShowItem, WarSpiritGroup, KuangColour)
};

} // namespace Morvell
