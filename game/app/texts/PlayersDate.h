/*
 * Cuts a time to its calendar day and writes it, in a language's order or a fixed one.
 */
#pragma once
// How dates are written.

#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"

#include <fmt/format.h>

namespace Morvell {

/// "12/27/2026", in the order of the player's language.
inline std::string PlayersDate(TimeHelper::DateTime time) {
    constexpr int monthDayYear = 302009;
    // Rounding down, not toward zero, keeps a time before the epoch on its own day.
    const std::chrono::year_month_day date(std::chrono::floor<std::chrono::days>(time));
    return LanguageHelper::GetLanguageFormat(monthDayYear,
                                             {unsigned(date.month()), unsigned(date.day()), int(date.year())});
}

/// "2026-12-27": on letters.
inline std::string PlainDate(TimeHelper::DateTime time) {
    const std::chrono::year_month_day date(std::chrono::floor<std::chrono::days>(time));
    // Padding gives 5 March 2026 as 2026-03-05, so four-digit years sort as text.
    return fmt::format("{}-{:02}-{:02}", int(date.year()), unsigned(date.month()), unsigned(date.day()));
}

} // namespace Morvell
