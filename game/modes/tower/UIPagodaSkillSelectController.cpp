/*
 * Offers random skills and puts the chosen one into a slot. A card's button leads straight to
 * PutInto when there is room; otherwise the slots are offered, and OnClickSlot asks before it
 * calls PutInto. PutInto plays the flight, then Send reports the choice: success closes the window
 * after a pause, failure returns to ShowOffer. The choice is stored only as the list's selected
 * index, so the selection must last until Send has read it.
 */
#include "game/modes/tower/UIPagodaSkillSelectController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiTransition.h"
#include "game/app/framework/TimerService.h"
#include "game/config/TowerSkills.h"
#include "game/config/rows/TowerRows.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/net/requests/TowerRequests.h"

namespace Morvell {

namespace {
enum ItemStatus { PlainCard, CardToTake, CardToReplace };

const std::vector<int>& HeldSkills() { return PagodaServices::Instance().EquipedSkills; }
} // namespace

void UIPagodaSkillSelectController::GetAllComponent() {
    List_SelectSkills = ContentPane()->GetList("List_SelectSkills");
    List_SelectSkills->SetItemRenderer(std::bind_front(&UIPagodaSkillSelectController::RenderCard, this));
    List_SelectSkills->OnClickItem.Add<&UIPagodaSkillSelectController::OnClickCard>(this);
    SkillSolts.List = ContentPane()->GetList("List_Skills");
    SkillSolts.List->OnClickItem.Add<&UIPagodaSkillSelectController::OnClickSlot>(this);
}

void UIPagodaSkillSelectController::AddEvent() {
    ContentPane()->GetButton("Btn_GiveUp")->OnClick.Add(this, "close", [this](UiTouch&) { ClosePanel(); });
}

// This is also the way back after a failed request, so it undoes what PutInto did: the give-up
// button, the touch and the cards' places are restored.
void UIPagodaSkillSelectController::ShowOffer() {
    ContentPane()->SetPage("ShowGiveUp", 1);
    ContentPane()->SetPage("IsReplacing", 0);
    List_SelectSkills->SetNumItems(static_cast<int>(RandomSkills.size()));
    List_SelectSkills->ClearSelection();
    List_SelectSkills->SetTouchable(true);
    SkillSolts.Show(HeldSkills());
}

void UIPagodaSkillSelectController::RenderCard(int index, const Ref<UiObject>& item) {
    const Ref<UiComponent> card = item.As<UiComponent>();
    ShowBigSkill(card->GetCom("Skill"), TowerSkillOf(RandomSkills.at(index)));
    card->GetCom("Skill")->SetShift(Vec2(0));
    card->SetPage("ItemStatus", PlainCard);
    // The card takes no touch until its "Show" transition has ended.
    card->SetTouchable(false);
    card->GetTransition("UpFly")->Stop();
    card->GetTransition("Show")->Play([card] { card->SetTouchable(true); });
    // The number of held skills is the index of the first free slot: with two held, the new one
    // goes into slot 2.
    OnOwnClick(card, "Btn_Select", [this] { PutInto(static_cast<int>(HeldSkills().size())); });
    OnOwnClick(card, "Btn_Replace", [this] {
        SkillSolts.OfferReplace(HeldSkills(), ChosenSkill());
        ContentPane()->SetPage("IsReplacing", 1);
    });
}

// A card must be selected, as an index of -1 has no skill.
const TowerSkillConfig& UIPagodaSkillSelectController::ChosenSkill() const {
    return TowerSkillOf(RandomSkills.at(List_SelectSkills->SelectedIndex()));
}

void UIPagodaSkillSelectController::OnClickCard() {
    // Only the chosen card has a button: that of another one would take this card's skill.
    const int status = CanTakeTowerSkill(HeldSkills(), ChosenSkill()) ? CardToTake : CardToReplace;
    for (int i = 0; i < List_SelectSkills->NumItems(); ++i) {
        CardAt(i)->SetPage("ItemStatus", List_SelectSkills->IsSelected(i) ? status : PlainCard);
        CardAt(i)->SetSortingOrder(-List_SelectSkills->IsSelected(i)); // its light falls behind the other cards
    }
    // The slots may still be offered for the card chosen before, so picking a card calls that off.
    SkillSolts.Show(HeldSkills());
    ContentPane()->SetPage("IsReplacing", 0);
}

void UIPagodaSkillSelectController::OnClickSlot(UiTouch& touch) {
    const int slot = SkillSolts.List->GetChildIndex(touch.Item);
    if (SkillSolts.ModeOf(slot) != SlotMode::Replace) return;
    // The offer is withdrawn before the question, so a no leaves normal slots and the card still
    // chosen.
    SkillSolts.Show(HeldSkills());
    ContentPane()->SetPage("IsReplacing", 0);
    PagodaServices::ShowReplaceDialog(&TowerSkillOf(HeldSkills().at(slot)), &ChosenSkill(),
                                      Guard([this, slot] { PutInto(slot); }));
}

void UIPagodaSkillSelectController::PutInto(int slot) {
    constexpr float rising = 0.58f, flying = 0.42f;
    ContentPane()->SetPage("ShowGiveUp", 0);
    // The selection must not change during the flight, because Send reads it at the end.
    List_SelectSkills->SetTouchable(false);
    for (int i = 0; i < List_SelectSkills->NumItems(); ++i) {
        CardAt(i)->SetPage("ItemStatus", PlainCard);
        CardAt(i)->GetTransition(List_SelectSkills->IsSelected(i) ? "UpFly" : "Hide")->Play();
    }
    const Ref<UiComponent> card = CardAt(List_SelectSkills->SelectedIndex()), skill = card->GetCom("Skill");
    const Ref<UiComponent> goal = SkillSolts.At(slot);
    // This is the slot's centre in the card's coordinates less the skill's own centre. With the
    // slot's centre at (300, 40) and a skill of size (100, 60) at (20, 10), the way is (230, 0).
    const Vec2 way = goal->TransformPoint(goal->Size() * 0.5f, card) - skill->Position() - skill->Size() * 0.5f;
    // The flight waits for the rise, so Send runs 0.58 + 0.42 = 1 second after the click.
    UiTween::To(Opening(), Vec2(0), way, flying)
        .After(rising)
        .OnUpdate2([skill](Vec2 shift, float) { skill->SetShift(shift); })
        .OnComplete([this, slot] { Send(slot); });
}

void UIPagodaSkillSelectController::Send(int slot) {
    constexpr float lingering = 1;
    std::vector<int> held = HeldSkills();
    // The copy grows only when the slot is new: slot 2 with two held makes three, while replacing
    // slot 0 of three keeps three.
    held.resize(std::max<std::size_t>(held.size(), slot + 1));
    held[slot] = ChosenSkill().Id;
    SkillSolts.Show(held);
    const auto closeSoon = [this] {
        TimerService::Instance().Decrease(Opening(), lingering, [this] { ClosePanel(); });
    };
    // The slots already show the new skill before the reply. On failure ShowOffer draws them from
    // HeldSkills again instead of from this copy.
    ServerHelper::chooseTowerSkill(slot, held[slot], Guard(closeSoon),
                                   Guard([this](std::int64_t, const std::string&) { ShowOffer(); }));
}

} // namespace Morvell
