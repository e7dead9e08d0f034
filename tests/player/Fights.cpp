// Errands that spend energy and tries: the chapters and the hall.

#include "game/activities/hall/ActivityServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ArenaRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/shop/ShopServices.h"
#include "tests/player/Errands.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell::Errands {

namespace {
constexpr int SweepFunction = 27, FightEnergy = 5;

bool HasEnergy() { return Player().HaveItemNum(GoodsId::Energy, FightEnergy); }
int NewestChapter() { return Player().UnlockMaxChapterIndex; }

// The map's buttons count from 0 and chapters from 1, so chapter 3 is Btn_2.
void OpenChapterWindow(Walker& me, int chapterIndex) {
    me.GoTo(Tab::Map);
    if (const std::string isle = fmt::format("Panel_Map/Btn_{}", chapterIndex - 1); !me.TryPress(isle)) {
        constexpr Vec2 middle{375, 800}; // it has come to rest under one of the bars
        // A button above the middle is pulled down by 300, one below it is pushed up, so that it
        // comes out from under the bar.
        const bool isAbove = me.Hand.Find(isle)->LocalToRoot(Vec2(0)).y < middle.y;
        me.Hand.Drag(middle, middle + Vec2(0, isAbove ? 300 : -300));
        me.Hand.Advance(1);
        me.Press(isle);
    }
    me.Hand.UntilShown("Panel_Chapter/ListBtn/0");
}

bool CanPayFor(const ActivityDataBase& activity) {
    return Player().HaveItemNum(GoodsId::Energy, activity.Config->NeedSP);
}

/// Goes there, unless it is closed, he has played it today, or he has no try left.
bool StartActivity(Walker& me, ActivityType type, const std::string& name) {
    const ActivityDataBase& activity = ActivityServices::Instance().GetActivity(type);
    // Asked before he sets out, so that a mode already in the diary costs no walk.
    if (me.Diary.Modes.contains(name) || !CanPayFor(activity)) return false;
    // The tower is not held to a number of tries; ClimbTower() and SweepTower() go by torches
    // instead.
    if (type != ActivityType::Pagoda && activity.HaveJoinCount() <= 0) return false;
    // The order matters: the diary is asked only once he is inside, so a closed mode is not begun
    // there.
    return me.Enter(type) && me.Diary.Begins(name);
}

// Takes the first card offered, if there is one. Where it has no Btn_Select to press, it has to
// replace a skill he owns. Called before and after a fight, as the choice may be open at either
// time.
void PickTowerSkill(Walker& me) {
    const std::string card = "Panel_PagodaSkillSelect/List_SelectSkills/0";
    me.Hand.Advance(1);
    if (!me.TryPress(card) || me.TryPress(card + "/Btn_Select")) return;
    me.Press(card + "/Btn_Replace");
    // Tries his own skills from slot 0 upwards until one brings up the dialog for the replacement.
    for (int slot = 0; !me.Hand.Find("Panel_DialogSkillReplace"); ++slot)
        me.Press(fmt::format("Panel_PagodaSkillSelect/List_Skills/{}", slot));
    me.Press("Panel_DialogSkillReplace/Btn_OK");
}

void SweepFloors(Walker& me) {
    // Floors already passed have to be reset first, which asks for his consent; from floor 0 he
    // can sweep at once.
    if (PagodaServices::Instance().PassPagodaIndex > 0) {
        me.Press("Panel_Pagoda/Btn_Reset");
        me.Agree();
    }
    me.Press("Panel_Pagoda/Btn_Sweep");
    me.Press("Panel_ClearanceSkillSelect/Btn_Enter");
    me.PressForGain("Panel_PopWindow/Btn_OK");
    me.Press("Panel_SettlePagoda/Btn_Close");
}

void ClaimRankGrades(Walker& me) {
    if (!Player().GetRankGradeAwardState()) return;
    me.Press("Panel_RankRoom/Btn_RankGradAward");
    // Not each row need have a reward to get, so a failed press is passed over.
    for (int row = 0; row < me.CountOf("Panel_RankGrade/ListContent"); ++row)
        me.TryPress(fmt::format("Panel_RankGrade/ListContent/{}/Btn_RankGet", row));
    me.Press("Panel_RankGrade/Btn_Close");
}
} // namespace

bool PlayChapter(Walker& me, int chapterIndex) {
    OpenChapterWindow(me, chapterIndex);
    // The last button of the list starts the fight: with three buttons it is number 2. Sweep()
    // uses number 0.
    me.Press(fmt::format("Panel_Chapter/ListBtn/{}", me.CountOf("Panel_Chapter/ListBtn") - 1));
    return me.Fight();
}

// Fights the newest chapter again and again until energy runs out, two fights are lost in all, or
// a victory opens no further chapter. A victory in between does not wipe out a defeat.
void PushOn(Walker& me) {
    for (int defeats = 0; defeats < 2 && HasEnergy();) {
        const int chapter = NewestChapter();
        if (!BattleServices::Instance().GetChapterConfig(chapter)) return;
        if (!PlayChapter(me, chapter)) ++defeats;
        else if (NewestChapter() == chapter) return; // it was the last one
        OpenChapterBoxes(me);
        if (me.IsCareful) ImproveGear(me);
    }
}

