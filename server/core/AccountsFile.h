#pragma once
// The accounts' file as a whole: its tables, its check at the start, its last good copy and its repair.
//
//     accounts.db         in use
//     accounts.db-wal     SQLite's log: what was committed in the last second, until it is taken over
//     accounts.db-changes how many changes the accounts have seen; 0 when none lies in that log
//     accounts.db.good    as it was when the server last started or ended with a sound file
//     accounts.db.bad...  damaged ones, kept for good

#include "server/core/Database.h"

#include <memory>

namespace Morvell::Server {

/// Opens the accounts in a folder, with the tables of this version. A damaged file is set aside: the new one has what
/// could be read of it, the rest from the copy, and a notice when something may be missing. None when the file is of a
/// newer version; it is not touched then.
std::unique_ptr<Database> OpenAccounts(const Engine::Path& folder);

/// Renews the copy, unless the accounts are damaged.
void KeepGoodCopy(Database& accounts, const Engine::Path& folder);

} // namespace Morvell::Server
