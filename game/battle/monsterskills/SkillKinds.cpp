// The class of each number in the skill columns of MonsterConfig.

#include "game/battle/bosses/IceAbsorb.h"
#include "game/battle/monsterskills/ChangeFace.h"
#include "game/battle/monsterskills/Defend.h"
#include "game/battle/monsterskills/Hide.h"
#include "game/battle/monsterskills/Moving.h"
#include "game/battle/monsterskills/OnOthers.h"
#include "game/battle/monsterskills/Recover.h"
#include "game/battle/monsterskills/Strikes.h"
#include "game/battle/monsterskills/Summon.h"

namespace Morvell::MonsterSkill {

// The new skill has no monster yet: call Init before anything else, since it sets the owner and
// reads the row's damage. The caller owns the object.
std::unique_ptr<Skill> CreateSkill(SkillType type) {
    switch (type) {
    // Not the same as an unknown number: this skill has an empty StartSkill, so its release just
    // runs the end action, and a turn without a skill needs no special case.
    case SkillType::None: return std::make_unique<InstantSkill>();
    case SkillType::Attack: return std::make_unique<Attack>();
    case SkillType::Missile: return std::make_unique<Missile>();
    // Heals one target; its class is also the base of RecoverTeam.
    case SkillType::RecoverSingle: return std::make_unique<Recover>();
    case SkillType::RecoverTeam: return std::make_unique<RecoverTeam>();
    case SkillType::Hide: return std::make_unique<Hide>();
    case SkillType::Summon: return std::make_unique<Summon>();
    case SkillType::Petrify: return std::make_unique<Petrify>();
    case SkillType::Split: return std::make_unique<Split>();
    case SkillType::Defend: return std::make_unique<Defend>();
    case SkillType::DefendTeam: return std::make_unique<DefendTeam>();
    case SkillType::Curse: return std::make_unique<Curse>();
    case SkillType::SoulAtk: return std::make_unique<SoulAtk>();
    case SkillType::Explode: return std::make_unique<Explode>();
    case SkillType::Poison: return std::make_unique<Poison>();
    case SkillType::Lightning: return std::make_unique<Lightning>();
    case SkillType::RemoteCurse: return std::make_unique<RemoteCurse>();
    // Must stay a SuckBlood, because Skill::CalculateDamage casts to that class without a check
    // when it records the damage.
    case SkillType::SuckBlood: return std::make_unique<SuckBlood>();
    case SkillType::Increase: return std::make_unique<Increase>();
    case SkillType::ChangeFace: return std::make_unique<ChangeFace>();
    case SkillType::LineAtk: return std::make_unique<LineAtk>();
    case SkillType::Push: return std::make_unique<Push>();
    case SkillType::Swap: return std::make_unique<Swap>();
    case SkillType::Gaze: return std::make_unique<Gaze>();
    case SkillType::Propel: return std::make_unique<Propel>();
    case SkillType::IceAbsorb: return std::make_unique<IceAbsorb>();
    // Reached by a number outside the list, such as 26. Test the result before Init. A new kind
    // needs its case here as well as its number in SkillType.
    default: return nullptr;
    }
}

} // namespace Morvell::MonsterSkill
