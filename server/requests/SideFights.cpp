// The activity hall: when its activities are open, the day's tries, and the start and the end of their fights. Reel and
// cavern need no more than this; the other modes add a SideMode (Fights.h).

#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/FunctionRows.h"
#include "game/net/records/HallRecords.h"
#include "game/net/records/LoginRecords.h"
#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Fights.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Runs the fights of the activity hall from opening times and tries to rewards. StartSideFight
// spends a try through UseTry and fills the one RunningFight record; EndSideFight checks the
// report against that record, closes it and gives the drops. What differs between activities comes
// from the SideMode registered for the type, which may add steps at the start and the end. The
// counts here hold the day's used and bought tries, from which TriesLeft and BuysLeft are worked
// out.
struct TriesToday {
    static constexpr Kept As{"tries", Kept::Today};
    std::map<int, int> Used, Bought; ///< by activity
    template <class F> void Fields(F&& f) { f("used", Used), f("bought", Bought); }
};

struct Opening {
    int Function;
    ConditionType Type;
    int Value;
};
/// Of functions that open later now. The game never closes one, so who has had it since then keeps it.
constexpr int Arena = 19, Workshop = 21;
// One such condition is enough to open the function: level 50 opens the workshop, and a chapter
// above 10009 the arena.
constexpr Opening FormerOpenings[] = {{Arena, ConditionType::Chpater, 10009}, {Workshop, ConditionType::RoleLevel, 50}};

// Sets nothing but the drops. Both constants are registered by address, so they have to live as
// long as the registry.
constexpr SideMode ReelMode{.Drops = DropsIn<ActivityScrollDropConfig>};
constexpr SideMode CavernMode{.Drops = DropsIn<ActivityGoldDropConfig>};

const SideMode& ModeOf(const Visit& visit, const ActivityConfig& activity) {
    const auto found = visit.On.SideModes.find(activity.ActivityType);
    Require(found != visit.On.SideModes.end(), "this activity has no such fights");
    return *found->second;
}

bool IsDayOf(Visit& visit, const ActivityConfig& activity, std::int64_t noon) {
    constexpr int byWeekDays = 1;
    if (AreEventsKeptOpen(visit)) return true;
    if (activity.Tye != byWeekDays) return Has(activity.ActivityDays, visit.Clock.DayOfMonth(noon));
    // Days of the week count from 1 for Monday. Wednesday noon lies two and a half days after
    // Monday's start, which is cut to 2 and becomes 3. Noon keeps the result steady if a day is an
    // hour longer or shorter.
    const std::int64_t monday = PeriodAt(visit.Clock, noon, CalendarEvent::Week).Begin;
    return Has(activity.ActivityDays, static_cast<int>((noon - monday) / Clock::Day) + 1);
}

/// Begin and end of today's opening, or of the next one; the seasons are open throughout.
std::pair<std::int64_t, std::int64_t> OpeningOf(Visit& visit, const ActivityConfig& activity) {
    // Two months, because some have no 31st: from 1 April the next one is 31 May, 60 days ahead.
    constexpr int minute = 60, longestWait = 62; // days
    const bool isRanked = activity.ActivityType == ActivityType::Rank;
    if (isRanked || activity.ActivityType == ActivityType::ElementArena) {
        const Period season = PeriodOf(visit, isRanked ? CalendarEvent::RankedSeason : CalendarEvent::ArenaSeason);
        return {season.Begin, season.End};
    }
    // BeginTime counts minutes from midnight and EndTime minutes back from the next one: 600 and
    // 120 mean from 10:00 to 22:00. Day 0 is returned even if its hours are over.
    for (int day = 0; day < longestWait; ++day) {
        const std::int64_t midnight = visit.Me.DayBegin + day * Clock::Day;
        if (IsDayOf(visit, activity, midnight + Clock::Day / 2))
            return {midnight + activity.BeginTime * minute, midnight + Clock::Day - activity.EndTime * minute};
    }
    // No day was found: begin and end are both 0, which RequireOpen takes as closed.
    return {};
}

void RequireOpen(Visit& visit, const ActivityConfig& activity) {
    const auto [begin, end] = OpeningOf(visit, activity);
    // Within the day whose tries he has: the clock can be put back, and that day goes on a little past midnight.
    const std::int64_t now = std::clamp(visit.Now, visit.Me.DayBegin, visit.Me.DayBegin + Clock::Day - 1);
    Require(HasUnlocked(visit, activity.ActivityType), "this activity is locked");
    // The end itself no longer counts as open.
    Require(begin <= now && now < end, "this activity is closed");
}

