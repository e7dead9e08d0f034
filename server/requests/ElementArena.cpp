// The element arena: a season a week, with a group and a list of everybody whose places are paid by mail at the
// player's first request after it; its sweep, its shop and its gift packs.

#include "engine/base/Json.h"
#include "engine/base/Record.h"
#include "game/config/rows/ArenaPrizeRows.h"
#include "game/config/rows/ArenaRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/SeasonRecords.h"
#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"
#include "server/requests/Fights.h"
#include "server/requests/Purchases.h"
#include "server/requests/Slots.h"
#include "server/social/Seasons.h"

#include <set>

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
constexpr int FightsBeforeSweep = 3; ///< of a season
constexpr int DoubledDays = 2;       ///< with which it begins

// Not bound to one season, because a season that has ended must still be found here until
// SettleArenaSeasons has paid it.
struct ArenaPlayer {
    static constexpr Kept As{"arena"};
    std::vector<std::int64_t> Pets; ///< of his last fight
    std::vector<JoinedSeason> Seasons;
    template <class F> void Fields(F&& f) { f("pets", Pets), f("seasons", Seasons); }
};

// Starts anew with each season, and with it the fights needed for a sweep, the limits of the
// season's goods and the chains of gifts.
struct ArenaThisSeason {
    static constexpr Kept As{"arenaSeason"};
    int Period = 0;
    int Fights = 0; ///< and sweeps
    std::map<int, int> Bought;
    std::vector<int> Gifts; ///< that he has bought
    template <class F> void Fields(F&& f) {
        f("period", Period), f("fights", Fights), f("bought", Bought), f("gifts", Gifts);
    }
};

// Counts the goods whose limit is not one of the season.
struct ArenaThisMonth {
    static constexpr Kept As{"arena", Kept::ThisMonth};
    std::map<int, int> Bought;
    template <class F> void Fields(F&& f) { f("bought", Bought); }
};

Period ArenaSeason(Visit& visit) { return PeriodOf(visit, CalendarEvent::ArenaSeason); }
// The number alone finds the row, so the element and awards of a season that is over can still be
// looked up from the number kept in a fight or a joined season.
const ElementSeasonConfig& ArenaRowOf(int season) { return RowInTurn<ElementSeasonConfig>({.Number = season}); }
ArenaThisSeason& ThisArenaSeason(Visit& visit) { return MineIn<ArenaThisSeason>(visit, ArenaSeason(visit)); }
// For a season that begins at midnight, its first two days are doubled and the third is not.
std::int64_t DoubledUntil(Visit& visit) { return ArenaSeason(visit).Begin + DoubledDays * Clock::Day; }

// --- the lists ---

ScoreList JoinArenaGroup(Visit& visit) {
    Require(HasUnlocked(visit, ActivityType::ElementArena), "the arena is locked");
    const ElementGradeConfig* grade = nullptr;
    // The last fitting row wins, so the rows must stand in rising order of chapter. With rows for
    // 1, 10 and 20, a player in chapter 15 gets the one for 10. Rows without places are passed
    // over because the last place is read below.
    for (const ElementGradeConfig* row : ConfigService::GetAll<ElementGradeConfig>())
        if (visit.Me.Chapter >= row->Chapter && !row->LastPlaces.empty()) grade = row;
    Require(grade, "the arena has no group for him");
    const ScoreList list{Board::Element, ArenaSeason(visit).Number};
    // Both looking at the lists and starting a fight come through here, so either one is enough to
    // join.
    JoinSeason(visit, visit.Mine<ArenaPlayer>().Seasons, list,
               {grade->Id, grade->LastPlaces.back(), grade->RobotHurtMin, grade->RobotHurtMax});
    return list;
}

RankData ArenaRow(const Standing& row) {
    return {row.Head, row.Nick, std::to_string(row.RoleId), row.Score, row.Place};
}

std::vector<RankData> ArenaRows(const std::vector<Standing>& standings) {
    std::vector<RankData> rows;
    for (const Standing& row : standings) rows.push_back(ArenaRow(row));
    return rows;
}

