// What a report of progress costs: it allocates nothing, and takes under a microsecond when no task cares.

#include "bench/Allocations.h"
#include "game/activities/tasks/TaskService.h"
#include "tests/net/GameFixture.h"

#include <ctime>

namespace Morvell {

TEST_F(GameTest, ReportsOfProgress) {
    LogIn(); // during a carnival, which has counters of its own
    const auto nanoseconds = [](const char* what, TaskType type) {
        constexpr int reports = 1'000'000;
        const std::size_t before = allocations;
        const std::clock_t start = std::clock();
        for (int i = 0; i < reports; ++i) TaskService::Instance().AddTaskValue(type, 0, 1);
        const double each = 1e9 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC / reports;
        const std::size_t made = allocations - before;
        fmt::print("{:<16} {:.0f} ns a report, {} allocations\n", what, each, made);
        EXPECT_EQ(made, 0u) << what;
        return each;
    };
    EXPECT_LT(nanoseconds("no task cares", TaskType::WatchAd), 1000);
    nanoseconds("kills", TaskType::KillMonster);
}

} // namespace Morvell
