/*
 * Keeps the server's records in an SQLite database, with a few statements per method and no cache
 * of its own. Begin() comes first: it refuses when no database could be opened, and the methods
 * that read or write go to `_database` without asking again. Settle() belongs after the commit.
 * Most rows hang on a role id, but answers hang on the token of a login, which only the row in
 * `roles` ties to the player. So whatever replaces that token or removes that row must delete the
 * answers before it.
 */
#include "server/core/Store.h"

#include "server/core/AccountsFile.h"

#include <openssl/rand.h>

namespace Morvell::Server {

namespace {
/// The game has five requests on their way at once; only the last ones can come again.
constexpr std::int64_t KeptAnswers = 64;

// Takes the columns by their place, so each SELECT that feeds it must name code, product and state
// in this order. The state is stored as the enum's number: Asked is 0, Paid 1 and Delivered 2.
// Statements below have 0 and 1 written into them, so the enum cannot be reordered.
Order ReadOrder(const Rows& rows) { return {rows.Text(0), rows.Text(1), static_cast<OrderState>(rows.Number(2))}; }
} // namespace

std::int64_t SecretNumber() {
    std::uint64_t bits = 0;
    if (RAND_bytes(reinterpret_cast<unsigned char*>(&bits), sizeof bits) != 1) throw Engine::Error("no random bytes");
    // The shift clears the top bit, so the number is never negative, and the last bit is set, so
    // it is never 0. The result is therefore odd, which callers that take a remainder must allow
    // for.
    return static_cast<std::int64_t>(bits >> 1 | 1);
}

// `_database` can stay empty; then there is nothing to copy, and Begin() refuses each request.
Store::Store(Engine::Path folder) : _folder(std::move(folder)), _database(OpenAccounts(_folder)) {
    if (_database) Engine::Guarded([this] { KeepGoodCopy(*_database, _folder); });
}

Store::~Store() {
    if (_database) Engine::Guarded([this] { KeepGoodCopy(*_database, _folder); });
}

Transaction Store::Begin() {
    if (!_database) throw Refusal(Code::TooNew, "the accounts' file is of a newer version");
    // Whatever is committed from here on may stand in the log, so the next Settle() has work
    // again.
    _isSettled = false;
    return Transaction(*_database);
}

void Store::Settle() {
    // Does nothing unless a transaction was begun since the last success, so it may be called
    // often, and even without a database. When EmptyLog() returns false the flag falls back to
    // false, and the next call tries again.
    if (!std::exchange(_isSettled, true)) _isSettled = _database->EmptyLog();
}

std::optional<Code> Store::TakeNotice() {
    // Reading and removing are one statement, so a notice cannot be told twice.
    Rows rows = _database->Ask("DELETE FROM notices RETURNING code");
    return rows.Next() ? std::optional(static_cast<Code>(rows.Number(0))) : std::nullopt;
}

// --- players ---

std::optional<std::int64_t> Store::FindRole(const std::string& account) {
    Rows rows = _database->Ask("SELECT role FROM accounts WHERE name = ?", account);
    return rows.Next() ? std::optional(rows.Number(0)) : std::nullopt;
}

std::int64_t Store::AddRole(const std::string& account) {
    constexpr std::int64_t lowest = 100'000'000, count = 900'000'000; // nine digits
    std::int64_t roleId = 0;
    // Halving drops the last bit, which is always 1. Without that the remainder by the even
    // `count` would always be odd, and half of the ids would never be drawn. A remainder of 0
    // gives 100,000,000 and the highest, 899,999,999, gives 999,999,999. An id that is taken is
    // drawn again.
    do roleId = lowest + SecretNumber() / 2 % count;
    while (ReadRole(roleId));
    _database->Run("INSERT INTO roles (id) VALUES (?)", roleId);
    LinkAccount(account, roleId);
    return roleId;
}

void Store::LinkAccount(const std::string& account, std::int64_t roleId) {
    _database->Run("INSERT INTO accounts VALUES (?, ?)", account, roleId);
}

bool Store::TakeNick(std::int64_t roleId, const std::string& nick) {
    Rows owner = _database->Ask("SELECT role FROM nicks WHERE name = ?", nick);
    // Asking for the name that he already has succeeds and writes nothing.
    if (owner.Next()) return owner.Number(0) == roleId;
    // REPLACE removes the rows that clash on a unique column. His old name goes with it only as
    // long as `role` is such a column in `nicks`.
    _database->Run("REPLACE INTO nicks VALUES (?, ?)", nick, roleId);
    return true;
}

// The answers go first, because their token is looked up in the row of `roles` that the last
// statement removes. Texts and orders are not touched here; DeleteTexts() and DeleteOrders() are
// there for them.
void Store::DeleteRole(std::int64_t roleId) {
    _database->Run("DELETE FROM answers WHERE token = (SELECT token FROM roles WHERE id = ?)", roleId);
    _database->Run("DELETE FROM accounts WHERE role = ?", roleId);
    _database->Run("DELETE FROM nicks WHERE role = ?", roleId);
    _database->Run("DELETE FROM roles WHERE id = ?", roleId);
}

std::optional<Store::Role> Store::ReadRole(std::int64_t roleId) {
    Rows rows = _database->Ask("SELECT token, login, player, forgotten FROM roles WHERE id = ?", roleId);
    if (!rows.Next()) return {};
    return Role{rows.Number(0), rows.Text(1), rows.Text(2), rows.Number(3)};
}

void Store::WritePlayer(std::int64_t roleId, const std::string& player) {
    _database->Run("UPDATE roles SET player = ? WHERE id = ?", player, roleId);
}

void Store::ForgetLoginSign(std::int64_t roleId) { _database->Run("UPDATE roles SET login = '' WHERE id = ?", roleId); }

void Store::WriteLogin(std::int64_t roleId, std::int64_t token, const std::string& sign) {
    // Must run before the UPDATE: afterwards the subquery would find the new token, and the old
    // login's answers would stay behind with nothing leading to them.
    _database->Run("DELETE FROM answers WHERE token = (SELECT token FROM roles WHERE id = ?)", roleId);
    _database->Run("UPDATE roles SET token = ?, login = ?, forgotten = -1 WHERE id = ?", token, sign, roleId);
}

// --- answers ---

std::optional<Store::Answer> Store::FindAnswer(std::int64_t token, std::int64_t requestId) {
    // The token is part of the key, so request 5 of an earlier login is never taken for request 5
    // of this one.
    Rows rows = _database->Ask("SELECT name, answer FROM answers WHERE token = ? AND request = ?", token, requestId);
    return rows.Next() ? std::optional(Answer{rows.Text(0), rows.Text(1)}) : std::nullopt;
}

void Store::KeepAnswer(std::int64_t roleId, std::int64_t token, std::int64_t requestId, const Answer& answer) {
    _database->Run("INSERT INTO answers VALUES (?, ?, ?, ?)", token, requestId, answer.Request, answer.Text);
    // Offset 64 in falling order is the 65th highest request. With 1 to 64 kept, adding 65 removes
    // 1 and writes 1 to `forgotten`. With fewer rows the subquery is NULL, nothing matches and
    // `forgotten` stays. One row comes in per call, so removing one is enough. Age goes by the
    // request's number, not by its arrival.
    Rows oldest = _database->Ask("DELETE FROM answers WHERE token = ?1 AND request = (SELECT request FROM answers"
                                 " WHERE token = ?1 ORDER BY request DESC LIMIT 1 OFFSET ?2) RETURNING request",
                                 token, KeptAnswers);
    if (oldest.Next()) _database->Run("UPDATE roles SET forgotten = ? WHERE id = ?", oldest.Number(0), roleId);
}

// --- texts ---

std::string Store::ReadData(std::int64_t roleId) {
    Rows rows = _database->Ask("SELECT text FROM data WHERE role = ?", roleId);
    // No row and an empty text look the same to the caller.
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

std::int64_t Store::SizeOfTexts(std::int64_t roleId) {
    // The cast makes length() count bytes instead of characters: "é" is 2 in UTF-8. UNION ALL
    // matters, since a plain UNION would count two equal texts once. total() gives 0 for a player
    // without texts, where sum() would give NULL.
    Rows rows = _database->Ask("SELECT total(length(CAST(text AS BLOB))) FROM (SELECT text FROM data WHERE role = ?1"
                               " UNION ALL SELECT key || value FROM map WHERE role = ?1)",
                               roleId);
    return rows.Next() ? rows.Number(0) : 0;
}

void Store::DeleteTexts(std::int64_t roleId) {
    _database->Run("DELETE FROM data WHERE role = ?", roleId);
    _database->Run("DELETE FROM map WHERE role = ?", roleId);
}

// --- mails ---

void Store::AddMail(const std::string& mail) { _database->Run("INSERT INTO mails (mail) VALUES (?)", mail); }

std::map<std::int64_t, std::string> Store::ReadMails(std::int64_t lastId) {
    std::map<std::int64_t, std::string> mails;
    // The comparison is strict, so a caller can pass the highest id that it has seen and gets only
    // newer mails.
    Rows rows = _database->Ask("SELECT id, mail FROM mails WHERE id > ?", lastId);
    while (rows.Next()) mails.emplace(rows.Number(0), rows.Text(1));
    return mails;
}

// --- orders ---

void Store::AddOrder(const Order& order, std::int64_t roleId) {
    // The values go in by position: code, role, product, state. PayId is what the other statements
    // call `product`.
    _database->Run("INSERT INTO orders VALUES (?, ?, ?, ?)", order.Code, roleId, order.PayId,
                   static_cast<std::int64_t>(order.State));
}

std::optional<Order> Store::FindOrder(const std::string& code, std::int64_t roleId) {
    // Asking for the role as well keeps a player from finding somebody else's order by its code.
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

// Sets the state whatever it was before; PayOrder() is the one that checks it.
void Store::SetOrder(const std::string& code, OrderState state) {
    _database->Run("UPDATE orders SET state = ? WHERE code = ?", static_cast<std::int64_t>(state), code);
}

void Store::DeleteOrders(std::int64_t roleId) { _database->Run("DELETE FROM orders WHERE role = ?", roleId); }

void Store::LimitAskedOrders(std::int64_t roleId, std::int64_t most) {
    // OFFSET needs a LIMIT in SQLite, and -1 means none. The first `most` unpaid orders are
    // skipped and the rest deleted: of 7 with `most` 5, 2 go. Paid and delivered ones are not
    // counted.
    _database->Run("DELETE FROM orders WHERE code IN"
                   " (SELECT code FROM orders WHERE role = ? AND state = 0 LIMIT -1 OFFSET ?)",
                   roleId, most);
}

bool Store::PayOrder(const std::string& code) {
    // The condition on the state makes a repeated notice harmless: the second one changes no row
    // and returns false, and a delivered order cannot fall back to paid.
    Rows rows = _database->Ask("UPDATE orders SET state = 1 WHERE code = ? AND state = 0 RETURNING code", code);
    return rows.Next();
}

} // namespace Morvell::Server
