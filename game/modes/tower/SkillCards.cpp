/*
 * Draws skill cards from config rows and runs the row of slots that shows the held skills.
 * ShowBigSkill builds on ShowSmallSkill, and each filled slot uses the small form. A slot's mode
 * has no field in C++: SetMode writes it to the item's "ModeType" controller and ModeOf reads it
 * back from there. Show draws the slots in the normal mode, so another mode has to be set after
 * it, once the items exist.
 */
#include "game/modes/tower/SkillCards.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/TowerSkills.h"
#include "game/config/rows/TowerRows.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

const TowerSkillConfig& TowerSkillOf(int id) {
    const TowerSkillConfig* row = ConfigService::Get<TowerSkillConfig>(id);
    if (!row) throw Error("there is no tower skill " + std::to_string(id));
    return *row;
}

void ShowSmallSkill(const Ref<UiComponent>& card, const TowerSkillConfig& skill) {
    constexpr int level = 302118;
    // The page is one below the rank: rank 3 shows page 2.
    card->SetPage("Quality", skill.Rank - 1);
    SetPart(card->GetLoader("Icon"), PublicUrl(skill.Icon));
    SetPart(card->GetText("Txt_Level"), LanguageHelper::GetLanguage(level) + " " + std::to_string(skill.Rank));
}

void ShowBigSkill(const Ref<UiComponent>& card, const TowerSkillConfig& skill) {
    constexpr int atMost = 302123;
    ShowSmallSkill(card, skill);
    SetPart(card->GetText("Txt_Name"), LanguageHelper::GetLanguage(skill.Name));
    SetPart(card->GetText("Txt_Desc"), LanguageHelper::GetLanguage(skill.Describe));
    SetPart(card->GetText("Txt_LimitNum"), LanguageHelper::GetLanguageFormat(atMost, {skill.Limit}));
}

void SkillSlots::Show(const std::vector<int>& held) const {
    // The renderer keeps its own copy of held, so it does not depend on the caller's vector, and a
    // later change shows only after another Show.
    List->SetItemRenderer([held](int slot, const Ref<UiObject>& item) {
        const Ref<UiComponent> view = item.As<UiComponent>();
        // With two skills held, slots 0 and 1 are filled, and held is not read for the others.
        const bool hasSkill = slot < std::ssize(held);
        view->SetTouchable(hasSkill);
        view->SetPage("HasSkill", hasSkill);
        view->SetPage("ModeType", static_cast<int>(SlotMode::Normal));
        if (hasSkill) ShowSmallSkill(view->GetCom("Skill"), TowerSkillOf(held[slot]));
    });
    List->SetNumItems(TowerSkillSlots);
}

void SkillSlots::OfferReplace(const std::vector<int>& held, const TowerSkillConfig& skill) const {
    for (int slot = 0; slot < TowerSkillSlots; ++slot)
        SetMode(slot, CanReplaceTowerSkill(held, slot, skill) ? SlotMode::Replace : SlotMode::Normal);
}

SlotMode SkillSlots::ModeOf(int slot) const {
    return static_cast<SlotMode>(At(slot)->GetController("ModeType")->SelectedIndex());
}

void SkillSlots::SetMode(int slot, SlotMode mode) const { At(slot)->SetPage("ModeType", static_cast<int>(mode)); }

void OnOwnClick(const Ref<UiComponent>& item, const char* button, std::function<void()> action) {
    item->GetButton(button)->OnClick.Set(&*item, [action = std::move(action)](UiTouch& touch) {
        touch.StopPropagation();
        const auto kept = action; // it may draw its item again, which replaces this handler
        kept();
    });
}

} // namespace Morvell
