#pragma once
// The skills that a monster casts at one kind of moment. Each release takes the next entry, round and round; the skills
// of an entry follow one another. In a table: "1|2_17" is an entry with skill 1 and an entry with skills 2 and 17.

#include <functional>
#include <string>
#include <vector>

namespace Morvell {

class Monster;
namespace MonsterSkill {
class Skill;
}

class SkillGroup {
public:
    using Entry = std::vector<MonsterSkill::Skill*>;

    std::vector<Entry> Skills; ///< the monster's action handler owns them
    int SkillIndex = 0;        ///< the entry of the next release

    int SkillCount() const { return static_cast<int>(Skills.size()); }
    bool HasSkill() const { return !Skills.empty(); }

    void InitSkills(Monster* monster, const std::vector<std::string>& configSkills);
    /// Without entries nothing happens, and `onSkillEnd` does not run.
    void ReleaseSkill(std::function<void()> onSkillEnd);
    void RestetData();
    void RestoreIndex(int index);
};

} // namespace Morvell
