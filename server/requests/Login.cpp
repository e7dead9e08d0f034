// The login's snapshot of the whole account, and what a new day brings. Each feature adds its share by a hook.

#include "game/net/records/LoginRecords.h"

#include "game/config/rows/ChapterRows.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
struct LoginToday {
    static constexpr Kept As{"login", Kept::Today};
    bool IsKnown = false;  ///< the game has begun this day, too
    std::int64_t Told = 0; ///< the token of the login that was told; its reply may not have come
    template <class F> void Fields(F&& f) { f("isKnown", IsKnown), f("told", Told); }
};

/// Who asks for more with that token has the reply.
void NoteKnownDay(Visit& visit) {
    LoginToday& today = visit.Mine<LoginToday>();
    if (today.Told == visit.Token) today.IsKnown = true;
}

/// What a new player begins with. His first victory brings a staff. A material of each part lets the tutorial
/// upgrade whatever he wears.
constexpr Amount FirstThings[] = {{1000, 1000}, {1001, 200}, {1004, 1}, {2000, 1}, {2001, 1},
                                  {2002, 1},    {2003, 1},   {2004, 1}, {2005, 1}};

void Welcome(Visit& visit) {
    Player& me = visit.Me;
    me.Nick = "user" + std::to_string(visit.RoleId);
    me.CreateTime = visit.Now;
    const auto& chapters = ConfigService::GetAll<ChapterConfig>();
    const auto first = std::ranges::find_if(chapters, [](const ChapterConfig* row) { return row->Type == 0; });
    if (first != chapters.end()) me.Chapter = (*first)->Id;
    for (const Amount& thing : FirstThings) visit.Give(thing);
}

std::vector<Item2> Resources(const Visit& visit) {
    std::vector<Item2> resources;
    for (const GoodsId id : Visit::Currencies) resources.push_back({static_cast<int>(id), visit.Count(id)});
    return resources;
}

void FillDay(Visit& visit, DayState& day) {
    day.nextRefreshTime = visit.Clock.DayBegin(visit.Today()) + Clock::Day;
    day.loginDays = visit.Me.LoginDays;
}

Login_RecvData Login(Visit& visit, const Login_SendData& send) {
    Player& me = visit.Me;
    Login_RecvData reply;
    reply.firstLogin = me.CreateTime == 0;
    if (reply.firstLogin) Welcome(visit);
    TakeHead(visit, send.head);
    me.Language = send.language;

    reply.tokenId = visit.Token;
    reply.roleId = visit.RoleId;
    reply.createTime = me.CreateTime;
    reply.activityEnable = visit.Settings.ActivityEnable;
    reply.dayFirstLogin = !visit.Mine<LoginToday>().IsKnown;
    visit.Mine<LoginToday>().Told = visit.Token;
    FillDay(visit, reply);
    visit.On.Login(visit, reply);

    // Last, as a hook may have given him something.
    reply.heroId = me.HeroId;
    reply.level = me.Level;
    reply.chapterId = me.Chapter;
    reply.resources = Resources(visit);
    for (const auto& [id, count] : me.Bag)
        if (!Visit::IsResource(id)) reply.items.push_back({id, count});
    reply.equips = me.Equips;
    reply.wearEquips = me.WearEquips;
    reply.petInfo = me.Pets;
    return reply;
}

AcrossDay__RecvData AcrossDay(Visit& visit, const OnlyRole_SendData&) {
    visit.Mine<LoginToday>().IsKnown = true;
    AcrossDay__RecvData reply;
    FillDay(visit, reply);
    visit.On.AcrossDay(visit, reply);
    reply.changeResources = Resources(visit);
    for (const Item2& total : visit.Totals().changeItems) reply.changeResources.push_back(total); // the day's gifts
    return reply;
}
} // namespace

void AddLoginRequests(Requests& requests) {
    requests.Add("login", Login);
    requests.Add("acrossDay", AcrossDay);
    requests.On.EachVisit.Add(NoteKnownDay);
}

} // namespace Morvell::Server
