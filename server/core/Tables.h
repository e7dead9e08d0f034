#pragma once
// How requests read the design tables: what they name must exist, or the request is refused.

#include "engine/base/Random.h"
#include "game/config/ConfigService.h"
#include "server/core/Refusal.h"

#include <string_view>
#include <vector>

namespace Morvell::Server {

template <class Row> const Row& RowOf(int id) {
    const Row* row = ConfigService::Get<Row>(id);
    if (!row) throw Refusal(Code::NotAllowed, std::string(RowName<Row>()) + " has no row " + std::to_string(id));
    return *row;
}

/// The whole numbers in a cell such as "1001:40"; unreadable ones are 0.
std::vector<int> Numbers(std::string_view cell, char separator);

/// A thing, a count and a quality, as cells name them; -1 is the quality of things without one.
struct Amount {
    int Id = 0;
    std::int64_t Count = 0;
    int Quality = -1;
};
/// "item:count" or "item_count"
Amount Price(std::string_view cell, char separator = ':');
/// "item:quality:count" or "item_quality_count"
Amount Award(std::string_view cell, char separator = ':');
/// Everything in a row of AwardConfig.
std::vector<Amount> ThingsOfAward(int awardId);

/// A random entry, by weights; refuses an empty list.
template <class Entry, class Weight> const Entry& Draw(const std::vector<Entry>& entries, Weight weight) {
    Require(!entries.empty(), "there is nothing to draw from");
    double sum = 0;
    for (const Entry& entry : entries) sum += weight(entry);
    double drawn = Engine::Random::Fraction() * sum;
    for (const Entry& entry : entries)
        if ((drawn -= weight(entry)) < 0) return entry;
    return entries.back();
}
/// One of the texts that are numbers between colons, by the weights that stand at a place.
std::vector<int> DrawNumbers(const std::vector<std::string>& cells, std::size_t weightPlace);

} // namespace Morvell::Server
