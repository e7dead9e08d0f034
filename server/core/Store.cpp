#include "server/core/Store.h"

#include "engine/base/Log.h"

namespace Morvell::Server {

namespace {
/// The game has five requests on their way at once; what is older than this cannot come again.
constexpr std::int64_t KeptAnswers = 64;

std::unique_ptr<Database> Open(const Engine::Path& file) {
    using std::filesystem::perms;
    Engine::AppendToFile(file, ""); // logins lie in it: nobody else may read it, from the first moment
    std::filesystem::permissions(file, perms::owner_read | perms::owner_write);
    auto database = std::make_unique<Database>(file);
    for (const char* table : {
             "CREATE TABLE IF NOT EXISTS roles (id INTEGER PRIMARY KEY AUTOINCREMENT, token INTEGER NOT NULL DEFAULT 0,"
             " login TEXT NOT NULL DEFAULT '', player TEXT NOT NULL DEFAULT '{}')",
             "CREATE TABLE IF NOT EXISTS accounts (name TEXT PRIMARY KEY, role INTEGER NOT NULL) WITHOUT ROWID",
             "CREATE TABLE IF NOT EXISTS nicks (name TEXT PRIMARY KEY, role INTEGER NOT NULL UNIQUE) WITHOUT ROWID",
             "CREATE TABLE IF NOT EXISTS answers (token INTEGER, request INTEGER, answer TEXT NOT NULL,"
             " PRIMARY KEY (token, request)) WITHOUT ROWID",
             "CREATE TABLE IF NOT EXISTS data (role INTEGER PRIMARY KEY, text TEXT NOT NULL)",
             "CREATE TABLE IF NOT EXISTS map (role INTEGER, key TEXT, value TEXT NOT NULL, PRIMARY KEY (role, key))"
             " WITHOUT ROWID",
             "CREATE TABLE IF NOT EXISTS mails (id INTEGER PRIMARY KEY AUTOINCREMENT, mail TEXT NOT NULL)",
             "CREATE TABLE IF NOT EXISTS orders (code TEXT PRIMARY KEY, role INTEGER NOT NULL, product TEXT NOT NULL,"
             " state INTEGER NOT NULL) WITHOUT ROWID",
             "CREATE INDEX IF NOT EXISTS orders_of_role ON orders (role, state)",
         })
        database->Run(table);
    return database;
}

Order ReadOrder(const Rows& rows) { return {rows.Text(0), rows.Text(1), static_cast<OrderState>(rows.Number(2))}; }
} // namespace

Store::Store(const Engine::Path& folder) {
    if (!Engine::MakeFolder(folder)) throw Engine::Error("cannot make the folder " + folder.string());
    const Engine::Path file = folder / "accounts.db";
    try {
        _database = Open(file);
    } catch (const DamagedFile& damage) {
        Engine::LogError("{}; it is set aside and accounts begin anew", damage.what());
        for (const char* part : {"", "-wal", "-shm"}) {
            std::error_code ignored;
            std::filesystem::rename(file.string() + part, file.string() + ".bad" + part, ignored);
        }
        _database = Open(file);
    }
}

// --- players ---

std::optional<std::int64_t> Store::FindRole(const std::string& account) {
    Rows rows = _database->Ask("SELECT role FROM accounts WHERE name = ?", account);
    return rows.Next() ? std::optional(rows.Number(0)) : std::nullopt;
}

std::int64_t Store::AddRole(const std::string& account) {
    _database->Run("INSERT INTO roles DEFAULT VALUES");
    const std::int64_t roleId = _database->NewId();
    LinkAccount(account, roleId);
    return roleId;
}

void Store::LinkAccount(const std::string& account, std::int64_t roleId) {
    _database->Run("INSERT INTO accounts VALUES (?, ?)", account, roleId);
}

bool Store::TakeNick(std::int64_t roleId, const std::string& nick) {
    Rows owner = _database->Ask("SELECT role FROM nicks WHERE name = ?", nick);
    if (owner.Next()) return owner.Number(0) == roleId;
    _database->Run("REPLACE INTO nicks VALUES (?, ?)", nick, roleId);
    return true;
}

void Store::DeleteRole(std::int64_t roleId) {
    _database->Run("DELETE FROM answers WHERE token = (SELECT token FROM roles WHERE id = ?)", roleId);
    _database->Run("DELETE FROM accounts WHERE role = ?", roleId);
    _database->Run("DELETE FROM nicks WHERE role = ?", roleId);
    _database->Run("DELETE FROM data WHERE role = ?", roleId);
    _database->Run("DELETE FROM map WHERE role = ?", roleId);
    _database->Run("DELETE FROM orders WHERE role = ?", roleId);
    _database->Run("DELETE FROM roles WHERE id = ?", roleId);
}

std::optional<Store::Role> Store::ReadRole(std::int64_t roleId) {
    Rows rows = _database->Ask("SELECT token, login, player FROM roles WHERE id = ?", roleId);
    if (!rows.Next()) return {};
    return Role{rows.Number(0), rows.Text(1), rows.Text(2)};
}

void Store::WritePlayer(std::int64_t roleId, const std::string& player) {
    _database->Run("UPDATE roles SET player = ? WHERE id = ?", player, roleId);
}

void Store::ForgetLoginSign(std::int64_t roleId) { _database->Run("UPDATE roles SET login = '' WHERE id = ?", roleId); }

void Store::WriteLogin(std::int64_t roleId, std::int64_t token, const std::string& sign) {
    _database->Run("DELETE FROM answers WHERE token = (SELECT token FROM roles WHERE id = ?)", roleId);
    _database->Run("UPDATE roles SET token = ?, login = ? WHERE id = ?", token, sign, roleId);
}

// --- answers ---

std::optional<std::string> Store::FindAnswer(std::int64_t token, std::int64_t requestId) {
    Rows rows = _database->Ask("SELECT answer FROM answers WHERE token = ? AND request = ?", token, requestId);
    return rows.Next() ? std::optional(rows.Text(0)) : std::nullopt;
}

void Store::KeepAnswer(std::int64_t token, std::int64_t requestId, const std::string& answer) {
    _database->Run("DELETE FROM answers WHERE token = ? AND request <= ?", token, requestId - KeptAnswers);
    _database->Run("INSERT INTO answers VALUES (?, ?, ?)", token, requestId, answer);
}

// --- texts ---

std::string Store::ReadData(std::int64_t roleId) {
    Rows rows = _database->Ask("SELECT text FROM data WHERE role = ?", roleId);
    return rows.Next() ? rows.Text(0) : std::string();
}

void Store::WriteData(std::int64_t roleId, const std::string& data) {
    _database->Run("REPLACE INTO data VALUES (?, ?)", roleId, data);
}

std::map<std::string, std::string> Store::ReadMap(std::int64_t roleId) {
    std::map<std::string, std::string> map;
    Rows rows = _database->Ask("SELECT key, value FROM map WHERE role = ?", roleId);
    while (rows.Next()) map.emplace(rows.Text(0), rows.Text(1));
    return map;
}

void Store::WriteMap(std::int64_t roleId, const std::string& key, const std::string& value) {
    _database->Run("REPLACE INTO map VALUES (?, ?, ?)", roleId, key, value);
}

// --- mails ---

void Store::AddMail(const std::string& mail) { _database->Run("INSERT INTO mails (mail) VALUES (?)", mail); }

std::map<std::int64_t, std::string> Store::ReadMails(std::int64_t lastId) {
    std::map<std::int64_t, std::string> mails;
    Rows rows = _database->Ask("SELECT id, mail FROM mails WHERE id > ?", lastId);
    while (rows.Next()) mails.emplace(rows.Number(0), rows.Text(1));
    return mails;
}

// --- orders ---

void Store::AddOrder(const Order& order, std::int64_t roleId) {
    _database->Run("INSERT INTO orders VALUES (?, ?, ?, ?)", order.Code, roleId, order.PayId,
                   static_cast<std::int64_t>(order.State));
}

std::optional<Order> Store::FindOrder(const std::string& code, std::int64_t roleId) {
    Rows rows = _database->Ask("SELECT code, product, state FROM orders WHERE code = ? AND role = ?", code, roleId);
    return rows.Next() ? std::optional(ReadOrder(rows)) : std::nullopt;
}

std::vector<Order> Store::FindOrders(std::int64_t roleId, OrderState state) {
    std::vector<Order> orders;
    Rows rows = _database->Ask("SELECT code, product, state FROM orders WHERE role = ? AND state = ?", roleId,
                               static_cast<std::int64_t>(state));
    while (rows.Next()) orders.push_back(ReadOrder(rows));
    return orders;
}

void Store::SetOrder(const std::string& code, OrderState state) {
    _database->Run("UPDATE orders SET state = ? WHERE code = ?", static_cast<std::int64_t>(state), code);
}

bool Store::PayOrder(const std::string& code) {
    Rows rows = _database->Ask("UPDATE orders SET state = 1 WHERE code = ? AND state = 0 RETURNING code", code);
    return rows.Next();
}

} // namespace Morvell::Server
