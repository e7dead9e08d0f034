// The chapter tiers and the level funds: bought one after another, each when the one before is used up, they pay as the
// player gets on.

#include "game/config/rows/FundRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/PayRecords.h"
#include "game/net/records/TrackRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Bought is the highest tier bought, counted from 1, with 0 for none. Several rows can share a
// tier, so claims are kept by row id and not by tier.
struct ChapterTiers {
    static constexpr Kept As{"chapterTiers"};
    int Bought = 0;
    std::vector<int> Claimed; ///< rows
    template <class F> void Fields(F&& f) { f("bought", Bought), f("claimed", Claimed); }
};

// Bought holds a row id here, not a tier number as in ChapterTiers. Claimed is not emptied when a
// new fund is bought, so a target level must not occur in two funds.
struct LevelFund {
    static constexpr Kept As{"levelFund"};
    int Bought = 0;           ///< its row
    std::vector<int> Claimed; ///< levels, of all funds
    template <class F> void Fields(F&& f) { f("bought", Bought), f("claimed", Claimed); }
};

BuyGradeChapter_RecvData BuyGradeChapter(Visit& visit, const OnlyRolePay_SendData& send) {
    ChapterTiers& tiers = visit.Mine<ChapterTiers>();
    const auto& rows = ConfigService::GetAll<GradeChapterAwardConfig>();
    // Each row of the current tier must be claimed before the next is sold. With Bought at 2, the
    // rows of Level 2 are checked, and then the first row of Level 3 gives the PayID.
    for (const GradeChapterAwardConfig* row : rows)
        Require(row->Level != tiers.Bought || Has(tiers.Claimed, row->Id), "the tier before is not used up");
    const auto next = std::ranges::find(rows, tiers.Bought + 1, &GradeChapterAwardConfig::Level);
    Require(next != rows.end(), "all tiers are bought");
    // Delivered after the checks, so that no order is used for a tier that cannot be bought now.
    Deliver(visit, send.payToaken, (*next)->PayID);
    // The increment changes the kept tier while the reply is built, so the reply carries the new
    // number.
    return {visit.Totals(), ++tiers.Bought};
}

OnlyAward_RecvData ReceiveGradeChapterAward(Visit& visit, const ReceivePayAward__SendData& send) {
    ChapterTiers& tiers = visit.Mine<ChapterTiers>();
    for (const int id : send.awardConfigIds) {
        const GradeChapterAwardConfig& row = RowOf<GradeChapterAwardConfig>(id);
        Require(row.Level <= tiers.Bought, "this tier is not bought");
        // The chapter must lie behind the player: Me.Chapter is his highest open one, so a reward
        // for chapter 5 needs Me.Chapter to be 6 or more.
        Require(row.UnLockChapterID < visit.Me.Chapter, "this chapter is not won");
        Require(!Has(tiers.Claimed, id), "this reward was claimed");
        // Noted inside the loop, so that an id which is repeated in the same request fails the
        // check above.
        tiers.Claimed.push_back(id);
        for (const int award : row.AwardID) visit.GiveAward(award);
    }
    return visit.Totals();
}

void BuyFund(Visit& visit, const GradeLevelAwardConfig& row, const std::string& order) {
    LevelFund& fund = visit.Mine<LevelFund>();
    const GradeLevelAwardConfig* before = fund.Bought == 0 ? nullptr : &RowOf<GradeLevelAwardConfig>(fund.Bought);
    // Funds go by Level, so the kept row id is first turned into its row. Without a fund, just
    // Level 1 can be bought; after Level 2 it is Level 3.
    Require(row.Level == (before ? before->Level + 1 : 1), "this is not the next fund");
    Require(!before || std::ranges::all_of(before->TargetLevel, [&](int level) { return Has(fund.Claimed, level); }),
            "the fund before is not used up");
    Deliver(visit, order, row.PayID);
    fund.Bought = row.Id;
}

void ClaimFund(Visit& visit, const GradeLevelAwardConfig& row, int level) {
    LevelFund& fund = visit.Mine<LevelFund>();
    // TargetLevel and AwardID run in parallel. With targets 10, 20 and 30, level 20 gives place 1
    // and so AwardID[1]; level 25 gives place 3, the size, which the check below refuses.
    const auto place = static_cast<std::size_t>(std::ranges::find(row.TargetLevel, level) - row.TargetLevel.begin());
    // Rewards come from the current fund alone. Nothing is lost by that, as BuyFund sells the next
    // one only when this one is fully claimed.
    Require(row.Id == fund.Bought, "this fund is not bought");
    Require(place < row.TargetLevel.size() && place < row.AwardID.size(), "the fund has no such reward");
    Require(level <= visit.Me.Level, "this level is not reached");
    Require(!Has(fund.Claimed, level), "this reward was claimed");
    fund.Claimed.push_back(level);
    visit.GiveAward(row.AwardID[place]);
}

GetFundAward_RecvData GetFundAward(Visit& visit, const GetFundAward_SendData& send) {
    const GradeLevelAwardConfig& row = RowOf<GradeLevelAwardConfig>(send.configId);
    // Any buyType other than Purchase is handled as a claim.
    if (send.buyType == GetFundAward_SendData::Purchase)
        BuyFund(visit, row, send.buyToken);
    else
        ClaimFund(visit, row, send.targetLevel);
    return {visit.Totals(), row.Id};
}
} // namespace

void AddFundRequests(Requests& requests) {
    requests.Add("buyGradeChapter", BuyGradeChapter);
    requests.Add("receiveGradeChapterAward", ReceiveGradeChapterAward);
    requests.Add("getFundAward", GetFundAward);
    requests.On.Login.Add([](Visit& visit, Login_RecvData& reply) {
        reply.gradeChapterLevel = visit.Mine<ChapterTiers>().Bought;
        reply.gradeChapterAwardIds = visit.Mine<ChapterTiers>().Claimed;
        reply.fundItem = {visit.Mine<LevelFund>().Bought, visit.Mine<LevelFund>().Claimed};
    });
}

} // namespace Morvell::Server
