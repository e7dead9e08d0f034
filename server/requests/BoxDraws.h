#pragma once
// What comes out of the shop's chests and eggs. The chances are those that their window shows.

#include "server/core/Tables.h"

#include <vector>

namespace Morvell {
struct ShopItemConfig;
}

namespace Morvell::Server {

/// Draws since each guarantee of a box was last met.
struct BoxLuck {
    int SinceSmall = 0, SinceBig = 0;
    template <class F> void Fields(F&& f) { f("sinceSmall", SinceSmall), f("sinceBig", SinceBig); }
};

/// One piece or pet. A guarantee is met by its group and by those that stand behind it in the box's list. Within its
/// group a wished thing is three times as likely as another.
Amount DrawFromBox(const ShopItemConfig& good, BoxLuck& luck, const std::vector<int>& wishes);

} // namespace Morvell::Server
