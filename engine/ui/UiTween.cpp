/*
 * Advances values over time with a pool of slots in one static store. A starting call takes a free
 * slot, gives it a new id and puts it among the running; RunFrame steps those that were running
 * when the frame began. Step counts off the delay, turns the elapsed time into a round and a
 * fraction, and hands the fraction to Apply, or ends the tween through Finish. An ended slot gets
 * id 0 at once but returns to the free list only at the end of RunFrame, so no callback finds its
 * tween replaced by another.
 */
#include "engine/ui/UiTween.h"

#include "engine/ui/UiObject.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <vector>

namespace Engine {

namespace {
/// Tweens stay where they are while callbacks start and end others; ended ones are used again.
struct Tweens {
    std::vector<std::unique_ptr<UiTween>> All;
    std::vector<UiTween*> Running, Free;
    std::uint64_t LastId = 0;
};
Tweens& Store() {
    static Tweens tweens;
    return tweens;
}

/// Moves an object property along; the object is the tween's owner, so it lives while the tween runs.
template <class Setter> UiTween& Drive(UiTween& tween, Setter setter) {
    // Takes the OnUpdate2 place, so a caller can still add OnUpdate to a Fade or Move, while
    // setting OnUpdate2 on it would replace the setter.
    return tween.OnUpdate2([setter](Vec2 value, float) { setter(value); });
}
} // namespace

UiTween& UiTween::Add(Ref<RefTarget> owner, Vec2 from, Vec2 to, float seconds) {
    Tweens& store = Store();
    if (store.Free.empty()) {
        store.All.push_back(std::unique_ptr<UiTween>(new UiTween));
        store.Free.push_back(store.All.back().get());
    }
    UiTween* tween = store.Free.back();
    store.Free.pop_back();
    store.Running.push_back(tween);
    // Ids are not reused though slots are, so a handle kept from an earlier tween does not find
    // the new one in its slot.
    tween->_id = ++store.LastId;
    tween->_hasOwner = static_cast<bool>(owner);
    tween->_owner = std::move(owner);
    tween->_from = from;
    tween->_to = to;
    tween->_seconds = seconds;
    return *tween;
}

UiTween& UiTween::To(Ref<RefTarget> owner, float from, float to, float seconds) {
    return Add(owner, {from, 0}, {to, 0}, seconds);
}
UiTween& UiTween::To(Ref<RefTarget> owner, Vec2 from, Vec2 to, float seconds) { return Add(owner, from, to, seconds); }

// The start value is read now, not when a delay set by After has passed.
UiTween& UiTween::Fade(Ref<UiObject> object, float alpha, float seconds) {
    return Drive(Add(object, {object->Alpha(), 0}, {alpha, 0}, seconds),
                 [target = object.Get()](Vec2 value) { target->SetAlpha(value.x); });
}
UiTween& UiTween::Scale(Ref<UiObject> object, Vec2 scale, float seconds) {
    return Drive(Add(object, object->Scale(), scale, seconds),
                 [target = object.Get()](Vec2 value) { target->SetScale(value); });
}
UiTween& UiTween::Move(Ref<UiObject> object, Vec2 position, float seconds) {
    return Drive(Add(object, object->Position(), position, seconds),
                 [target = object.Get()](Vec2 value) { target->SetPosition(value); });
}
UiTween& UiTween::Resize(Ref<UiObject> object, Vec2 size, float seconds) {
    return Drive(Add(object, object->Size(), size, seconds),
                 [target = object.Get()](Vec2 value) { target->SetSize(value); });
}
UiTween& UiTween::Delay(Ref<RefTarget> owner, float seconds, std::function<void()> action) {
    return Add(std::move(owner), Vec2(0), Vec2(0), seconds).OnComplete(std::move(action));
}

UiTween& UiTween::Easing(Ease ease) {
    _ease = ease;
    return *this;
}
UiTween& UiTween::After(float seconds) {
    _delay = seconds;
    return *this;
}
UiTween& UiTween::Repeat(int times, bool backAndForth) {
    _times = times;
    _backAndForth = backAndForth;
    return *this;
}
UiTween& UiTween::OnStart(std::function<void()> action) {
    _onStart = std::move(action);
    return *this;
}
UiTween& UiTween::OnUpdate(std::function<void(float)> action) {
    _onUpdate = std::move(action);
    return *this;
}
UiTween& UiTween::OnUpdate2(std::function<void(Vec2, float)> action) {
    _onUpdate2 = std::move(action);
    return *this;
}
UiTween& UiTween::OnComplete(std::function<void()> action) {
    _onComplete = std::move(action);
    return *this;
}

TweenHandle UiTween::Handle() const {
    TweenHandle handle;
    handle._id = _id;
    return handle;
}

UiTween* UiTween::Find(std::uint64_t id) {
    // Ended slots wait among the running with id 0, and an unset handle has 0 too, so without this
    // test it could find one of them.
    if (id == 0) return nullptr;
    for (UiTween* tween : Store().Running)
        if (tween->_id == id) return tween;
    return nullptr;
}

bool TweenHandle::IsRunning() const { return UiTween::Find(_id) != nullptr; }

void TweenHandle::Kill(bool complete) {
    if (UiTween* tween = UiTween::Find(_id)) tween->Finish(complete);
}

void UiTween::KillAll(const RefTarget* owner, bool complete) {
    const std::vector<UiTween*>& running = Store().Running;
    // Goes by index up to the count at the start: a completion may start tweens, which can move
    // the list's storage, and those new ones are spared.
    for (std::size_t i = 0, count = running.size(); i < count && i < running.size(); ++i)
        if (running[i]->_id != 0 && running[i]->_hasOwner && running[i]->_owner == owner) running[i]->Finish(complete);
}

bool UiTween::IsTweening(const RefTarget* owner) {
    const std::vector<UiTween*>& running = Store().Running;
    return std::any_of(running.begin(), running.end(), [&](const UiTween* tween) {
        return tween->_id != 0 && tween->_hasOwner && tween->_owner == owner;
    });
}

/// Runs a callback that may end this tween, and so empty its own function; false when it did.
template <class Action, class... Args> bool UiTween::RunKept(Action& action, Args... args) {
    if (!action) return true;
    const std::uint64_t id = _id;
    // Moved out for the call, because ending the tween resets its members and would destroy the
    // function while it runs. It goes back only if the id is unchanged.
    Action running = std::move(action);
    Guarded([&] { running(args...); });
    if (_id != id) return false;
    action = std::move(running);
    return true;
}

/// `fraction` runs from 0 to 1 over one round.
void UiTween::Apply(float fraction) {
    const float eased = ApplyEase(_ease, fraction);
    // The goal itself at the end, since adding the eased difference could miss it by a rounding
    // error.
    const Vec2 value = fraction >= 1 ? _to : _from + (_to - _from) * eased;
    if (RunKept(_onUpdate, value.x)) RunKept(_onUpdate2, value, fraction);
}

/// Takes the tween out of the running ones first, so that its completion may start or end anything.
void UiTween::Finish(bool complete) {
    if (complete && _id != 0) {
        const std::uint64_t id = _id;
        // An even number of rounds there and back ends where it began: with Repeat(2, true) the
        // last value is the start, with Repeat(3, true) the goal.
        Apply(_backAndForth && _times % 2 == 0 ? 0.f : 1.f);
        if (_id != id) return;
    }
    const std::function<void()> onComplete = complete ? std::move(_onComplete) : nullptr;
    *this = UiTween();
    if (onComplete) Guarded(onComplete);
}

void UiTween::Step(float delta) {
    if (_hasOwner && !_owner) return Finish(false);
    if (_delay > 0) {
        _delay -= delta;
        if (_delay > 0) return;
        // What is left of the frame counts for the tween: a delay of 0.25 and a frame of 0.5 leave
        // 0.25 to play.
        delta = -_delay;
        _delay = 0;
    }
    if (!std::exchange(_hasStarted, true) && !RunKept(_onStart)) return;
    _time += delta;
    // Wraps at two rounds, not one, to keep whether the round is odd: at 1 second each, 3.5
    // becomes 1.5, still on the way back.
    if (_times < 0 && _seconds > 0) _time = std::fmod(_time, 2 * _seconds); // a sum of hours has no room for a frame
    const float rounds = _seconds > 0 ? _time / _seconds : static_cast<float>(std::max(_times, 1));
    if (_times >= 0 && rounds >= static_cast<float>(_times)) return Finish(true);
    const int round = static_cast<int>(rounds);
    const float within = rounds - static_cast<float>(round);
    Apply(_backAndForth && round % 2 == 1 ? 1 - within : within);
}

void UiTween::RunFrame(float delta) {
    Tweens& store = Store();
    for (std::size_t i = 0, count = store.Running.size(); i < count && i < store.Running.size(); ++i)
        if (store.Running[i]->_id != 0) store.Running[i]->Step(delta);
    std::erase_if(store.Running, [&](UiTween* tween) {
        if (tween->_id != 0) return false;
        store.Free.push_back(tween);
        return true;
    });
}

// Ends all without their completions; the slots return to the free list with the next RunFrame.
void UiTween::Clear() {
    for (UiTween* tween : Store().Running) *tween = UiTween();
}

} // namespace Engine
