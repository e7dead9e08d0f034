#pragma once
// The rewards for paying. Only the server reads them.

#include "game/config/Row.h"

namespace Morvell {

/// One reward of the pay plan.
struct PayPlanConfig : IConfig {
    int Track = 0; ///< a PayAwardType; track 2 is claimed without choices
    int NameID = 0; ///< text id of the title, a format whose {0} is the price
    float Price = 0; ///< what must have been paid, in dollars
    float Price_CN = 0; ///< the same in yuan
    std::vector<std::string> Award; ///< thing:quality:count, a slot each
    std::vector<std::string> Award_Op; ///< the choices of one more slot
    ROW_COLUMNS(Track, NameID, Price, Price_CN, Award, Award_Op)
};

} // namespace Morvell
