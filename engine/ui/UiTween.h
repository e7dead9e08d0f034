#pragma once
// Values that run from one number to another over a time.
//
//     UiTween::Fade(cell, 1, 0.2f).OnComplete([this] { ... });
//     UiTween::To(cell, 0, 100, 1).OnUpdate([bar](float value) { bar->SetWidth(value); }).Easing(Ease::Linear);
//
// A tween belongs to an object and dies silently with it. Its last value is exactly the goal. It runs whether or not
// anything is on screen. The returned reference is good for setting it up; keep a TweenHandle to end it later.

#include "engine/base/Math.h"
#include "engine/base/Ref.h"

#include <functional>

namespace Engine {

class UiObject;

class TweenHandle {
public:
    bool IsRunning() const;
    /// `complete` jumps to the goal and runs the completion.
    void Kill(bool complete = false);

private:
    friend class UiTween;
    std::uint64_t _id = 0;
};

class UiTween {
public:
    static UiTween& To(Ref<RefTarget> owner, float from, float to, float seconds);
    static UiTween& To(Ref<RefTarget> owner, Vec2 from, Vec2 to, float seconds);
    static UiTween& Fade(Ref<UiObject> object, float alpha, float seconds);
    static UiTween& Scale(Ref<UiObject> object, Vec2 scale, float seconds);
    static UiTween& Move(Ref<UiObject> object, Vec2 position, float seconds);
    static UiTween& Resize(Ref<UiObject> object, Vec2 size, float seconds);
    /// Runs `action` after a time.
    static UiTween& Delay(Ref<RefTarget> owner, float seconds, std::function<void()> action);
    /// Ends all tweens of an object.
    static void KillAll(const RefTarget* owner, bool complete = false);
    static bool IsTweening(const RefTarget* owner);

    UiTween& Easing(Ease ease);                            ///< QuadOut unless set
    UiTween& After(float seconds);                         ///< waits first
    UiTween& Repeat(int times, bool backAndForth = false); ///< -1: until killed
    UiTween& OnStart(std::function<void()> action);
    UiTween& OnUpdate(std::function<void(float value)> action);
    UiTween& OnUpdate2(std::function<void(Vec2 value, float fraction)> action);
    UiTween& OnComplete(std::function<void()> action);
    TweenHandle Handle() const;

    /// Called by the frame loop.
    static void RunFrame(float delta);
    static void Clear();

private:
    friend class TweenHandle;
    UiTween() = default;
    static UiTween& Add(Ref<RefTarget> owner, Vec2 from, Vec2 to, float seconds);
    static UiTween* Find(std::uint64_t id);
    void Step(float delta);
    template <class Action, class... Args> bool RunKept(Action& action, Args... args);
    void Apply(float fraction);
    void Finish(bool complete);
    std::uint64_t _id = 0; ///< 0: not in use
    Ref<RefTarget> _owner;
    bool _hasOwner = false;
    Vec2 _from{0}, _to{0};
    float _seconds = 0, _time = 0, _delay = 0;
    int _times = 1;
    bool _backAndForth = false, _hasStarted = false;
    Ease _ease = Ease::QuadOut;
    std::function<void()> _onStart, _onComplete;
    std::function<void(float)> _onUpdate;
    std::function<void(Vec2, float)> _onUpdate2;
};

} // namespace Engine
