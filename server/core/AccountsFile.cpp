/*
 * Opens the SQLite database of the accounts, brings its tables up to date and rebuilds it when it
 * is damaged. OpenAccounts tries OpenSound; on DamagedFile, Repair fills a new database from the
 * damaged file and the good copy, and OpenSound runs once more on the result. KeepGoodCopy makes
 * that copy, after the same check. Both new files are written under a draft name and renamed when
 * complete, so a half-written one never bears the real name.
 */
#include "server/core/AccountsFile.h"

#include "engine/base/Log.h"
#include "engine/base/SetAside.h"
#include "server/core/Refusal.h"

#include <vector>

namespace Morvell::Server {

namespace {
using Engine::Path;

/// A file's version is the number of these steps that it has behind it. They are never changed: new tables and columns
/// are a new step.
constexpr const char* TableSteps[] = {
    R"(CREATE TABLE IF NOT EXISTS roles (id INTEGER PRIMARY KEY AUTOINCREMENT, token INTEGER NOT NULL DEFAULT 0,
           login TEXT NOT NULL DEFAULT '', player TEXT NOT NULL DEFAULT '{}');
       CREATE TABLE IF NOT EXISTS accounts (name TEXT PRIMARY KEY, role INTEGER NOT NULL) WITHOUT ROWID;
       CREATE TABLE IF NOT EXISTS nicks (name TEXT PRIMARY KEY, role INTEGER NOT NULL UNIQUE) WITHOUT ROWID;
       CREATE TABLE IF NOT EXISTS data (role INTEGER PRIMARY KEY, text TEXT NOT NULL);
       CREATE TABLE IF NOT EXISTS map (role INTEGER, key TEXT, value TEXT NOT NULL, PRIMARY KEY (role, key))
           WITHOUT ROWID;
       CREATE TABLE IF NOT EXISTS mails (id INTEGER PRIMARY KEY AUTOINCREMENT, mail TEXT NOT NULL);
       CREATE TABLE IF NOT EXISTS orders (code TEXT PRIMARY KEY, role INTEGER NOT NULL, product TEXT NOT NULL,
           state INTEGER NOT NULL) WITHOUT ROWID;
       CREATE INDEX IF NOT EXISTS orders_of_role ON orders (role, state);)",

    R"(DROP TABLE IF EXISTS answers;
       CREATE TABLE answers (token INTEGER, request INTEGER, name TEXT NOT NULL, answer TEXT NOT NULL,
           PRIMARY KEY (token, request)) WITHOUT ROWID;
       ALTER TABLE roles ADD forgotten INTEGER NOT NULL DEFAULT -1;
       UPDATE roles SET token = 0, login = '';
       CREATE TABLE notices (code INTEGER NOT NULL);)",

    R"(CREATE TABLE profiles (role INTEGER PRIMARY KEY, nick TEXT NOT NULL, head TEXT NOT NULL, power INTEGER NOT NULL,
           level INTEGER NOT NULL, seen INTEGER NOT NULL, looks TEXT NOT NULL);
       CREATE INDEX profiles_by_seen ON profiles (seen);
       CREATE TABLE scores (role INTEGER, board INTEGER, period INTEGER, score INTEGER NOT NULL, time INTEGER NOT NULL,
           room INTEGER NOT NULL, PRIMARY KEY (role, board, period)) WITHOUT ROWID;
       CREATE INDEX scores_by_place ON scores (board, period, score DESC, time);
       CREATE INDEX scores_of_room ON scores (room) WHERE room != 0;
       CREATE TABLE rooms (id INTEGER PRIMARY KEY AUTOINCREMENT, board INTEGER NOT NULL, period INTEGER NOT NULL,
           grade INTEGER NOT NULL, size INTEGER NOT NULL, least INTEGER NOT NULL, most INTEGER NOT NULL);
       CREATE INDEX rooms_of_grade ON rooms (board, period, grade);
       CREATE TABLE likes (role INTEGER, board INTEGER, count INTEGER NOT NULL, PRIMARY KEY (role, board))
           WITHOUT ROWID;
       CREATE TABLE friends (role INTEGER, friend INTEGER, PRIMARY KEY (role, friend)) WITHOUT ROWID;
       CREATE TABLE applications (id INTEGER PRIMARY KEY, role INTEGER NOT NULL, sender INTEGER NOT NULL,
           UNIQUE (role, sender));
       CREATE INDEX applications_of_sender ON applications (sender);
       CREATE TABLE gifts (tag INTEGER PRIMARY KEY AUTOINCREMENT, role INTEGER NOT NULL, sender INTEGER NOT NULL);
       CREATE INDEX gifts_of_role ON gifts (role);)",

    // The numbers up to 10000 are those of the computer-run mages' levels.
    R"(CREATE TABLE levels (id INTEGER PRIMARY KEY AUTOINCREMENT, role INTEGER NOT NULL, name TEXT NOT NULL,
           data TEXT NOT NULL, plays INTEGER NOT NULL DEFAULT 0, wins INTEGER NOT NULL DEFAULT 0,
           likes INTEGER NOT NULL DEFAULT 0);
       CREATE INDEX levels_of_role ON levels (role);
       CREATE INDEX levels_by_plays ON levels (plays DESC);
       CREATE INDEX levels_by_likes ON levels (likes DESC);
       INSERT INTO sqlite_sequence VALUES ('levels', 10000);)",

    "CREATE TABLE changes (count INTEGER NOT NULL); INSERT INTO changes VALUES (0);",
};

