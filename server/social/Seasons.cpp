/*
 * Keeps the list of seasons a player has joined and works out what an award still owes him.
 * Joining a listed season again reopens it for SettleSeasons, and Pay then subtracts what Paid
 * records.
 */
#include "server/social/Seasons.h"

#include "server/core/Tables.h"

#include <algorithm>

namespace Morvell::Server {

void JoinSeason(Visit& visit, std::vector<JoinedSeason>& joined, ScoreList list, const GroupKind& kind) {
    constexpr std::size_t mostKept = 10; // those before them were paid, and are not paid again
    // When he already had this group but the season is not listed while a later one is, it was
    // dropped from the list and must not come back.
    const bool isNew = JoinGroup(visit, list, kind);
    const auto known = std::ranges::find(joined, list.Period, &JoinedSeason::Period);
    const auto isLater = [&](const JoinedSeason& one) { return one.Period > list.Period; };
    if (known != joined.end())
        known->IsSettled = false;
    else if (isNew || std::ranges::none_of(joined, isLater))
        joined.push_back({list.Period});
    if (joined.size() > mostKept) joined.erase(joined.begin());
}

std::vector<Amount> JoinedSeason::Pay(std::size_t prize, int awardId) {
    Paid.resize(std::max(Paid.size(), prize + 1));
    std::vector<Amount> things = ThingsOfAward(awardId);
    if (Paid[prize] != 0)
        for (const Amount& had : ThingsOfAward(Paid[prize]))
            for (Amount& thing : things)
                if (thing.Id == had.Id && thing.Quality == had.Quality) thing.Count -= had.Count;
    std::erase_if(things, [](const Amount& thing) { return thing.Count <= 0; });
    // A smaller award leaves the larger on record. After 100 and then 150 of a thing, the second
    // call pays 50; a third with 100 pays nothing and keeps the row of 150.
    if (!things.empty()) Paid[prize] = awardId;
    return things;
}

} // namespace Morvell::Server
