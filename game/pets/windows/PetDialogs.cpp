/*
 * Fills the small windows around the pet bag and handles the touches in them. The rules window
 * sorts the config rows into grades once, and the selected tab then decides which grade the
 * virtual list draws. The slot window offers the battle slots and hands the tapped one to
 * PetServices, closing when that calls back. The two tips share a base that listens to touches on
 * the UI root while open and places the bubble relative to TargetComponent, which SetValues has to
 * deliver first.
 */
#include "game/pets/windows/PetDialogs.h"

#include "engine/ui/UiRoot.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/PetRows.h"
#include "game/equipment/windows/AdvanceWidgets.h"
#include "game/pets/windows/PetWindowParts.h"
#include "game/pets/windows/UIPetSolt.h"
#include "game/ui/cells/Btn_Equip.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

// --- the rules ---

void UIPetAdvRuleController::GetAllComponent() {
    // The grade is used as an index, and at() throws for one outside 0 to 2. Only pointers are
    // kept, so the config rows must outlive the window.
    for (const PetQualityRuleConfig* rule : ConfigService::GetAll<PetQualityRuleConfig>())
        Rules.at(rule->Grade).push_back(rule);
    List_PageTitle = ContentPane()->GetList("List_PageTitle");
    List_PageTitle->OnClickItem.Add(this, "page", [this](UiTouch&) { ShowPage(); });
    List_AdvRule = ContentPane()->GetList("List_AdvRule");
    List_AdvRule->SetItemRenderer([this](int index, const Ref<UiObject>& item) { ShowRule(index, item); });
    List_AdvRule->SetVirtual();
}

void UIPetAdvRuleController::OpenPanel_Derive() {
    List_PageTitle->SetSelectedIndex(0);
    // The listener is bound to clicks, so the first page is drawn by hand.
    ShowPage();
}

void UIPetAdvRuleController::ShowPage() {
    // The number of the tab is the grade, so the tabs must stand in the order of PetGrade.
    List_AdvRule->SetNumItems(static_cast<int>(Rules.at(List_PageTitle->SelectedIndex()).size()));
    List_AdvRule->ScrollTop();
}

void UIPetAdvRuleController::ShowRule(int index, const Ref<UiObject>& item) const {
    const PetQualityRuleConfig& rule = *Rules.at(List_PageTitle->SelectedIndex()).at(index);
    UIAdvRuleItem& row = UiKitHelper::GetUiListChild<UIAdvRuleItem>(item);
    row.ConsumeMatCount(rule.ComposePetNum);
    // No pet of the player is involved: one is built from the rule's base pet and quality just to
    // be drawn.
    const PetPtr pet = std::make_shared<PetData>(PetSaveData(rule.BasePet, rule.Quality).Copy(false));
    row.Equip_Target.SetData(pet, false);
    // The source cells all get the same example, while the number needed goes to ConsumeMatCount.
    for (Btn_AdvEquip& cell : row.Equip_Src)
        ShowPetMaterial(cell, rule.ComposePetType, rule.ShowPet, rule.ComposePetQuality, false);
    // The target cell was given pet itself, so raising the quality needs a separate copy.
    const PetPtr result = pet->Copy(false);
    result->UpdateQuality(pet->QualityConfig->PetComposeQuality);
    row.Equip_Result.SetData(result, false);
}

// --- the choice of a slot ---

void UIPetConfigureController::GetAllComponent() {
    List_Selects = ContentPane()->GetList("List_Selects");
    // Slots that are not offered are hidden, and the remaining one should stay where it was.
    List_Selects->FoldsHidden = false;
    List_Selects->OnClickItem.Add<&UIPetConfigureController::OnClickSlot>(this);
}

void UIPetConfigureController::AddEvent() {
    ListenClick<&UIPetConfigureController::OnBackground>(ContentPane()->GetGraph("BG"));
}

