#pragma once
// A war soul that the player owns.

#include "game/net/records/ArenaRecords.h"

namespace Morvell {

struct WarSpiritConfig;

struct WarSoul {
    const WarSpiritConfig* Config = nullptr;
    Morvell::WarSoulWebData WarSoulWebData; ///< its row's id and its level

    int GetFragmentNum() const;
};

} // namespace Morvell
