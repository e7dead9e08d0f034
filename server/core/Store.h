#pragma once
// What the server keeps on disk: players, the names that they log in with, the answers to their last requests, their
// own texts and what they have paid.

#include "server/core/Database.h"
#include "server/core/Refusal.h"

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Morvell::Server {

enum class OrderState { Asked, Paid, Delivered };

/// An order of something that costs real money.
struct Order {
    std::string Code;
    std::string PayId; ///< the product, ShopId.CNID
    OrderState State = OrderState::Asked;
};

/// Whether players can log in under this name.
inline bool IsAccountName(const std::string& name) { return !name.empty() && name.size() <= 200; }

class Store {
public:
    /// Opens the accounts in this folder (AccountsFile.h). Their copy is renewed now and at the end.
    explicit Store(Engine::Path folder);
    ~Store();

    /// Everything below belongs into a transaction. Refuses when the file is of a newer version.
    Transaction Begin();
    /// What a repair of the file has left to be told, once.
    std::optional<Code> TakeNotice();

    /// Takes what was committed into the accounts' file itself.
    void Settle();

    /// For the tables between players, whose statements stand with their features.
    Database& Shared() { return *_database; }

    // --- players ---

    struct Role {
        std::int64_t Token = 0;
        std::string LoginSign; ///< of the login that the token comes from, until the next request
        std::string Player;    ///< the text of a StoredPlayer
        std::int64_t Forgotten = -1; ///< the highest request of this login whose answer is no longer kept
    };
    /// The role that an account name leads to.
    std::optional<std::int64_t> FindRole(const std::string& account);
    /// Its id is drawn: it names the player's files on his device, where roles of other servers lie, too.
    std::int64_t AddRole(const std::string& account);
    void LinkAccount(const std::string& account, std::int64_t roleId);
    /// Gives him this name and frees his old one; false when somebody else has it.
    bool TakeNick(std::int64_t roleId, const std::string& nick);
    /// Removes the player and his names.
    void DeleteRole(std::int64_t roleId);
    std::optional<Role> ReadRole(std::int64_t roleId);
    void WritePlayer(std::int64_t roleId, const std::string& player);
    void ForgetLoginSign(std::int64_t roleId);
    /// A new login: answers to the last one's requests are forgotten.
    void WriteLogin(std::int64_t roleId, std::int64_t token, const std::string& sign);

    // --- answers, for requests that come again ---

    struct Answer {
        std::string Request; ///< its name
        std::string Text;
    };
    std::optional<Answer> FindAnswer(std::int64_t token, std::int64_t requestId);
    /// The oldest one of the login may be forgotten for it.
    void KeepAnswer(std::int64_t roleId, std::int64_t token, std::int64_t requestId, const Answer& answer);

    // --- texts that the game keeps here ---

    std::string ReadData(std::int64_t roleId);
    void WriteData(std::int64_t roleId, const std::string& data);
    std::map<std::string, std::string> ReadMap(std::int64_t roleId);
    void WriteMap(std::int64_t roleId, const std::string& key, const std::string& value);
    /// The bytes of all his texts and their keys.
    std::int64_t SizeOfTexts(std::int64_t roleId);
    void DeleteTexts(std::int64_t roleId);

    // --- mails to everybody, as records ---

    void AddMail(const std::string& mail);
    /// Those after `lastId`, by their ids.
    std::map<std::int64_t, std::string> ReadMails(std::int64_t lastId);

    // --- orders ---

    void AddOrder(const Order& order, std::int64_t roleId);
    std::optional<Order> FindOrder(const std::string& code, std::int64_t roleId);
    std::vector<Order> FindOrders(std::int64_t roleId, OrderState state);
    void SetOrder(const std::string& code, OrderState state);
    void DeleteOrders(std::int64_t roleId);
    /// Of the orders that he has asked for and not paid, only so many stay.
    void LimitAskedOrders(std::int64_t roleId, std::int64_t most);
    /// The publisher's notice; false when there is no such order that waits for its payment.
    bool PayOrder(const std::string& code);

private:
    const Engine::Path _folder;
    std::unique_ptr<Database> _database;
    bool _isSettled = true;
};

/// A number that nobody can guess, whatever the seed: above 0, and it fits a signed 64-bit number.
std::int64_t SecretNumber();

} // namespace Morvell::Server
