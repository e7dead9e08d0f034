// Gold and experience that gather while the player is away.

#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/SettingRows.h"
#include "game/net/records/FightRecords.h"
#include "server/requests/AllRequests.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
constexpr int MostHours = 5, FastPrices = 10, FastMinutes = 11; // settings
constexpr int AdsADay = 1;

/// What the highest chapter gives in the time since the last claim, or in the time of a fast one.
std::vector<Amount> Earnings(const Visit& visit, bool isFast) {
    const std::int64_t away = std::max<std::int64_t>(0, visit.Now - visit.Me.EarningTime);
    const std::int64_t minutes =
        isFast ? Setting(FastMinutes, 120) : std::min<std::int64_t>(away, Setting(MostHours, 12) * 3600) / 60;
    constexpr GoodsId kinds[] = {GoodsId::Gold, GoodsId::EXP};
    std::vector<Amount> earnings;
    for (const int aMinute : RowOf<ChapterConfig>(visit.Me.Chapter).earningsAwards1)
        if (earnings.size() < std::size(kinds))
            earnings.push_back({static_cast<int>(kinds[earnings.size()]), aMinute * minutes});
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
    Player::Daily& today = visit.Me.Today;
    if (isAd) {
        Require(today.FastEarningAds < AdsADay, "no more ads for this today");
        ++today.FastEarningAds;
    } else {
        const std::vector<int> prices = Numbers(RowOf<Dictconfig>(FastPrices).value, ',');
        Require(today.FastEarnings < std::ssize(prices), "no more of this today");
        visit.Pay({static_cast<int>(GoodsId::Gem), prices[today.FastEarnings]});
        ++today.FastEarnings;
    }
}

GetEarning_RecvData GetEarning(Visit& visit, const GetEarning_SendData& send) {
    const std::vector<Amount> earnings = Earnings(visit, send.fast);
    if (send.fast)
        PayFastEarning(visit, send.ad);
    else
        visit.Me.EarningTime = visit.Now;
    for (const Amount& amount : earnings) visit.Give(amount);
    GetEarning_RecvData reply;
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    reply.level = visit.Me.Level;
    reply.fastEarningCount = visit.Me.Today.FastEarnings;
    reply.lastEarningTime = visit.Me.EarningTime;
    return reply;
}
} // namespace

void AddEarningRequests(Requests& requests) {
    requests.Add("showEarning", ShowEarning);
    requests.Add("getEarning", GetEarning);
}

} // namespace Morvell::Server
