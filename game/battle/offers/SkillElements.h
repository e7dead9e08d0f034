#pragma once
// Skills of one element strengthen each other: the third and each later one raise attack and life (BuffConfig 210000).

namespace Morvell {

class Hero;
struct SkillConfig;

/// The buff that counts the skills of its element; 0 for a skill without one.
int ElementBuffOf(const SkillConfig& skill);

/// For a skill that is listed as taken without its buff, because its ball was given by itself.
void CountForElement(int skillId, Hero& hero);

} // namespace Morvell
