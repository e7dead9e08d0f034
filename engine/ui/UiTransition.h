#pragma once
// A named timeline of a component: key frames on its children, with labels.
//
// A transition always completes and runs its labels, in the order of the layout: hidden, off screen, or without any
// content. Touch locks and closing buttons depend on it. Only disposing its component ends it silently.

#include "engine/base/Math.h"
#include "engine/base/Signal.h"

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace Engine {

class UiComponent;

struct UiTimeline;

class UiTransition : public RefTarget {
public:
    /// Without a timeline it has no content, and completes all the same.
    explicit UiTransition(std::string name, std::shared_ptr<const UiTimeline> timeline = nullptr);
    ~UiTransition() override;

    const std::string& Name() const { return _name; }
    UiComponent* Owner() const { return _owner; }
    /// The first frame applies at once. `onComplete` runs once, never inside Play. Playing again drops the earlier
    /// completion. `times` -1: until Stop.
    void Play(std::function<void()> onComplete = {}, int times = 1);
    void PlayReverse(std::function<void()> onComplete = {});
    /// `toEnd` jumps to the last frame (in reverse: the first); otherwise it stays as it is now. Does nothing when it
    /// does not play. Labels run only by playing.
    void Stop(bool toEnd = true, bool runCompletion = false);
    bool IsPlaying() const { return _isPlaying; }
    void SetSpeed(float speed) { _speed = speed; }
    /// In seconds, the transitions that it starts included.
    float Length() const;
    /// Runs when the playhead passes the label; none removes it. May be changed from inside itself. A label that the
    /// layout lacks is logged and counts as the end.
    void SetHook(const std::string& label, std::function<void()> hook);
    void ClearHooks();
    /// Changes a labelled key frame before playing: where a flight starts and ends.
    void SetValue(const std::string& label, Vec2 value);

private:
    friend class UiComponent;
    friend class UiController;
    friend class UiRoot;
    void Start(std::function<void()> onComplete, int times, bool isReversed);
    /// Stops and shows the first frame.
    void Rewind();
    void Frame(float delta);
    void Show(float time);
    /// False when a hook has stopped or restarted the transition.
    bool RunLabels(float from, float to, bool withStart);
    bool RunHook(const std::string& label, int run);
    static void RunAll(float delta);

    std::string _name;
    UiComponent* _owner = nullptr;
    std::shared_ptr<const UiTimeline> _timeline;
    std::vector<std::pair<std::string, std::function<void()>>> _hooks;
    std::function<void()> _onComplete;
    float _time = 0, _length = 0, _speed = 1;
    int _timesLeft = 0;
    int _run = 0;          ///< changes with each start and stop
    bool _isFresh = false; ///< nothing of this round has been played
    bool _isPlaying = false, _isReversed = false, _isListed = false;
};

} // namespace Engine
