#pragma once
// What recycling gives.

#include "game/config/Enums.h"
#include "game/config/Row.h"

namespace Morvell {

/// What recycling pays. Id: 1000 x kind (1 equipment, 2 pets) + 100 x grade + quality.
struct RecyclingConfig : IConfig {
    std::string Award; ///< item text of the yield; its count is what the recycling pays
    ROW_COLUMNS(Award)
};

/// One good of the recycle shop.
struct RecyclingExchangeConfig : IConfig {
    int Name = 0; ///< name text id
    std::string Price; ///< price
    int Sort = 0; ///< sort key
    int limitedType = 0; ///< purchase limit type
    int limitedNum = 0; ///< purchase limit
    int AwardId = 0; ///< award id
    ROW_COLUMNS(Name, Price, Sort, limitedType, limitedNum, AwardId)
};

/// One line of the recycling rules shown to the player.
struct RecyclingRuleConfig : IConfig {
    int Type = 0; ///< 1 equipment, 2 pet
    EquipGrade Grade = {}; ///< grade: 0 or 1
    int Quality = 0; ///< quality
    int ShowQuality = 0; ///< quality shown
    int ShowQualityLevel = 0; ///< quality step shown
    int IconBGID = 0; ///< row id of the icon background table
    std::string Award; ///< item text of the yield shown
    ROW_COLUMNS(Type, Grade, Quality, ShowQuality, ShowQualityLevel, IconBGID, Award)
};

} // namespace Morvell
