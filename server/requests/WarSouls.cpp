// War souls: the box from which their fragments are drawn, their levels and line-ups, and the shrine.

#include "game/config/WarSoulRules.h"
#include "game/config/rows/BoxRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/WarSoulRecords.h"
#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"
#include "server/requests/Fights.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
/// The timed box stands in the lasting one's place while its event runs.
constexpr int LastingSoulBox = 72001, TimedSoulBox = 72002;

// The counts of one box. The lasting and the timed box have one of these each, so draws from one
// do not bring the other's guarantees nearer.
struct SoulBoxDraws {
    int Draws = 0, Blessing = 0;      ///< the last blessing that was claimed
    int SinceSmall = 0, SinceBig = 0; ///< draws since each guarantee was last met
    template <class F> void Fields(F&& f) {
        f("draws", Draws), f("blessing", Blessing), f("sinceSmall", SinceSmall), f("sinceBig", SinceBig);
    }
};

struct WarSouls {
    static constexpr Kept As{"warSouls"};
    std::map<int, int> Levels; ///< of those that are awake
    WearSpirits LineUps{{0, 0, 0}, {0, 0, 0}, {0, 0, 0}};
    // Levels and grades are both row numbers of ShrineConfig. The grades come after GradeRows, so
    // the starting value is the first grade and GradeRows must be subtracted to get 1.
    int ShrineLevel = 0, ShrineGrade = WarSoulRules::GradeRows + 1;
    SoulBoxDraws FromLasting, FromTimed;
    template <class F> void Fields(F&& f) {
        f("levels", Levels), f("lineUps", LineUps), f("shrineLevel", ShrineLevel), f("shrineGrade", ShrineGrade);
        // The lasting box's fields stand directly among those above, so their names must differ
        // from them; the timed box has a name of its own.
        FromLasting.Fields(f), f("timedBox", FromTimed);
    }
};

/// What the player draws from today.
struct OpenSoulBox {
    // Time must stay declared before Row and Mine: members are set in the order of their
    // declaration, and both of these read Time.IsOpen.
    explicit OpenSoulBox(Visit& visit)
        : Time(PeriodOf(visit, CalendarEvent::WarSoulBox)),
          Row(RowOf<ShopWarBoxConfig>(Time.IsOpen ? TimedSoulBox : LastingSoulBox)),
          Mine(Time.IsOpen ? visit.Mine<WarSouls>().FromTimed : visit.Mine<WarSouls>().FromLasting) {}
    /// Draws until a soul of the highest grade is sure.
    int UntilBig() const { return Row.BigGuaranteesBegin - Mine.SinceBig; }

    Period Time;
    const ShopWarBoxConfig& Row;
    // A reference into the player's kept state: changes made through it last beyond this object,
    // even when the object is const or a temporary.
    SoulBoxDraws& Mine;
};

// For the requests that need war souls to be open. The snapshot and the shrine's additions read
// the state directly, so they also work for a player who is not that far.
WarSouls& OpenSouls(Visit& visit) {
    Require(HighestChapter(visit) > WarSoulRules::OpenLevel, "war souls are not open yet");
    return visit.Mine<WarSouls>();
}

// --- draws ---

/// The big guarantee's group also meets the small one.
int DrawSoulGroup(SoulBoxDraws& mine, const ShopWarBoxConfig& box) {
    const auto chance = [](const std::string& entry) { return WarSoulRules::ReadOdds(entry).PerCent; };
    const int small = box.GuaranteesWarSpiritGroup, big = box.BigGuaranteesWarSpiritGroup;
    // An entry's percentage is its weight in the draw.
    int group = WarSoulRules::ReadOdds(Draw(box.QualityShowValue, chance)).Group;
    // The count rises first, so with a guarantee at 60 the 60th draw since the last big group is
    // big. A group of 0 means that the box has no such guarantee.
    if (++mine.SinceBig >= box.BigGuaranteesBegin && big != 0) group = big;
    // The increment stands first so that it happens on each draw. A big group is not replaced by
    // the small one.
    if (++mine.SinceSmall >= box.GuaranteesBegin && small != 0 && group != big) group = small;
    // Luck counts as well: a group drawn without its guarantee also starts the count anew.
    if (group == big) mine.SinceBig = 0;
    if (group == big || group == small) mine.SinceSmall = 0;
    return group;
}

