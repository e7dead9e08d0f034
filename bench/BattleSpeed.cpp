// What whole battles cost: without a display, drawn in software, and in memory. It plays through the tests' fixture.

#include "engine/base/Time.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/DrawnArea.h"
#include "game/battle/core/BattleServices.h"
#include "tests/battle/BattleFixture.h"
#include "tests/player/Shortcuts.h"

#include <malloc.h>

#include <chrono>
#include <ctime>

namespace Morvell {

class BattleSpeed : public BattleTest {
protected:
    static double WallSeconds() {
        return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
    }
    static double CpuSeconds() { return static_cast<double>(std::clock()) / CLOCKS_PER_SEC; }

    void PlayBattle(int chapter, unsigned seed) {
        StartBattle(chapter);
        MakeHeroFitForChapter();
        AutoPlayer player(*Player, Temper::Careless, seed);
        player.PlayToTheEnd();
        player.LeaveResult();
    }
};

TEST_F(BattleSpeed, WithoutADisplay) {
    PlayBattle(12, 1);
    const double wall = WallSeconds(), played = Time::Now();
    for (unsigned seed = 2; seed < 8; ++seed) PlayBattle(12, seed);
    const double factor = (Time::Now() - played) / (WallSeconds() - wall);
    fmt::print("{:.0f} times faster than real time\n", factor);
    EXPECT_GT(factor, 200);
}

TEST_F(BattleSpeed, MemoryAfterFiftyBattles) {
    const auto megabytes = [] { return static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd) / (1 << 20); };
    constexpr unsigned filled = 30; // battles after which the pools are full and most cards were seen
    double afterFilling = 0;
    for (unsigned battle = 1; battle <= 50; ++battle) {
        PlayBattle(8, battle);
        if (battle == filled) afterFilling = megabytes();
        if (battle % 5 == 0) fmt::print("{:.1f} MB after {} battles\n", megabytes(), battle);
    }
    EXPECT_LT(megabytes(), afterFilling + 1); // the player wins things, and the test keeps the log
}

/// Every frame is drawn, in a window of the usual size on a desktop. Times are CPU times of all threads.
class DrawnBattle : public BattleSpeed, public testing::WithParamInterface<int> {};

TEST_P(DrawnBattle, Frames) {
    EndGame();
    Draws = true;
    StartGame(480, 1040);
    LogIn();
    OpenChapter(*Player, GetParam());
    struct Watch : RefTarget {
        double Since = CpuSeconds(), Longest = 0, Total = 0, Fullest = 0, Screenfuls = 0;
        int Frames = 0, DrawCalls = 0, MostDrawCalls = 0;
    } watch;
    Engine->OnFrame.Add(&watch, "draw", [&](float) {
        Engine->Draw();
        Canvas::Current()->WaitForDevice();
        const double spent = CpuSeconds() - std::exchange(watch.Since, CpuSeconds()), area = TakeDrawnScreenfuls();
        if (!BattleServices::Instance().InBattle() || ++watch.Frames == 1) return; // the first follows the loading
        if (spent > 0.04) fmt::print("frame {}: {:.0f} ms in {}\n", watch.Frames, 1000 * spent, NameOfBattleState());
        watch.Longest = std::max(watch.Longest, spent);
        watch.Total += spent, watch.Screenfuls += area;
        watch.DrawCalls += Canvas::Current()->BatchCount();
        watch.MostDrawCalls = std::max(watch.MostDrawCalls, Canvas::Current()->BatchCount());
        if (Player->Find("Panel_Battle/Btn_Recycle")) watch.Fullest = std::max(watch.Fullest, area);
    });
    Player->Advance(2); // the town's pictures are on the device, as when a player begins
    const double start = CpuSeconds();
    StartChapter(*Player, GetParam());
    Player->Advance(0);
    const double loading = CpuSeconds() - start;
    UntilAim();
    MakeHeroFitForChapter();
    AutoPlayer(*Player, Temper::Careless, 1).PlayToTheEnd();
    fmt::print("start to first frame {:.2f} s; frames {:.1f} ms, the longest {:.1f} ms; screenfuls {:.2f}, in a "
               "volley at most {:.2f}; draw calls {}, at most {}\n",
               loading, 1000 * watch.Total / watch.Frames, 1000 * watch.Longest,
               watch.Screenfuls / watch.Frames, watch.Fullest, watch.DrawCalls / watch.Frames,
               watch.MostDrawCalls);
    EXPECT_LT(loading, 1.5);
    EXPECT_LT(watch.Longest, 0.05);
    EXPECT_LT(watch.Fullest, 2.5);
}
INSTANTIATE_TEST_SUITE_P(Chapter, DrawnBattle, testing::Values(1, 20), testing::PrintToStringParamName());

} // namespace Morvell
