#pragma once
// The carnival as the calendar has it, for its shop (Carnival.cpp) and its tasks (Tasks.cpp).

#include "game/config/rows/ActivityRows.h"
#include "server/core/Calendar.h"

namespace Morvell::Server {

struct Carnival {
    explicit Carnival(Visit& visit);

    const Period Time;
    const CarnivalConfig& Row;
    const std::int64_t TaskEnd; ///< its tasks stop counting before its shop closes
    const bool CountsTasks;
};

/// On how many days of its tasks the player has come.
int CarnivalDays(Visit& visit);

} // namespace Morvell::Server
