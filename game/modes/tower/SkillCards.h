#pragma once
// How the tower's windows show a skill. The layouts are those of Pagoda/SkillCards.xml; the windows decide what a touch
// does.

#include "engine/ui/UiList.h"
#include "game/Engine.h"

#include <functional>
#include <vector>

namespace Morvell {

struct TowerSkillConfig;

/// Throws for an id that the table lacks.
const TowerSkillConfig& TowerSkillOf(int id);

/// "GSmallSkill": its icon and rank.
void ShowSmallSkill(const Ref<UiComponent>& card, const TowerSkillConfig& skill);
/// "GBigSkill": with its name, what it does, and how many can be held.
void ShowBigSkill(const Ref<UiComponent>& card, const TowerSkillConfig& skill);

enum class SlotMode { Normal, Replace, TakeOff };

/// A list of "GSkillSolt", one for each skill that can be held. Empty ones take no touch.
class SkillSlots {
public:
    Ref<UiList> List;
    /// All in the normal mode.
    void Show(const std::vector<int>& held) const;
    /// Those that this skill can take the place of.
    void OfferReplace(const std::vector<int>& held, const TowerSkillConfig& skill) const;
    SlotMode ModeOf(int slot) const;
    void SetMode(int slot, SlotMode mode) const;
    Ref<UiComponent> At(int slot) const { return List->GetChildAt(slot).As<UiComponent>(); }
};

/// For a button inside a list's item: the item is not touched with it. Replaces what was there.
void OnOwnClick(const Ref<UiComponent>& item, const char* button, std::function<void()> action);

} // namespace Morvell
