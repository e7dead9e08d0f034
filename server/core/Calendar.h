#pragma once
// When events and seasons run: a pure function of the clock and of the table CalendarConfig.
//
//     const Period period = PeriodOf(visit, CalendarEvent::Carnival);
//     Require(period.IsOpen, "no carnival is on");
//     const CarnivalConfig& carnival = RowInTurn<CarnivalConfig>(period);
//     ++MineIn<CarnivalCounts>(visit, period).Bought; // a record with a member `int Period`

#include "game/config/rows/CalendarRows.h"
#include "server/core/Visit.h"

namespace Morvell::Server {

/// One opening of an event: the one that runs, or else the last one that ran.
struct Period {
    int Number = 0; ///< counts the openings, and is never 0
    std::int64_t Begin = 0, End = 0; ///< midnights; at `End` it is closed
    std::int64_t NextBegin = 0;
    bool IsOpen = false;
};

Period PeriodAt(const Clock& clock, std::int64_t time, CalendarEvent event);
/// On the player's day.
Period PeriodOf(Visit& visit, CalendarEvent event);
/// For developers: from now on this player's events stay open until they begin again.
void KeepEventsOpen(Visit& visit);
bool AreEventsKeptOpen(Visit& visit);

/// The rows of a table take turns, one a period.
template <class Row> const Row& RowInTurn(const Period& period) {
    const auto& rows = ConfigService::GetAll<Row>();
    Require(!rows.empty(), "a table of events has no rows");
    return *rows[static_cast<std::size_t>(period.Number) % rows.size()];
}

/// A record that belongs to a period: in each it begins again, or goes on as he had left it there.
template <class Record> Record& MineIn(Visit& visit, const Period& period) {
    visit.Turn(&Record::Period, period.Number);
    return visit.Mine<Record>();
}

} // namespace Morvell::Server