int BuysLeft(Visit& visit, const ActivityConfig& activity) {
    return std::max(0, activity.MaxBuyCount - visit.Mine<TriesToday>().Bought[activity.Id]);
}

int TriesLeft(Visit& visit, const ActivityConfig& activity) {
    TriesToday& tries = visit.Mine<TriesToday>();
    // With 2 tries a day, 1 bought and 2 used, 1 is left.
    return std::max(0, activity.Times + tries.Bought[activity.Id] - tries.Used[activity.Id]);
}

BuyChallengeTime_RecvData BuyTry(Visit& visit, const BuyChallengeTime_SendData& send) {
    const ActivityConfig& activity = RowOf<ActivityConfig>(send.configId);
    // A try can be bought only while the activity is open and unlocked.
    RequireOpen(visit, activity);
    Require(BuysLeft(visit, activity) > 0, "no more tries can be bought today");
    visit.Pay({static_cast<int>(GoodsId::Gem), activity.BuyExpendGem});
    ++visit.Mine<TriesToday>().Bought[activity.Id];
    return {visit.Resources(), BuysLeft(visit, activity)};
}

StartChallengeDay_RecvData StartSideFight(Visit& visit, const StartChallengeDay_SendData& send) {
    const ActivityConfig& activity = RowOf<ActivityConfig>(send.configId);
    const SideMode& mode = ModeOf(visit, activity);
    RunningFight& fight = visit.Mine<RunningFight>();
    if (send.isRestoreFight) {
        // Resuming costs no try and keeps the chapter, day and stage of the start. The id has to
        // match, so an older fight cannot be taken up again.
        Require(fight.Chapter != 0 && fight.CanResume && fight.Activity == activity.Id && fight.Id == send.fightId,
                "no such fight was interrupted");
    } else {
        // Comes before the record is changed, because it checks the opening and the tries, and
        // takes the payment.
        UseTry(visit, activity.ActivityType);
        // A chapter other than 0 marks the fight as running, and EndSideFight takes its rewards
        // from this chapter even if the player has moved on.
        fight.Chapter = visit.Me.Chapter;
        fight.Id = ++fight.LastId;
        fight.Activity = activity.Id;
        fight.Day = visit.Today();
        fight.Stage = 0;
        fight.CanResume = true;
        // The mode's own step comes last, when the common fields are set and can be read or
        // changed.
        if (mode.Start) mode.Start(visit, fight, send.activityInfo);
    }
    fight.HasAdRevival = true;
    const OnlyAward_RecvData totals = visit.Totals();
    return {activity.Id, visit.Mine<TriesToday>().Used[activity.Id], fight.Chapter, totals.changeResources,
            totals.changeItems, fight.Id};
}

/// The activity's scales raise how many things can drop, but not the most gold and experience. A boss's pet food counts
/// against the cap of the plain items.
PetDropRow LimitsOf(const ActivityConfig& activity, PetDropRow drops) {
    // Scales below 100 change nothing: a cap of 10 becomes 15 at 150 per cent and stays 10 at 50.
    // Fractions are cut, so 3 at 150 gives 4.
    const auto raise = [](int& most, int perCent) { most = std::max(most, most * perCent / 100); };
    raise(drops.ItemMax, activity.PropIndex);
    raise(drops.PetItemMax, activity.PropIndex);
    raise(drops.EquipMax, activity.EquipIndex);
    raise(drops.Weight, activity.EquipIndex);
    // Has to follow the raising of ItemMax. A pet cap of 2 beside an item cap of 30 becomes 30,
    // while a cap of 0 stays 0.
    if (drops.PetItemMax > 0) drops.PetItemMax = std::max(drops.PetItemMax, drops.ItemMax);
    return drops;
}

