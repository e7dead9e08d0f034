// The daily challenge: the last chapter won, at one of three difficulties and under the day's conditions. The best
// level of the day opens its boxes.

#include "engine/base/Text.h"
#include "game/config/DayTexts.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/net/records/BoxState.h"
#include "game/net/records/HallRecords.h"
#include "game/net/records/LoginRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Fights.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Holds the very record that the game is sent. A configId of 0 means that no difficulty is chosen
// yet, and the functions below tell the two states of the day apart by it.
struct ChallengeToday {
    static constexpr Kept As{"challenge", Kept::Today};
    ChallengeMeg_Web Meg;
    template <class F> void Fields(F&& f) { f("meg", Meg); }
};

/// Before any was won, the first.
int ChapterOfChallenge(const Visit& visit) {
    const auto& rows = ConfigService::GetAll<ChallengeDayConfig>();
    Require(!rows.empty(), "the daily challenge has no rows");
    int chapter = rows.front()->BeginChapterID;
    // Takes the highest BeginChapterID that lies below the player's chapter, whatever the order of
    // the rows. With rows for 1, 2 and 3 and a player in chapter 3 it is 2, since chapter 3 itself
    // does not count yet.
    for (const ChallengeDayConfig* row : rows)
        if (row->BeginChapterID < visit.Me.Chapter) chapter = std::max(chapter, row->BeginChapterID);
    return chapter;
}

/// One of each list. The day decides, so that nobody draws again by logging in again.
std::vector<int> ConditionsOf(const Visit& visit, const ChallengeDayConfig& row) {
    // Adding the difficulty shifts the choice, so that neighbouring difficulties with equal lists
    // get different conditions on the same day. On day 100 difficulty 1 gives 101, and from a list
    // of four it takes 101 % 4 = 1, the second entry. A cell needs at least one number for this.
    const auto day = static_cast<std::size_t>(visit.DayNumber()) + static_cast<std::size_t>(row.Difficulty);
    std::vector<int> conditions;
    for (const std::string& cell : row.ShowBuffId) {
        const std::vector<int> list = Numbers(cell, ',');
        conditions.push_back(list[day % list.size()]);
    }
    return conditions;
}

/// Until he has chosen, the offers follow his progress each time that the game is told them.
const ChallengeMeg_Web& OfferChallenges(Visit& visit) {
    ChallengeMeg_Web& meg = visit.Mine<ChallengeToday>().Meg;
    // After the choice nothing is recomputed, so a chapter won later in the day changes neither
    // the challenge's chapter nor the state of its boxes.
    if (meg.configId != 0) return meg;
    // Replaces the whole record, which also empties the offers; otherwise they would pile up with
    // each snapshot.
    meg = {.baseChapterId = ChapterOfChallenge(visit)};
    for (const ChallengeDayConfig* row : ConfigService::GetAll<ChallengeDayConfig>())
        if (row->BeginChapterID == meg.baseChapterId) meg.bufferPS.push_back({row->Id, ConditionsOf(visit, *row)});
    return meg;
}

/// Those of the chosen difficulty.
std::vector<ChallengeBox> BoxesOf(const ChallengeMeg_Web& meg) {
    // The difficulty is the index into the chapter's awards, one cell for each difficulty, with
    // the boxes of a cell parted by colons. Their order matters: a box's position here is also its
    // position in challengeAward.
    const auto difficulty = static_cast<std::size_t>(RowOf<ChallengeDayConfig>(meg.configId).Difficulty);
    std::vector<ChallengeBox> boxes;
    for (const std::string& text :
         Engine::SplitText(RowOf<ChapterConfig>(meg.baseChapterId).BattleDayAward.at(difficulty), ':')) {
        boxes.push_back(ReadChallengeBox(text).value());
    }
    return boxes;
}