RankInfo AttendArena(Visit& visit, const Account_SendData&) {
    const ScoreList list = JoinArenaGroup(visit);
    std::vector<Standing> group = GroupStandings(visit, list);
    // Done before his own row is sought, so a player with no score does not find himself in the
    // group's list either.
    std::erase_if(group, [](const Standing& row) { return row.Score == 0; }); // they win nothing yet
    const std::vector<Standing> top = TopStandings(visit, list);
    // OwnGroup is read without a check because JoinArenaGroup above has already put him in a
    // group.
    return {ArenaRows(group), ArenaRow(OwnRow(visit, group)), ArenaRows(top), ArenaRow(OwnStanding(visit, list, top)),
            OwnGroup(visit, list)->Grade};
}

// Gives the answer of AttendArena with the list of everybody copied over the group's, so the game
// finds it in the same fields.
RankInfo QueryArenaTop(Visit& visit, const Account_SendData& send) {
    RankInfo lists = AttendArena(visit, send);
    lists.rankData = lists.globalRankData;
    lists.roleInfo = lists.globalRole;
    return lists;
}

// The order counts: the values are the indexes of the mail texts below and tell Pay which of a
// season's two prizes is meant.
enum ArenaPrize { InGroup, AmongAll };

void SendArenaPrize(Visit& visit, JoinedSeason& season, ArenaPrize prize, int place, int awardId) {
    constexpr int title = 163030, texts[] = {163031, 163032};
    const std::vector<Amount> things = season.Pay(prize, awardId);
    // No mail is sent when Pay returns nothing. The place goes into the text, so a prize AmongAll
    // for place 5 uses text 163032 with a 5.
    if (!things.empty()) SendMail(visit, title, texts[prize], {place}, things);
}

void SettleArenaSeason(Visit& visit, JoinedSeason& season) {
    const ScoreList list{Board::Element, season.Period};
    const std::optional<GroupKind> group = OwnGroup(visit, list);
    // Who joined but never scored gets neither prize.
    if (!group || OwnScore(visit, list) == 0) return;

    // If the grade's row no longer exists, the group prize is dropped, but the one among all is
    // still worked out below.
    if (const auto* grade = ConfigService::Get<ElementGradeConfig>(group->Grade)) {
        const int place = OwnRow(visit, GroupStandings(visit, list)).Place;
        // Finds the first tier whose last place is not before his, so LastPlaces must rise. With
        // 1, 3 and 10, place 2 falls into tier 1, and place 11 gives 3, which is past the end and
        // wins nothing.
        const auto tier = std::ranges::lower_bound(grade->LastPlaces, place) - grade->LastPlaces.begin();
        if (tier < std::ssize(grade->AwardId)) SendArenaPrize(visit, season, InGroup, place, grade->AwardId[tier]);
    }
    const int place = OwnRow(visit, TopStandings(visit, list)).Place;
    // The row's id is a fixed base plus the place. TryGet is used since not each place has a row;
    // a place without one has no prize.
    const auto* box = ConfigService::TryGet<ElementRankingConfig>(ElementRankingConfig::ServerPlaces + place);
    // The award depends on the element of the season being settled, not of the one running now.
    const auto element = static_cast<std::size_t>(ArenaRowOf(list.Period).Element);
    if (place >= 1 && box && element < box->AwardId.size())
        SendArenaPrize(visit, season, AmongAll, place, box->AwardId[element]);
}

void SettleArenaSeasons(Visit& visit) {
    // The current season's number goes along so that the ended ones can be told from the one still
    // being played.
    SettleSeasons(visit.Mine<ArenaPlayer>().Seasons, ArenaSeason(visit).Number,
                  [&](JoinedSeason& season) { SettleArenaSeason(visit, season); });
}

std::vector<ElementGrade> ArenaGroupAwards() {
    std::vector<ElementGrade> grades;
    for (const ElementGradeConfig* row : ConfigService::GetAll<ElementGradeConfig>()) {
        ElementGrade& grade = grades.emplace_back(ElementGrade{row->Id});
        // Stops at the shorter of the two lists, so a tier lacking its places or its award is not
        // shown.
        for (std::size_t i = 0; i < std::min(row->LastPlaces.size(), row->AwardId.size()); ++i) {
            // A tier begins one place after the end of the tier before it: last places 1, 3 and 10
            // become 1 to 1, 2 to 3 and 4 to 10.
            ElementAward& award =
                grade.awards.emplace_back(ElementAward{i == 0 ? 1 : row->LastPlaces[i - 1] + 1, row->LastPlaces[i]});
            for (const Amount& thing : ThingsOfAward(row->AwardId[i]))
                award.items.push_back({thing.Id, thing.Quality, static_cast<int>(thing.Count)});
        }
    }
    return grades;
}

