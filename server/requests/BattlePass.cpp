// The battle pass: a season a month. Its experience is a thing that fights and awards give; what has come into the
// player's bag since the last look counts for the season that was running.

#include "game/config/PassRules.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/PassRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"
#include "server/requests/Fights.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// One season's progress and claims. The record turns with the player's month, which starts level,
// purchase and claimed lists afresh.
struct PassSeason {
    static constexpr Kept As{"pass"};
    int Month = 0;
    int Counted = 0; ///< of the experience in the bag, in this season and all before it
    // Exp is what is left towards the next level, not the season's sum.
    int Level = 1, Exp = 0;
    bool IsBought = false;
    std::vector<int> Free, Paid, Bank; ///< the claimed levels, in order
    template <class F> void Fields(F&& f) {
        f("month", Month), f("counted", Counted), f("level", Level), f("exp", Exp), f("isBought", IsBought),
            f("free", Free), f("paid", Paid), f("bank", Bank);
    }
};

// Brings the pass up to date before anybody reads it; the handlers here go through it. The
// experience stays in the bag, and Counted marks how much of it has been turned into progress:
// with 500 counted and 620 in the bag, Exp grows by 120.
PassSeason& PassOf(Visit& visit) {
    PassSeason& pass = visit.Mine<PassSeason>();
    const int earned = visit.Count(GoodsId::WarMakesExp);
    // In a new season all that lies in the bag is marked as counted, so that old experience does
    // not raise the new pass.
    if (visit.Turn(&PassSeason::Month, visit.Me.Month)) pass.Counted = earned;
    // Should the bag hold less than was counted, nothing is taken away, but Counted follows it
    // down.
    pass.Exp += std::max(earned - std::exchange(pass.Counted, earned), 0);
    // A row holds the price of leaving its level. If levels 1 and 2 cost 100 and 150, then 270
    // leads from level 1 to level 3 with 20 left.
    while (pass.Level < PassRules::MaxLevel() && pass.Exp >= RowOf<WarLevelConfig>(pass.Level).ExpCon)
        pass.Exp -= RowOf<WarLevelConfig>(pass.Level++).ExpCon;
    // At the highest level nothing is left to fill, so the rest is dropped.
    if (pass.Level >= PassRules::MaxLevel()) pass.Exp = 0;
    return pass;
}

getWarInfo_RecvData ShownPass(Visit& visit) {
    const PassSeason& pass = PassOf(visit);
    // Only the last two digits of the month are sent: 202407 would become 7.
    return {pass.Free, pass.Paid, pass.Bank, pass.Level, pass.Exp, pass.Month % 100, pass.IsBought};
}

getWarInfo_RecvData GetWarInfo(Visit& visit, const getWarInfo_SendData&) { return ShownPass(visit); }

openSeniorWar_RecvData OpenSeniorWar(Visit& visit, const openSeniorWar_SendData& send) {
    PassSeason& pass = PassOf(visit);
    // Tested before Deliver, so a second purchase in a season does not get that far.
    Require(!pass.IsBought, "this season's pass is bought");
    Deliver(visit, send.buyToken, RowOf<WarBaseConfig>(PassRules::BaseRow).PayID);
    pass.IsBought = true;
    visit.GiveAward(PassRules::PurchaseAward);
    return visit.Totals();
}

getWarAwards_RecvData GetWarAwards(Visit& visit, const getWarAwards_SendData& send) {
    using enum BPAwardType;
    PassSeason& pass = PassOf(visit);
    const WarLevelConfig& row = RowOf<WarLevelConfig>(send.warLevel);
    // The game counts the lines from 1 and the enum from 0, so the range is checked before 1 is
    // taken off.
    Require(send.warType >= 1 && send.warType <= static_cast<int>(Bank) + 1, "the pass has no such line");
    const auto line = static_cast<BPAwardType>(send.warType - 1);
    std::vector<int>& claimed = line == Common ? pass.Free : line == High ? pass.Paid : pass.Bank;
    Require(row.Id <= pass.Level, "this level is not reached");
    Require(line == Common || pass.IsBought, "the pass is not bought");
    // Level 1 of the High line cannot be claimed here and gets the same refusal; the purchase
    // itself gives PurchaseAward.
    Require(!Has(claimed, row.Id) && (line != High || row.Id > 1), "this reward was claimed");
    if (line == Bank) {
        // The bank is claimed step by step without gaps. If the last shown level is 30 and two
        // steps are claimed, only level 33 is accepted.
        Require(row.Id == PassRules::LastShownLevel() + 1 + std::ssize(claimed), "this is not the bank's next step");
        const int chapter = HighestChapter(visit);
        visit.Give({static_cast<int>(GoodsId::Gold), PassRules::BankGold(row.Id, chapter)});
    } else {
        Require(row.IsShowUp == 1, "this level belongs to the bank");
        for (const int award : line == Common ? row.CommonAward : row.AwardId) visit.GiveAward(award);
    }
    // Levels of the other lines may be claimed in any order; this keeps the list ascending, so 3
    // goes into {1, 2, 5} before the 5.
    claimed.insert(std::ranges::upper_bound(claimed, row.Id), row.Id);
    return {visit.Totals(), claimed, pass.Exp, pass.Level};
}

levelUpByDiamond_RecvData LevelUpByDiamond(Visit& visit, const levelUpByDiamond_SendData&) {
    PassSeason& pass = PassOf(visit);
    Require(pass.Level < PassRules::LastShownLevel(), "the bank's steps are not for sale");
    // The price depends on the experience already gathered, so it has to be paid before Exp is
    // cleared.
    visit.Pay({static_cast<int>(GoodsId::Gem), PassRules::LevelPrice(pass.Level, pass.Exp)});
    pass.Exp = 0;
    return {++pass.Level, visit.Resources()};
}
} // namespace

// Without a bought pass, or when the table's text cannot be read, the bonus is a default one.
PassRules::Bonus BonusOfPass(Visit& visit) {
    if (!PassOf(visit).IsBought) return {};
    return PassRules::ReadBonus(RowOf<WarBaseConfig>(PassRules::BaseRow).PayGet).value_or(PassRules::Bonus());
}

// A share of 200 by the level reached, rounded down: level 7 of 30 gives 1400 / 30 = 46. A
// negative level counts as 0, since Give refuses less. It goes into the bag, and PassOf turns it
// into progress at its next look.
void GivePassExperience(Visit& visit, const ChapterConfig& chapter, int level) {
    constexpr int forAChapter = 200;
    const int exp = forAChapter * std::max(level, 0) / std::max(chapter.LevelNum, 1);
    visit.Give({static_cast<int>(GoodsId::WarMakesExp), exp});
}

void AddBattlePassRequests(Requests& requests) {
    requests.Add("getWarInfo", GetWarInfo);
    requests.Add("openSeniorWar", OpenSeniorWar);
    requests.Add("getWarAwards", GetWarAwards);
    requests.Add("levelUpByDiamond", LevelUpByDiamond);
    requests.On.EachVisit.Add([](Visit& visit) { PassOf(visit); }); // a new season begins before anything is earned
    requests.On.FightEnded.Add([](Visit& visit, const FightEnd& end, EndFight_RecvData&) {
        GivePassExperience(visit, end.Chapter, end.Level);
    });
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.warItemP = ShownPass(visit); });
}

} // namespace Morvell::Server
