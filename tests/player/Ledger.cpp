/*
 * Keeps for each item the last amount seen and books its changes as earned or spent; Append()
 * joins a later ledger by the same counting.
 */
#include "tests/player/Ledger.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"

#include <fmt/format.h>

#include <utility>

namespace Morvell {

bool Ledger::Count(int itemId, std::int64_t held) {
    // A new account starts with the present amount, so its first gain is 0.
    Account& account = Accounts.try_emplace(itemId, Account{.Held = held}).first->second;
    const std::int64_t gain = held - std::exchange(account.Held, held);
    (gain > 0 ? account.Earned : account.Spent) += std::abs(gain);
    return gain != 0;
}

void Ledger::Append(const Ledger& later) {
    for (const auto& [id, more] : later.Accounts) {
        // Works back to what the later ledger started with: 50 held, 30 earned and 10 spent make
        // 30. Counting that books the gap between the two.
        Count(id, more.Held - more.Earned + more.Spent);
        Account& account = Accounts[id];
        account = {more.Held, account.Earned + more.Earned, account.Spent + more.Spent};
    }
}

std::string Ledger::Table() const {
    constexpr std::string_view line = "    {:>4} {:<24} {:>10} {:>10} {:>10}\n";
    std::string table = fmt::format(line, "", "ledger", "earned", "spent", "held");
    for (const auto& [id, account] : Accounts)
        table += fmt::format(line, id, LanguageHelper::GetLanguage(ConfigService::Get<ItemConfig>(id)->Name),
                             account.Earned, account.Spent, account.Held);
    return table;
}

} // namespace Morvell
