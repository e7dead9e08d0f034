#pragma once
// The player's mail box as the server last reported it. It changes only by replies, and asks for new mail by itself.

#include "engine/base/Signal.h"
#include "game/app/framework/Singleton.h"
#include "game/app/items/ItemData.h"
#include "game/net/records/EventRecords.h"

#include <functional>
#include <memory>
#include <vector>

namespace Morvell {

class Clock;

struct GameMail {
    std::int64_t id = 0;
    std::string title, text;
    std::int64_t createTime = 0, expireTime = 0; ///< without an `expireTime` it stays for good
    int state = Mail::Unread;
    std::vector<ItemData> attachments;

    bool IsRead() const { return state != Mail::Unread; }
    bool IsTimeout() const;
    bool HasUnclaimed() const { return !attachments.empty() && state < Mail::Fetched; }
    /// A state never goes down.
    void ChangeState(int newState) { state = std::max(state, newState); }
};

using GameMailPtr = std::shared_ptr<GameMail>;

class MailServices : public Singleton<MailServices> {
public:
    Signal<GameMailPtr> onNewMail, onDelMail;

    /// Replaces the box, and begins to ask for new mail.
    void InitMails(const std::vector<Mail>& mails);
    /// Asks no more.
    void Shutdown();

    bool ContainsMail(std::int64_t id) const { return GetMail(id) != nullptr; }
    GameMailPtr GetMail(std::int64_t id) const;
    bool ExistMail(const std::function<bool(const GameMail&)>& predicate) const;
    std::vector<GameMailPtr> GetAllMails() const { return Mails; }

    void AddNewMail(GameMail mail);
    void ChangeMailStatus(const std::vector<std::int64_t>& mailIds, int newState);
    void DelMails(const std::vector<std::int64_t>& mailIds);

private:
    void StartMailChecker();

    std::vector<GameMailPtr> Mails; ///< in the order in which they came
    std::shared_ptr<Clock> _clock;
};

} // namespace Morvell
