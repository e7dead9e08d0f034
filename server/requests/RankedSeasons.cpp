// The ranked seasons: a room of players of one grade each week, in which the best rise and the last fall. Nothing
// happens at a season's end: each player's is worked out at his next request.

#include "game/config/rows/RankRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/SeasonRecords.h"
#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Fights.h"
#include "server/social/Seasons.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
constexpr int LowestGrade = static_cast<int>(RankGradeType::T0);

// JoinRoom adds to Seasons, SettleRankedSeason turns an ended one into a new grade and an unpaid
// award, and EnterRoom pays that award and shows the last place. Grade can fall, BestGrade only
// rises.
struct RankedPlayer {
    static constexpr Kept As{"ranked"};
    int Grade = LowestGrade, BestGrade = LowestGrade;
    std::vector<int> ClaimedGrades;
    std::vector<JoinedSeason> Seasons;
    int LastGrade = 0, LastPlace = 0; ///< of the last one that has ended, until he has seen them
    std::vector<int> UnpaidAwards;
    template <class F> void Fields(F&& f) {
        f("grade", Grade), f("bestGrade", BestGrade), f("claimedGrades", ClaimedGrades), f("seasons", Seasons),
            f("lastGrade", LastGrade), f("lastPlace", LastPlace), f("unpaidAwards", UnpaidAwards);
    }
};

Period RankedSeason(Visit& visit) { return PeriodOf(visit, CalendarEvent::RankedSeason); }

int GradeAfter(const QualifyingConfig& grade, const Standing& own) {
    // Rising takes a good place and some damage as well, so an idle player in a weak room stays.
    // The highest grade has a NextId of 0 and nowhere to rise to.
    if (own.Place <= RankRoomRisers) return own.Score > 0 && grade.NextId != 0 ? grade.NextId : grade.Id;
    if (own.Place <= RankRoomStayers) return grade.Id;
    // Rows point only upwards, so the grade below is the one whose NextId is this grade. The
    // lowest is not pointed to and keeps its players.
    for (const QualifyingConfig* lower : ConfigService::GetAll<QualifyingConfig>())
        if (lower->NextId == grade.Id) return lower->Id;
    return grade.Id;
}

/// His room's. But he may have risen since he saw the season with a clock that was ahead.
int GradeIn(Visit& visit, int season) {
    const RankedPlayer& me = visit.Mine<RankedPlayer>();
    const std::optional<GroupKind> room = OwnGroup(visit, {Board::Rank, season});
    const auto isUnpaid = [&](const JoinedSeason& one) { return one.Period == season && one.Paid.empty(); };
    // The higher of the two counts: a room of grade 3 and an own grade of 4 give 4 while the
    // season is unpaid. Once it is paid only the room's grade counts, since his own may have
    // changed through the settling. Without either it is 0.
    return std::max(room ? room->Grade : 0, std::ranges::any_of(me.Seasons, isUnpaid) ? me.Grade : 0);
}

/// One that he has joined behind others that are over, with a clock that was wrong, leaves his grade as it is.
void SettleRankedSeason(Visit& visit, JoinedSeason& season) {
    RankedPlayer& me = visit.Mine<RankedPlayer>();
    const ScoreList list{Board::Rank, season.Period};
    const QualifyingConfig* grade = ConfigService::Get<QualifyingConfig>(GradeIn(visit, season.Period));
    const Standing own = OwnRow(visit, GroupStandings(visit, list));
    // Without a place in the room, or without a row for the grade, the season changes nothing.
    if (own.Place < 1 || !grade) return;
    // Awards are listed by place, the first at index 0. Places beyond the list get no award but
    // still go through the change of grade.
    if (own.Place <= std::ssize(grade->AwardId)) {
        const int award = grade->AwardId[own.Place - 1];
        // Has to be asked before season.Pay, because it is about what was paid until now.
        const bool isFirstEnd = season.Paid.empty();
        const std::vector<Amount> things = season.Pay(0, award);
        if (isFirstEnd)
            me.UnpaidAwards.push_back(award); // he gets it in his next room
        else
            for (const Amount& thing : things) visit.Give(thing);
    }
    const int now = RankedSeason(visit).Number;
    // Example: in season 12, settling 9 while 10 is also in his list stops here, with the award
    // kept but the grade untouched. Seasons from 12 on do not count as later, as they are not
    // over.
    const auto isLater = [&](const JoinedSeason& one) { return one.Period > season.Period && one.Period < now; };
    if (std::ranges::any_of(me.Seasons, isLater)) return;
    me.LastGrade = grade->Id;
    me.LastPlace = own.Place;
    me.Grade = GradeAfter(*grade, own);
    me.BestGrade = std::max(me.BestGrade, me.Grade);
}

void SettleRankedSeasons(Visit& visit) {
    SettleSeasons(visit.Mine<RankedPlayer>().Seasons, RankedSeason(visit).Number,
                  [&](JoinedSeason& season) { SettleRankedSeason(visit, season); });
}

ScoreList JoinRoom(Visit& visit) {
    Require(HasUnlocked(visit, ActivityType::Rank), "the ranked seasons are locked");
    RankedPlayer& me = visit.Mine<RankedPlayer>();
    const QualifyingConfig& grade = RowOf<QualifyingConfig>(me.Grade);
    const ScoreList list{Board::Rank, RankedSeason(visit).Number};
    // The room takes its size and the damage range of its robots from the player's present grade,
    // so the settling of older seasons has to come before the joining.
    JoinSeason(visit, me.Seasons, list, {grade.Id, grade.TotalNumber, grade.RobotHurtMin, grade.RobotHurtMax});
    return list;
}