Path FileIn(const Path& folder) { return folder / "accounts.db"; }
Path CopyIn(const Path& folder) { return folder / "accounts.db.good"; }
// Holds the number of changes outside the database, so that it can be compared with the count
// inside when the log has lost its end.
Path NoteIn(const Path& folder) { return folder / "accounts.db-changes"; }

// Gives the first column of the first row, or 0 when there is no row.
std::int64_t AskNumber(Database& database, const char* sql) {
    Rows rows = database.Ask(sql);
    return rows.Next() ? rows.Number(0) : 0;
}

std::int64_t VersionOf(Database& database) { return AskNumber(database, "PRAGMA user_version"); }

// Runs the missing steps in one transaction together with their version numbers. At version 3,
// steps[3] and steps[4] run and the version becomes 5; a kill in between leaves it at 3 with the
// old tables. An up-to-date file runs none.
void UpgradeTables(Database& database) {
    Transaction change(database);
    for (std::int64_t step = VersionOf(database); step < std::ssize(TableSteps); ++step)
        database.RunScript(fmt::format("{} PRAGMA user_version = {}", TableSteps[step], step + 1));
    change.Commit();
}

/// An empty database that takes the name of `file` when it is complete.
Path DraftOf(const Path& file) {
    const std::string draft = file.string() + ".new";
    // The side files go as well: SQLite could otherwise apply an old draft's log to the new
    // database. Removing a file that does not exist is no error.
    for (const char* part : {"", "-wal", "-shm", "-journal"}) std::filesystem::remove(draft + part);
    return draft;
}

/// None when there is no such file, or nothing of it can be read.
std::unique_ptr<Database> OpenRemains(const Path& file) {
    try {
        return std::filesystem::exists(file) ? std::make_unique<Database>(file, Database::Remains) : nullptr;
    } catch (const DamagedFile&) {
        // To the callers an unreadable file is the same as a missing one: there is nothing to take
        // from it.
        return nullptr;
    }
}

/// The players whose text is torn in `accounts` and whole in the copy, as they stand there.
std::vector<std::pair<std::int64_t, std::string>> TornPlayers(Database& accounts, Database* copy) {
    std::vector<std::pair<std::int64_t, std::string>> players;
    Rows torn = accounts.Ask("SELECT id FROM roles WHERE NOT json_valid(player)");
    // Without a copy the result is empty, even if texts are torn. CheckAccounts thus reports a
    // torn player only when there is a whole text to put in its place.
    while (copy && torn.Next()) {
        // Guarded one by one, so that a row the copy cannot give does not cost the other players
        // theirs.
        Engine::Guarded([&] {
            Rows whole = copy->Ask("SELECT player FROM roles WHERE id = ? AND json_valid(player)", torn.Number(0));
            if (whole.Next()) players.emplace_back(torn.Number(0), whole.Text(0));
        });
    }
    return players;
}

