// The calendar, walked day by day.

#include "game/net/records/FightRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "server/core/Calendar.h"
#include "tests/server/Client.h"

namespace Morvell::Server {

using CalendarTest = ServerTest;

// Holds the server's calendar to its rules, twice by asking PeriodAt directly and once through the
// notices a client gets on 29 days in a row. The Id of a CalendarConfig row serves as its
// CalendarEvent throughout. Each test starts the server first, even where it has no use for the
// client.
TEST_F(CalendarTest, OpensEverythingWithinAnyFourWeeksAndSomethingEachDay) {
    Start();
    constexpr CalendarEvent greatEvents[] = {CalendarEvent::Carnival, CalendarEvent::HolidaySignIn,
                                             CalendarEvent::Jigsaw};
    // Zones on both sides of UTC, each with a clock at day 0, within a week and after 1096 days,
    // which makes nine cases.
    for (const int zone : {-11, 0, 9})
        for (const int daysOn : {0, 5, 1096}) {
            const Clock clock(daysOn * Clock::Day, zone);
            // New for each case, so that no case lends another an event it has not opened itself.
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
        // The end does not belong to the period: one second before it the event is open, and at
        // the end itself only when the next period follows without a gap.
        EXPECT_EQ(at(period.End).IsOpen, period.End == period.NextBegin);
        // A gap still counts to the period before it; the number rises by one just when the next
        // begins.
        EXPECT_EQ(at(period.NextBegin - 1).Number, period.Number);
        EXPECT_EQ(at(period.NextBegin).Number, period.Number + 1);
    }
    // The fixture's clock stands at Friday the 15th, 8:00 UTC, which is 17:00 in zone 9, so the
    // Monday of that week is the 11th.
    EXPECT_EQ(clock.DayOfMonth(PeriodAt(clock, clock.Now(), CalendarEvent::Week).Begin), 11); // of January 2027
}

TEST_F(CalendarTest, TheTownTellsADayBeforeWhatOpens) {
    using namespace ServerHelper;
    Client game = Start();
    EXPECT_TRUE(game.Login("mage").notices.value().empty()) << "no event is open to a beginner";
    game.Ask("test/addItem", TestAddItem_SendData{.items = {{Energy, 500, -1}, {Experience, 1'000'000, -1}}});
    for (int chapter = 10001; chapter <= 10010; ++chapter) {
        game.Ask("startFight", StartFight_SendData{.chapterId = chapter});
        game.AskWith("endFight", {{"fightResult", 1}});
    }
    const std::string open = "Open today: ", coming = "Starts tomorrow: ";
    std::set<std::string> announced, seen;
    for (int day = 0; day <= 28; ++day) {
        const auto notices = game.Get<AcrossDay__RecvData>("acrossDay").notices.value();
        // Takes yesterday's announcements and leaves the set empty for today's. On day 0 there are
        // none to check.
        for (const std::string& event : std::exchange(announced, {}))
            EXPECT_EQ(std::ranges::count(notices, open + event), 1) << event << " on day " << day;
        // What follows the prefix is the event's name: "Starts tomorrow: Festival" asks for "Open
        // today: Festival" on the next round.
        for (const std::string& notice : notices)
            if (notice.starts_with(coming)) seen.insert(*announced.insert(notice.substr(coming.size())).first);
        Pass(24 * 3600);
    }
    const auto& events = ConfigService::GetAll<CalendarConfig>();
    // Rows without a name are left out of the count, as a notice could not name them.
    EXPECT_EQ(std::ssize(seen), std::ranges::count_if(events, [](const CalendarConfig* event) { return event->Name; }));
}

} // namespace Morvell::Server
