#pragma once
// The clips of a pet, and the component on its model that hears their events.

#include "game/battle/hero/RoleAnimation.h"

namespace Morvell {

enum class PetAnimType;

/// The clips name these events "BornOverEvent", "StartSkillEvent" and so on.
class PetAnimationEvent : public RoleAnimatorEvent {
public:
    std::function<void()> BornOverAction, Skill1OverAction, Skill2OverAction;
    std::function<void()> StartSkillAction;                ///< runs once
    std::function<void()> LeftDropAction, RightDropAction; ///< for a clip in which the pet throws things

    void OnEvent(const std::string& event) override;
    void StartSkillEvent();
};

class PetAnimation : public RoleAnimationBase {
public:
    PetAnimation() { Dead = "Die"; }

    using RoleAnimationBase::Play;
    void Play(PetAnimType type);
    void PlayBorn();
    void PlayIdle() { Play(Idle); }
    /// It lies there until another clip is played.
    void PlayDie() { Play(Dead); }
    void PlaySkill1() { Play(Skill1); }
    void PlaySkill2() { Play(Skill2); }
    bool IsInSkill() const { return Animation && (Animation->IsPlaying(Skill1) || Animation->IsPlaying(Skill2)); }

private:
    static constexpr const char *Skill1 = "Skill1", *Skill2 = "Skill2";
};

} // namespace Morvell
