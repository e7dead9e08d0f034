// Errands that make him stronger.

#include "game/activities/jigsaw/FragmentCollectServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/TalentRows.h"
#include "game/equipment/EquipServices.h"
#include "game/equipment/skins/SkinServices.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/pets/talents/TalentServices.h"
#include "game/ui/BaseUi.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/Btn_AdvEquip.h"
#include "tests/player/Errands.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell::Errands {

namespace {
// The first id gates the whole of ImproveGear, the second just LevelGear, so he may merge and wear
// gear before he can level it.
constexpr int GearFunction = 3, GearLevelsFunction = 4;

/// The list begins with what can be merged. Once that is chosen, it begins with the pieces that fit, among which the
/// chosen one stands, and then the kinds of stones. Each stone takes a press; one more puts a kind back that is used up.
void ChooseMerge(Walker& me, const std::string& window) {
    constexpr int open = 0, mostChosen = 3;
    const std::string list = window + "/List_Equipment";
    me.Press(list + "/0");
    // The count is read on each pass, for presses may change the list. With two cells the loop
    // ends after cell 1, with ten after cell 2.
    for (int cell = 0; cell < std::min(mostChosen, me.CountOf(list)); ++cell) {
        const std::string path = fmt::format("{}/{}", list, cell);
        const auto& thing = UiKitHelper::GetUiListChild<Btn_AdvEquip>(me.Hand.Find(path));
        if (thing.GetCom_State() != open) continue;
        me.Press(path);
        const bool hasAnother = thing.ItemConfig && Player().GetItemNum(thing.ItemConfig->Id) > 1;
        // A second press needs a spare and a merge button still gray after the first. With one
        // stone he presses once; with two, again if the merge is not ready.
        if (hasAnother && me.Hand.Find(window + "/Btn_QuickAdvance")->IsGrayed()) me.Press(path);
    }
}

/// In the merging window of gear or of pets.
template <class CanMerge, class CanMergeAll>
void Merge(Walker& me, const std::string& window, CanMerge canMerge, CanMergeAll canMergeAll) {
    // Asked anew before each merge, because a merge uses things up and may yield something that
    // can be merged in turn.
    while (canMerge()) {
        // Read before the presses, since Press recounts his belongings: a later number could
        // already hold the gain, and AwaitGain would wait for another.
        const int before = me.Diary.Changes();
        if (!canMergeAll()) ChooseMerge(me, window);
        me.Press(window + "/Btn_QuickAdvance");
        me.Agree();
        me.AwaitGain("the merge", before);
    }
    me.Press(window + "/Btn_Close");
}

/// A piece is judged by what it gives at its first level, for levels can be taken back and spent again.
void WearBest(Walker& me, EquipPart part) {
    EquipServices& gear = EquipServices::Instance();
    const auto worth = [](const EquipPtr& piece) { return piece ? piece->PropertityAt(1).Value : 0; };
    // The place in this sorted list becomes the cell number below, so the sorting has to match the
    // order on screen.
    const auto bag = [&] {
        EquipServices::Pieces pieces;
        gear.GetAllEquipOutEquipped(pieces);
        EquipServices::EquipSort(pieces);
        return pieces;
    };
    const EquipPtr worn = gear.HaveEquipped(part);
    EquipPtr best = worn;
    // With 10 worn and 10, 12 and 12 in the bag, the first 12 wins; an equal piece is not worth a
    // change.
    for (const EquipPtr& piece : bag())
        if (piece->Config->Part == part && worth(piece) > worth(best)) best = piece;
    if (best == worn) return;
    if (worn && worn->Level() > 1 && me.IsCareful) {
        me.Press(fmt::format("Panel_Equip/List_CurEquip/{}", static_cast<int>(part)));
        me.Press("Panel_EquipData/Btn_Resolve");
        me.Press("Panel_EquipReduction/Btn_OK");
        me.BackToMain();
    }
    // Listed again, because taking levels back may have changed the bag since the search, and an
    // old place could open another piece.
    const EquipServices::Pieces listed = bag();
    me.Press(fmt::format("Panel_Equip/List_Equipment/{}", std::ranges::find(listed, best) - listed.begin()));
    me.Press("Panel_EquipData/Btn_Unload");
    me.Hand.UntilGone("Panel_EquipData");
}

/// The lowest first, a few levels at a time; what gives attack may lead.
void LevelGear(Walker& me) {
    constexpr int levelsAtATime = 3, leadOfAttack = 5;
    const auto rank = [](const EquipPtr& piece) {
        // An attack piece at level 8 ranks 3 and goes before another at level 4. At level 9 both
        // rank 4, and the first in the list is taken.
        return piece->Level() - (piece->PropertityValue.Type == PropertityType::ATK ? leadOfAttack : 0);
    };
    while (true) {
        EquipServices::Pieces worn = EquipServices::Instance().GetMyEquipeds();
        std::erase_if(worn, [](const EquipPtr& piece) { return !EquipServices::CanUpGrade(*piece); });
        if (worn.empty()) return;
        const EquipPtr piece = std::ranges::min(worn, {}, rank);
        const int before = piece->Level();
        me.Press(fmt::format("Panel_Equip/List_CurEquip/{}", static_cast<int>(piece->Config->Part)));
        for (int i = 0; i < levelsAtATime && EquipServices::CanUpGrade(*piece); ++i)
            me.Press("Panel_EquipData/Btn_UpLevel");
        me.Press("Panel_EquipData/Btn_Close");
        // Presses without effect would leave the same piece chosen, and the loop would not end.
        if (piece->Level() == before) throw Error("a piece gains no level");
    }
}

/// Puts the first pet that is better than the line-up's weakest in its place; false when there is none.
bool PlacePet(Walker& me) {
    PetServices& pets = PetServices::Instance();
    // An empty slot holds 0 and ranks -1: with qualities 3, empty and 2, the middle slot is filled
    // first.
    const auto quality = [&](std::int64_t identify) { return identify ? pets.GetPet(identify)->Quality() : -1; };
    PetList bag = pets.GetSortPets(false);
    PetServices::PetSort(bag);
    for (int cell = 0; cell < std::ssize(bag); ++cell) {
        // A pet that already serves settles the slot, so its double can replace it but not stand
        // beside it.
        int slot = pets.FindEquipedSamePetIndex(*bag[cell]);
        if (slot < 0) slot = std::ranges::min_element(pets.CurUsePetList, {}, quality) - pets.CurUsePetList.begin();
        if (bag[cell]->Quality() <= quality(pets.CurUsePetList[slot])) continue;
        // A copy, to compare with after the presses. If they changed nothing the answer is false,
        // which ends the loop in ImprovePets.
        const auto before = pets.CurUsePetList;
        me.Press(fmt::format("Panel_Pet/Com_MyEquipments/List_Equipment/{}", cell));
        me.Press("Panel_PetData/Btn_TakeOn");
        if (me.Hand.Find("Panel_PetConfigure")) me.Press(fmt::format("Panel_PetConfigure/List_Selects/{}", slot));
        return pets.CurUsePetList != before;
    }
    return false;
}
} // namespace

