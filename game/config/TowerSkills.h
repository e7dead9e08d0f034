#pragma once
// Which tower skills can be held together: asked by the windows that offer them, and by the server.

#include <vector>

namespace Morvell {

struct TowerSkillConfig;

constexpr int TowerSkillSlots = 6;

/// Fewer of its family are held than it allows.
bool HasRoomInFamily(const std::vector<int>& held, const TowerSkillConfig& skill);
/// It can go into an empty slot.
bool CanTakeTowerSkill(const std::vector<int>& held, const TowerSkillConfig& skill);
/// It can take the place of the skill in this slot.
bool CanReplaceTowerSkill(const std::vector<int>& held, int slot, const TowerSkillConfig& skill);

} // namespace Morvell
