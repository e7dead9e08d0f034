#pragma once
// The last step of every login: the account's data are there, now the services read them. The first login of a run
// makes all services ready, later ones only refresh what belongs to the account. GameController has these functions
// too.

#include <string>

namespace Morvell {

struct LoginEntry {
    /// Forgets what the last account had reached in this run; before the login reply is applied.
    static void ClearPlayerRunData();
    /// After the login reply was applied.
    static void InitPlayerData();
    /// True once the first login of this run has made all services ready.
    static bool IsInit();
    /// Tells a player that he is banned; `meg` is the server's text, which has the number of the ban.
    static void PlayerIsBanned(const std::string& meg);
};

} // namespace Morvell
