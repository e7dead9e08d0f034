// The account itself: its names, gift codes, its end.

#include "engine/base/Codec.h"
#include "engine/base/Text.h"
#include "game/config/rows/SettingRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"
#include "server/social/Profiles.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
constexpr std::size_t LongestNick = 24; // letters

// One entry for each code this player has redeemed. The record has no period, so a code works once
// per player.
struct UsedGiftCodes {
    static constexpr Kept As{"giftCodes"};
    std::vector<std::string> Used;
    template <class F> void Fields(F&& f) { f("used", Used); }
};

// A free name is linked and the picture taken over. A name that is this role's already changes
// nothing, and neither does another role's, but only the latter sets result to true.
ThridAccountRecvData LinkAccount(Visit& visit, const ThridAccountSendData& send) {
    Require(IsAccountName(send.newAccount), "no account has such a name");
    const std::optional<std::int64_t> owner = visit.Store.FindRole(send.newAccount);
    if (!owner) visit.Store.LinkAccount(send.newAccount, visit.RoleId);
    if (!owner) TakeHead(visit, send.head);
    return {.result = owner && *owner != visit.RoleId};
}

cancellation_RecvData Cancellation(Visit& visit, const cancellation_SenData&) {
    // The hooks run while the role is still in the store. The flag comes last and keeps the player
    // from being stored again after the deletion.
    visit.On.Deleted(visit);
    visit.Store.DeleteRole(visit.RoleId);
    visit.IsDeleted = true;
    return {};
}

/// The first name of one's own costs nothing.
updateNick_RecvData UpdateNick(Visit& visit, const updateNick_SendData& send) {
    enum { Unusable, Taken, Changed };
    constexpr int priceSetting = 134;
    const std::string nick = Engine::TrimText(send.nick);
    const auto letters = Engine::ToCodePoints(nick);
    // Names that begin with "user" are barred because the price rule below takes them for names
    // not yet chosen; with one, the next change would be free as well. Length is counted in code
    // points, so 24 letters of two bytes each still fit.
    const bool isUsable = !letters.empty() && letters.size() <= LongestNick && !nick.starts_with("user") &&
                          std::ranges::none_of(letters, [](char32_t letter) { return letter < ' '; });
    updateNick_RecvData reply;
    reply.flag = isUsable ? Changed : Unusable;
    // Asking for the present name reports Changed but costs nothing.
    if (reply.flag == Unusable || nick == visit.Me.Nick) return reply;
    // The name is claimed before the price is paid, so a taken one costs nothing.
    if (!visit.Store.TakeNick(visit.RoleId, nick)) {
        reply.flag = Taken;
        return reply;
    }
    if (!visit.Me.Nick.starts_with("user")) visit.Pay(Price(RowOf<Dictconfig>(priceSetting).value, '_'));
    visit.Me.Nick = nick;
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    return reply;
}

WxCode_RecvData UseGiftCode(Visit& visit, const WxCode_SendData& send) {
    enum { Redeemed = 0, Unknown = 1, Used = 1004 };
    WxCode_RecvData reply;
    // A code that is no longer in the settings is Unknown, even to a player who has used it.
    const auto gift = visit.Settings.GiftCodes.find(send.code);
    if (gift == visit.Settings.GiftCodes.end())
        reply.code = Unknown;
    else if (Has(visit.Mine<UsedGiftCodes>().Used, send.code))
        reply.code = Used;
    if (reply.code != Redeemed) return reply;
    visit.GiveAward(gift->second);
    // Award and entry belong to one visit, so they are stored together or not at all.
    visit.Mine<UsedGiftCodes>().Used.push_back(send.code);
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    return reply;
}

// Runs at login. The game is told to offer gift codes only when at least one is set.
void ShowAccount(Visit& visit, Login_RecvData& reply) {
    reply.nick = TravellingNick(visit.Me.Nick);
    reply.head = visit.Me.Head;
    reply.weChatCodeEnable = !visit.Settings.GiftCodes.empty();
}
} // namespace

// An empty text keeps the old picture; 2000 bytes are still accepted.
void TakeHead(Visit& visit, const std::string& head) {
    constexpr std::size_t longest = 2000;
    Require(head.size() <= longest, "the picture's address is too long");
    if (!head.empty()) visit.Me.Head = head;
}

void AddAccountRequests(Requests& requests) {
    requests.Add("relevanceAccount", LinkAccount);
    requests.Add("cancellation", Cancellation);
    requests.Add("updateNick", UpdateNick);
    requests.Add("wxCode", UseGiftCode);
    requests.On.Login.Add(ShowAccount);
}

} // namespace Morvell::Server
