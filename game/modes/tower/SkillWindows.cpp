/*
 * Three small windows about tower skills: the held ones, a single card, and the question before a
 * replacement. The first reads PagodaServices again on opening and on each click, while the other
 * two draw from the rows handed to them as values.
 */
#include "game/modes/tower/SkillWindows.h"

#include "engine/ui/UiButton.h"
#include "game/modes/tower/PagodaServices.h"

namespace Morvell {

void UIPagodaSkillGroupController::GetAllComponent() {
    SkillSolts.List = ContentPane()->GetList("List_Skills");
    SkillSolts.List->OnClickItem.Add<&UIPagodaSkillGroupController::ShowSelection>(this);
}

void UIPagodaSkillGroupController::OpenPanel_Derive() {
    const std::vector<int>& held = PagodaServices::Instance().EquipedSkills;
    SkillSolts.Show(held);
    // With nothing held, -1 selects no slot and ShowSelection turns to the page without a skill.
    SkillSolts.List->SetSelectedIndex(held.empty() ? -1 : 0);
    ShowSelection();
}

void UIPagodaSkillGroupController::ShowSelection() {
    const std::vector<int>& held = PagodaServices::Instance().EquipedSkills;
    const int slot = SkillSolts.List->SelectedIndex();
    // The index may be -1 or that of an empty slot, so both bounds are needed before held is read.
    const bool hasSkill = slot >= 0 && slot < std::ssize(held);
    ContentPane()->SetPage("HasSkill", hasSkill);
    if (hasSkill) ShowBigSkill(ContentPane()->GetCom("Btn_CurSkill"), TowerSkillOf(held[slot]));
}

void UIPagodaSkillTipsController::SetValues(const Values& values) {
    // A null row leaves the card as it was, but the lock page is still set.
    if (const auto* skill = Arg<const TowerSkillConfig*>(values, 0))
        ShowBigSkill(ContentPane()->GetCom("Skill"), *skill);
    ContentPane()->SetPage("IsLock", Arg<bool>(values, 1));
}

void UIPagodaSkillTipsController::AddEvent() {
    ContentPane()->GetChild("BG")->OnClick.Add(this, "close", [this](UiTouch&) { ClosePanel(); });
}

void UIDialogSkillReplaceController::SetValues(const Values& values) {
    for (const auto& [index, card] : {std::pair(0, "Skill_Old"), std::pair(1, "Skill_New")})
        if (const auto* skill = Arg<const TowerSkillConfig*>(values, index))
            ShowSmallSkill(ContentPane()->GetCom(card), *skill);
    m_OnOK = Arg<Action>(values, 2);
    m_OnCancel = Arg<Action>(values, 3);
}

void UIDialogSkillReplaceController::AddEvent() {
    ListenClick<&UIDialogSkillReplaceController::OnOk>(ContentPane()->GetButton("Btn_OK"));
    ListenClick<&UIDialogSkillReplaceController::OnCancel>(ContentPane()->GetButton("Btn_Cancel"));
}

// The action is a copy, so it does not depend on the window's members after closing. An empty one
// just closes the window.
void UIDialogSkillReplaceController::CloseWith(Action action) {
    ClosePanel();
    if (action) action();
}

} // namespace Morvell
