/*
 * Keeps a pet's skills as counters beside their config rows and turns a full counter into a buff
 * on the owner. InitSkillDatas fills the list, CheckPetSkillCoolingTime advances it, and
 * TryGetSkillData followed by SkillInCooling marks a skill with a clip as used. Save and Restore
 * carry the counters across by row id, so Restore needs a list that is already filled.
 */
#include "game/pets/battle/PetSkill.h"

#include "engine/base/Log.h"
#include "game/battle/buffs/BuffState.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/PetRows.h"
#include "game/pets/battle/PetBase.h"

#include <algorithm>
#include <ranges>

namespace Morvell {

void PetSkill::InitSkillDatas(const std::vector<int>& skills, int count) {
    // A count above the list's length just takes the whole list. An id without a row, or whose
    // buff has no row, is skipped.
    for (const int id : skills | std::views::take(count)) {
        const auto* row = ConfigService::TryGet<PetSkillConfig>(id);
        const auto* buff = row ? ConfigService::TryGet<BuffConfig>(row->PetSkillBuffId) : nullptr;
        if (!buff) continue;
        // These buffs come even when the skill's own buff has no trigger and the skill is then
        // left out of the list.
        for (const int always : row->DefaultBuffId) AddBuff(always);
        if (buff->SkillTriType == EffectTriType::None) continue;
        if (buff->SkillTriType == EffectTriType::Promptly && row->CoolingTime == 0) AddBuff(buff->Id);
        else Skills.push_back({{.CoolingTime = row->CoolingTime, .BuffId = buff->Id}, row});
    }
    for (const CoolingSkill& skill : Skills)
        if (skill.CanTriggerSkill()) AddBuff(skill.BuffId);
}

void PetSkill::AddBuff(int id) { Owner.MyBuffState().AddBuff(id, &Owner); }

void PetSkill::CheckPetSkillCoolingTime() {
    for (CoolingSkill& skill : Skills) {
        // Read before each skill, so a freeze that sets in midway stops the rest of the round.
        if (IsFreeze) return;
        ++skill.CurElapsedCount;
        if (!skill.CanTriggerSkill()) continue;
        AddBuff(skill.BuffId);
        // With a cooling time of 3 and no clip, the third round gives the buff and counts from 0
        // again. With a clip the count runs on to 4 and 5, giving the buff each time, until
        // SkillInCooling resets it.
        if (skill.Config->AnimType == PetAnimType::None) skill.CurElapsedCount = 0;
    }
}

const CoolingSkill* PetSkill::TryGetSkillData(EffectTriType type) {
    const auto found = std::ranges::find(Skills, type, [](const auto& skill) { return skill.Config->SkillTriType; });
    // The pointer leads into Skills, so the list must not grow or shrink until SkillInCooling has
    // used it. A failed search leaves the earlier one in place.
    return found == Skills.end() ? nullptr : CurUseSkill = &*found;
}

void PetSkill::SkillInCooling() {
    // The pointer is cleared as it is read, so a second call without a new TryGetSkillData ends in
    // the error.
    if (CurUseSkill) std::exchange(CurUseSkill, nullptr)->CurElapsedCount = 0;
    else LogError("没有找到当前设置的技能");
}

const PetSkillData* PetSkill::GetSkillCoolingTime() const {
    const auto found = std::ranges::find_if(Skills, [](const CoolingSkill& skill) { return skill.CoolingTime > 0; });
    return found == Skills.end() ? nullptr : &*found;
}

void PetSkill::ChcangePetSkillData(int id, int changedId) {
    if (const auto skill = std::ranges::find(Skills, id, &CoolingSkill::BuffId); skill != Skills.end()) {
        // The count and the cooling time stay as they are.
        skill->BuffId = changedId;
    } else if (BuffBase* held = Owner.MyBuffState().GetBuff(id)) {
        Owner.MyBuffState().RemoveBuff(held);
        AddBuff(changedId);
    }
}

void PetSkill::ChangeSkillCollingTime(int value) {
    for (const CoolingSkill& skill : Skills) ChangeSkillCollingTime(skill.Config->Id, value);
}

void PetSkill::ChangeSkillCollingTime(int skillId, int value) {
    for (CoolingSkill& skill : Skills)
        if (skill.Config->Id == skillId && skill.CoolingTime >= 1)
            skill.CoolingTime = std::max(skill.CoolingTime - value, 0);
}

std::map<int, PetSkillData> PetSkill::Save() const {
    std::map<int, PetSkillData> saved;
    for (const CoolingSkill& skill : Skills) saved[skill.Config->Id] = skill;
    return saved;
}

// Takes the saved counters but keeps the present Config pointer. An entry whose buff has no row is
// passed over, and that skill keeps its fresh state.
void PetSkill::Restore(const std::map<int, PetSkillData>& saved) {
    for (CoolingSkill& skill : Skills)
        if (const auto data = saved.find(skill.Config->Id);
            data != saved.end() && ConfigService::TryGet<BuffConfig>(data->second.BuffId))
            skill = {data->second, skill.Config};
}

} // namespace Morvell
