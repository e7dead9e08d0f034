// The login's snapshot of the whole account, and what a new day brings.

#include "game/net/records/LoginRecords.h"

#include "engine/base/Codec.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/FarmRows.h"
#include "game/config/rows/RankRows.h"
#include "game/config/rows/TaskRows.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
/// What a new player begins with. The first chapter's drops make the rest.
constexpr Amount FirstThings[] = {{1000, 1000}, {1001, 200}, {1004, 1}, {5001, 1, 0}};

void Welcome(Visit& visit) {
    Player& me = visit.Me;
    me.Nick = "user" + std::to_string(visit.RoleId);
    me.CreateTime = me.EarningTime = visit.Now;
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

/// The names of players travel as base-62 texts, those that the server gave as they are.
std::string NickText(const std::string& nick) { return nick.starts_with("user") ? nick : Engine::ToBase62(nick); }

/// What the login and a change of day have in common. Activities that are not open have no end time.
template <class Reply> void FillDay(Visit& visit, Reply& reply) {
    const Player& me = visit.Me;
    reply.nextRefreshTime = visit.Clock.DayBegin(visit.Now) + Clock::Day;
    reply.remaintEnergyBuyCount = EnergyPurchasesLeft(me, false);
    reply.remaintEnergyFreeCount = EnergyPurchasesLeft(me, true);
    reply.fastEarningCount = me.Today.FastEarnings;
    for (const ActivityConfig* row : ConfigService::GetAll<ActivityConfig>())
        reply.activityCount.push_back({.configId = row->Id, .leftBuyCount = row->MaxBuyCount});
    reply.warItemP = BattlePass(visit);
    reply.rankAward = {.awardState = 1, .levelId = static_cast<int>(RankGradeType::T0)};
    if (const auto& seasons = ConfigService::GetAll<SeasonConfig>(); !seasons.empty())
        reply.rankAward.rankSeason = seasons.front()->Id;
    reply.rechargeLogin = {.totalPayCn = me.PaidCn, .totalPayUs = me.PaidUs};
    reply.loginDays = me.LoginDays;
    for (const ShareConfig* row : ConfigService::GetAll<ShareConfig>())
        reply.shareItemList.push_back({row->Id, SharesLeft(me, *row)});
    reply.totalRechargeInfo.totalPayUs = me.PaidUs, reply.totalRechargeInfo.totalPayCn = me.PaidCn;
    reply.leftWateringCount = Setting(53);
    reply.signInItemP = SignIn(visit);
    reply.monthCardItem = MonthCards(me);
    for (const MiniGameConfig* row : ConfigService::GetAll<MiniGameConfig>())
        reply.miNiGameItemP.push_back({row->Id, 0});
    reply.springSignInItemP = Festival(visit);
}

Login_RecvData Login(Visit& visit, const Login_SendData& send) {
    Player& me = visit.Me;
    const bool isNew = me.CreateTime == 0;
    if (isNew) Welcome(visit);
    if (!send.head.empty()) me.Head = send.head;
    me.Language = send.language;
    me.TextWriters.clear();
    TakeMails(visit);

    Login_RecvData reply;
    FillDay(visit, reply);
    reply.tokenId = visit.Token;
    reply.roleId = visit.RoleId;
    reply.heroId = me.HeroId;
    reply.level = me.Level;
    reply.resources = Resources(visit);
    for (const auto& [id, count] : me.Bag)
        if (!Visit::IsResource(id)) reply.items.push_back({id, count});
    reply.equips = me.Equips;
    reply.wearEquips = me.WearEquips;
    reply.petInfo = me.Pets;
    reply.chapterId = me.Chapter;
    reply.chapterAwards = me.Boxes;
    reply.tasks = me.Tasks;
    reply.taskCollects = me.TaskCollects;
    reply.smallTalentLevelId = me.SmallTalent;
    reply.bigTalentLevelId = me.BigTalent;
    reply.mailList = me.Mails;
    reply.nextEnergySeconds = me.EnergyTime;
    reply.lastEarningTime = me.EarningTime;
    reply.firstLogin = isNew;
    reply.dayFirstLogin = !std::exchange(me.Today.IsKnown, true);
    reply.totalPayUs = me.PaidUs, reply.totalPayCn = me.PaidCn;
    reply.data = visit.Store.ReadData(visit.RoleId);
    reply.mapData = Engine::WriteRecord(visit.Store.ReadMap(visit.RoleId));
    reply.levelAward = me.AwardedLevel < me.Level;
    reply.nick = NickText(me.Nick);
    reply.head = me.Head;
    reply.fightChapterId = me.FightChapter != 0;
    reply.fightState = me.FightChapter != 0;
    reply.collectionState = me.HasCollectAward;
    reply.weChatCodeEnable = !visit.Settings.GiftCodes.empty();
    reply.friendConfig = {
        .friendsMaxCount = 50, .connectTime = 60, .offLineTime = 300, .friendsUpdateTime = 10, .recommendTime = 10};
    reply.createTime = me.CreateTime;
    return reply;
}

AcrossDay__RecvData AcrossDay(Visit& visit, const OnlyRole_SendData&) {
    visit.Me.Today.IsKnown = true;
    AcrossDay__RecvData reply;
    FillDay(visit, reply);
    reply.changeResources = Resources(visit);
    return reply;
}
} // namespace

void AddLoginRequests(Requests& requests) {
    requests.Add("login", Login);
    requests.Add("acrossDay", AcrossDay);
}

} // namespace Morvell::Server
