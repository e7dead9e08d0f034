#pragma once
// What happened on one day of the automatic player.

#include "tests/player/Ledger.h"

#include <set>
#include <string>
#include <vector>

namespace Morvell {

class Diary {
public:
    struct Battle {
        bool IsWon = false;
        int Level = 0; ///< that he reached
        int Rounds = 0;
        double Seconds = 0; ///< without the time that a person thinks
        double Damage = 0;  ///< to bosses, as the seasons count it
        int WheelGold = 0;  ///< a gift that each battle begins with
    };
    std::vector<Battle> Battles;
    int Sweeps = 0;
    std::set<std::string> Modes;       ///< the side modes that he has played
    std::vector<std::string> Troubles; ///< errands that he could not finish, and why
    Ledger Items;

    /// Notes a mode as played; false when he has played it today already.
    bool Begins(const std::string& mode) { return Modes.insert(mode).second; }
    /// Books what he has gained and lost since the last count. The first count of a day books nothing.
    void CountBelongings();
    /// Grows whenever a count finds a difference.
    int Changes() const { return _changes; }

    /// The day in one line; he must still be logged in.
    std::string Line(int day) const;
    /// All that he owns, by item id, with the day's gains and losses.
    std::string Stock() const;

private:
    std::size_t _piecesAndPets = 0;
    std::set<int> _openInTheMorning;
    int _changes = 0;
};

} // namespace Morvell