astrology_RecvData Astrology(Visit& visit, const astrology_SendData& send) {
    // Called for its check alone; the counts are reached through the box.
    OpenSouls(visit);
    const OpenSoulBox box(visit);
    // Also keeps zero and negative counts away from the payment and the loop.
    Require(send.count == 1 || send.count == 10, "there is no draw of this size");
    visit.Pay({static_cast<int>(GoodsId::AstrologyKey), send.count});
    GiveLuckyCoinsForChests(visit, send.count);
    std::vector<Item3> items;
    for (int i = 0; i < send.count; ++i) {
        const ShopWarGroupConfig& group = RowOf<ShopWarGroupConfig>(DrawSoulGroup(box.Mine, box.Row));
        // Within a group the prizes are equally likely.
        const auto anyOne = [](const std::string&) { return 1; };
        const Amount prize = Award(Draw(group.WarSpiritGroup, anyOne), '_');
        visit.Give(prize);
        items.push_back({prize.Id, static_cast<int>(prize.Count), prize.Quality});
    }
    box.Mine.Draws += send.count;
    return {visit.Totals(), box.Row.Id, box.Mine.SinceSmall, box.UntilBig(), box.Mine.Draws, items};
}

astrologyAward_RecvData ClaimBlessing(Visit& visit, const astrologyAward_SendData& send) {
    SoulBoxDraws& mine = OpenSoulBox(visit).Mine;
    const ShopWarBlessingConfig& blessing = RowOf<ShopWarBlessingConfig>(send.configId);
    // Blessings are claimed in the order of their ids: after 2 only 3 can follow, which also
    // refuses a second claim.
    Require(blessing.Id == mine.Blessing + 1 && mine.Draws >= blessing.DrawTime, "this blessing is not due");
    mine.Blessing = blessing.Id;
    for (const std::string& text : blessing.Award) visit.Give(Award(text));
    return {visit.Totals(), blessing.Id};
}

// --- souls ---

/// No reply could tell of a whole soul: it comes as the fragments that wake it.
void GiveWarSoul(Visit& visit, const Amount& amount) {
    const WarSpiritConfig& soul = RowOf<WarSpiritConfig>(amount.Id);
    // The row after LevelRows of the grade is that of level 1. If it needs 30 fragments, 2 souls
    // become 60.
    const int fragments = RowOf<WarSpiritLevelConfig>(WarSoulRules::LevelRows(soul.Grade) + 1).NeedMat;
    visit.Give({soul.GradeItem, amount.Count * fragments});
}

spiritGrade_RecvData RaiseSoul(Visit& visit, const spiritGrade_SendData& send) {
    const WarSpiritConfig& soul = RowOf<WarSpiritConfig>(send.configId);
    // A sleeping soul has no entry yet: it starts here at 0, and the first payment makes it level
    // 1.
    int& level = OpenSouls(visit).Levels[soul.Id];
    Require(send.type == send.OneLevel || send.type == send.AllLevels, "there is no such way to raise a soul");
    Require(WarSoulRules::HasNextLevel(soul, level), "this soul is at its highest level");
    // Reads the level anew at each call, so the price follows the increments in the loop.
    const auto price = [&] { return WarSoulRules::PriceOfLevel(soul.Grade, level + 1)->NeedMat; };
    // Settled before the loop, while the level is still the old one: a waking stops at level 1
    // even when all levels were asked for.
    const bool goesOn = send.type == send.AllLevels && level > 0; // the game takes only level 1 for a waking
    // The first level is paid for in any case, further ones only while the fragments suffice. With
    // 100 fragments and prices of 20, 30 and 60 two levels are bought and 50 fragments stay.
    do {
        visit.Pay({soul.GradeItem, price()});
        ++level;
    } while (goesOn && WarSoulRules::HasNextLevel(soul, level) && visit.Count(soul.GradeItem) >= price());
    return {visit.Totals(), level};
}