// --- fights and sweeps ---

void StartArenaFight(Visit& visit, RunningFight& fight, const std::string& activityInfo) {
    // Stage carries the season's number through the fight. EndArenaFight needs it to tell whether
    // the season is still running and which row pays.
    fight.Stage = JoinArenaGroup(visit).Period;
    ElementLineUp lineUp;
    const std::optional<Engine::Json> json = Engine::ParseJson(activityInfo);
    Require(json && Engine::FromJson(*json, lineUp), "the line-up is unreadable");
    // The line-up may hold no more pets than the player has places to wear them.
    Require(lineUp.elementPets.size() <= visit.Me.Pets.wearPets.size(), "too many pets");
    std::set<int> kinds;
    for (const std::int64_t id : lineUp.elementPets) {
        const auto pet = std::ranges::find(visit.Me.Pets.pets, id, &Equip4::id);
        Require(pet != visit.Me.Pets.pets.end(), "he has no such pet");
        Require(RowOf<PetConfig>(pet->configId).Element == ArenaRowOf(fight.Stage).Element, "a pet of another element");
        // This refuses two pets with the same configId, and thereby also the same pet named twice.
        Require(kinds.insert(pet->configId).second, "two pets of one kind");
    }
    // Stored only after the whole line-up has passed, so a refused one neither replaces the last
    // pets nor counts as a fight.
    visit.Mine<ArenaPlayer>().Pets = lineUp.elementPets;
    ++ThisArenaSeason(visit).Fights;
}

void PayArenaFight(Visit& visit, int season, std::int64_t day) {
    // The season is compared as well because DoubledUntil speaks of the current one: an older
    // fight's day would lie before that limit and be doubled wrongly.
    const bool isDoubled = season == ArenaSeason(visit).Number && day < DoubledUntil(visit);
    visit.GiveAward(ArenaRowOf(season).FightEndAward, isDoubled ? 2 : 1);
}

/// A fight that has outlasted its season is paid, but the lists are closed.
void EndArenaFight(Visit& visit, const RunningFight& fight, const SideReport& report, EndChallengeDay_RecvData&) {
    // Just the score depends on the season still running; the payment below does not.
    if (fight.Stage == ArenaSeason(visit).Number) PutBestScore(visit, {Board::Element, fight.Stage}, report.Score());
    PayArenaFight(visit, fight.Stage, fight.Day);
}

// The ticket is a function because the item changes with the season's row, and so cannot be fixed
// in this constant.
constexpr SideMode ArenaMode{.Start = StartArenaFight,
                             .Drops = DropsIn<ActivityElementDropConfig>,
                             .End = EndArenaFight,
                             .Ticket = [](Visit& visit) { return ArenaRowOf(ArenaSeason(visit).Number).UseItem; }};

ClearElement_RecvData SweepArena(Visit& visit, const Account_SendData&) {
    // The count is tested as it was before this sweep, and the sweep then adds to it: after three
    // fights 3 >= 3 passes and the count becomes 4.
    Require(ThisArenaSeason(visit).Fights++ >= FightsBeforeSweep, "he has not fought enough this season");
    const int used = UseTry(visit, ActivityType::ElementArena);
    // Paid like a fight of today, doubled on the first days too, but no score is put on the lists.
    PayArenaFight(visit, ArenaSeason(visit).Number, visit.Today());
    return {visit.Totals(), used};
}

// --- the shop and the gifts ---

int& ArenaPurchases(Visit& visit, const ElementShopConfig& good) {
    // The good's kind of limit picks the record that counts it, and so when its count begins
    // again. The reference lets the purchase work on that record itself.
    const bool isOfSeason = good.limitedType == ElementShopConfig::EachSeason;
    return (isOfSeason ? ThisArenaSeason(visit).Bought : visit.Mine<ArenaThisMonth>().Bought)[good.Id];
}

int ArenaPurchasesLeft(Visit& visit, const ElementShopConfig& good) {
    // Does not fall below 0, even if the limit was lowered after he bought. A good with limitedNum
    // 0 also shows 0, though BuyArenaGood sells it without a limit.
    return std::max(0, good.limitedNum - ArenaPurchases(visit, good));
}

