#pragma once
// Mornings after the evenings that bench_Days has kept (KEEP=folder): what a bench measures there, it measures on a
// player who has really lived that long.

#include "engine/base/Random.h"
#include "tests/net/GameFixture.h"

#include <sstream>

namespace Morvell {

class EveningTest : public GameTest {
protected:
    static constexpr std::int64_t Day = 24 * 3600;

    /// An option of the environment that lists several things.
    static std::vector<std::string> Words(const char* variable, const char* usual) {
        std::istringstream in(std::getenv(variable) ? std::getenv(variable) : usual);
        std::vector<std::string> words;
        for (std::string word; std::getline(in, word, ',');) words.push_back(word);
        return words;
    }

    /// He logs in at eight on a day, with all that he had that evening.
    void Wake(const Path& kept, int evening, int day, unsigned seed) {
        EndGame();
        Server.Stop();
        std::filesystem::remove_all(Folder);
        std::filesystem::copy(kept / fmt::format("day-{}", evening), Folder, std::filesystem::copy_options::recursive);
        StartServer(seed);
        StartTime = _firstMidnight + (day - 1) * Day + Day / 3;
        StartGame();
        GuideServices::Instance().ArePlayed = true;
        Random::Seed(seed);
        PressStart();
        Player->UntilGone("Panel_Login");
    }

private:
    const std::int64_t _firstMidnight = StartTime - StartTime % Day;
};

} // namespace Morvell