Empty_RecvData ChooseDifficulty(Visit& visit, const ChangeDifficult_SenData& send) {
    ChallengeMeg_Web& meg = visit.Mine<ChallengeToday>().Meg;
    Require(send.type == static_cast<int>(ActivityType::Challenge), "this activity has no difficulties");
    Require(HasUnlocked(visit, ActivityType::Challenge), "the daily challenge is locked");
    Require(meg.configId == 0, "today's difficulty is chosen");
    // Searches the offers that OfferChallenges stored, not the config. Before a snapshot has
    // filled them today the list is empty, and the choice is refused below.
    for (const SelectChallengeMeg_Wed& offer : meg.bufferPS)
        if (static_cast<int>(RowOf<ChallengeDayConfig>(offer.configId).Difficulty) == send.cDayDifficult)
            meg.configId = offer.configId;
    Require(meg.configId != 0, "this difficulty is not on offer");
    // One locked entry for each box, so that both lists can be read with the same index.
    meg.challengeAward.assign(BoxesOf(meg).size(), static_cast<int>(BoxStateType::Lock));
    return {};
}

void StartChallenge(Visit& visit, RunningFight& fight, const std::string&) {
    const ChallengeMeg_Web& meg = visit.Mine<ChallengeToday>().Meg;
    Require(meg.configId != 0, "no difficulty is chosen");
    // The chapter comes from the day's record; the text that the game sends along is not used.
    fight.Chapter = meg.baseChapterId;
}

/// Yesterday's fight keeps its drops, but is no part of today's challenge.
void EndChallenge(Visit& visit, const RunningFight& fight, const SideReport& report, EndChallengeDay_RecvData& reply) {
    ChallengeMeg_Web& meg = visit.Mine<ChallengeToday>().Meg;
    // Besides keeping the days apart, this guards the row lookup: on a new day configId may still
    // be 0.
    if (fight.Day == visit.Today()) {
        const int levels = RowOf<ChallengeDayConfig>(meg.configId).MaxLevelNumber;
        // A fight that was not won counts for at most one level less than the last. With 10
        // levels, a report of 10 becomes 9 without a win, and a report of 12 becomes 10 with one.
        // The outer max keeps the day's best, so a worse fight takes nothing back.
        meg.maxLevel = std::max(meg.maxLevel, std::min(report.maxLevel, report.fightResult == 1 ? levels : levels - 1));
        const std::vector<ChallengeBox> boxes = BoxesOf(meg);
        // Keeps the states there are and makes the index below valid even if the row's number of
        // boxes has changed since the choice.
        meg.challengeAward.resize(boxes.size());
        // Only locked boxes become ready. One that was opened stays opened, so a second fight on
        // the same day does not pay it again.
        for (std::size_t i = 0; i < boxes.size(); ++i)
            if (boxes[i].Level <= meg.maxLevel && meg.challengeAward[i] == static_cast<int>(BoxStateType::Lock))
                meg.challengeAward[i] = static_cast<int>(BoxStateType::CanGet);
    }
    // Filled in for yesterday's fight too, which then reports today's state unchanged.
    reply.challengeMaxLevel = meg.maxLevel;
    reply.awardReceive = meg.challengeAward;
}

GetChallengeAward_RecvData OpenChallengeBox(Visit& visit, const GetChallengeAward_SenData& send) {
    ChallengeMeg_Web& meg = visit.Mine<ChallengeToday>().Meg;
    // The range is tested first, since the state is read with an index that the game sent.
    Require(send.index >= 0 && send.index < std::ssize(meg.challengeAward) &&
                meg.challengeAward[send.index] == static_cast<int>(BoxStateType::CanGet),
            "there is no such box to open");
    meg.challengeAward[send.index] = static_cast<int>(BoxStateType::IsGet);
    visit.GiveAward(BoxesOf(meg).at(send.index).AwardId);
    // Taken after the award is given, so that the totals include it.
    const OnlyAward_RecvData totals = visit.Totals();
    return {totals.changeResources, totals.changeItems, totals.changeEquips, meg.challengeAward};
}

constexpr SideMode ChallengeMode{.Start = StartChallenge, .Drops = DropsIn<DropConfig>, .End = EndChallenge};
} // namespace

void AddDailyChallengeRequests(Requests& requests) {
    requests.Add("changeDifficult", ChooseDifficulty);
    requests.Add("getChallengeAward", OpenChallengeBox);
    // The table keeps a pointer, so the mode must outlive it; as a constant at namespace scope it
    // does.
    requests.On.SideModes[ActivityType::Challenge] = &ChallengeMode;
    // More than a report: this call stores the offers from which ChooseDifficulty picks.
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.chllengeDayil = OfferChallenges(visit); });
}

} // namespace Morvell::Server