EndChallengeDay_RecvData EndSideFight(Visit& visit, const SideReport& send) {
    // A copy, since the stored chapter is cleared below while the drops and the mode's end still
    // need it.
    const RunningFight fight = visit.Mine<RunningFight>();
    EndChallengeDay_RecvData reply;
    reply.level = visit.Me.Level;
    // A second report of a finished fight fails here, as its chapter is 0 by then.
    if (fight.Chapter == 0 || fight.Activity == 0 || fight.Activity != send.configId || fight.Id != send.fightId) {
        reply.code = NoFight;
        return reply;
    }
    const ActivityConfig& activity = RowOf<ActivityConfig>(fight.Activity);
    const SideMode& mode = ModeOf(visit, activity);
    // The drops are held against the scaled limits before anything is given. The negated damage
    // test would also catch a NaN, which compares false with any number. A refusal leaves the
    // fight running.
    if (!CanHaveDropped(send, LimitsOf(activity, mode.Drops(fight))) || !(send.damage >= 0)) {
        reply.code = Impossible;
        return reply;
    }
    visit.Mine<RunningFight>().Chapter = 0;
    GiveDrops(visit, send, RowOf<ChapterConfig>(fight.Chapter), activity.TurnplateIndex);
    constexpr int passExperience = 100;
    visit.Give({static_cast<int>(GoodsId::WarMakesExp), passExperience});
    if (mode.End) mode.End(visit, fight, send, reply);

    if (reply.changeResources.empty() && reply.changeItems.empty()) // unless the mode has taken them itself
        static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    // Read again, because the rewards may have raised the level since the reply was begun.
    reply.level = visit.Me.Level;
    reply.count = visit.Mine<TriesToday>().Used[activity.Id];
    reply.leftCount = TriesLeft(visit, activity);
    reply.flag = true;
    return reply;
}

/// Other conditions are left to the game.
bool HasReached(const Visit& visit, ConditionType type, int value) {
    if (type == ConditionType::RoleLevel) return visit.Me.Level >= value;
    // A chapter has to be passed, not just reached, whereas a level counts once it is reached.
    return type != ConditionType::Chpater || visit.Me.Chapter > value;
}

std::vector<ActivityInfo> ActivitiesToday(Visit& visit) {
    std::vector<ActivityInfo> infos;
    for (const ActivityConfig* row : ConfigService::GetAll<ActivityConfig>()) {
        // Closed and locked activities are listed too, with the opening that comes next.
        const auto [begin, end] = OpeningOf(visit, *row);
        infos.push_back({row->Id, visit.Mine<TriesToday>().Used[row->Id], BuysLeft(visit, *row), begin, end});
    }
    return infos;
}
} // namespace

bool HasUnlocked(const Visit& visit, ActivityType activity) {
    // The activity's type serves as the id of its config row.
    return HasUnlocked(visit, RowOf<ActivityConfig>(static_cast<int>(activity)).FunctionId);
}

bool HasUnlocked(const Visit& visit, int functionId) {
    if (functionId == 0 || visit.Settings.ActivityEnable) return true; // the game holds it open, too
    for (const Opening& former : FormerOpenings)
        if (former.Function == functionId && HasReached(visit, former.Type, former.Value)) return true;
    const auto& function = RowOf<FunctionConfig>(functionId);
    for (std::size_t i = 0; i < function.ConditionTypes.size(); ++i) {
        const auto type = static_cast<ConditionType>(function.ConditionTypes[i]);
        // The function's present conditions must hold together; at() throws if a type has no
        // argument beside it.
        if (!HasReached(visit, type, function.ConditionArgs.at(i))) return false;
    }
    return true;
}

int UseTry(Visit& visit, ActivityType type) {
    const ActivityConfig& activity = RowOf<ActivityConfig>(static_cast<int>(type));
    RequireOpen(visit, activity);
    // Energy is due for a try paid by ticket as well, as it is taken before the tries are counted.
    if (activity.NeedSP > 0) visit.Pay({static_cast<int>(GoodsId::Energy), activity.NeedSP});
    int& used = visit.Mine<TriesToday>().Used[activity.Id];
    if (TriesLeft(visit, activity) > 0) return ++used;
    // Without tries left, a mode may name an item to pay with instead. Such a fight leaves the
    // used count unchanged, so the number returned does not grow.
    const auto ticket = ModeOf(visit, activity).Ticket;
    Require(ticket, "no more tries today");
    visit.Pay({ticket(visit), 1});
    return used;
}

void AddSideFightRequests(Requests& requests) {
    requests.Add("buyChallengeTime", BuyTry);
    requests.Add("startChallengeDay", StartSideFight);
    requests.Add("endChallengeDay", EndSideFight);
    // ModeOf refuses activity types without an entry here, so a new mode has to register before
    // its fights can start.
    requests.On.SideModes[ActivityType::Reel] = &ReelMode;
    requests.On.SideModes[ActivityType::Cavern] = &CavernMode;
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.activityCount = ActivitiesToday(visit); });
}

} // namespace Morvell::Server
