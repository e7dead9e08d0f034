#pragma once
// A pet in a battle. It stands below the hero and acts on his side: each of its skills is a buff that it gets when the
// skill has cooled down, and that fires at its moment.

#include "game/battle/BattleInterfaces.h"
#include "game/battle/hero/RoleBase.h"
#include "game/pets/battle/PetAnimation.h"
#include "game/pets/battle/PetSkill.h"

#include <memory>

namespace Morvell {

class PetCollingUI;
class PetData;

/// The rows of PetConfig that the rules know.
struct PetId {
    enum : int { SoulEater = 50007, Guardian = 50010, Shooter = 50020 };
};

class PetBase : public RoleBase, public IEffectOwner {
public:
    std::shared_ptr<Morvell::PetData> PetData;
    std::unique_ptr<Morvell::PetSkill> PetSkill; ///< from InitPetSkillDatas until it is recycled
    std::unique_ptr<PetCollingUI> CollingUI;
    float AtkMul = 1; ///< factor on the damage of the skill that it is casting
    EffectTriType CurTriEffect = EffectTriType::None;

    /// Makes the model from its bundle, parked. Throws when that is not loaded.
    explicit PetBase(std::shared_ptr<Morvell::PetData> data);
    ~PetBase() override;

    int ConfigId() const;
    PetAnimation& Animation() { return static_cast<PetAnimation&>(*AnimationBase); }
    const Ref<PetAnimationEvent>& GetAnimationEvent() const { return _petAnimationEvent; }
    /// It has none of its own.
    PropertityData& Propertity() override;

    Hero* ElementEffectOwer() override { return _owner.Get(); }
    /// The ball that it fired last.
    BallBase* OwnerBall() override { return _ownerBall.Get(); }
    void SetOwnerBall(BallBase* ball);
    Monster* Target() override { return _target.Get(); }
    void SetTarget(Monster* target);
    Ref<SceneObject> EffectPos() override { return GObj; }

    // Entering and leaving a battle.
    using RoleBase::Birth;
    void Birth(std::shared_ptr<Morvell::PetData> data);
    /// Binds it to its hero and builds the skills that its quality has woken.
    void InitPetSkillDatas(Hero* hero);
    void Recycle() override;
    void ForceRecycle() override;

    /// One round of cooling down.
    void CheckPetCollingTime();
    /// Begins its skill of this moment; false when it has none, or that has nothing to do.
    bool TriSkill(EffectTriType type);
    /// True once that skill is over; its cool-down then begins.
    bool CheckSkillComplete();
    /// Fires its buffs of a moment at once, unless it is frozen.
    void TriSomeBuff(EffectTriType type);
    /// Writes its counter anew.
    void RefreshUiStete();

protected:
    void OnHpChange() override {}
    void InitAnimationData() override;
    void InitAnimatorEvent() override;

private:
    void TriSkillEffect();

    Ref<PetAnimationEvent> _petAnimationEvent;
    Ref<Hero> _owner;
    Ref<BallBase> _ownerBall;
    Ref<Monster> _target;
};

} // namespace Morvell