/// A soul that stands in another place of the line-up leaves that.
wearSpirit_RecvData PlaceSoul(Visit& visit, const wearSpirit_SendData& send) {
    WarSouls& mine = visit.Mine<WarSouls>();
    // The order gives the numbers that the request's type uses: 0 normal, 1 rank, 2 element.
    const std::array lineUps{&mine.LineUps.Normal, &mine.LineUps.Rank, &mine.LineUps.Element};
    // The first grade opens one place and each further grade one more, up to Places.
    const int openPlaces = std::min(mine.ShrineGrade - WarSoulRules::GradeRows, WarSoulRules::Places);
    Require(send.type >= 0 && send.type < std::ssize(lineUps), "there is no such line-up");
    Require(send.index >= 0 && send.index < openPlaces, "this place is not open");
    // 0 stands for an empty place, so it may be sent to clear one.
    Require(send.configId == 0 || mine.Levels.contains(send.configId), "this soul is not awake");
    std::vector<int>& lineUp = *lineUps[send.type];
    // Must come before the placing, or the soul would be removed again. From {5, 7, 0}, putting 7
    // into place 0 gives {5, 0, 0} and then {7, 0, 0}. The other line-ups are left alone, so a
    // soul may stand in several.
    std::ranges::replace(lineUp, send.configId, 0);
    lineUp.at(send.index) = send.configId;
    return {send.type, lineUp};
}

/// Uses are counted by the battle, which may give one back.
useSpriteSKill_RecvData UseSoulSkill(Visit& visit, const useSpriteSKill_SendData& send) {
    const WearSpirits& placed = visit.Mine<WarSouls>().LineUps;
    const int id = send.configId;
    // Empty places hold 0, so without the first test an id of 0 would be found in them.
    return {id != 0 && (Has(placed.Normal, id) || Has(placed.Rank, id) || Has(placed.Element, id))};
}

// --- the shrine ---

void ClimbShrine(Visit& visit, int& step) {
    // The step is raised first, so the price is that of the row being reached. The caller's own
    // field is changed, be it the level or the grade.
    const ShrineConfig& next = RowOf<ShrineConfig>(++step);
    visit.Pay({static_cast<int>(GoodsId::Gold), next.NeedCoin});
    visit.Pay(Price(next.NeedMat));
}

shrineLevel_RecvData RaiseShrineLevel(Visit& visit, const shrineLevel_SendData&) {
    WarSouls& mine = OpenSouls(visit);
    // This and the opposite check in RaiseShrineGrade share one rule, so at a given moment either
    // the level or the grade can be raised, not both.
    Require(!WarSoulRules::NeedsGrade(mine.ShrineLevel, mine.ShrineGrade), "the shrine's grade is too low");
    ClimbShrine(visit, mine.ShrineLevel);
    return {visit.Totals(), mine.ShrineLevel};
}

shrineGrade_RecvData RaiseShrineGrade(Visit& visit, const shrineGrade_SendData&) {
    WarSouls& mine = OpenSouls(visit);
    Require(WarSoulRules::NeedsGrade(mine.ShrineLevel, mine.ShrineGrade), "the shrine's level is too low");
    ClimbShrine(visit, mine.ShrineGrade);
    return visit.Totals();
}

WarSpiritInfo WarSoulSnapshot(Visit& visit) {
    const WarSouls& mine = visit.Mine<WarSouls>();
    const OpenSoulBox box(visit);
    WarSpiritInfo info{.boxId = box.Row.Id,
                       .small = box.Mine.SinceSmall,
                       .big = box.UntilBig(),
                       .endTime = box.Time.IsOpen ? box.Time.End : -1,
                       .wearSpirits = mine.LineUps,
                       .shrineGrade = mine.ShrineGrade,
                       .shrineLevel = mine.ShrineLevel,
                       .astrologyCount = box.Mine.Draws,
                       .astrologyAward = box.Mine.Blessing};
    for (const auto& [id, level] : mine.Levels) info.spirits.push_back({id, level});
    return info;
}
} // namespace

HeroRules::Additions AdditionsOfShrine(Visit& visit) {
    const WarSouls& souls = visit.Mine<WarSouls>();
    return HeroRules::OfShrine(souls.ShrineLevel, souls.ShrineGrade);
}

void AddWarSoulRequests(Requests& requests) {
    requests.Add("astrology", Astrology);
    requests.Add("astrologyAward", ClaimBlessing);
    requests.Add("spiritGrade", RaiseSoul);
    requests.Add("wearSpirit", PlaceSoul);
    requests.Add("useSpriteSKill", UseSoulSkill);
    requests.Add("shrineLevel", RaiseShrineLevel);
    requests.Add("shrineGrade", RaiseShrineGrade);
    // Whole souls that are given as items go through GiveWarSoul and arrive as fragments.
    requests.On.Give[ItemType::WarSoul] = GiveWarSoul;
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.warSpiritInfo = WarSoulSnapshot(visit); });
}

} // namespace Morvell::Server
