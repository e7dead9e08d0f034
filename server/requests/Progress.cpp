// What progress brings: chapter boxes, level awards, talents.

#include "game/config/ThingTexts.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/TalentRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/net/records/FightRecords.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// AwardedLevel starts at 1, so level 1 itself brings no award. Boxes holds the earned ones, and a
// box stays there after it was opened.
struct ProgressAwards {
    static constexpr Kept As{"progress"};
    int AwardedLevel = 1; ///< up to this level the awards were fetched
    std::vector<ChapterAward> Boxes;
    template <class F> void Fields(F&& f) { f("awardedLevel", AwardedLevel), f("boxes", Boxes); }
};

/// The last learned one of each track.
struct LearnedTalents {
    static constexpr Kept As{"talents"};
    // The ids of the two tracks run on from these starting values: the first small talent must be
    // 1 and the first big one 1001. TalentsLearned takes the 1000 off again.
    int Small = 0, Big = 1000;
    template <class F> void Fields(F&& f) { f("small", Small), f("big", Big); }
};

/// Those up to the level that was reached.
void EarnBoxes(Visit& visit, const FightEnd& fight, EndFight_RecvData& reply) {
    std::vector<ChapterAward>& boxes = visit.Mine<ProgressAwards>().Boxes;
    for (const ChapterAwardsConfig* box : ConfigService::GetAll<ChapterAwardsConfig>()) {
        if (box->Index != fight.Chapter.Index || box->Level > fight.Level) continue;
        // An earned box is skipped whether it is open or not, so playing the chapter again cannot
        // bring it twice. The reply names just the new ones.
        if (std::ranges::find(boxes, box->Id, &ChapterAward::awardId) != boxes.end()) continue;
        boxes.push_back({box->Id, false});
        reply.chapterAwardIds.push_back(box->Id);
    }
}

ChapterAward_RecvData OpenChapterBox(Visit& visit, const ChapterAward_SendData& send) {
    std::vector<ChapterAward>& boxes = visit.Mine<ProgressAwards>().Boxes;
    const auto box = std::ranges::find(boxes, send.awardId, &ChapterAward::awardId);
    // A box that was never earned and one that is already open are refused alike.
    Require(box != boxes.end() && !box->state, "there is no such box to open");
    box->state = true;
    for (const std::string& text : RowOf<ChapterAwardsConfig>(send.awardId).Rewards) {
        const ThingText reward = ReadReward(text);
        // A reward text that does not read as three parts, id, count and quality, is passed over,
        // and the others are still given.
        if (reward.Parts == 3) visit.Give({reward.Id, reward.Count, reward.Quality});
    }
    return {visit.Totals(), send.awardId};
}

/// The awards of all levels that were reached since the last time. Experience among them may reach further ones, which
/// wait for the next time.
OnlyAward_RecvData ReceiveLevelAward(Visit& visit, const OnlyRole_SendData&) {
    // A reference, so the loop moves the stored level itself. With 4 awarded and level 6 reached
    // it gives those of 5 and 6 and leaves 6 behind.
    int& awarded = visit.Mine<ProgressAwards>().AwardedLevel;
    // The level is read once, before the awards can change it.
    for (const int reached = visit.Me.Level; awarded < reached;) {
        const PlayerExpConfig* level = ConfigService::Get<PlayerExpConfig>(++awarded);
        // A level without a row or a reward counts as fetched too, or the loop and the login's
        // mark would hang on it.
        if (level && level->Reward) visit.GiveAward(level->Reward);
    }
    return visit.Totals();
}

TalentLevelUp_RecvData TalentLevelUp(Visit& visit, const TalentLevelUp_SendData& send) {
    const TalentConfig& talent = RowOf<TalentConfig>(send.talentLevelId);
    LearnedTalents& learned = visit.Mine<LearnedTalents>();
    // The type of the talent picks which track is checked and moved on; the reference lets the
    // last step write to the right one.
    int& last = talent.TalentType == TalentType::Advanced ? learned.Big : learned.Small;
    // With 7 as the last one, only 8 can be learned; this also refuses a talent that is already
    // known.
    Require(talent.Id == last + 1, "talents are learned one after another");
    Require(talent.NeedLv <= visit.Me.Level, "the player's level is too low");
    visit.Pay({static_cast<int>(talent.ItemId), talent.Comsume});
    last = talent.Id;
    OnlyAward_RecvData totals = visit.Totals();
    return {talent.Id, std::move(totals.changeResources), std::move(totals.changeItems)};
}

ConsumeResources_RecvData ConsumeResources(Visit& visit, const ConsumeResources_SendData& send) {
    Require(send.consumeCount > 0, "there is nothing to take");
    visit.Pay({send.configId, send.consumeCount});
    return {send.configId, visit.Count(send.configId)};
}

void ShowProgress(Visit& visit, Login_RecvData& reply) {
    const ProgressAwards& awards = visit.Mine<ProgressAwards>();
    reply.chapterAwards = awards.Boxes;
    // True as long as ReceiveLevelAward still has a level to go through.
    reply.levelAward = awards.AwardedLevel < visit.Me.Level;
    reply.smallTalentLevelId = visit.Mine<LearnedTalents>().Small;
    reply.bigTalentLevelId = visit.Mine<LearnedTalents>().Big;
}
} // namespace

// Sets the small track straight to this id, without the payment, the level and the order that
// TalentLevelUp asks for. The big track starts elsewhere, so its ids are refused.
void GrantTalents(Visit& visit, int lastId) {
    Require(RowOf<TalentConfig>(lastId).TalentType == TalentType::Normal, "this is no normal talent");
    visit.Mine<LearnedTalents>().Small = lastId;
}

int TalentsLearned(Visit& visit, TalentType track) {
    const LearnedTalents& learned = visit.Mine<LearnedTalents>();
    // The starting value is taken from a fresh record, so that it stands in one place: a last id
    // of 1003 means 3 learned.
    return track == TalentType::Advanced ? learned.Big - LearnedTalents().Big : learned.Small;
}

HeroRules::Additions AdditionsOfTalents(Visit& visit) {
    const LearnedTalents& learned = visit.Mine<LearnedTalents>();
    return HeroRules::OfTalents(learned.Small, learned.Big);
}

void AddProgressRequests(Requests& requests) {
    requests.Add("chapterAward", OpenChapterBox);
    requests.Add("receiveLevelAward", ReceiveLevelAward);
    requests.Add("talentLevelUp", TalentLevelUp);
    requests.Add("consumeResources", ConsumeResources);
    requests.On.FightEnded.Add(EarnBoxes);
    requests.On.Login.Add(ShowProgress);
}

} // namespace Morvell::Server
