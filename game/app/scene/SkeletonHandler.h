#pragma once
// The moves of a unit on the board. Its actions and skills share it: they name a clip through the fields, which some
// kinds of units replace, and leave the looping clip to it.
//
//     _skeleton->PlayAnimation(_skeleton->Attack, [this](const std::string&) { Hit(); }, [this] { EndAttack(); });

#include "game/app/scene/SkeletonAnimator.h"

namespace Morvell {

class SkeletonHandler : public SkeletonAnimator {
public:
    /// Units switch their clips without blending.
    explicit SkeletonHandler(const SkeletonAnimator& animator);

    std::string Hitted, Dead, Bron, Idle, Move, Attack, PreAttack, Skill;
    void ResetAniName();

    bool Play(const std::string& aniName, Action onStart = {}, Action onComplete = {});
    /// A looping clip is remembered.
    bool PlayAnimation(const std::string& aniName, bool loop, Action onComplete = {});
    bool PlayAnimation(const std::string& aniName, EventAction onEvent, Action onComplete = {});
    /// Back to the last looping clip, after a hit.
    void PlayLastLoopAnimation();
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
    /// Runs from one value to another, which change nothing, for its end. It ends silently with `target`.
    static void ChangeToValue(Ref<RefTarget> target, float startValue, float endValue, float duration,
                              Action onComplete = {}, Ease ease = Ease::Linear);
    void SetSkeletonLocalPosition(Vec3 position) const;

private:
    std::string _lastLoopAniName;
    bool _isPaused = false;
};

} // namespace Morvell
