#pragma once
// What the automatic player has earned, spent and holds of each item, over a day or over many.

#include <cstdint>
#include <map>
#include <string>

namespace Morvell {

class Ledger {
public:
    struct Account {
        std::int64_t Held = 0, Earned = 0, Spent = 0;
    };
    std::map<int, Account> Accounts; ///< by row of ItemConfig

    /// Books the difference to what he held before; true when there is one. An item's first count books nothing.
    bool Count(int itemId, std::int64_t held);
    /// Goes on with a later ledger; what has changed between the two is booked, too.
    void Append(const Ledger& later);
    /// A line for each item; the game must be running.
    std::string Table() const;
};

} // namespace Morvell
