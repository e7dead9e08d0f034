// Errands in the house of the war souls.

#include "game/app/account/PlayerDataServices.h"
#include "game/config/ConfigService.h"
#include "game/config/WarSoulRules.h"
#include "game/config/rows/BoxRows.h"
#include "game/config/rows/WarSoulRows.h"
#include "game/pets/souls/WarSoulServices.h"
#include "tests/player/Errands.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell::Errands {

namespace {
WarSoulServices& Souls() { return WarSoulServices::Instance(); }

// Level 0 stands for a soul that he has not woken yet; sorting, waking and placing all rely on it.
int LevelOfSoul(int id) {
    const WarSoul* soul = Souls().GetWarSoul(id);
    return soul ? soul->WarSoulWebData.level : 0;
}

/// As the window lists them: those of which he has anything, the highest first.
std::vector<const WarSpiritConfig*> ListedSouls() {
    auto souls = ConfigService::GetAll<WarSpiritConfig>();
    // Drops a soul only if it is neither woken nor has a single fragment.
    std::erase_if(souls, [](auto* row) { return !LevelOfSoul(row->Id) && !Player().HaveItemNum(row->GradeItem, 1); });
    std::ranges::stable_sort(souls, std::greater(), [](auto* row) { return LevelOfSoul(row->Id); });
    return souls;
}

// The cell is looked up at each call, because raising a soul can change the order. The soul must
// be among the listed ones.
void OpenSoul(Walker& me, const WarSpiritConfig* soul) {
    const auto listed = ListedSouls();
    me.Press(fmt::format("Panel_WarSoulGroup/List_MyList/{}", std::ranges::find(listed, soul) - listed.begin()));
}

void ReadTheStars(Walker& me) {
    me.Press("Panel_WarSoul/List_Type/0");
    // Takes ten at once while he can, then single ones: enough for 23 makes two tens and three
    // singles.
    while (Souls().CanAstrology(1)) {
        me.Hand.Tap(Souls().CanAstrology(10) ? "Panel_Astrology/Btn_Tentimes" : "Panel_Astrology/Btn_Once");
        me.Press("Panel_GetAward/Btn_Skip");
        me.Press("Panel_GetAward/Btn_Back");
    }
    const WarSpiritInfo& info = Souls().WarSoulInfo;
    for (int row = 0; const auto* blessing : ConfigService::GetAll<ShopWarBlessingConfig>()) {
        // The row is counted here, ahead of the `continue`, so that skipped blessings keep their
        // places in the list.
        const std::string button = fmt::format("Panel_WarSoulBoxDetail/List_Blessings/{}/Btn_Func", row++);
        // Passes over blessings up to the last one claimed and those that need more readings than
        // he has made.
        if (blessing->Id <= info.astrologyAward || blessing->DrawTime > info.astrologyCount) continue;
        me.Press("Panel_Astrology/Btn_Blessing");
        me.PressForGain(button);
        me.Press("Panel_WarSoulBoxDetail/Btn_Close");
    }
}

void RaiseShrine(Walker& me) {
    me.Press("Panel_WarSoul/List_Type/2");
    // Levels are tried again after the grade, in case the new grade lets the shrine rise further.
    for (const char* button : {"Btn_LevelUp", "Btn_GradeUp", "Btn_LevelUp"})
        me.PressWhileItPays(std::string("Panel_Shrine/") + button);
}

void WakeAndRaiseSouls(Walker& me) {
    for (const WarSpiritConfig* soul : ListedSouls()) {
        // Reads level and fragments afresh at each call, so one loop can wake a soul and then
        // raise it until the fragments or the levels run out.
        const auto canRise = [&] {
            const int level = LevelOfSoul(soul->Id);
            return WarSoulRules::HasNextLevel(*soul, level) &&
                   Player().HaveItemNum(soul->GradeItem, WarSoulServices::FragmentsNeeded(*soul, level));
        };
        if (!canRise()) continue;
        OpenSoul(me, soul);
        while (canRise())
            me.PressForGain(LevelOfSoul(soul->Id) ? "Panel_WarSoulData/Btn_QuickUp" : "Panel_WarSoulData/Btn_UnLock");
        me.Press("Panel_WarSoulData/Btn_Close");
    }
}

/// The highest ones. The other kinds of battle borrow this line-up.
void PlaceSouls(Walker& me) {
    const auto lineUp = [] { return Souls().LineUp(WarSoulGroupType::Normal); };
    for (const WarSpiritConfig* soul : ListedSouls()) {
        std::vector<int> places = lineUp();
        // Cuts or fills the line-up to the places that the shrine's grade opens; added places hold
        // id 0.
        places.resize(std::min(Souls().ShrineGrade(), WarSoulRules::Places));
        const auto weakest = std::ranges::min_element(places, {}, LevelOfSoul);
        // The soul must be strictly higher than the weakest one placed, or equals would push each
        // other out. With levels 5, 3 and 0 in place, a soul of level 4 takes the third.
        if (std::ranges::count(places, soul->Id) > 0 || LevelOfSoul(soul->Id) <= LevelOfSoul(*weakest)) continue;
        OpenSoul(me, soul);
        me.Press("Panel_WarSoulData/Btn_Equip");
        me.Press(fmt::format("Panel_WarSoulConfigure/List_Selects/{}", weakest - places.begin()));
        // The next round reads the line-up again, so the change must have arrived by then.
        me.Hand.Until("the soul in its place", [&] { return std::ranges::count(lineUp(), soul->Id) > 0; });
    }
}
} // namespace

void ImproveSouls(Walker& me) {
    if (!Souls().IsFuncOpen() || !me.Enter(TownHouse::WarSouls)) return;
    ReadTheStars(me);
    // The shrine comes before the placing because its grade sets the number of places, and souls
    // are raised first so that their new levels decide who gets one.
    RaiseShrine(me);
    me.Press("Panel_WarSoul/List_Type/1");
    WakeAndRaiseSouls(me);
    PlaceSouls(me);
}

} // namespace Morvell::Errands