void ImproveGear(Walker& me) {
    if (!Walker::HasFunction(GearFunction)) return;
    EquipServices& gear = EquipServices::Instance();
    // The comma puts the refresh first; without it the check after a merge would go by the list
    // from before.
    const auto canMerge = [&] { return gear.ReflushAllCanAdvanceEquipments(), gear.CheckEquipCanAdvance(); };
    me.GoTo(Tab::Gear);
    if (canMerge()) {
        me.Press("Panel_Equip/Btn_Advance");
        Merge(me, "Panel_EquipAdvance", canMerge, [&] { return gear.CheckEquipCanQueckAdvance(); });
    }
    // Worn after merging, so that merged pieces compete, and before levelling, so that levels go
    // to what he keeps on.
    for (const auto& [part, slot] : gear.EquipGear) WearBest(me, part);
    if (Walker::HasFunction(GearLevelsFunction)) LevelGear(me);
}

void ImprovePets(Walker& me) {
    PetServices& pets = PetServices::Instance();
    if (pets.AllPetList.empty() || !me.Enter(TownHouse::Pets)) return;
    const auto canMerge = [&] { return pets.ReflushAllCanAdvancePets(), pets.CheckPetCanAdvance(); };
    if (canMerge()) {
        me.Press("Panel_Pet/Btn_Advance");
        Merge(me, "Panel_PetAdvance", canMerge, [&] { return pets.CheckPetCanQueckAdvance(); });
    }
    // Each call places at most one pet, and a slot changes just for a higher quality, so this
    // comes to an end.
    while (PlacePet(me)) {}
    for (int slot = 0; slot < PetRules::SlotCount; ++slot) {
        const std::int64_t identify = pets.CurUsePetList[slot];
        if (!identify || !PetServices::CheckCanLevelUp(pets.GetPet(identify), true)) continue;
        me.Press(fmt::format("Panel_Pet/List_PetModel/{}", slot));
        me.Press("Panel_PetData/Btn_FastUpLevel");
        if (!me.TryPress("Panel_PetData/Btn_Close")) return; // he is told that he lacks gold
    }
}

