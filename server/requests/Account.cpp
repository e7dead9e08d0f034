// The account itself: its names, the texts that the game keeps here, its end.

#include "engine/base/Text.h"
#include "game/config/rows/SettingRows.h"
#include "game/net/records/FriendRecords.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "server/requests/AllRequests.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
constexpr std::size_t LongestNick = 24, LongestText = 1u << 20; // letters, bytes

clearState_RecvData ClearState(Visit& visit, const clearState_SendData&) {
    visit.Me.FightChapter = 0;
    return {};
}

ThridAccountRecvData LinkAccount(Visit& visit, const ThridAccountSendData& send) {
    Require(IsAccountName(send.newAccount), "no account has such a name");
    const std::optional<std::int64_t> owner = visit.Store.FindRole(send.newAccount);
    if (!owner) visit.Store.LinkAccount(send.newAccount, visit.RoleId);
    if (!owner && !send.head.empty()) visit.Me.Head = send.head;
    return {.result = owner && *owner != visit.RoleId};
}

cancellation_RecvData Cancellation(Visit& visit, const cancellation_SenData&) {
    visit.Store.DeleteRole(visit.RoleId);
    visit.IsDeleted = true;
    return {};
}

/// The first name of one's own costs nothing.
updateNick_RecvData UpdateNick(Visit& visit, const updateNick_SendData& send) {
    enum { Unusable, Taken, Changed };
    const std::string nick = Engine::TrimText(send.nick);
    const auto letters = Engine::ToCodePoints(nick);
    const bool isUsable = !letters.empty() && letters.size() <= LongestNick && !nick.starts_with("user") &&
                          std::ranges::none_of(letters, [](char32_t letter) { return letter < ' '; });
    updateNick_RecvData reply;
    reply.flag = isUsable ? Changed : Unusable;
    if (reply.flag == Unusable || nick == visit.Me.Nick) return reply;
    if (!visit.Store.TakeNick(visit.RoleId, nick)) {
        reply.flag = Taken;
        return reply;
    }
    if (!visit.Me.Nick.starts_with("user")) visit.Pay(Price(RowOf<Dictconfig>(134).value, '_'));
    visit.Me.Nick = nick;
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    return reply;
}

/// Requests overtake each other on their way: an older text must not replace a newer one.
bool IsNewest(Visit& visit, const std::string& text) {
    std::int64_t& last = visit.Me.TextWriters[text];
    return visit.RequestId > std::exchange(last, std::max(last, visit.RequestId));
}

Empty_RecvData SaveData(Visit& visit, const CoustomData& send) {
    Require(send.data.size() <= LongestText, "the text is too long");
    if (IsNewest(visit, "")) visit.Store.WriteData(visit.RoleId, send.data);
    return {};
}

Empty_RecvData SaveMapData(Visit& visit, const SaveMapData_Send& send) {
    Require(!send.key.empty() && send.key.size() + send.value.size() <= LongestText, "the text is too long");
    if (IsNewest(visit, send.key)) visit.Store.WriteMap(visit.RoleId, send.key, send.value);
    return {};
}

WxCode_RecvData UseGiftCode(Visit& visit, const WxCode_SendData& send) {
    enum { Redeemed = 0, Unknown = 1, Used = 1004 };
    WxCode_RecvData reply;
    const auto gift = visit.Settings.GiftCodes.find(send.code);
    if (gift == visit.Settings.GiftCodes.end())
        reply.code = Unknown;
    else if (Has(visit.Me.UsedCodes, send.code))
        reply.code = Used;
    if (reply.code != Redeemed) return reply;
    visit.GiveAward(gift->second);
    visit.Me.UsedCodes.push_back(send.code);
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    return reply;
}

heartBeat_RecvData HeartBeat(Visit&, const RoleFirst_SendData&) { return {.flags = {0, 0}}; }
} // namespace

void AddAccountRequests(Requests& requests) {
    requests.Add("clearState", ClearState);
    requests.Add("relevanceAccount", LinkAccount);
    requests.Add("cancellation", Cancellation);
    requests.Add("updateNick", UpdateNick);
    requests.Add("saveData", SaveData);
    requests.Add("saveMapData", SaveMapData);
    requests.Add("wxCode", UseGiftCode);
    requests.Add("heartBeat", HeartBeat);
}

} // namespace Morvell::Server
