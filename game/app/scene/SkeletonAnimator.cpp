/*
 * Hands calls on to a puppet after checking that there is one; without it the setters do nothing
 * and the play methods return false. Starting or queueing a clip also needs the puppet to be
 * enabled. That state lies in the puppet, like speed, colours and order, so copies of a handle
 * share it, and the methods can be const.
 */
#include "game/app/scene/SkeletonAnimator.h"

#include "engine/base/Log.h"

namespace Morvell {

bool SkeletonAnimator::PlayAnimation(const std::string& aniName, bool loop, Action onComplete, Action onStart) const {
    if (!IsEnabled()) return false;
    // Runs at once, before the clip is tried. It is the caller's code and may do away with the
    // puppet, hence the second check below.
    if (onStart) onStart();
    return _puppet && _puppet->Play(aniName, loop, {{}, {}, std::move(onComplete)});
}

bool SkeletonAnimator::PlayAnimation(const std::string& aniName, EventAction onEvent, Action onComplete) const {
    return IsEnabled() && _puppet->Play(aniName, false, {{}, std::move(onEvent), std::move(onComplete)});
}

bool SkeletonAnimator::AddAnimation(const std::string& aniName, bool loop, Action onStart, Action onComplete) const {
    // Here the start callback travels with the clip, because the clip begins later than this call.
    return IsEnabled() && _puppet->PlayNext(aniName, loop, {std::move(onStart), {}, std::move(onComplete)});
}

void SkeletonAnimator::ClearAnimations() const {
    if (_puppet) _puppet->StopClips();
}

void SkeletonAnimator::FindAnimationName() const {
    if (_puppet)
        for (const std::string& name : _puppet->ClipNames()) LogInfo("{}", name);
}

void SkeletonAnimator::SetToSetupPose() const {
    if (_puppet) _puppet->Rest();
}

void SkeletonAnimator::SetEnable(bool isEnabled) const {
    if (_puppet) _puppet->IsStill = !isEnabled;
}
void SkeletonAnimator::SetTimeScale(float value) const {
    if (_puppet) _puppet->Speed = value;
}
void SkeletonAnimator::SetMixBlend(bool mixBlend) const {
    if (_puppet) _puppet->BlendSeconds = mixBlend ? 0.08f : 0.0f;
}

void SkeletonAnimator::SetColorStrength(float value) const {
    if (_puppet) _puppet->Paint.Flash = Color{1, 1, 1, value};
}
void SkeletonAnimator::SetDesaturate(float value) const {
    if (_puppet) _puppet->Paint.Grey = value;
}
void SkeletonAnimator::SetAlpha(float alpha) const {
    if (_puppet) _puppet->Paint.Tint.A = alpha;
}
void SkeletonAnimator::SetColor(Color color) const {
    // Replaces the alpha as well, so SetAlpha has to come after it.
    if (_puppet) _puppet->Paint.Tint = color;
}

void SkeletonAnimator::SetSkin(const std::string& skinName) const {
    if (_puppet) _puppet->SetSkin(skinName);
}
void SkeletonAnimator::SetSkeletonScale(Vec2 scale) const {
    if (_puppet) _puppet->Scale = scale;
}
void SkeletonAnimator::SetSkeletonFlip(bool flipX, bool flipY) const {
    // Changes only the signs, so the size stays: a scale of (2, 2) becomes (-2, 2) with flipX, and
    // (2, 2) again the next time. SetSkeletonScale overwrites the flip.
    if (_puppet) _puppet->Scale *= Vec2(flipX ? -1 : 1, flipY ? -1 : 1);
}
void SkeletonAnimator::SetSortLayer(int sortLayerId) const {
    if (_puppet) _puppet->SortingLayer = sortLayerId;
}
void SkeletonAnimator::SetSortOrder(int order) const {
    if (_puppet) _puppet->Order = order;
}

} // namespace Morvell
