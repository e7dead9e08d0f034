#pragma once
// Plays the clips of a living thing in a scene or a window. It is a light handle on the puppet and may be copied; it goes
// on working, without effect, when the puppet is gone.
//
//     SkeletonAnimator box(object->GetInChildren<Puppet>());
//     box.PlayAnimation("kai", false, [this] { ShowRewards(); });

#include "engine/draw/Puppet.h"
#include "game/Engine.h"

#include <functional>
#include <string>

namespace Morvell {

class SkeletonAnimator {
public:
    using Action = std::function<void()>;
    using EventAction = std::function<void(const std::string& event)>;

    SkeletonAnimator() = default;
    explicit SkeletonAnimator(Ref<Puppet> puppet) : _puppet(std::move(puppet)) {}
    const Ref<Puppet>& Skeleton() const { return _puppet; }
    explicit operator bool() const { return bool(_puppet); }

    // While it is disabled nothing plays and no callback runs, the start's neither. False then, and for unknown clips.
    bool PlayAnimation(const std::string& aniName, bool loop, Action onComplete = {}, Action onStart = {}) const;
    /// Once; `onEvent` hears the moments that the clip names ("OnAttackPrimary").
    bool PlayAnimation(const std::string& aniName, EventAction onEvent, Action onComplete = {}) const;
    /// After the current one.
    bool AddAnimation(const std::string& aniName, bool loop, Action onStart = {}, Action onComplete = {}) const;
    void ClearAnimations() const;
    bool ExistAnimation(const std::string& aniName) const { return _puppet && _puppet->HasClip(aniName); }
    void FindAnimationName() const; ///< writes the names of all to the log
    /// The resting shape, until its clip moves on.
    void SetToSetupPose() const;

    /// Disabled, it stands still in its pose and stays visible.
    void SetEnable(bool isEnabled) const;
    void SetTimeScale(float value) const;
    /// Without blending a clip starts at once instead of growing out of the last pose.
    void SetMixBlend(bool mixBlend) const;

    /// How far it glows white, from 0 to 1.
    void SetColorStrength(float value) const;
    void SetDesaturate(float value) const; ///< 1: grey
    float GetDesaturate() const { return _puppet ? _puppet->Paint.Grey : 0; }
    void SetAlpha(float alpha) const;
    void SetColor(Color color) const;
    Color GetSkeletonColor() const { return _puppet ? _puppet->Paint.Tint : Color{}; }

    void SetSkin(const std::string& skinName) const;
    void SetSkeletonScale(Vec2 scale) const;
    /// Mirrors it; a second time turns it back.
    void SetSkeletonFlip(bool flipX, bool flipY) const;
    void SetSortLayer(int sortLayerId) const; ///< Constant::SortLayer
    int GetSortLayer() const { return _puppet ? _puppet->SortingLayer : 0; }
    void SetSortOrder(int order) const;

private:
    bool IsEnabled() const { return _puppet && !_puppet->IsStill; }
    Ref<Puppet> _puppet;
};

} // namespace Morvell
