#pragma once
// The rewards of the jigsaw; the server sends them to the game.

#include "game/config/Row.h"

namespace Morvell {

struct JigsawTaskConfig : IConfig {
    int JigsawId = 0; ///< row of JigsawConfig
    int Num = 0; ///< lit parts that it takes
    std::vector<std::string> Award; ///< "thing:quality:count"; of several the player chooses one
    ROW_COLUMNS(JigsawId, Num, Award)
};

} // namespace Morvell
