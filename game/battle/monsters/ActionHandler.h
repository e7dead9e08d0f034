#pragma once
// The skills of one monster, made from its row: the active ones in five groups, one for each moment, the passive ones,
// and the skill buffs that lie on it. It lives as long as its monster, through all its lives.

#include "engine/base/Math.h"
#include "game/battle/BattleTypes.h"
#include "game/battle/monsters/SkillGroup.h"
#include "game/battle/monsterskills/SkillBuff.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Morvell {

struct SkillsIndex;
enum class DamageType;
namespace MonsterSkill {
class Hide;
enum class SkillType;
} // namespace MonsterSkill
namespace PassiveSkill {
class PSBase;
enum class PSkillType;
} // namespace PassiveSkill

/// The effects of a beam: at its start, at its end, and the line between them.
struct LineAtkData {
    std::string EffectStartPoint, EffectEndPoint, Effect_line;

    void Init(std::string start, std::string end, std::string line) {
        *this = {std::move(start), std::move(end), std::move(line)};
    }
};

class ActionHandler {
public:
    ActionHandler();
    ~ActionHandler();

    bool RageState = false;
    bool RepeatBronSkill = false; ///< the birth group is cast in every round
    int SplitNum = 2;             ///< children of one split
    int IceNum = 1;               ///< missiles of the next absorption of ice
    int SummonNum = 1;            ///< monsters of one summoning
    bool BossSplit = false;       ///< the children of its split count as parts of a boss
    bool HasDefend = false;       ///< some monster shields it
    MonsterSkill::Hide* SoleHide = nullptr; ///< its skill of hiding or of turning to stone
    Morvell::LineAtkData LineAtkData;
    SkillGroup BronSkills, Attacks, AtkSkills, MoveSkills, DeadSkills;
    SkillBuffs skillBuffs;
    std::string HeroHitEffect; ///< shown on the hero when a skill hurts him; may be empty
    std::string AttackEffect;  ///< shown on the monster when it attacks; may be empty

    /// Once, for a new monster.
    void Init(Monster* monster);
    /// Each time the monster is placed.
    void InitSkillData();
    /// Gives a boss the immunities that the level asks for.
    void CheckImmuneCtrl();
    /// Each time the monster is recycled.
    void ResetData();

    // Each releases the next entry of its group.
    void BornSkill();
    void Attack();
    void AtkSkill();
    void MoveSkill();
    void DeadSkill();
    /// It has skills besides its attacks.
    bool HasSkill() const;

    /// Its skill of this kind, which is made when it is first asked for. None for a number without a class.
    MonsterSkill::Skill* GetActiveSkill(MonsterSkill::SkillType type);
    /// None when it has none of this kind.
    MonsterSkill::Skill* TryGetActiveSkill(MonsterSkill::SkillType type) const;
    PassiveSkill::PSBase* TryGetPassiveSkill(PassiveSkill::PSkillType type) const;
    template <class Passive>
    Passive* TryGetPassiveSkill() const {
        return static_cast<Passive*>(TryGetPassiveSkill(Passive::Kind));
    }
    bool CheckBuffImmune(DeBuffType buffType);

    SkillsIndex GetSkillsIndex() const;
    void RestoreSkillIndex(const SkillsIndex& index);

    // For all its active skills.
    void SetExtraDamage(float extraDamage);
    void SetDamageType(DamageType damageType);
    void SetDamageRatio(float damageRatio);
    void SetRageState(const std::function<void()>& action);
    void TryPlayHeroHitEffect(Vec3 heroPos) const;

    /// False when it carries one of this ID already.
    bool AddBuff(SkillBuff skillBuff) { return skillBuffs.Add(std::move(skillBuff)); }
    void CheckBuff() { skillBuffs.Check(); }
    void SkillBuffsUpdate() { skillBuffs.Update(); }
    void ClearSkilBuffs() { skillBuffs.ClearAll(); }

private:
    void AddPassiveSkill(PassiveSkill::PSkillType type);
    void Cast(SkillGroup& group);

    Monster* _monster = nullptr;
    std::map<PassiveSkill::PSkillType, std::unique_ptr<PassiveSkill::PSBase>> _passiveSkills;
    std::map<MonsterSkill::SkillType, std::unique_ptr<MonsterSkill::Skill>> _activeSkills;
};

} // namespace Morvell