BuyElementShop_RecvData BuyArenaGood(Visit& visit, const BuyElementShop_SendData& send) {
    const ElementShopConfig& good = RowOf<ElementShopConfig>(send.configId);
    const Terms terms{.Price = Price(good.Price, '_'),
                      .Most = good.limitedNum == 0 ? Terms::Unlimited : good.limitedNum};
    Purchase(visit, BuyShopType::UseResource, terms, ArenaPurchases(visit, good));
    visit.GiveAward(good.AwardId);
    return {visit.Totals(), good.Id, ArenaPurchasesLeft(visit, good)};
}

/// The gift that stands in the place of `first` now.
TimeOperateGift ArenaGiftFrom(Visit& visit, const ElementGiftConfig& first) {
    const ElementGiftConfig* row = &first;
    // Follows the chain past the gifts that he has bought this season. With 1, 2 and 3 in a chain
    // and 1 bought, it stops at 2; with all bought it stays on 3, which has no successor. Asking
    // for a greater id ends the chain and also rules out an endless loop.
    while (row->NextId > row->Id && Has(ThisArenaSeason(visit).Gifts, row->Id))
        row = &RowOf<ElementGiftConfig>(row->NextId);
    return {.giftId = row->Id,
            .name = row->Name,
            .discount = row->Discount,
            .price = RowOf<ShopId>(row->PayID).GPPrice,
            .endTime = ArenaSeason(visit).End,
            .payId = row->PayID,
            .giftInfo =
                WithChoices(visit, SaveGiftSelectType::TimeOperateGift, row->Id, SlotsOf(row->Award, row->Award_Op))};
}

std::vector<TimeOperateGift> ArenaGifts(Visit& visit) {
    std::vector<TimeOperateGift> gifts;
    std::set<int> successors;
    for (const ElementGiftConfig* row : ConfigService::GetAll<ElementGiftConfig>()) {
        // Just the head of a chain is listed, and ArenaGiftFrom moves on from there. A successor
        // is known only once its predecessor was seen, so it must come later in the table.
        if (!successors.contains(row->Id)) gifts.push_back(ArenaGiftFrom(visit, *row));
        successors.insert(row->NextId);
    }
    return gifts;
}

// Put together afresh for each snapshot; the number of fights includes the sweeps.
ElementInfo ArenaToday(Visit& visit) {
    ElementInfo info{.config = ArenaRowOf(ArenaSeason(visit).Number).Id,
                     .doubleEndTime = DoubledUntil(visit),
                     .elementWeekCount = ThisArenaSeason(visit).Fights,
                     .elementLimitCount = FightsBeforeSweep,
                     .elementPets = visit.Mine<ArenaPlayer>().Pets,
                     .elementGifts = ArenaGifts(visit),
                     .groupAwards = ArenaGroupAwards()};
    for (const ElementShopConfig* good : ConfigService::GetAll<ElementShopConfig>())
        info.elementShops.push_back({good->Id, ArenaPurchasesLeft(visit, *good)});
    return info;
}
} // namespace

// Also one that is not on offer: a season may end between the payment and this.
BuyOperateGift_RecvData BuyArenaGift(Visit& visit, const BuyOperateGift_SendData& send) {
    const ElementGiftConfig& gift = RowOf<ElementGiftConfig>(send.configId);
    // Comes before the gift is given and noted, so a token that is refused changes nothing here.
    Deliver(visit, send.buyToken, gift.PayID);
    GiveSlotsOrFirst(visit, SlotsOf(gift.Award, gift.Award_Op), send.selects);
    // Noted once, however often it is bought, as only its presence matters. It must be noted
    // before the reply is built, which can then show the next gift of the chain.
    if (std::vector<int>& bought = ThisArenaSeason(visit).Gifts; !Has(bought, gift.Id)) bought.push_back(gift.Id);
    return {visit.Totals(), {ArenaGiftFrom(visit, gift)}};
}

void AddElementArenaRequests(Requests& requests) {
    requests.Add("attendElement", AttendArena);
    requests.Add("queryGlobalElement", QueryArenaTop);
    requests.Add("clearElement", SweepArena);
    requests.Add("buyElementShop", BuyArenaGood);
    requests.On.SideModes[ActivityType::ElementArena] = &ArenaMode;
    // Hung on the new day, since a player may stay away for the whole week in which a season ends.
    requests.On.NewDay.Add(SettleArenaSeasons);
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.elementInfo = ArenaToday(visit); });
}

} // namespace Morvell::Server
