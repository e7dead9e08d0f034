#pragma once
// The moves of a unit on the board. Its actions and skills share it: they name a clip through the fields, which some
// kinds of units replace, and leave the looping clip to it.
//
//     _skeleton->PlayAnimation(_skeleton->Attack, [this](const std::string&) { Hit(); }, [this] { EndAttack(); });

#include "game/app/scene/SkeletonAnimator.h"

namespace Morvell {

class SkeletonHandler {
public:
    using Action = SkeletonAnimator::Action;
    using EventAction = SkeletonAnimator::EventAction;

    /// Units switch their clips without blending.
    explicit SkeletonHandler(SkeletonAnimator animator);

    std::string Hitted, Dead, Bron, Idle, Move, Attack, PreAttack, Skill;
    void ResetAniName();

    const SkeletonAnimator& Animator() const { return _animator; }

    bool Play(const std::string& aniName, Action onStart = {}, Action onComplete = {});
    /// A looping clip is remembered.
    bool PlayAnimation(const std::string& aniName, bool loop, Action onComplete = {});
    bool PlayAnimation(const std::string& aniName, EventAction onEvent, Action onComplete = {});
    /// Back to the last looping clip, after a hit.
    void PlayLastLoopAnimation();
    void AddAnimation(const std::string& aniName, bool loop) { _animator.AddAnimation(aniName, loop); }
    void ClearAnimations() { _animator.ClearAnimations(); }
    bool ExistAnimation(const std::string& aniName) const { return _animator.ExistAnimation(aniName); }
    float GetAnimationDuration(const std::string& aniName) const;

    void Pause();
    /// Does nothing unless Pause stopped it.
    void Resume();
    bool IsPaused() const { return _isPaused; }
    /// For a unit that is used again: standing still, with the usual clips.
    void Reset();

    /// The white flash of a hit.
    void ChangeColorStrength();
    void SetDesaturateToTarget(float end, float time, Action onComplete = {});

private:
    SkeletonAnimator _animator;
    std::string _lastLoopAniName;
    bool _isPaused = false;
};

} // namespace Morvell
