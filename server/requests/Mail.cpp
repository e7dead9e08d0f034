// The player's mail box.

#include "game/net/records/DailyRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
enum MailState { Unread, Read, Fetched };

/// Calls `action` for each named mail that the player has; the ids of those for which it gives true.
template <class Action>
std::vector<std::int64_t> ForMails(Player& me, const std::vector<std::int64_t>& ids, Action action) {
    std::vector<std::int64_t> done;
    for (Mail& mail : me.Mails)
        if (Has(ids, mail.id) && action(mail)) done.push_back(mail.id);
    return done;
}

MailAward_RecvData FetchAttachments(Visit& visit, const MailAward_SendData& send) {
    const auto fetched = ForMails(visit.Me, send.mailIds, [&](Mail& mail) {
        if (mail.state == Fetched) return false;
        mail.state = Fetched;
        for (const Item3& thing : mail.attachments) visit.Give({thing.configId, thing.count, thing.qualityId});
        return true;
    });
    return {visit.Totals(), fetched};
}

ReadMail_RecvData ReadMails(Visit& visit, const ReadMail_SendData& send) {
    return {ForMails(visit.Me, send.mailIds, [](Mail& mail) {
        if (mail.state == Unread) mail.state = Read;
        return mail.state == Read;
    })};
}

/// What is still attached to a mail keeps it.
DelMail_RecvData DeleteMails(Visit& visit, const DelMail_SendData& send) {
    const auto deleted = ForMails(visit.Me, send.mailIds,
                                  [](const Mail& mail) { return mail.state == Fetched || mail.attachments.empty(); });
    std::erase_if(visit.Me.Mails, [&](const Mail& mail) { return Has(deleted, mail.id); });
    return {deleted};
}

GetNewMail_RecvData GetNewMail(Visit& visit, const GetNewMail_SendData&) {
    TakeMails(visit);
    return {visit.Me.Mails};
}
} // namespace

void TakeMails(Visit& visit) {
    for (const auto& [id, text] : visit.Store.ReadMails(visit.Me.LastMail)) {
        Mail mail;
        Engine::ReadRecord(text, mail);
        mail.id = visit.Me.LastMail = id;
        if (mail.createTime == 0) mail.createTime = visit.Now;
        visit.Me.Mails.push_back(std::move(mail));
    }
    std::erase_if(visit.Me.Mails,
                  [&](const Mail& mail) { return mail.expireTime != 0 && mail.expireTime <= visit.Now; });
}

void AddMailRequests(Requests& requests) {
    requests.Add("mailAward", FetchAttachments);
    requests.Add("readMail", ReadMails);
    requests.Add("delMail", DeleteMails);
    requests.Add("getNewMail", GetNewMail);
}

} // namespace Morvell::Server
