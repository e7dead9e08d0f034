// The player's mail box.

#include "game/net/records/DailyRecords.h"
#include "game/net/records/LoginRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
using enum Mail::State;

constexpr std::int64_t FirstOwnMailId = 1'000'000'000; ///< above those of the mails to everybody

struct MailBox {
    static constexpr Kept As{"mail"};
    std::vector<Mail> Mails;
    std::vector<Mail> Expired; ///< the latest of them, for the clock may have been wrong
    std::int64_t Last = 0;     ///< of those sent to everybody
    int OwnCount = 0;          ///< of those sent to him alone
    template <class F> void Fields(F&& f) {
        f("mails", Mails), f("expired", Expired), f("last", Last), f("ownCount", OwnCount);
    }
};

/// His mails, with those sent to everybody since.
const std::vector<Mail>& TakeMails(Visit& visit) {
    MailBox& box = visit.Mine<MailBox>();
    for (const auto& [id, text] : visit.Store.ReadMails(box.Last)) {
        Mail mail;
        if (!Engine::ReadRecord(text, mail)) continue;
        mail.id = box.Last = id;
        if (mail.createTime == 0) mail.createTime = visit.Now;
        box.Mails.push_back(std::move(mail));
    }
    return box.Mails;
}

/// Calls `action` for each named mail that the player has; the ids of those for which it gives true.
template <class Action>
std::vector<std::int64_t> ForMails(Visit& visit, const std::vector<std::int64_t>& ids, Action action) {
    std::vector<std::int64_t> done;
    for (Mail& mail : visit.Mine<MailBox>().Mails)
        if (Has(ids, mail.id) && action(mail)) done.push_back(mail.id);
    return done;
}

MailAward_RecvData FetchAttachments(Visit& visit, const MailAward_SendData& send) {
    const auto fetched = ForMails(visit, send.mailIds, [&](Mail& mail) {
        if (mail.state == Fetched) return false;
        mail.state = Fetched;
        for (const Item3& thing : mail.attachments) visit.Give({thing.configId, thing.count, thing.qualityId});
        return true;
    });
    return {visit.Totals(), fetched};
}

ReadMail_RecvData ReadMails(Visit& visit, const ReadMail_SendData& send) {
    return {ForMails(visit, send.mailIds, [](Mail& mail) {
        if (mail.state == Unread) mail.state = Read;
        return mail.state == Read;
    })};
}

/// What is still attached to a mail keeps it.
DelMail_RecvData DeleteMails(Visit& visit, const DelMail_SendData& send) {
    const auto deleted = ForMails(visit, send.mailIds,
                                  [](const Mail& mail) { return mail.state == Fetched || mail.attachments.empty(); });
    std::erase_if(visit.Mine<MailBox>().Mails, [&](const Mail& mail) { return Has(deleted, mail.id); });
    return {deleted};
}

GetNewMail_RecvData GetNewMail(Visit& visit, const GetNewMail_SendData&) { return {TakeMails(visit)}; }

void LayExpiredMailsAside(Visit& visit) {
    constexpr std::ptrdiff_t mostKept = 20;
    MailBox& box = visit.Mine<MailBox>();
    box.Mails.insert(box.Mails.begin(), box.Expired.begin(), box.Expired.end());
    const auto expired = std::ranges::stable_partition(
        box.Mails, [&](const Mail& mail) { return mail.expireTime == 0 || mail.expireTime > visit.Now; });
    box.Expired.assign(expired.end() - std::min(mostKept, std::ssize(expired)), expired.end());
    box.Mails.erase(expired.begin(), expired.end());
}

void GreetAndListMails(Visit& visit, Login_RecvData& reply) {
    constexpr int welcomeTitle = 160001, welcomeText = 160002, welcomeAward = 3050;
    if (reply.firstLogin) SendMail(visit, welcomeTitle, welcomeText, {}, ThingsOfAward(welcomeAward));
    TakeMails(visit);
    LayExpiredMailsAside(visit); // only now: the running game lists them, and must be able to clear them away
    reply.mailList = visit.Mine<MailBox>().Mails;
}
} // namespace

void SendMail(Visit& visit, int titleId, int textId, const std::vector<Engine::FormatArg>& values,
              const std::vector<Amount>& attachments) {
    constexpr std::int64_t keptFor = 30 * Clock::Day;
    const auto written = [&](int id) { return Engine::FormatText(visit.Text(id), values); };
    MailBox& box = visit.Mine<MailBox>();
    Mail mail{FirstOwnMailId + box.OwnCount++, written(titleId), written(textId), visit.Now, visit.Now + keptFor};
    for (const Amount& thing : attachments)
        mail.attachments.push_back({thing.Id, static_cast<int>(thing.Count), thing.Quality});
    box.Mails.push_back(std::move(mail));
}

void AddMailRequests(Requests& requests) {
    requests.Add("mailAward", FetchAttachments);
    requests.Add("readMail", ReadMails);
    requests.Add("delMail", DeleteMails);
    requests.Add("getNewMail", GetNewMail);
    requests.On.Login.Add(GreetAndListMails);
}

} // namespace Morvell::Server
