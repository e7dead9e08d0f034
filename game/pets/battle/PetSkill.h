#pragma once
// The skills of one pet in a battle: each counts rounds, and gives the pet its buff when it is ready.

#include "engine/base/Ref.h"
#include "game/battle/resume/HeroSaveData.h"

#include <map>
#include <vector>

namespace Morvell {

struct PetSkillConfig;

struct CoolingSkill : PetSkillData {
    const PetSkillConfig* Config = nullptr;
    bool CanTriggerSkill() const { return CurElapsedCount >= CoolingTime; }
};

class PetSkill : public RefTarget {
public:
    std::vector<CoolingSkill> Skills; ///< in the order of the pet's row
    bool IsFreeze = false;            ///< it neither counts nor casts nor fires buffs

    explicit PetSkill(PetBase& owner) : Owner(owner) {}

    /// The first `count` of these rows of PetSkillConfig. Those that need no cooling down give their buffs at once.
    virtual void InitSkillDatas(const std::vector<int>& skills, int count);
    /// Each frame.
    virtual void Update() {}
    /// A new round thaws it.
    virtual void ClearDebuff() { IsFreeze = false; }

    /// One round. A skill with a clip stays ready until it is cast; the others begin anew at once.
    void CheckPetSkillCoolingTime();
    /// The first skill of this moment, which is then the one in use; none when there is none.
    const CoolingSkill* TryGetSkillData(EffectTriType type);
    /// The skill in use begins to cool down.
    void SkillInCooling();
    /// The first skill that has a cool-down; none when none has.
    const PetSkillData* GetSkillCoolingTime() const;

    /// The skill that gives the buff `id` gives `changedId` from now on; without such a skill a held buff is swapped.
    void ChcangePetSkillData(int id, int changedId);
    /// Shortens all cool-downs, or that of one row.
    void ChangeSkillCollingTime(int value);
    void ChangeSkillCollingTime(int skillId, int value);

    /// By the rows of PetSkillConfig.
    std::map<int, PetSkillData> Save() const;
    void Restore(const std::map<int, PetSkillData>& saved);

protected:
    PetBase& Owner;

private:
    void AddBuff(int id);

    CoolingSkill* CurUseSkill = nullptr;
};

} // namespace Morvell
