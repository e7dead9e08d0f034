/*
 * Wraps one SQLite connection with cached statements, transactions and the means to copy or
 * salvage a file. Ask prepares or reuses a statement, binds its values and hands it to Rows, which
 * steps through it and resets it at the end. Commits go to the write-ahead log; after NoteChanges
 * each is also counted in the table and then noted in a separate file, until EmptyLog has moved
 * the log into the database and sets the note to 0. Failures pass through Check, which turns
 * SQLite's codes into exceptions.
 */
#include "server/core/Database.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

#include <algorithm>
#include <memory>

namespace Morvell::Server {

namespace {
constexpr int WaitForOthers = 4000; // milliseconds that another program may hold the file

// Damage and lack of room get types of their own, so that callers can tell them from other errors.
void Check(sqlite3* database, int result) {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return;
    const std::string reason = std::string("the accounts' file: ") + sqlite3_errmsg(database);
    if (result == SQLITE_NOTADB || result == SQLITE_CORRUPT) throw DamagedFile(reason);
    if (result == SQLITE_FULL || result == SQLITE_IOERR || result == SQLITE_READONLY) throw NoRoom(reason);
    throw Engine::Error(reason);
}

using Statement = std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>;

/// None when the file does not have what it names.
Statement PrepareOnce(sqlite3* database, const std::string& sql) {
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(database, sql.c_str(), -1, &statement, nullptr);
    return {statement, sqlite3_finalize};
}

/// Always of the same length. Twice, so that damage shows.
std::string NoteText(std::int64_t changes) { return fmt::format("{0:012} {0:012}", changes); }
} // namespace

// The statement stays in the cache. Without the reset it could keep its read open and could not be
// bound anew.
Rows::~Rows() { sqlite3_reset(_statement); }

bool Rows::Next() {
    const int result = sqlite3_step(_statement);
    Check(_database, result);
    return result == SQLITE_ROW;
}

std::int64_t Rows::Number(int column) const { return sqlite3_column_int64(_statement, column); }

std::string Rows::Text(int column) const {
    // The bytes are fetched before their length, as SQLite wants it. NULL and an empty value both
    // give an empty string.
    const auto* text = static_cast<const char*>(sqlite3_column_blob(_statement, column));
    return text ? std::string(text, static_cast<std::size_t>(sqlite3_column_bytes(_statement, column))) : std::string();
}

Database::Database(const Engine::Path& file, Use use) {
    if (use == Whole) {
        using std::filesystem::perms;
        // The file is made first so that its permissions are set before SQLite writes anything
        // into it.
        if (!std::filesystem::exists(file)) Engine::AppendToFile(file, "");
        std::filesystem::permissions(file, perms::owner_read | perms::owner_write); // logins will lie in it
    }
    const int result = sqlite3_open(file.c_str(), &_database);
    try {
        Check(_database, result);
        sqlite3_busy_timeout(_database, WaitForOthers);
        if (use == Remains) // the first lets a file be read whose end is missing
            RunScript("PRAGMA writable_schema = ON; PRAGMA cell_size_check = ON; PRAGMA query_only = ON");
        else // a commit goes to the log beside the file, and waits until it is on the disk
            RunScript("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL");
    } catch (...) {
        // SQLite gives a handle even when opening fails, and the destructor does not run after a
        // throw here.
        sqlite3_close(_database);
        throw;
    }
}

Database::~Database() {
    // SQLite refuses to close a connection that still has statements. The note is closed last
    // because EmptyLog writes to it.
    for (const auto& [sql, statement] : _statements) sqlite3_finalize(statement);
    if (_note >= 0) Engine::Guarded([this] { EmptyLog(); });
    sqlite3_close(_database);
    if (_note >= 0) close(_note);
}

void Database::RunScript(const std::string& sql) {
    Check(_database, sqlite3_exec(_database, sql.c_str(), nullptr, nullptr, nullptr));
}

bool Database::IsInTransaction() const { return !sqlite3_get_autocommit(_database); }

bool Database::TakeRows(Database& other, const std::string& table) {
    const Statement from = PrepareOnce(other._database, "SELECT * FROM " + table);
    if (!from) return false;
    const int count = sqlite3_column_count(from.get());
    std::string columns, places;
    for (int i = 0; i < count; ++i) {
        const std::string name = sqlite3_column_name(from.get(), i);
        // The names come from the other file and go into the SQL text, where a quote would end the
        // quoted name early.
        if (name.find('"') != name.npos) return false;
        columns += (i ? ",\"" : "\"") + name + '"';
        places += i ? ",?" : "?";
    }
    const Statement to =
        PrepareOnce(_database, "INSERT OR IGNORE INTO " + table + " (" + columns + ") VALUES (" + places + ")");
    if (!to) return false;
    int result = 0;
    bool isEachTaken = true;
    while ((result = sqlite3_step(from.get())) == SQLITE_ROW) {
        for (int i = 0; i < count; ++i) sqlite3_bind_value(to.get(), i + 1, sqlite3_column_value(from.get(), i));
        sqlite3_step(to.get());
        // The reset returns the error of the step before it, so a failed insert throws here. An
        // ignored one is no error but changes 0 rows: of three rows with one key already taken,
        // two are added and the result is false.
        Check(_database, sqlite3_reset(to.get()));
        isEachTaken &= sqlite3_changes(_database) == 1;
    }
    // Rows that were wiped out can be read as no rows, or as empty ones.
    const Statement check = PrepareOnce(other._database, "PRAGMA integrity_check(" + table + ")");
    return result == SQLITE_DONE && isEachTaken && check && sqlite3_step(check.get()) == SQLITE_ROW &&
           Rows(other._database, check.get()).Text(0) == "ok";
}

void Database::CopyTo(const Engine::Path& file) {
    const Database copy(file);
    if (sqlite3_backup* backup = sqlite3_backup_init(copy._database, "main", _database, "main")) {
        const int result = sqlite3_backup_step(backup, -1);
        // The backup has to be finished even when the step failed, or it would not be released.
        // Its errors are kept by the connection of the copy.
        if (sqlite3_backup_finish(backup) == SQLITE_OK && result == SQLITE_DONE) return;
    }
    throw Engine::Error("cannot write " + file.string() + ": " + sqlite3_errmsg(copy._database));
}

void Database::NoteChanges(const Engine::Path& file) {
    // Opened without emptying it, so an earlier note stays until the next write. If this fails,
    // `_note` stays negative and Commit does not count.
    _note = open(file.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0600);
    if (_note < 0) Engine::LogWarning("changes cannot be noted in {}", file.string());
}

std::int64_t Database::NotedChanges(const Engine::Path& file) {
    const std::string note = Engine::ReadFile(file).value_or("");
    const std::int64_t changes = Engine::ToInteger(note.substr(0, note.find(' '))).value_or(0);
    // Change 7 is noted as "000000000007 000000000007". A missing file, or one whose halves differ
    // after a broken write, counts as 0.
    return note == NoteText(changes) ? changes : 0;
}

/// The note comes last: it never names a change that is not on the disk.
void Database::Commit() {
    if (_note < 0) return Run("COMMIT");
    // The count is part of the transaction it counts, so both are kept or neither. If the power
    // fails after COMMIT but before the note, the table says 42 and the note 41, which does not
    // look like a loss.
    Run("UPDATE changes SET count = count + 1");
    const std::int64_t changes = CountChanges();
    Run("COMMIT");
    WriteNote(changes);
}

void Database::WriteNote(std::int64_t changes) const {
    const std::string note = NoteText(changes);
    // Each note has the same length, so writing from the start replaces the old one entirely. A
    // failure is only logged, as the commit is already done.
    if (pwrite(_note, note.data(), note.size(), 0) < 0) Engine::LogWarning("a change cannot be noted");
}

std::int64_t Database::CountChanges() {
    Rows rows = Ask("SELECT count FROM changes");
    return rows.Next() ? rows.Number(0) : 0;
}

bool Database::EmptyLog() {
    sqlite3_busy_timeout(_database, 0); // who reads the file keeps the log from being emptied, but no player waiting
    const int result = sqlite3_wal_checkpoint_v2(_database, nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
    // Restored before Check can throw, or later statements would no longer wait for other
    // programs.
    sqlite3_busy_timeout(_database, WaitForOthers);
    if (result == SQLITE_BUSY) return false;
    Check(_database, result);
    if (_note >= 0) WriteNote(0); // none can be lost with the log, and an older file may be put back
    return true;
}

sqlite3_stmt* Database::Prepare(const char* sql) {
    // A reference into the map, so preparing fills the entry. If that fails the entry stays null
    // and the next call tries again. Rows of the same text share one statement, so the earlier
    // ones must be gone before it is asked again.
    sqlite3_stmt*& statement = _statements[sql];
    if (!statement)
        Check(_database, sqlite3_prepare_v3(_database, sql, -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr));
    return statement;
}

void Database::Bind(sqlite3_stmt* statement, int place, std::int64_t number) {
    sqlite3_bind_int64(statement, place, number);
}

void Database::Bind(sqlite3_stmt* statement, int place, std::string_view text) {
    // A null pointer would be bound as NULL, so an empty view is given as "". SQLite copies the
    // text, which may therefore be gone before the statement runs.
    sqlite3_bind_text64(statement, place, text.data() ? text.data() : "", text.size(), SQLITE_TRANSIENT, SQLITE_UTF8);
}

Transaction::~Transaction() {
    // Where SQLite has already taken the transaction back, another ROLLBACK would be an error.
    if (_isOpen && _database.IsInTransaction()) Engine::Guarded([this] { _database.Run("ROLLBACK"); });
}

void Transaction::Commit() {
    _database.Commit();
    // Reached only when the commit did not throw; otherwise the destructor still rolls back.
    _isOpen = false;
}

} // namespace Morvell::Server
