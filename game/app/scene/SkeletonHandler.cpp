/*
 * Adds a unit's own state to the plain animator: the clip names, the last looping clip and whether
 * Pause stopped it. A loop started through PlayAnimation is remembered, so that
 * PlayLastLoopAnimation can return to it after a clip that plays once. Changes of colour over time
 * are tweens bound to the puppet, which work on a copy of the animator and not on the handler.
 */
#include "game/app/scene/SkeletonHandler.h"

#include "engine/ui/UiTween.h"

namespace Morvell {

SkeletonHandler::SkeletonHandler(const SkeletonAnimator& animator) : SkeletonAnimator(animator) {
    ResetAniName();
    SetMixBlend(false);
}

void SkeletonHandler::ResetAniName() {
    Hitted = "hitted", Dead = "dead", Bron = "bron", Idle = "idle";
    Move = "move", Attack = "attack", PreAttack = "preattack", Skill = "skill";
}

bool SkeletonHandler::Play(const std::string& aniName, Action onStart, Action onComplete) {
    // The base takes the callbacks in the other order, the end before the start.
    return SkeletonAnimator::PlayAnimation(aniName, false, std::move(onComplete), std::move(onStart));
}

bool SkeletonHandler::PlayAnimation(const std::string& aniName, bool loop, Action onComplete) {
    if (loop) _lastLoopAniName = aniName;
    return SkeletonAnimator::PlayAnimation(aniName, loop, std::move(onComplete));
}

bool SkeletonHandler::PlayAnimation(const std::string& aniName, EventAction onEvent, Action onComplete) {
    return SkeletonAnimator::PlayAnimation(aniName, std::move(onEvent), std::move(onComplete));
}

void SkeletonHandler::PlayLastLoopAnimation() {
    // Empty until a loop has been played through this class; then there is nothing to go back to.
    if (!_lastLoopAniName.empty()) SkeletonAnimator::PlayAnimation(_lastLoopAniName, true);
}

float SkeletonHandler::GetAnimationDuration(const std::string& aniName) const {
    return *this ? Skeleton()->ClipLength(aniName) : 0;
}

void SkeletonHandler::Pause() {
    _isPaused = true;
    SetEnable(false);
}

void SkeletonHandler::Resume() {
    // The flag is kept apart from the puppet's state, so that Resume does not wake a unit that was
    // stopped by SetEnable alone.
    if (!_isPaused) return;
    _isPaused = false;
    SetEnable(true);
}

void SkeletonHandler::Reset() {
    // Enables directly, since Resume would do nothing for a unit that was disabled without Pause.
    SetEnable(true);
    ResetAniName();
    _isPaused = false;
    ClearAnimations();
}

void SkeletonHandler::ChangeColorStrength() {
    constexpr float seconds = 0.2f, peak = 0.35f; // there, and the same time back
    if (!*this) return;
    const SkeletonAnimator animator = *this; // the unit may drop this handler before the flash is over
    const auto apply = [animator](float value) { animator.SetColorStrength(value); };
    // Rises from 0 to 0.35 in 0.2 seconds; only its end starts the way back, so the flash lasts
    // about 0.4 seconds in all.
    UiTween::To(animator.Skeleton(), 0, peak, seconds).OnUpdate(apply).OnComplete([animator, apply] {
        UiTween::To(animator.Skeleton(), peak, 0, seconds).OnUpdate(apply);
    });
}

void SkeletonHandler::SetDesaturateToTarget(float end, float time, Action onComplete) {
    if (!*this) return;
    const SkeletonAnimator animator = *this;
    // Starts from the grey that the puppet has now, so that the picture does not jump.
    UiTween::To(animator.Skeleton(), animator.GetDesaturate(), end, time)
        .OnUpdate([animator](float value) { animator.SetDesaturate(value); })
        .OnComplete(std::move(onComplete));
}

void SkeletonHandler::ChangeToValue(Ref<RefTarget> target, float startValue, float endValue, float duration,
                                    Action onComplete, Ease ease) {
    UiTween::To(std::move(target), startValue, endValue, duration).Easing(ease).OnComplete(std::move(onComplete));
}

void SkeletonHandler::SetSkeletonLocalPosition(Vec3 position) const {
    if (*this) Skeleton()->Object().SetLocalPosition(position);
}

} // namespace Morvell