void UIPetConfigureController::OpenPanel_Derive() {
    if (!petData) return ClosePanel();
    const PetServices& pets = PetServices::Instance();
    UiKitHelper::GetUiListChild<Btn_Equip>(ContentPane()->GetCom("Btn_Pet")).SetData(petData);
    // A negative index means that no slot is taken by the same pet, and each slot is offered. With
    // 1, only slot 1 stays visible, so the pet can't end up in two slots.
    const int same = pets.FindEquipedSamePetIndex(*petData);
    for (int index = 0; index < PetRules::SlotCount; ++index) {
        UIPetSolt& slot = UiKitHelper::GetUiListChild<UIPetSolt>(List_Selects->GetChildAt(index));
        // OnClickSlot reads the number back from the slot, so it must be set before a tap can
        // come.
        slot.Index = index;
        slot.SetPet(pets.GetPet(pets.CurUsePetList[index]));
        slot.Btn->SetVisible(same < 0 || index == same);
    }
}

void UIPetConfigureController::DoClosePanel_Derive() {
    for (int index = 0; index < PetRules::SlotCount; ++index)
        UiKitHelper::GetUiListChild<UIPetSolt>(List_Selects->GetChildAt(index)).SetPet(nullptr);
}

void UIPetConfigureController::OnClickSlot(UiTouch& touch) {
    // The window stays open until TakeOnPet calls back.
    PetServices::Instance().TakeOnPet(*petData, UiKitHelper::GetUiListChild<UIPetSolt>(touch.Item).Index,
                                      Guard([this] { ClosePanel(); }));
}

Ref<UiObject> UIPetConfigureController::GetGuideTarget(const std::vector<int>& targetArgs) {
    if (targetArgs.empty() || !petData) return nullptr;
    const int same = PetServices::Instance().FindEquipedSamePetIndex(*petData);
    // The other slots are hidden in that case, and a guide must not point at one of them.
    return List_Selects->GetChildAt(same >= 0 ? same : targetArgs[0]);
}

// --- tips ---

void UITipsBaseController::AddEvent() {
    UiRoot::Instance().OnTouchFirst.Add<&UITipsBaseController::OnTouchAnywhere>(this);
}

void UITipsBaseController::DelEvent() {
    // The root is shared and outlives the window, so a listener left behind would still be called
    // after closing.
    UiRoot::Instance().OnTouchFirst.Remove<&UITipsBaseController::OnTouchAnywhere>(this);
}

void UITipsBaseController::OnTouchAnywhere(UiTouch& touch) {
    // The target may be a child deep inside the bubble, hence the test for containment instead of
    // equality.
    if (!ContentPane()->Contains(touch.Target)) ClosePanel();
}

void UITipsBaseController::PlaceAt(Vec2 point) {
    constexpr float margin = 20;
    // The furthest corner at which the bubble still fits with its margin. On a root 1000 wide, a
    // bubble of 300 gives 680: a wish of 800 becomes 680 and one of -50 becomes 20. The outer max
    // lets the left margin win when the bubble is wider than the screen.
    const Vec2 last = UiRoot::Instance().Size() - Tips()->Size() - margin;
    // The limits are those of the screen, so the point goes to root coordinates for the comparison
    // and back to the pane's afterwards.
    const Vec2 wanted = TargetComponent->LocalToRoot(point);
    const Vec2 place{std::max(margin, std::min(wanted.x, last.x)), std::min(wanted.y, last.y)};
    Tips()->SetPosition(ContentPane()->RootToLocal(place));
}

void UIPetSkillTipsController::SetValues(const Values& values) {
    _skill = Arg<PetSkillInfo>(values, 0);
    TargetComponent = Arg<Ref<UiComponent>>(values, 1);
}

void UIPetSkillTipsController::OpenPanel_Derive() {
    const Ref<UiComponent> tips = Tips();
    PetSkillTexts{tips->GetText("Txt_Name"), tips->GetText("Txt_Desc"), tips->GetText("Txt_CoolTime"),
                  tips->GetText("Txt_Prompt")}
        .Show(_skill);
}

void UIPetSkillTipsController::UpdatePos() {
    // Centred 10 below the target: a width of 100 under a bubble of 300 gives x = -100, before
    // PlaceAt limits it.
    if (TargetComponent) PlaceAt({(TargetComponent->Width() - Tips()->Width()) / 2, TargetComponent->Height() + 10});
}

void UIPetTipsController::UpdatePos() {
    // To the left of the target, with a gap of 10: a bubble 200 wide starts at x = -210.
    if (TargetComponent) PlaceAt({-10 - Tips()->Width(), TargetComponent->Height() + 20});
}

} // namespace Morvell
