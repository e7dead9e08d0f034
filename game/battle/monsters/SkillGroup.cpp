/*
 * Turns configured text into entries of skills and casts one entry per release. The skills of an
 * entry are chained through their end callbacks, so the next starts only when the one before
 * reports its end. SkillIndex carries the turn from release to release, and InitSkills has to fill
 * the entries first.
 */
#include "game/battle/monsters/SkillGroup.h"

#include "engine/base/Text.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsterskills/Skill.h"

namespace Morvell {

namespace {
void ReleaseFrom(const SkillGroup::Entry& skills, std::size_t index, MonsterSkill::Action onEnd) {
    if (index + 1 == skills.size()) return skills[index]->ReleaseSkill(std::move(onEnd));
    // The chain refers to the entry inside Skills, so Skills must not be rebuilt while it runs.
    skills[index]->ReleaseSkill([&skills, index, onEnd = std::move(onEnd)] { ReleaseFrom(skills, index + 1, onEnd); });
}
} // namespace

void SkillGroup::InitSkills(Monster* monster, const std::vector<std::string>& configSkills) {
    Skills.clear();
    // Joining first makes the texts "1" and "2_17" give the same two entries as the single text
    // "1|2_17".
    for (const std::string& text : SplitText(JoinText(configSkills, "|"), '|')) {
        Entry entry;
        for (const std::string& word : SplitText(text, '_')) {
            const std::optional<long long> number = ToInteger(word);
            MonsterSkill::Skill* skill =
                number ? monster->ActionHandler->GetActiveSkill(static_cast<MonsterSkill::SkillType>(*number))
                       : nullptr;
            if (!skill) continue;
            skill->Init(monster);
            entry.push_back(skill);
        }
        // ReleaseFrom reads the first skill unasked, so an entry without any known skill must not
        // get in.
        if (!entry.empty()) Skills.push_back(std::move(entry));
    }
}

void SkillGroup::ReleaseSkill(std::function<void()> onSkillEnd) {
    if (Skills.empty()) return;
    const Entry& entry = Skills[static_cast<std::size_t>(SkillIndex)];
    SkillIndex = (SkillIndex + 1) % SkillCount();
    ReleaseFrom(entry, 0, std::move(onSkillEnd));
}

void SkillGroup::RestetData() {
    SkillIndex = 0;
    for (const Entry& entry : Skills)
        for (MonsterSkill::Skill* skill : entry) skill->ResetData();
}

void SkillGroup::RestoreIndex(int index) { SkillIndex = index >= 0 && index < SkillCount() ? index : 0; }

} // namespace Morvell
