/*
 * Holds the mails as shared objects, so a window that keeps a pointer sees a state change without
 * being told. InitMails fills the box and starts a clock that asks the server for new mail every
 * 30 seconds until Shutdown. AddNewMail and DelMails raise signals; InitMails and ChangeMailStatus
 * raise none.
 */
#include "game/activities/mail/MailServices.h"

#include "game/app/account/TimeHelper.h"
#include "game/app/framework/TimerService.h"
#include "game/net/requests/DailyRequests.h"

#include <algorithm>

namespace Morvell {

GameMail Mail::ToGameMail() const {
    return {id, title, text, createTime, expireTime, state, {attachments.begin(), attachments.end()}};
}

// At the very second of expireTime the mail has not timed out yet.
bool GameMail::IsTimeout() const { return expireTime != 0 && expireTime < TimeHelper::ClientNowSeconds(); }

void MailServices::InitMails(const std::vector<Mail>& mails) {
    Mails.clear();
    for (const Mail& mail : mails) Mails.push_back(std::make_shared<GameMail>(mail.ToGameMail()));
    StartMailChecker();
}

void MailServices::StartMailChecker() {
    constexpr float seconds = 30;
    // Ends an earlier clock first, so that a second InitMails does not leave two of them asking.
    Shutdown();
    _clock = TimerService::Instance().Increase(this, seconds, seconds, [] {
        ServerHelper::getNewMail();
        return false;
    });
}

void MailServices::Shutdown() {
    // The clock is shared, so it is told to end; dropping the pointer gives up only this class's
    // share.
    if (_clock) _clock->isTerminate = true;
    _clock = nullptr;
}

GameMailPtr MailServices::GetMail(std::int64_t id) const {
    const auto found = std::ranges::find(Mails, id, &GameMail::id);
    return found == Mails.end() ? nullptr : *found;
}

bool MailServices::ExistMail(const std::function<bool(const GameMail&)>& predicate) const {
    return std::ranges::any_of(Mails, [&](const GameMailPtr& mail) { return predicate(*mail); });
}

void MailServices::AddNewMail(GameMail mail) {
    const auto added = std::make_shared<GameMail>(std::move(mail));
    Mails.push_back(added);
    onNewMail(added);
}

void MailServices::ChangeMailStatus(const std::vector<std::int64_t>& mailIds, int newState) {
    // Ids that are not in the box are skipped.
    for (const std::int64_t id : mailIds)
        if (const GameMailPtr mail = GetMail(id)) mail->ChangeState(newState);
}

void MailServices::DelMails(const std::vector<std::int64_t>& mailIds) {
    for (const std::int64_t id : mailIds)
        if (const GameMailPtr mail = GetMail(id)) {
            // The local pointer keeps the mail alive for the listeners, who find it already gone
            // from the box.
            std::erase(Mails, mail);
            onDelMail(mail);
        }
}

} // namespace Morvell
