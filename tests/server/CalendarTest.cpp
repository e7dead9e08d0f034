// The calendar, walked day by day.

#include "server/core/Calendar.h"
#include "tests/server/Client.h"

namespace Morvell::Server {

using CalendarTest = ServerTest;

TEST_F(CalendarTest, OpensEverythingWithinAnyFourWeeksAndSomethingEachDay) {
    Start();
    constexpr CalendarEvent greatEvents[] = {CalendarEvent::Carnival, CalendarEvent::HolidaySignIn,
                                             CalendarEvent::Jigsaw};
    for (const int zone : {-11, 0, 9})
        for (const int daysOn : {0, 5, 1096}) {
            const Clock clock(daysOn * Clock::Day, zone);
            std::set<int> seen;
            for (int day = 0; day < 28; ++day) {
                const std::int64_t now = clock.Now() + day * Clock::Day;
                const auto isOpen = [&](CalendarEvent event) { return PeriodAt(clock, now, event).IsOpen; };
                EXPECT_TRUE(std::ranges::any_of(greatEvents, isOpen)) << day;
                for (const CalendarConfig* row : ConfigService::GetAll<CalendarConfig>())
                    if (isOpen(static_cast<CalendarEvent>(row->Id))) seen.insert(row->Id);
            }
            EXPECT_EQ(seen.size(), ConfigService::GetAll<CalendarConfig>().size());
        }
}

TEST_F(CalendarTest, ChangesPeriodsAtMidnightAndWeeksOnMonday) {
    Start();
    const Clock clock(0, 9);
    for (const CalendarConfig* row : ConfigService::GetAll<CalendarConfig>()) {
        const auto at = [&](std::int64_t time) { return PeriodAt(clock, time, static_cast<CalendarEvent>(row->Id)); };
        const Period period = at(clock.Now());
        EXPECT_EQ(clock.DayBegin(period.Begin), period.Begin);
        EXPECT_TRUE(at(period.Begin).IsOpen && at(period.End - 1).IsOpen);
        EXPECT_EQ(at(period.End).IsOpen, period.End == period.NextBegin);
        EXPECT_EQ(at(period.NextBegin - 1).Number, period.Number);
        EXPECT_EQ(at(period.NextBegin).Number, period.Number + 1);
    }
    EXPECT_EQ(clock.DayOfMonth(PeriodAt(clock, clock.Now(), CalendarEvent::Week).Begin), 11); // of January 2027
}

} // namespace Morvell::Server
