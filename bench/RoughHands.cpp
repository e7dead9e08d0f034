// Hours of random play on the advanced account, best in a build with the address checks. A logged error, a screen
// without a way on and a login that shows other things than the game before it fail it. HOURS says how long and SEED
// which moves; with MOVES it prints each of them. With BEGINNER he is a new player, whom tutorials lead. With ONE_GAME
// he never ends the game, so that the heap shows what piles up. With PICTURES the game is drawn now and then and a
// picture is saved with each line: the peak of the optimised build is then a player's. LP_NO_RAST=1 makes that several
// times faster: the driver that draws in software then fills no pixels.

#include "tests/player/RoughFixture.h"

#include <fstream>
#include <malloc.h>

extern "C" [[gnu::weak]] std::size_t __sanitizer_get_current_allocated_bytes();

namespace Morvell {

namespace {
double NumberFromEnvironment(const char* name, double usual) {
    return std::getenv(name) ? std::atof(std::getenv(name)) : usual;
}

/// What the game and its server have asked for and not given back.
double HeapMegabytes() {
    const auto checked = __sanitizer_get_current_allocated_bytes;
    return static_cast<double>(checked ? checked() : mallinfo2().uordblks + mallinfo2().hblkhd) / (1 << 20);
}

/// Of the whole process; the address checks multiply it.
double PeakMegabytes() {
    std::ifstream status("/proc/self/status");
    double kilobytes = 0;
    for (std::string word; status >> word;)
        if (word == "VmHWM:") status >> kilobytes;
    return kilobytes / 1024;
}
} // namespace

TEST_F(RoughTest, Hours) {
    constexpr int minutesALine = 5;
    RoughHand hand = MakeHand(static_cast<unsigned>(NumberFromEnvironment("SEED", 1)));
    hand.PrintsMoves = std::getenv("MOVES") != nullptr;
    hand.EndsTheGame = std::getenv("ONE_GAME") == nullptr;
    hand.IsBeginner = std::getenv("BEGINNER") != nullptr;
    for (int minutes = minutesALine; minutes <= NumberFromEnvironment("HOURS", 8) * 60; minutes += minutesALine) {
        hand.Play(minutesALine * 60);
        fmt::print("{:4} min: {} moves, {} battles, {} restarts, {} midnights, {} windows, {} findings; "
                   "heap {:.1f} MB, peak {:.0f} MB\n",
                   minutes, hand.Moves, hand.Battles, hand.Restarts, hand.Days, hand.WindowsReached().size(),
                   hand.Findings().size(), HeapMegabytes(), PeakMegabytes());
        Picture(fmt::format("minute-{}", minutes));
        std::fflush(stdout);
        if (hand.EndsTheGame) ExpectALoginChangesNothing();
    }
    fmt::print("reached:");
    for (const auto& [window, times] : hand.WindowsReached()) fmt::print(" {} {}", NameOf(window), times);
    fmt::print("\nnot reached:");
    for (int id = 0; id < static_cast<int>(UiEnum::Count); ++id)
        if (const auto window = static_cast<UiEnum>(id); !hand.WindowsReached().contains(window))
            fmt::print(" {}", NameOf(window));
    fmt::print("\n");
    ExpectNoFindings(hand);
}

} // namespace Morvell
