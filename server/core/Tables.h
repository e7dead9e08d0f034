#pragma once
// How requests read the design tables: what they name must exist, or the request is refused.

#include "game/config/ConfigService.h"
#include "server/core/Refusal.h"

#include <string_view>
#include <vector>

namespace Morvell::Server {

template <class Row>
const Row& RowOf(int id) {
    const Row* row = ConfigService::Get<Row>(id);
    if (!row) throw Refusal(Code::NotAllowed, std::string(RowName<Row>()) + " has no row " + std::to_string(id));
    return *row;
}

/// The whole numbers in a cell such as "1001:40"; unreadable ones are 0.
std::vector<int> Numbers(std::string_view cell, char separator);
/// The value of a setting (Dictconfig), or `fallback` when it is no number or 0.
int Setting(int id, int fallback = 0);

/// A thing, a count and a quality, as cells name them; -1 is the quality of things without one.
struct Amount {
    int Id = 0;
    std::int64_t Count = 0;
    int Quality = -1;
};
/// "item:count" or "item_count"
Amount Price(std::string_view cell, char separator = ':');

} // namespace Morvell::Server
