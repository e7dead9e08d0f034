#pragma once
// When events and seasons run. Only the server reads it (server/core/Calendar.h).

#include "game/config/Row.h"

namespace Morvell {

/// The ids of CalendarConfig.
enum class CalendarEvent {
    Week = 1,
    RankedSeason,
    ArenaSeason,
    DoubleSavingPot,
    TimedShop,
    Carnival,
    HolidaySignIn,
    Jigsaw,
    SlotMachine,
    WishingWell,
    FlashSale,
    TradeIn,
    OperationGift,
    OptionalGift,
    WarSoulBox,
};

/// Something that comes round again and again.
struct CalendarConfig : IConfig {
    int Every = 0; ///< days from one opening to the next; at most 28
    int First = 0; ///< day of the round on which it opens; 0 is a Monday
    int Days = 0; ///< for which it stays open; as many as `Every`: it never closes
    int Name = 0; ///< text id, for the town's notices; 0: nobody is told
    int Function = 0; ///< FunctionConfig row that a player needs to be told
    ROW_COLUMNS(Every, First, Days, Name, Function)
};

} // namespace Morvell
