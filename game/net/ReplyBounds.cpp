/*
 * Pulls a single number of a reply into the range that its name and its C++ type allow.
 * BoundNumbers in the header walks through a reply and calls the overload that fits; the overload
 * picks the bounds by name and hands them to KeepWithin. A number outside is logged and replaced
 * by the nearer bound, so the rest of the reply can still be used.
 */
#include "game/net/ReplyBounds.h"

#include "engine/base/Log.h"

namespace Morvell::ServerHelper {

namespace {
// Two numbers of LargestInt add up to 2,000,000,000, which still fits into an int.
constexpr int MostOwned = 2'000'000'000, LargestInt = 1'000'000'000, HighestStep = 10'000;
constexpr std::int64_t LargestLong = 1'000'000'000'000'000'000;

bool IsTime(std::string_view name) { return name.ends_with("Time") || name.ends_with("Seconds") || name == "now"; }

/// Attributes and prices are multiplied by these, and summed up to them.
bool IsStep(std::string_view name) {
    return name == "level" || name == "grade" || name.ends_with("Level") || name.ends_with("Grade");
}

// "total" is no member's name: BoundNumbers passes it for the count of an Item2.
int MostOf(std::string_view name) { return name == "total" ? MostOwned : IsStep(name) ? HighestStep : LargestInt; }

/// A box that can be bought without end has the limit -1.
int LeastOf(std::string_view name) {
    return name == "total" || (name.ends_with("Count") && name != "limitCount") ? 0 : -1;
}

template <class T> void KeepWithin(std::string_view name, T& number, T least, T most) {
    if (number >= least && number <= most) return;
    Engine::LogWarning("the server's {} is not believed: {}", name, number);
    // A NaN fails every comparison and therefore ends at the least value.
    number = number > most ? most : least;
}
} // namespace

void BoundNumber(std::string_view name, int& number) { KeepWithin(name, number, LeastOf(name), MostOf(name)); }

void BoundNumber(std::string_view name, std::int64_t& number) {
    if (name == "id" || name.ends_with("Id")) return;
    KeepWithin<std::int64_t>(name, number, LeastOf(name), IsTime(name) ? LatestTime : LargestLong);
}

void BoundNumber(std::string_view name, float& number) { KeepWithin<float>(name, number, -1, LargestInt); }
void BoundNumber(std::string_view name, double& number) { KeepWithin<double>(name, number, -1, LargestLong); }

} // namespace Morvell::ServerHelper
