/*
 * Plays timelines of keys on the parts of a component. Start shows the first state and enters the
 * transition in a shared list; RunAll goes through that list and lets Frame move the time, set the
 * parts and run the hooks and other transitions passed on the way. A natural end goes through
 * Stop, as a stop by code does. Hooks may stop or restart the transition that calls them, so _run
 * is raised by both, and code that has called a hook compares it before going on. A stopped
 * transition stays listed until RunAll clears up.
 */
#include "engine/ui/UiTransition.h"

#include "engine/base/Log.h"
#include "engine/ui/UiBlueprint.h"
#include "engine/ui/UiComponent.h"

#include <algorithm>
#include <limits>

namespace Engine {

namespace {
std::vector<Ref<UiTransition>>& Playing() {
    static std::vector<Ref<UiTransition>> playing;
    return playing;
}

// A part outside 0 to 1 is held at the ends, so an ease that overshoots doesn't carry a value past
// its key. Numbers 10 and 20 at 0.25 give 12.5.
UiValue Between(const UiValue& from, const UiValue& to, float part) {
    if (part <= 0) return from;
    if (part >= 1) return to;
    UiValue value = from; // words and flags change at the next key
    value.Number = from.Number + (to.Number - from.Number) * part;
    value.Point = from.Point + (to.Point - from.Point) * part;
    value.Tone = Color::Mix(from.Tone, to.Tone, part);
    return value;
}

bool IsStepwise(UiProperty property) {
    return property == UiProperty::Visible || property == UiProperty::Touchable || property == UiProperty::Grey;
}
} // namespace

// A missing timeline is replaced by an empty one, so the other methods needn't check for null.
UiTransition::UiTransition(std::string name, std::shared_ptr<const UiTimeline> timeline)
    : _name(std::move(name)), _timeline(timeline ? std::move(timeline) : std::make_shared<const UiTimeline>()) {}
UiTransition::~UiTransition() = default;

/// With what it starts, unless that leads back to itself: nobody waits for the end of a ring.
float UiTransition::Length() const {
    constexpr float endless = std::numeric_limits<float>::infinity();
    // The transitions being measured right now, outermost first. Meeting one of them again means a
    // ring. It is shared by all calls, so measuring must stay on one thread.
    static std::vector<const UiTransition*> measured;
    if (std::find(measured.begin(), measured.end(), this) != measured.end()) return endless;
    measured.push_back(this);
    float length = _timeline->Length;
    bool isInRing = false;
    for (const UiTimeline::Started& started : _timeline->Plays) {
        const auto* component = _owner ? dynamic_cast<const UiComponent*>(_owner->LayoutPart(started.Part)) : nullptr;
        const Ref<UiTransition> other = component ? component->GetTransition(started.Transition) : nullptr;
        // One of length 2 started at 0.5 ends at 2.5, which counts if the own timeline is shorter.
        // A part or transition that isn't found adds nothing.
        const float end = other ? started.Time + other->Length() : 0;
        if (end == endless)
            isInRing = true;
        else
            length = std::max(length, end);
    }
    measured.pop_back();
    // Inside the recursion a ring is passed up as endless, so that callers leave it out. The
    // outermost call answers with its own length and what it starts outside the ring.
    return isInRing && !measured.empty() ? endless : length;
}

void UiTransition::Play(std::function<void()> onComplete, int times) { Start(std::move(onComplete), times, false); }
void UiTransition::PlayReverse(std::function<void()> onComplete) { Start(std::move(onComplete), 1, true); }

// A count of 0 plays once; a negative one never runs out, as Frame counts down only above 0.
// Labels at the starting time don't run here but in the first Frame, which _isFresh tells.
void UiTransition::Start(std::function<void()> onComplete, int times, bool isReversed) {
    ++_run;
    _onComplete = std::move(onComplete);
    _timesLeft = times == 0 ? 1 : times;
    _isReversed = isReversed;
    _length = Length();
    _time = isReversed ? _length : 0;
    _isPlaying = _isFresh = true;
    Show(_time);
    // When stopped and started again before RunAll has cleared up, it is still in the list and
    // must not enter it twice.
    if (!std::exchange(_isListed, true)) Playing().emplace_back(this);
}

void UiTransition::Stop(bool toEnd, bool runCompletion) {
    if (!_isPlaying) return;
    ++_run;
    _isPlaying = false;
    if (toEnd) Show(_isReversed ? 0 : _length);
    // Taken out before it is called: the completion may start this transition again and set a new
    // one. For the same reason _isPlaying is already false by now.
    const std::function<void()> onComplete = std::exchange(_onComplete, nullptr);
    if (runCompletion && onComplete) Guarded(onComplete);
}

// Does nothing unless playing. The completion is dropped without being called.
void UiTransition::Rewind() {
    if (!_isPlaying) return;
    Stop(false, false);
    Show(0);
}

// A label has one hook at most; an empty function just removes it.
void UiTransition::SetHook(const std::string& label, std::function<void()> hook) {
    std::erase_if(_hooks, [&](const auto& one) { return one.first == label; });
    if (hook) _hooks.emplace_back(label, std::move(hook));
}

void UiTransition::ClearHooks() { _hooks.clear(); }

void UiTransition::SetValue(const std::string& label, Vec2 value) {
    // Works on a copy, because the timeline is shared and const, and RunLabels may be walking the
    // old one while a hook calls this. The number is set along with the point, for properties that
    // read only that.
    auto changed = std::make_shared<UiTimeline>(*_timeline);
    for (UiTrack& track : changed->Tracks)
        for (UiTrack::Key& key : track.Keys)
            if (key.Label == label) key.Value.Point = value, key.Value.Number = value.x;
    _timeline = std::move(changed);
}

/// Sets every child to what it is at `time`.
void UiTransition::Show(float time) {
    for (const UiTrack& track : _timeline->Tracks) {
        UiObject* target = _owner ? _owner->LayoutPart(track.Part) : nullptr;
        if (!target || track.Keys.empty()) continue;
        // Finds the first key later than `time`, which needs keys sorted by time. Before the first
        // key its value holds, after the last key the last one's.
        const auto next = std::find_if(track.Keys.begin(), track.Keys.end(),
                                       [&](const UiTrack::Key& key) { return key.Time > time; });
        if (next == track.Keys.begin() || next == track.Keys.end()) {
            ApplyUiValue(*target, track.Property, next == track.Keys.end() ? track.Keys.back().Value : next->Value);
            continue;
        }
        const UiTrack::Key& last = *(next - 1);
        // The next key is later than `time` and the last one is not, so the divisor is above 0.
        // Keys at 1 and 3 give 0.25 at 1.5. Part 0 holds a stepwise value until the next key.
        const float part =
            IsStepwise(track.Property) ? 0 : ApplyEase(track.Easing, (time - last.Time) / (next->Time - last.Time));
        ApplyUiValue(*target, track.Property, Between(last.Value, next->Value, part));
    }
}

// False means that the hook stopped or restarted the transition, and the caller must give up its
// round. A label without a hook lets it go on.
bool UiTransition::RunHook(const std::string& label, int run) {
    const auto found = std::find_if(_hooks.begin(), _hooks.end(), [&](const auto& one) { return one.first == label; });
    if (found == _hooks.end()) return true;
    const std::function<void()> hook = found->second; // it may remove itself
    Guarded(hook);
    return _run == run;
}

/// Hooks and started transitions between two times, in the direction of playing.
bool UiTransition::RunLabels(float from, float to, bool withStart) {
    const int run = _run;
    const std::shared_ptr<const UiTimeline> timeline = _timeline;
    const float least = std::min(from, to), most = std::max(from, to);
    const auto isPassed = [&](float time) {
        // The step before ended at `from` and has run what lies there, so it counts only at a
        // fresh start. With steps 0 to 0.5 to 1, a label at 0.5 runs once.
        if (time == from) return withStart;
        return time >= least && time <= most;
    };
    if (!_isReversed) {
        for (const UiTimeline::Started& started : timeline->Plays) {
            if (!isPassed(started.Time)) continue;
            const auto* component = dynamic_cast<const UiComponent*>(_owner->LayoutPart(started.Part));
            if (const Ref<UiTransition> other = component ? component->GetTransition(started.Transition) : nullptr)
                other->Play();
        }
    }
    const auto runLabel = [&](const UiTimeline::Label& label) {
        return !isPassed(label.Time) || RunHook(label.Name, run);
    };
    // Backwards the labels are walked from the end, to keep the order of playing. The first false
    // ends the walk, so the rest of an abandoned run stays silent.
    return _isReversed ? std::all_of(timeline->Labels.rbegin(), timeline->Labels.rend(), runLabel)
                       : std::all_of(timeline->Labels.begin(), timeline->Labels.end(), runLabel);
}

void UiTransition::Frame(float delta) {
    const float begin = _isReversed ? _length : 0, end = _isReversed ? 0 : _length;
    float left = delta * _speed;
    // One long frame may hold several rounds; an endless one without length plays once a frame.
    for (int round = 0; round < 100; ++round) {
        const float from = _time, room = std::abs(end - _time);
        const bool isOver = left >= room;
        // With length 1, time 0.8 and 0.5 left, this round stops at 1 and uses up 0.2; the next
        // begins at 0 and reaches 0.3.
        _time = isOver ? end : _time + (_isReversed ? -left : left);
        left -= room;
        Show(_time);
        if (!RunLabels(from, _time, std::exchange(_isFresh, false)) || !_isPlaying) return;
        if (!isOver) return;
        // Labels that the layout lacks: what waits for them must still happen.
        const int run = _run;
        // A copy, since a hook may set or clear hooks while this loop runs.
        const auto hooks = _hooks;
        for (const auto& [label, hook] : hooks) {
            const auto isLabel = [&label = label](const UiTimeline::Label& one) { return one.Name == label; };
            if (std::any_of(_timeline->Labels.begin(), _timeline->Labels.end(), isLabel)) continue;
            LogOnce(LogLevel::Warning,
                    "transition " + _name + " of " + (_owner ? _owner->Name() : "") + " has no label " + label);
            if (!RunHook(label, run)) return;
        }
        if (_timesLeft > 0 && --_timesLeft == 0) return Stop(false, true);
        _time = begin;
        _isFresh = true;
        // Without length no time is ever used up, and the loop would go through all its rounds in
        // one frame.
        if (_length <= 0) return;
    }
}

void UiTransition::RunAll(float delta) {
    std::vector<Ref<UiTransition>>& playing = Playing();
    // The count is taken beforehand, so transitions started during the loop wait for the next
    // call. Access by index survives the list moving in memory as it grows.
    for (std::size_t i = 0, count = playing.size(); i < count && i < playing.size(); ++i) {
        const Ref<UiTransition> transition = playing[i]; // the list may grow
        if (transition && transition->_isPlaying) transition->Frame(delta);
    }
    // Clears up only after the loop, so that indices stay right there. Resetting _isListed lets
    // Start enter the transition again.
    std::erase_if(playing, [](const Ref<UiTransition>& transition) {
        if (!transition) return true;
        if (transition->_isPlaying) return false;
        transition->_isListed = false;
        return true;
    });
}

} // namespace Engine
