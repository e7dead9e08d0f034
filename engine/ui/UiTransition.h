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

namespace Engine {

class UiComponent;

class UiTransition : public RefTarget {
public:
    struct Track;
    explicit UiTransition(std::string name);
    ~UiTransition() override;

    const std::string& Name() const { return _name; }
    UiComponent* Owner() const { return _owner; }
    /// The first frame applies at once. `onComplete` runs once, never inside Play. Playing again drops the earlier
    /// completion. `times` -1: until Stop.
    void Play(std::function<void()> onComplete = {}, int times = 1);
    void PlayReverse(std::function<void()> onComplete = {});
    /// `toEnd` jumps to the last frame (in reverse: the first); otherwise it stays as it is now.
    void Stop(bool toEnd = true, bool runCompletion = false);
    bool IsPlaying() const { return _isPlaying; }
    void SetSpeed(float speed) { _speed = speed; }
    float Length() const;
    /// Runs when the playhead passes the label; none removes it. May be changed from inside itself.
    void SetHook(const std::string& label, std::function<void()> hook);
    void ClearHooks();
    /// Changes a labelled key frame before playing: where a flight starts and ends.
    void SetValue(const std::string& label, Vec2 value);

private:
    friend class UiComponent;
    friend class UiLayout;
    friend class UiRoot;
    void Frame(float delta);
    std::string _name;
    UiComponent* _owner = nullptr;
    std::shared_ptr<Track> _track;
    std::function<void()> _onComplete;
    float _time = 0, _speed = 1;
    int _timesLeft = 0;
    bool _isPlaying = false, _isReversed = false;
};

} // namespace Engine
