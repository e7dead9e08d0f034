#pragma once
// The arena's groups and gift packs. Only the server reads them.

#include "game/config/Row.h"

namespace Morvell {

/// A grade of the arena's groups; the last one that a player has reached is his.
struct ElementGradeConfig : IConfig {
    int Chapter = 0; ///< the id of the chapter that must be open
    std::int64_t RobotHurtMin = 0, RobotHurtMax = 0; ///< what the computer-run mages of a group score
    std::vector<int> LastPlaces; ///< the last place that wins each award; the last of them is the group's size
    std::vector<int> AwardId;
    ROW_COLUMNS(Chapter, RobotHurtMin, RobotHurtMax, LastPlaces, AwardId)
};

/// A gift pack of the arena. Each season begins with those that follow no other.
struct ElementGiftConfig : IConfig {
    int NextId = 0; ///< takes its place when it was bought; may be itself
    int Name = 0, Discount = 0; ///< texts
    int PayID = 0; ///< row of ShopId
    std::vector<std::string> Award, Award_Op; ///< "thing:quality:count": all of the first, and one of the second
    ROW_COLUMNS(NextId, Name, Discount, PayID, Award, Award_Op)
};

} // namespace Morvell
