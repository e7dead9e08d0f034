#pragma once
// An SQLite file. Statements are prepared once and known by the address of their text, so the text is always a literal;
// every value is bound.
//
//     Transaction change(database);
//     database.Run("UPDATE roles SET data = ? WHERE id = ?", text, roleId);
//     change.Commit();
//
// What was committed survives a kill and a power cut. Errors throw.

#include "engine/base/Error.h"
#include "engine/base/Files.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>

struct sqlite3;
struct sqlite3_stmt;

namespace Morvell::Server {

/// The file is no database, or parts of it cannot be read.
class DamagedFile : public Engine::Error {
    using Error::Error;
};

/// The disk is full, or nothing may be written there.
class NoRoom : public Engine::Error {
    using Error::Error;
};

/// The rows that a statement gives, one after another.
class Rows {
public:
    Rows(sqlite3* database, sqlite3_stmt* statement) : _database(database), _statement(statement) {}
    Rows(const Rows&) = delete;
    ~Rows();

    bool Next();
    std::int64_t Number(int column) const;
    std::string Text(int column) const;

private:
    sqlite3* _database;
    sqlite3_stmt* _statement;
};

class Database {
public:
    enum Use {
        Whole,  ///< made when it is missing, for this user's eyes only
        Remains ///< only read, as far as it can be
    };
    explicit Database(const Engine::Path& file, Use use = Whole);
    Database(const Database&) = delete;
    ~Database();

    template <class... Values> Rows Ask(const char* sql, const Values&... values) {
        sqlite3_stmt* statement = Prepare(sql);
        int place = 0;
        (Bind(statement, ++place, values), ...);
        return Rows(_database, statement);
    }
    template <class... Values> void Run(const char* sql, const Values&... values) { Ask(sql, values...).Next(); }
    /// Several statements, without values from outside.
    void RunScript(const std::string& sql);
    /// SQLite itself takes a transaction back when the disk is full.
    bool IsInTransaction() const;
    /// Adds the rows of the other's table whose keys are free here; false when some may be left behind.
    bool TakeRows(Database& other, const std::string& table);
    /// Into a file that does not exist yet.
    void CopyTo(const Engine::Path& file);

    /// Ends a transaction. From NoteChanges on it counts them, in the table `changes` and, while some lie in the log,
    /// in a file of its own: accounts that have seen fewer than that file says have lost some.
    void Commit();
    void NoteChanges(const Engine::Path& file);
    std::int64_t CountChanges();
    static std::int64_t NotedChanges(const Engine::Path& file);
    /// What was committed lies in the log beside the file until it is taken over. False while others read it.
    bool EmptyLog();

private:
    sqlite3_stmt* Prepare(const char* sql);
    static void Bind(sqlite3_stmt* statement, int place, std::int64_t number);
    static void Bind(sqlite3_stmt* statement, int place, std::string_view text);
    void WriteNote(std::int64_t changes) const;

    sqlite3* _database = nullptr;
    int _note = -1; ///< the file of NoteChanges
    std::unordered_map<const char*, sqlite3_stmt*> _statements;
};

/// Everything up to Commit happens, or nothing.
class Transaction {
public:
    explicit Transaction(Database& database) : _database(database) { _database.Run("BEGIN IMMEDIATE"); }
    Transaction(const Transaction&) = delete;
    ~Transaction();
    void Commit();

private:
    Database& _database;
    bool _isOpen = true;
};

} // namespace Morvell::Server
