// Errands that spend energy and tries: the chapters and the hall.

#include "game/activities/hall/ActivityServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/shop/ShopServices.h"
#include "tests/player/Errands.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell::Errands {

namespace {
constexpr int HallFunction = 11, SweepFunction = 27, FightEnergy = 5;

bool HasEnergy() { return Player().HaveItemNum(GoodsId::Energy, FightEnergy); }
int NewestChapter() { return Player().UnlockMaxChapterIndex; }

void OpenChapterWindow(Walker& me, int chapterIndex) {
    me.GoTo(Tab::Map);
    me.Press(fmt::format("Panel_Map/Btn_{}", chapterIndex - 1));
    me.Hand.UntilShown("Panel_Chapter/ListBtn/0");
}

/// Presses an activity's start, and gives the path of its entry; empty when it is closed or has no try left.
std::string StartActivity(Walker& me, ActivityType type) {
    const ActivityDataBase& activity = ActivityServices::Instance().GetActivity(type);
    if (!Walker::HasFunction(HallFunction) || !activity.ActivityCanUse()) return "";
    if (type != ActivityType::Pagoda && activity.HaveJoinCount() <= 0) return "";
    if (!Player().HaveItemNum(GoodsId::Energy, activity.Config->NeedSP)) return "";
    me.GoTo(Tab::Hall);
    const auto listed = ActivityServices::Instance().GetAllActivitys();
    const auto place = std::ranges::find(listed, &activity) - listed.begin();
    const std::string entry = fmt::format("Panel_Activity/List_Activity/{}", place);
    if (type == ActivityType::Challenge && Player().SelectChallenge != 0) me.Press(entry + "/Com_Card0");
    me.Press(entry + "/Btn_Start");
    me.Agree();
    return entry;
}

void PickTowerSkill(Walker& me) {
    const std::string card = "Panel_PagodaSkillSelect/List_SelectSkills/0";
    me.Hand.Advance(1);
    if (!me.TryPress(card) || me.TryPress(card + "/Btn_Select")) return;
    me.Press(card + "/Btn_Replace");
    for (int slot = 0; !me.Hand.Find("Panel_DialogSkillReplace"); ++slot)
        me.Press(fmt::format("Panel_PagodaSkillSelect/List_Skills/{}", slot));
    me.Press("Panel_DialogSkillReplace/Btn_OK");
}
} // namespace

void PushOn(Walker& me) {
    for (int defeats = 0; defeats < 2 && HasEnergy();) {
        const int chapter = NewestChapter();
        if (!BattleServices::Instance().GetChapterConfig(chapter)) return;
        OpenChapterWindow(me, chapter);
        me.Press(fmt::format("Panel_Chapter/ListBtn/{}", me.CountOf("Panel_Chapter/ListBtn") - 1));
        if (!me.Fight()) ++defeats;
        else if (NewestChapter() == chapter) return; // it was the last one
        OpenChapterBoxes(me);
        if (me.IsCareful) ImproveGear(me);
    }
}

void Sweep(Walker& me) {
    if (!Walker::HasFunction(SweepFunction)) return;
    OpenChapterWindow(me, NewestChapter() - 1);
    while (HasEnergy() || (me.IsCareful && ShopServices::Instance().HaveBuyEnergyCount(true) > 0)) {
        const int before = me.Diary.Changes();
        me.Press("Panel_Chapter/ListBtn/0");
        if (Walker::IsOpen(UiEnum::Panel_BuyEnergy)) {
            me.Press("Panel_BuyEnergy/ListContent/Btn_AD");
            me.Press("Panel_BuyEnergy/Btn_Close");
        } else {
            ++me.Diary.Sweeps;
        }
        if (me.Diary.Changes() == before) throw Error("a sweep brings nothing");
    }
}

void PlayHallBattles(Walker& me) {
    using enum ActivityType;
    for (const auto& [type, name] : {std::pair(Challenge, "challenge"), {Reel, "reel"}, {Cavern, "cavern"}}) {
        const std::string entry = StartActivity(me, type);
        if (entry.empty()) continue;
        me.Fight();
        me.Diary.Modes.insert(name);
        if (type != Challenge) continue;
        me.GoTo(Tab::Hall);
        for (int box = 0; box < me.CountOf(entry + "/ListAward"); ++box)
            if (ActivityServices::Instance().GetBoxAwardState_Challenge(box) == BoxStateType::CanGet)
                me.Press(fmt::format("{}/ListAward/{}/Btn_AwardBox", entry, box));
    }
}

void ClimbTower(Walker& me) {
    if (StartActivity(me, ActivityType::Pagoda).empty()) return;
    const PagodaServices& tower = PagodaServices::Instance();
    for (bool isWon = true; isWon && Player().HaveItemNum(GoodsId::Torch, 1);) {
        const auto row = std::ssize(tower.GetViewShowPagodas()) - 1 - tower.PassPagodaIndex;
        if (row < 0) return;
        PickTowerSkill(me);
        me.Press(fmt::format("Panel_Pagoda/List/{}/List_Monsters/0", row));
        me.Press(fmt::format("Panel_Pagoda/List/{}/Btn_Enter", row));
        isWon = me.Fight();
        me.Diary.Modes.insert("tower");
        PickTowerSkill(me);
    }
}

void PlaySeasons(Walker& me) {
    if (!StartActivity(me, ActivityType::Rank).empty()) {
        me.Hand.Advance(1);
        me.TryPress("Panel_RankGradeAward/Btn_OK");
        me.Press("Panel_RankRoom/Btn_Start");
        me.Fight();
        me.Diary.Modes.insert("ranked");
    }
    if (!StartActivity(me, ActivityType::ElementArena).empty()) {
        me.Hand.Advance(1);
        me.TryPress("Panel_DialogTips/Btn_Close");
        me.Press("Panel_ElementArena/Btn_Start");
        if (!me.Hand.Find("Panel_ElementArenaPetConfig/List_PetSolt/0/Btn_Equip"))
            me.TryPress("Panel_ElementArenaPetConfig/List_Pet/0");
        me.Press("Panel_ElementArenaPetConfig/Btn_Start");
        me.Fight();
        me.Diary.Modes.insert("arena");
    }
}

} // namespace Morvell::Errands
