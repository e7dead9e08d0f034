#include "server/core/Database.h"

#include <sqlite3.h>

namespace Morvell::Server {

namespace {
constexpr int WaitForOthers = 4000; // milliseconds that another program may hold the file

void Check(sqlite3* database, int result) {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return;
    const std::string reason = std::string("the accounts' file: ") + sqlite3_errmsg(database);
    if (result == SQLITE_NOTADB || result == SQLITE_CORRUPT) throw DamagedFile(reason);
    throw Engine::Error(reason);
}
} // namespace

Rows::~Rows() { sqlite3_reset(_statement); }

bool Rows::Next() {
    const int result = sqlite3_step(_statement);
    Check(_database, result);
    return result == SQLITE_ROW;
}

std::int64_t Rows::Number(int column) const { return sqlite3_column_int64(_statement, column); }

std::string Rows::Text(int column) const {
    const auto* text = static_cast<const char*>(sqlite3_column_blob(_statement, column));
    return text ? std::string(text, static_cast<std::size_t>(sqlite3_column_bytes(_statement, column))) : std::string();
}

Database::Database(const Engine::Path& file) {
    const int result = sqlite3_open(file.c_str(), &_database);
    try {
        Check(_database, result);
        sqlite3_busy_timeout(_database, WaitForOthers);
        // A commit goes to the log beside the file; only a power cut could lose the last ones.
        for (const char* sql :
             {"PRAGMA journal_mode = WAL", "PRAGMA synchronous = NORMAL", "PRAGMA wal_autocheckpoint = 4000"})
            Check(_database, sqlite3_exec(_database, sql, nullptr, nullptr, nullptr));
    } catch (...) {
        sqlite3_close(_database);
        throw;
    }
}

Database::~Database() {
    for (const auto& [sql, statement] : _statements) sqlite3_finalize(statement);
    sqlite3_close(_database);
}

std::int64_t Database::NewId() const { return sqlite3_last_insert_rowid(_database); }

sqlite3_stmt* Database::Prepare(const char* sql) {
    sqlite3_stmt*& statement = _statements[sql];
    if (!statement)
        Check(_database, sqlite3_prepare_v3(_database, sql, -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr));
    return statement;
}

void Database::Bind(sqlite3_stmt* statement, int place, std::int64_t number) {
    sqlite3_bind_int64(statement, place, number);
}

void Database::Bind(sqlite3_stmt* statement, int place, std::string_view text) {
    sqlite3_bind_text64(statement, place, text.data() ? text.data() : "", text.size(), SQLITE_TRANSIENT, SQLITE_UTF8);
}

Transaction::~Transaction() {
    if (_isOpen) Engine::Guarded([this] { _database.Run("ROLLBACK"); });
}

void Transaction::Commit() {
    _database.Run("COMMIT");
    _isOpen = false;
}

} // namespace Morvell::Server
