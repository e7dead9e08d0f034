// The long game, as a player lives it who pays nothing: a line a day, and every ten days and at the end the ledger of
// all items since the run began. A logged error or an errand that he cannot finish fails it.
// --gtest_filter='*Careful' or '*Careless' chooses the player; the environment says the rest:
//
//     DAYS=30     the last day (7)               SEED=2   his and the server's dice (1)
//     STOCK=1     a second line with all items   KEEP=folder   each evening is saved there, as day-<N>
//     FROM=12     goes on after this day, which lies in KEEP
//     TASKS=1     with the ledger, when each row of the tasks' tables was claimed, or that it never was

#include "bench/TaskLedger.h"
#include "tests/player/DaysFixture.h"

namespace Morvell {

class Days : public DaysTest {
protected:
    static int Option(const char* name, int usual) { return std::getenv(name) ? std::atoi(std::getenv(name)) : usual; }
    static Path Saved(int day) { return Path(std::getenv("KEEP")) / fmt::format("day-{}", day); }

    /// While neither the game nor the server runs.
    void Copy(const Path& from, const Path& to) {
        EndGame();
        Server.Stop();
        std::filesystem::remove_all(to);
        std::filesystem::create_directories(to);
        std::filesystem::copy(from, to, std::filesystem::copy_options::recursive);
        StartServer();
    }

    void Live(Temper temper) {
        const int from = Option("FROM", 0);
        ASSERT_TRUE(from == 0 || std::getenv("KEEP")) << "FROM needs KEEP";
        if (from > 0) Copy(Saved(from), Folder);
        Ledger ledger;
        TaskLedger tasks;
        for (int day = from + 1, last = Option("DAYS", 7); day <= last; ++day) {
            EndGame();
            Server.Stop();
            StartServer(Option("SEED", 1) * 1000 + day);
            const Diary diary = LiveDay(day, temper, Option("SEED", 1));
            fmt::print("{}\n", diary.Line(day));
            if (Option("STOCK", 0)) fmt::print("        {}\n", diary.Stock());
            ledger.Append(diary.Items);
            tasks.Note(day);
            if (day % 10 == 0 || day == last)
                fmt::print("{}{}", ledger.Table(), Option("TASKS", 0) ? tasks.Text() : "");
            std::fflush(stdout);
            if (std::getenv("KEEP")) Copy(Folder, Saved(day));
        }
    }
};

TEST_F(Days, Careful) { Live(Temper::Careful); }
TEST_F(Days, Careless) { Live(Temper::Careless); }

} // namespace Morvell