/// Throws DamagedFile.
void CheckAccounts(Database& accounts, const Path& folder) {
    // The 1 ends the check at the first fault. An intact database answers with the single row
    // "ok".
    if (Rows faults = accounts.Ask("PRAGMA integrity_check(1)"); faults.Next() && faults.Text(0) != "ok")
        throw DamagedFile("the accounts' file: " + faults.Text(0));
    // A file without the roles table is normal on the first start. If there is a good copy,
    // though, accounts have existed here, and the empty file counts as damage.
    if (AskNumber(accounts, "SELECT count(*) FROM sqlite_schema WHERE name = 'roles'") == 0) {
        if (std::filesystem::exists(CopyIn(folder))) throw DamagedFile("the accounts' file is empty or gone");
    } else if (!TornPlayers(accounts, OpenRemains(CopyIn(folder)).get()).empty()) {
        throw DamagedFile("the accounts' file has a torn player");
    }
}

/// A player who is set back to the copy has not got what he has paid for since: it waits for him again.
void OweAgain(Database& accounts, Database& copy, std::int64_t roleId) {
    // Works in two strokes: first each delivered order of the player is owed again, then those
    // that the copy also knows as delivered are set back. With A and B delivered now and only A in
    // the copy, A ends at 2 and B at 1.
    accounts.Run("UPDATE orders SET state = 1 WHERE role = ? AND state = 2", roleId);
    Rows delivered = copy.Ask("SELECT code FROM orders WHERE role = ? AND state = 2", roleId);
    while (delivered.Next()) accounts.Run("UPDATE orders SET state = 2 WHERE code = ?", delivered.Text(0));
}

/// Fills empty accounts; true when the damaged file still had everything.
bool CarryOver(Database& accounts, Database* damaged, Database* copy) {
    std::vector<std::string> tables;
    // The names come from the new database, so they are those of the current tables. SQLite's own
    // tables are left out, and so are three whose contents belong to the old file's run: answers,
    // notices and the change count.
    for (Rows rows = accounts.Ask("SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite%'"
                                  " AND name NOT IN ('answers', 'notices', 'changes')");
         rows.Next();)
        tables.push_back(rows.Text(0));
    // Tables that came over completely from the damaged file drop out of the list. What remains is
    // short of something and is also read from the copy.
    std::erase_if(tables, [&](const std::string& table) { return damaged && accounts.TakeRows(*damaged, table); });

    // Remembers who has a whole text before the copy is used. Whoever is whole later but not in
    // here has been set back to an older state. It must stand between the two passes.
    accounts.RunScript("CREATE TEMP TABLE saved AS SELECT id FROM roles WHERE json_valid(player)");
    for (const std::string& table : tables)
        if (copy) accounts.TakeRows(*copy, table);
    // A roles table can come over completely and still hold torn texts, so this is done even when
    // no table was left over.
    const auto torn = TornPlayers(accounts, copy);
    for (const auto& [roleId, player] : torn) accounts.Run("UPDATE roles SET player = ? WHERE id = ?", player, roleId);
    // Rows appear here only if the copy supplied them, so copy is not null when the loop body
    // runs. These players may have paid for something since the copy was made.
    for (Rows setBack = accounts.Ask("SELECT id FROM roles WHERE json_valid(player) AND id NOT IN saved");
         setBack.Next();)
        Engine::Guarded([&] { OweAgain(accounts, *copy, setBack.Number(0)); });

    // Without their answers requests could act twice: everybody logs in again.
    accounts.RunScript("UPDATE roles SET token = 0, login = '';"
                       "DELETE FROM accounts WHERE role NOT IN (SELECT id FROM roles)");
    // One table that needed the copy, or one replaced text, is enough to make this false, and
    // Repair then leaves a notice.
    return tables.empty() && torn.empty();
}

/// What the next login is told of.
Code LeaveNotice(Database& accounts) {
    // Restored when at least one account is there after the repair, Lost when there is none.
    const Code notice = AskNumber(accounts, "SELECT count(*) FROM accounts") ? Code::Restored : Code::Lost;
    accounts.Run("INSERT INTO notices VALUES (?)", static_cast<std::int64_t>(notice));
    return notice;
}

