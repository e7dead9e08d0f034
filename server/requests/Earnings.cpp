// Gold and experience that gather while the player is away.

#include "game/config/SharedSettings.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/SettingRows.h"
#include "game/net/records/FightRecords.h"
#include "game/net/records/LoginRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
constexpr int AdsADay = 1;

struct Gathering {
    static constexpr Kept As{"earnings"};
    std::int64_t Since = 0;
    template <class F> void Fields(F&& f) { f("since", Since); }
};

struct EarningsToday {
    static constexpr Kept As{"earnings", Kept::Today};
    int Fast = 0, Ads = 0;
    template <class F> void Fields(F&& f) { f("fast", Fast), f("ads", Ads); }
};

std::int64_t LongestGathering() { return SharedSettings::MostHoursOfEarnings.Number() * Clock::Hour; }

/// It begins with a new player. Hours that were paid are not paid again after the clock was put back, but nobody waits
/// for more than can have been paid.
void KeepGathering(Visit& visit) {
    std::int64_t& since = visit.Mine<Gathering>().Since;
    if (since == 0 || since > visit.Now + LongestGathering()) since = visit.Now;
}

/// What the highest chapter gives in the time since the last claim, or in the time of a fast one.
std::vector<Amount> Earnings(Visit& visit, bool isFast) {
    const std::int64_t away = visit.Now - visit.Mine<Gathering>().Since;
    const std::int64_t minutes = isFast ? SharedSettings::MinutesOfQuickEarnings.Number()
                                        : std::min(away, LongestGathering()) / 60;
    const int percent = 100 + (isFast ? 0 : BonusOfPass(visit).IdlePercent);
    constexpr GoodsId kinds[] = {GoodsId::Gold, GoodsId::EXP};
    std::vector<Amount> earnings;
    for (const int aMinute : RowOf<ChapterConfig>(visit.Me.Chapter).earningsAwards1)
        if (earnings.size() < std::size(kinds))
            earnings.push_back({static_cast<int>(kinds[earnings.size()]), aMinute * minutes * percent / 100});
    std::erase_if(earnings, [](const Amount& amount) { return amount.Count <= 0; });
    return earnings;
}

ShowEarning_RecvData ShowEarning(Visit& visit, const GetEarning_SendData& send) {
    ShowEarning_RecvData reply;
    for (const Amount& amount : Earnings(visit, send.fast))
        reply.items.push_back({amount.Id, static_cast<int>(amount.Count), amount.Quality});
    return reply;
}

/// A fast claim costs gems, more with each of the day, or an ad.
void PayFastEarning(Visit& visit, bool isAd) {
    EarningsToday& today = visit.Mine<EarningsToday>();
    if (isAd) {
        Require(today.Ads < AdsADay, "no more ads for this today");
        ++today.Ads;
    } else {
        const std::vector<int> prices = Numbers(RowOf<Dictconfig>(SharedSettings::QuickEarningPrices).value, ',');
        Require(today.Fast < std::ssize(prices), "no more of this today");
        visit.Pay({static_cast<int>(GoodsId::Gem), prices[today.Fast]});
        ++today.Fast;
    }
}

GetEarning_RecvData GetEarning(Visit& visit, const GetEarning_SendData& send) {
    const std::vector<Amount> earnings = Earnings(visit, send.fast);
    if (send.fast)
        PayFastEarning(visit, send.ad);
    else
        visit.Mine<Gathering>().Since = std::max(visit.Mine<Gathering>().Since, visit.Now);
    for (const Amount& amount : earnings) visit.Give(amount);
    GetEarning_RecvData reply;
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    reply.level = visit.Me.Level;
    reply.fastEarningCount = visit.Mine<EarningsToday>().Fast;
    reply.lastEarningTime = visit.Mine<Gathering>().Since;
    return reply;
}
} // namespace

void AddEarningRequests(Requests& requests) {
    requests.Add("showEarning", ShowEarning);
    requests.Add("getEarning", GetEarning);
    requests.On.EachVisit.Add(KeepGathering);
    requests.On.Login.Add([](Visit& visit, auto& reply) { reply.lastEarningTime = visit.Mine<Gathering>().Since; });
    requests.On.Snapshot([](Visit& visit, auto& reply) {
        reply.fastEarningCount = visit.Mine<EarningsToday>().Fast;
        reply.fastEarningAdCount = visit.Mine<EarningsToday>().Ads;
    });
}

} // namespace Morvell::Server
