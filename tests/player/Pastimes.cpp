// What he does once a day and without energy: friends, leaderboards, the book, the turret game and the workshop.

#include "engine/base/Time.h"
#include "game/activities/chart/MonsterChartServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/LevelText.h"
#include "game/config/rows/MonsterRows.h"
#include "game/creation/levels/CreationServer.h"
#include "game/creation/turret/MiniGameService.h"
#include "game/modes/friends/FriendServices.h"
#include "game/ui/UiKitHelper.h"
#include "tests/player/Errands.h"
#include "tests/player/Gunner.h"

#include <fmt/format.h>

namespace Morvell::Errands {

namespace {
constexpr int WorkshopFunction = 21, FriendsFunction = 34, BookFunction = 36, RankingsFunction = 40;

bool CanRaisePage(const MonsterChartConfig& page) {
    const LocalMonsterChartData* record = Player().GetMonsterChartData(page.Id);
    const MonsterChartMeg& rules = MonsterChartServices::Instance().GetMonsterChartMeg(page.Id);
    // A monster without a record has no page to raise. The top star is ruled out first, so that
    // GetStar() is asked only for a star that can still be raised.
    return record && !rules.IsMaxStar(record->Star) && record->DebrisNumber >= rules.GetStar(record->Star).BreakExpend;
}

void PressInWorkshop(Walker& me, const std::string& part) { me.Press("Panel_Create_Challenge/" + part); }

/// Of its strongest monster.
int HighestLevelIn(const LevelInfo& level) {
    // A level without monsters counts as 0.
    int highest = 0;
    for (const LevelText::Unit& unit : LevelText::Read(level.data).Units) highest = std::max(highest, unit.Level);
    return highest;
}

/// The row of the hardest level whose monsters are not above his own; without one, of the easiest.
int RowThatFitsHim(const std::vector<LevelInfo>& levels) {
    // False sorts before true, so levels within his reach win, and then the smallest distance. At
    // level 10, rows of 7, 9 and 12 rank as (false, 3), (false, 1) and (true, 2), and he takes the
    // 9.
    const auto rank = [](const LevelInfo& level) {
        const int above = HighestLevelIn(level) - Player().PlayerLevel;
        return std::pair(above > 0, std::abs(above));
    };
    return static_cast<int>(std::ranges::min_element(levels, {}, rank) - levels.begin());
}

/// From the choice of pets to the result's window.
void FightInWorkshop(Walker& me) {
    me.TryPress("Panel_SelectBattlePet/List_Pet/0");
    me.Press("Panel_SelectBattlePet/Btn_Start");
    me.FightToTheResult();
}

// Builds a small level, saves it, beats it himself and releases it. The order is fixed: the
// release button is on the window that follows his own victory.
void PublishALevel(Walker& me) {
    PressInWorkshop(me, "Btn_Editor");
    me.Hand.Type("Panel_CreateLevel/Text_Find", "Three guards");
    me.Press("Panel_CreateLevel/Btn_Confirm");
    // The first three entries of List_Monster go to one grid point each.
    for (int piece = 0; const GridPoint point : {GridPoint{3, 13}, {7, 15}, {9, 11}}) {
        PressInWorkshop(me, fmt::format("List_Monster/{}", piece++));
        const Vec3 place = MapServices::Instance().GetPos(point);
        // The drag starts at the world's origin and ends at the grid point, both turned into
        // screen places. Btn_OK then confirms the piece before the next one is taken.
        me.Hand.Drag(UiKitHelper::ToScreenPos(Vec3(0)), UiKitHelper::ToScreenPos(place));
        PressInWorkshop(me, "Com_Board/Btn_OK");
    }
    PressInWorkshop(me, "Btn_Save");
    PressInWorkshop(me, "Btn_Challenge");
    FightInWorkshop(me);
    me.Press("Panel_EditorSelfWin/Btn_Release");
    me.PressForGain("Panel_DialogTips/Btn_OK");
    me.Hand.UntilShown("Panel_Create_Challenge/List_Rank");
    // Noted only after the list is back, so a release that got stuck is not booked.
    me.Diary.Modes.insert("publishing");
}
} // namespace

void MeetFriends(Walker& me) {
    if (!Walker::HasFunction(FriendsFunction) || !me.Diary.Begins("friends")) return;
    constexpr int asksADay = 3;
    const FriendServices& friends = FriendServices::Instance();
    me.Enter(TownHouse::Friends);
    me.Hand.UntilShown("Panel_Friends");
    // Looks for new friends only while he has fewer than the presents he can still give.
    if (std::ssize(friends.FriendDatas) < friends.LeftPresentCount) {
        me.Press("Panel_Friends/Btn_Blue");
        // Asks the first three at most, or fewer if the list is shorter. A row whose button cannot
        // be pressed still counts as one of them.
        for (int row = 0; row < std::min(asksADay, me.CountOf("Panel_Friends/List_RoleDatas")); ++row)
            me.TryPress(fmt::format("Panel_Friends/List_RoleDatas/{}/Btn_Green", row));
        me.Press("Panel_Friends/Btn_Blue");
    }
    for (const char* button : {"Btn_Yellow", "List_Type/1", "Btn_Green"}) // gives to all, and takes from all
        me.Press(std::string("Panel_Friends/") + button);
}

void LikeTheBest(Walker& me) {
    if (!Walker::HasFunction(RankingsFunction) || !me.Diary.Begins("likes")) return;
    me.OpenFromTown("LeftMenu/Btn_Ranking");
    for (int board = 0; board < me.CountOf("Panel_Ranking/List_Page"); ++board) {
        // A board that cannot be opened is passed over, or the like would go to the one shown
        // before.
        if (!me.TryPress(fmt::format("Panel_Ranking/List_Page/{}", board))) continue;
        me.PressWhileItPays("Panel_Ranking/Com_Top1/Btn_Zan");
    }
}

// Raises one page for bosses and one for attendants, if there is one. The diary is asked only
// before the loop, so the first page does not keep him from the second.
void ReadMonsterBook(Walker& me) {
    if (!Walker::HasFunction(BookFunction) || me.Diary.Modes.contains("book")) return;
    for (const MonsterCharType kind : {MonsterCharType::Boss, MonsterCharType::Attend}) {
        const auto& pages = MonsterChartServices::Instance().GetMonsterChart(kind);
        const auto page = std::ranges::find_if(pages, [](auto* row) { return CanRaisePage(*row); });
        // He walks to the library only for a page that can be raised.
        if (page == pages.end()) continue;
        me.Enter(TownHouse::Library);
        me.Press(fmt::format("Panel_MonsterChart/ListMenus/{}", static_cast<int>(kind)));
        // The place in the chart is also the row on the screen.
        me.Press(fmt::format("Panel_MonsterChart/ListContent/{}", page - pages.begin()));
        // The record is fetched again after the presses and compared by its star, so a break that
        // changes nothing ends in an error and not in a false entry.
        const int stars = Player().GetMonsterChartData((*page)->Id)->Star;
        me.Press("Panel_MonsterPreview/Btn_Break");
        me.TryPress("Panel_MonsterPreview/Btn_UpGrade");
        if (Player().GetMonsterChartData((*page)->Id)->Star == stars) throw Error("a page gains no star");
        me.Diary.Modes.insert("book");
    }
}

void PlayTurret(Walker& me) {
    if (!MiniGameService::Instance().HaveHint() || me.Diary.Modes.contains("turret")) return;
    if (!me.Enter(TownHouse::Games)) return;
    // Booked before the first level, so a game that breaks off is not begun again on the same day.
    me.Diary.Modes.insert("turret");
    me.Press("Panel_MiniGame/Btn_Start");
    const double began = Time::Now();
    int levels = 0;
    const auto playLevel = [&] {
        // Each level starts with a new look at the panel and 1.5 s for it to settle before the
        // cubes are read.
        me.Hand.UntilShown("Panel_ShootBall");
        me.Hand.Advance(1.5f);
        ++levels;
        // A careful player aims past the obstacle. The other one fires at any cube by chance and
        // so reports a shot each time. PlayLevel() calls him only while a cube is left, so the
        // roll has something to choose from.
        return me.IsCareful ? Gunner::PlayLevel(me.Hand) : Gunner::PlayLevel(me.Hand, [&](Hand& hand) {
            const std::vector<Vec3> cubes = Gunner::Cubes();
            return Gunner::TapWorld(hand, cubes[me.Roll(std::ssize(cubes))]), true;
        });
    };
    bool isWon = playLevel();
    // Goes from level to level while he wins and the button for the next can be pressed. The old
    // result must be gone first, or it would be taken for that of the new level.
    for (; isWon && me.TryPress("Panel_SettleShootBall/Btn_Func"); isWon = playLevel())
        me.Hand.UntilGone("Panel_SettleShootBall");
    // The whole visit is booked as one battle with its levels as rounds. It counts as lost if the
    // last level was.
    me.Diary.Battles.push_back({.IsWon = isWon, .Rounds = levels, .Seconds = Time::Now() - began});
    me.Press("Panel_SettleShootBall/Btn_Close");
    me.Hand.UntilShown("Panel_Home");
}

void VisitWorkshop(Walker& me) {
    constexpr int gemsToPublish = 100;
    if (!Walker::HasFunction(WorkshopFunction) || !me.Diary.Begins("workshop")) return;
    const CreationServer& levels = CreationServer::Instance();
    me.Enter(ActivityType::Create);
    // The row is worked out after the list is on screen, as it comes from the missions and is then
    // pressed in that list.
    me.Hand.UntilShown("Panel_Create_Challenge/List_Rank");
    PressInWorkshop(me, fmt::format("List_Rank/{}", RowThatFitsHim(levels.newMissions)));
    me.TryPress("Panel_Create_Challenge/Btn_Zan");
    PressInWorkshop(me, "Com_LevelInfo/Btn_Start");
    FightInWorkshop(me);
    me.Press("Panel_EditorSettle/Btn_Close");
    me.Hand.UntilShown("Panel_Create_Challenge/List_Rank");
    // Publishes only if he has no level of his own yet and holds 100 gems.
    if (levels.selfMissions.empty() && Player().HaveItemNum(GoodsId::Gem, gemsToPublish)) PublishALevel(me);
    PressInWorkshop(me, "Btn_Back");
}

} // namespace Morvell::Errands