// Builds the replacement in full before the damaged file is moved. The old file is kept under
// another name, not deleted.
void Repair(const Path& folder) {
    const Path file = FileIn(folder), draft = DraftOf(file);
    {
        // The block closes the draft's database and the two it reads from before any of these
        // files is renamed.
        Database accounts(draft);
        // Before the transaction below, since UpgradeTables opens and commits its own.
        UpgradeTables(accounts);
        Transaction change(accounts);
        const bool isWhole = CarryOver(accounts, OpenRemains(file).get(), OpenRemains(CopyIn(folder)).get());
        // The order of the conditions matters: LeaveNotice writes its row only if something was
        // missing. If no account could be saved although a copy exists, that copy is moved away,
        // so the next KeepGoodCopy does not overwrite it.
        if (!isWhole && LeaveNotice(accounts) == Code::Lost && std::filesystem::exists(CopyIn(folder)))
            Engine::SetAside(CopyIn(folder));
        change.Commit();
    }
    const std::string aside = Engine::SetAside(file);
    // The log and its index belong to the old file and go with it; left behind, they would be
    // taken for the new one's. A clean shutdown leaves none, so a failed rename is ignored.
    for (const char* part : {"-wal", "-shm"}) {
        std::error_code thereIsNone;
        std::filesystem::rename(file.string() + part, aside + part, thereIsNone);
    }
    // The new database counts its changes from 0, so the old note would look like a loss to
    // TellLostChanges.
    std::filesystem::remove(NoteIn(folder));
    std::filesystem::rename(draft, file);
}

/// A log that was damaged, cut or lost after a kill ends earlier than it did: the accounts are whole, but older.
void TellLostChanges(Database& accounts, const Path& folder) {
    // With 120 noted and 115 in the database, 5 changes are gone: they are logged, the next login
    // gets a notice, and the count is raised to 120. An equal or higher count means no loss.
    const std::int64_t noted = Database::NotedChanges(NoteIn(folder)), left = accounts.CountChanges();
    if (left >= noted) return;
    const Path log = FileIn(folder).string() + "-wal", aside = Engine::AsideName(log);
    std::error_code thereIsNone;
    // Copied before the transaction below writes to the database, which could overwrite what is
    // left in the log. A log that is gone altogether is no error here.
    std::filesystem::copy_file(log, aside, thereIsNone);
    Engine::LogError("the accounts have lost {} changes; their log is kept as {}", noted - left, aside.string());
    Transaction change(accounts);
    LeaveNotice(accounts);
    accounts.Run("UPDATE changes SET count = ?", noted); // or the next start would tell it again
    change.Commit();
}

// The order counts: the check comes before anything is written, the upgrade creates the tables
// that TellLostChanges uses, and the old note is compared before NoteChanges takes it over.
std::unique_ptr<Database> OpenSound(const Path& folder) {
    auto accounts = std::make_unique<Database>(FileIn(folder));
    // A file from a newer program has more steps than are known here. It is left as it is, and the
    // caller gets null.
    if (VersionOf(*accounts) > std::ssize(TableSteps)) return nullptr;
    CheckAccounts(*accounts, folder);
    UpgradeTables(*accounts);
    TellLostChanges(*accounts, folder);
    accounts->NoteChanges(NoteIn(folder));
    std::filesystem::remove(FileIn(folder).string() + "-pages"); // what earlier versions noted
    return accounts;
}
} // namespace

// Gives null for a file of a newer version and throws when the folder cannot be made. The first
// DamagedFile leads to a repair; a second one, after it, reaches the caller.
std::unique_ptr<Database> OpenAccounts(const Path& folder) {
    if (!Engine::MakeFolder(folder)) throw Engine::Error("cannot make the folder " + folder.string());
    try {
        return OpenSound(folder);
    } catch (const DamagedFile& damage) {
        // By now the failed attempt has closed its database, which Repair needs in order to rename
        // the file.
        Engine::LogError("{}; it is set aside, and what can be read is carried over", damage.what());
    }
    Repair(folder);
    return OpenSound(folder);
}

void KeepGoodCopy(Database& accounts, const Path& folder) {
    // Throws before the copy is touched, so a damaged database does not replace the last good one.
    CheckAccounts(accounts, folder);
    const Path copy = CopyIn(folder);
    // No first copy is made of a database without players, because CheckAccounts takes the
    // existence of a copy as a sign that there were accounts.
    if (!std::filesystem::exists(copy) && AskNumber(accounts, "SELECT count(*) FROM roles") == 0) return;
    const Path draft = DraftOf(copy);
    accounts.CopyTo(draft);
    // The previous copy stays in place until the new one is complete; a kill during CopyTo costs
    // only the draft.
    std::filesystem::rename(draft, copy);
}

} // namespace Morvell::Server
