/*
 * Tests one row of the element effects against four rules: for its target shape, its kind of
 * visual, its visual id and its target setting. The rules don't depend on each other, so one row
 * can bring up to four faults.
 */
#include "game/config/CheckElements.h"

#include "game/config/rows/BuffRows.h"

namespace Morvell {

void CheckElementEffect(const ElementEffectConfig& row, const TableReport& report) {
    using enum ElementVFXType;
    const auto require = [&](bool isRight, const char* column, const char* reason) {
        if (!isRight) report({"ElementEffectConfig", row.Line, column, reason});
    };
    const ElementVFXType visual = row.ElementVFXType;
    require(row.FindType >= EffectFindType::Self && row.FindType <= EffectFindType::ThickNinePalaceFirstBoss &&
                row.FindType != EffectFindType::ClostesNinePalace,
            "FindType", "is no shape that finds targets");
    // The valid kinds form two runs and two single values. A kind added outside them is refused
    // until it is named here.
    require((visual >= Normal && visual <= MoveToTargetBottom) || (visual >= ReBorn && visual <= DogRoar) ||
                visual == WarSoulArrow || visual == WarSoulSpear,
            "ElementVFXType", "is no kind of visual");
    require(row.VFXId != 0 || visual == Normal || visual == IceRebound, "VFXId", "this kind of visual needs one");
    require(row.SetTarget >= 0 && row.SetTarget <= 2, "SetTarget", "is not 0, 1 or 2");
}

} // namespace Morvell