void Sweep(Walker& me) {
    if (!Walker::HasFunction(SweepFunction)) return;
    // The newest chapter is not yet won, so he sweeps the one before it: with 4 as the newest,
    // chapter 3.
    OpenChapterWindow(me, NewestChapter() - 1);
    // A careful player goes on without energy for as long as more can be bought.
    while (HasEnergy() || (me.IsCareful && ShopServices::Instance().HaveBuyEnergyCount(true) > 0)) {
        // Taken before the press, since the gain may be booked while the presses run. Only if the
        // count is still the same afterwards does he wait for it.
        const int before = me.Diary.Changes();
        me.Press("Panel_Chapter/ListBtn/0");
        // Without enough energy the button opens this window instead. The round then gains energy
        // and the next one sweeps.
        if (Walker::IsOpen(UiEnum::Panel_BuyEnergy)) {
            me.Press("Panel_BuyEnergy/ListContent/Btn_AD");
            me.Press("Panel_BuyEnergy/Btn_Close");
        } else {
            ++me.Diary.Sweeps;
        }
        if (me.Diary.Changes() == before) me.AwaitGain("a sweep", before); // a busy machine answers late
    }
}

void PlayHallBattle(Walker& me, ActivityType type, const std::string& name) {
    if (!StartActivity(me, type, name)) return;
    me.Fight();
    if (type != ActivityType::Challenge) return;
    // The boxes hang on the mode's entry in the hall, so he has to be back there before he counts
    // them.
    me.GoTo(Tab::Hall);
    const std::string entry = Walker::EntryOf(type);
    for (int box = 0; box < me.CountOf(entry + "/ListAward"); ++box)
        if (ActivityServices::Instance().GetBoxAwardState_Challenge(box) == BoxStateType::CanGet)
            me.Press(fmt::format("{}/ListAward/{}/Btn_AwardBox", entry, box));
}

void PlayHallBattles(Walker& me) {
    using enum ActivityType;
    for (const auto& [type, name] : {std::pair(Challenge, "challenge"), {Reel, "reel"}, {Cavern, "cavern"}})
        PlayHallBattle(me, type, name);
}

void ClimbTower(Walker& me) {
    if (!StartActivity(me, ActivityType::Pagoda, "tower")) return;
    const PagodaServices& tower = PagodaServices::Instance();
    // One torch is needed for each fight, and the first defeat ends the climb.
    for (bool isWon = true; isWon && Player().HaveItemNum(GoodsId::Torch, 1);) {
        // The list shows the highest floor on top. Of 10 floors with 3 passed, the next is row 6;
        // with 10 passed the row is -1 and the tower is done.
        const auto row = std::ssize(tower.GetViewShowPagodas()) - 1 - tower.PassPagodaIndex;
        if (row < 0) break;
        PickTowerSkill(me);
        me.Press(fmt::format("Panel_Pagoda/List/{}/List_Monsters/0", row));
        me.Press(fmt::format("Panel_Pagoda/List/{}/Btn_Enter", row));
        isWon = me.Fight();
        PickTowerSkill(me);
    }
}

// Does not go through StartActivity(), so it can follow a climb on the same day and needs no
// energy.
void SweepTower(Walker& me) {
    const auto canSweep = [&] {
        return PagodaServices::Instance().IsSweepOpen() && Player().HaveItemNum(GoodsId::Torch, 1);
    };
    if (!canSweep() || !me.Enter(ActivityType::Pagoda)) return;
    me.Diary.Modes.insert("tower-sweep");
    while (canSweep()) SweepFloors(me);
}

void PlayRanked(Walker& me) {
    constexpr int ticketsForALongDay = 3; // they count only when the day's tries are used up
    if (!StartActivity(me, ActivityType::Rank, "ranked")) return;
    const ActivityDataBase& ranked = ActivityServices::Instance().GetActivity(ActivityType::Rank);
    // Settled before the first fight, which may itself use up a ticket. With 3 tickets he plays
    // until none is left; with 2 he plays once and saves them.
    const bool isLongDay = ranked.PropNumber() >= ticketsForALongDay;
    ClaimRankGrades(me);
    do {
        // A fight may end outside the room, and the start button is found only there.
        if (!Walker::IsOpen(UiEnum::Panel_RankRoom)) me.Enter(ActivityType::Rank);
        me.Press("Panel_RankRoom/Btn_Start");
        me.Fight();
    } while (isLongDay && ranked.PropNumber() > 0 && CanPayFor(ranked));
}

void PlayArena(Walker& me) {
    if (!StartActivity(me, ActivityType::ElementArena, "arena")) return;
    me.Press("Panel_ElementArena/Btn_Start");
    if (!me.Hand.Find("Panel_ElementArenaPetConfig/List_PetSolt/0/Btn_Equip"))
        me.TryPress("Panel_ElementArenaPetConfig/List_Pet/0");
    me.Press("Panel_ElementArenaPetConfig/Btn_Start");
    me.Fight();
}

void SweepArena(Walker& me) {
    // Comes after PlayArena(): without the arena in the diary there is no sweep.
    if (!me.Diary.Modes.contains("arena")) return;
    const ElementArenaServices& arena = ElementArenaServices::Instance();
    const ActivityDataBase& tries = ActivityServices::Instance().GetActivity(ActivityType::ElementArena);
    const auto canSweep = [&] {
        // The week's count must have reached its limit. After that a free try or one of the
        // season's items pays, but energy is needed in both cases.
        return arena.ElementWeekCount >= arena.ElementLimitCount && CanPayFor(tries) &&
               (tries.HaveJoinCount() > 0 || Player().HaveItemNum(arena.CurSeasonConfig->UseItem, 1));
    };
    if (canSweep()) me.Enter(ActivityType::ElementArena);
    while (canSweep()) {
        me.Press("Panel_ElementArena/Btn_Sweap");
        me.PressForGain("Panel_DialogTips/Btn_OK");
    }
}

} // namespace Morvell::Errands