/// Seasons are counted from the player's first week.
int ShownNumber(Visit& visit, const Period& season) {
    // Created in season 30, a player sees season 32 as his 3rd. A clock put back to before his
    // creation would give 0 or less, hence the lower bound.
    return std::max(1,
                    season.Number - PeriodAt(visit.Clock, visit.Me.CreateTime, CalendarEvent::RankedSeason).Number + 1);
}

getRankScene_RecvData EnterRoom(Visit& visit, const OnlyRole_SendData&) {
    const ScoreList list = JoinRoom(visit);
    const std::vector<Standing> room = GroupStandings(visit, list);
    const Standing own = OwnRow(visit, room);
    const Period season = RankedSeason(visit);
    RankedPlayer& me = visit.Mine<RankedPlayer>();
    // The list is emptied as it is taken, so an award is paid once. This has to come before the
    // totals below, or the reply would lack what was just given.
    for (const int award : std::exchange(me.UnpaidAwards, {})) visit.GiveAward(award);

    getRankScene_RecvData reply{visit.Totals()};
    reply.rankInfo = {.groupRank = own.Place,
                      .lastRank = std::exchange(me.LastPlace, 0),
                      .levelId = GradeIn(visit, list.Period),
                      .lastLevelId = me.LastGrade,
                      .damage = own.Score,
                      .seasonStartTime = season.Begin,
                      .seasonEndTime = season.End,
                      .seasonShowId = ShownNumber(visit, season)};
    for (const Standing& row : room)
        reply.rankInfo.groupInfos.push_back({row.Head, row.Nick, row.RoleId, row.Score, row.Place});
    constexpr int toBeClaimed = 1, claimed = 2;
    // Goes by the best grade, so falling does not take away an unclaimed award. The lowest grade
    // is left out, since everyone starts there, and ClaimGradeAward refuses it too.
    for (int grade = LowestGrade + 1; grade <= me.BestGrade; ++grade)
        reply.rankLevelAward.push_back({grade, Has(me.ClaimedGrades, grade) ? claimed : toBeClaimed});
    return reply;
}

OnlyAward_RecvData ClaimGradeAward(Visit& visit, const getRankAward_SendData& send) {
    RankedPlayer& me = visit.Mine<RankedPlayer>();
    Require(send.levelId > LowestGrade && send.levelId <= me.BestGrade, "this grade was never reached");
    Require(!Has(me.ClaimedGrades, send.levelId), "this grade's award was claimed");
    me.ClaimedGrades.push_back(send.levelId);
    visit.GiveAward(RowOf<QualifyingConfig>(send.levelId).FirstAward);
    return visit.Totals();
}

/// False when the fight's season is over: what it had done by then has counted.
bool CountRankedDamage(Visit& visit, const RunningFight& fight, std::int64_t damage) {
    // Stage holds the season in which the fight began. Comparing it keeps damage from a fight that
    // ran over the week's end out of the new season's list.
    if (fight.Stage != RankedSeason(visit).Number) return false;
    PutBestScore(visit, {Board::Rank, fight.Stage}, damage);
    return true;
}

/// One that comes after its fight's end does no harm, and must not throw the player out.
fightRecord_RecvData RecordDamage(Visit& visit, const RecordRankDamage_SendData& send) {
    if (send.damage < 0 || send.ballNum < 0 || send.level < 0) return {false, Impossible};
    const RunningFight& fight = visit.Mine<RunningFight>();
    // Without a running ranked fight the report is ignored, yet the answer is still a success.
    if (fight.Chapter != 0 && fight.Activity == static_cast<int>(ActivityType::Rank))
        CountRankedDamage(visit, fight, send.damage);
    return {true, 0};
}

// Start joins the room and notes its season in Stage, which both the reports during the fight and
// the one at its end are checked against. A late end asks the game to refresh instead of failing.
constexpr SideMode RankedMode{
    .Start = [](Visit& visit, RunningFight& fight, const std::string&) { fight.Stage = JoinRoom(visit).Period; },
    .Drops = DropsIn<ActivityQualifyingDropConfig>,
    .End =
        [](Visit& visit, const RunningFight& fight, const SideReport& report, EndChallengeDay_RecvData& reply) {
            reply.needRefresh = !CountRankedDamage(visit, fight, report.Score());
        },
    .Ticket = [](Visit&) { return RankTicket; }};
} // namespace

void AddRankedSeasonRequests(Requests& requests) {
    requests.Add("getRankScene", EnterRoom);
    requests.Add("getRankAward", ClaimGradeAward);
    requests.Add("recordRankDamage", RecordDamage);
    requests.On.SideModes[ActivityType::Rank] = &RankedMode;
    // Ended seasons are settled here, which sets the grade that the next JoinRoom uses.
    requests.On.NewDay.Add(SettleRankedSeasons);
    requests.On.Snapshot([](Visit& visit, auto& reply) {
        const RankedPlayer& me = visit.Mine<RankedPlayer>();
        // True means that no award is waiting.
        reply.rankAward = {.awardState = me.UnpaidAwards.empty(),
                           .rankSeason = RowInTurn<SeasonConfig>(RankedSeason(visit)).Id,
                           .levelId = me.Grade};
    });
}

} // namespace Morvell::Server