void LearnTalents(Walker& me) {
    for (const TalentType chain : {TalentType::Advanced, TalentType::Normal}) {
        if (!TalentServices::HasHint(chain) || !me.Enter(TownHouse::Talents)) continue;
        const auto window = UIServices::Instance().GetOpeningWindow<BaseUi>(UiEnum::Panel_Talent);
        while (TalentServices::HasHint(chain)) {
            // Kept to notice the success: GetNextTalent names another talent once this one is
            // learned.
            const TalentConfig* next = TalentServices::GetNextTalent(chain);
            me.Press(fmt::format("Panel_Talent/List_Title/{}", static_cast<int>(chain))); // scrolls to the next one
            const Ref<UiObject> button = window->GetGuideTarget({1});
            // LocalToRoot turns the button's middle, (50, 20) for one of 100 by 40, into the
            // coordinates of the screen.
            if (button) me.Hand.TapAt(button->LocalToRoot(button->Size() / 2.f));
            me.Hand.Until("the talent", [&] { return TalentServices::GetNextTalent(chain) != next; });
        }
    }
}

void WearBestSkin(Walker& me) {
    constexpr int royal = 74001, moon = 74003, chaptersForMoon = 5;
    const SkinServices& skins = SkinServices::Instance();
    const FragmentCollectServices& jigsaw = FragmentCollectServices::Instance();
    const int earned = jigsaw.IsOpen() && jigsaw.IsLighMax() ? royal : moon;
    if (!skins.IsSkinOpen() || skins.HaveSkin(royal) || skins.HaveSkin(earned)) return;
    // Chapter 5 is still too early; the moon skin needs at least 6.
    if (earned == moon && Player().UnlockMaxChapterIndex <= chaptersForMoon) return;
    const auto& all = ConfigService::GetAll<SkinConfig>();
    const auto cell = std::ranges::find(all, earned, &SkinConfig::Id) - all.begin();
    me.GoTo(Tab::Gear);
    me.Press("Panel_Equip/Btn_Skin");
    me.Press(fmt::format("Panel_GotSkin/List_Skins/{}", cell));
    me.Press("Panel_GotSkin/Btn_Unlock");
    // A skin at place 2 of the configuration is cell 2 in Panel_GotSkin but cell 1 here.
    me.Press(fmt::format("Panel_Skin/List_Skins/{}/Btn_Get", cell - 1)); // the first skin is not listed there
    me.Press("Panel_Skin/Btn_Close");
    me.Press("Panel_GotSkin/Btn_Equip");
}

} // namespace Morvell::Errands
