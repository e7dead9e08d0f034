#pragma once
// What all features need to know of a player: who he is, how far he has come, what he owns. Everything else is a record
// of its feature (StoredPlayer.h).

#include "game/net/records/ArenaRecords.h"
#include "game/net/records/ItemRecords.h"
#include "server/core/StoredPlayer.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace Morvell::Server {

struct Player {
    static constexpr Kept As{"player"};

    std::string Nick, Head;
    int Language = 0;
    std::int64_t CreateTime = 0;
    int LoginDays = 0;
    std::int64_t DayBegin = 0; ///< of the day that he is in
    int Month = 0;             ///< that day's: 202612
    int CameFrom = 0;          ///< the later day from which the clock was put back into that one; 0: it was not

    int Level = 1;
    int Chapter = 0;        ///< the highest that is open
    std::map<int, int> Bag; ///< how many of each thing without quality
    std::vector<ServerHelper::Equip4> Equips;
    std::vector<std::int64_t> WearEquips{0, 0, 0, 0, 0, 0};
    PetInfo Pets{{}, {0, 0, 0}};
    std::int64_t LastPieceId = 0; ///< of equipment and pets
    int HeroId = 1000;

    template <class F> void Fields(F&& f) {
        f("nick", Nick), f("head", Head), f("language", Language), f("createTime", CreateTime),
            f("loginDays", LoginDays), f("dayBegin", DayBegin), f("month", Month), f("cameFrom", CameFrom),
            f("level", Level), f("chapter", Chapter), f("bag", Bag), f("equips", Equips), f("wearEquips", WearEquips),
            f("pets", Pets), f("lastPieceId", LastPieceId), f("heroId", HeroId);
    }
};

} // namespace Morvell::Server
