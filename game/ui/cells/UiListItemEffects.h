#pragma once
// How the items of a list come in: one after another, growing, brightening, rising or fading. Until the last one is
// there nothing can be touched.
//
//     _doScale = std::make_unique<UiListDoScale>(List_Award, renderer, [this] { AllowClosing(); });
//     _doScale->SetData(awards.size());
//
// An effect serves every later filling of its list; a new run ends the one before.

#include "engine/ui/UiList.h"
#include "game/Engine.h"

#include <functional>

namespace Morvell {

/// What all effects have in common: the touch block and the end.
class UiListEffectBase : public RefTarget {
public:
    using Action = std::function<void()>;
    bool CanReturn = false; ///< the player can touch things meanwhile
    bool IsReturn = false;  ///< it was cut short
    /// Cuts it short; it then counts as ended.
    virtual void SetIsReturn();

protected:
    virtual void OnAllEffectEnd() {}
    void ShowHide(bool isShown) const;
    Action _callback;
};

class UiListOnItemEffectBase : public UiListEffectBase {
public:
    /// With a renderer, the effect also sets the list's number of items.
    UiListOnItemEffectBase(Ref<UiList> list, UiList::Renderer renderer, Action callback);

    /// Shows `number` items.
    void SetData(int number);
    /// Seconds between the starts of two items (their sum), and at most for all.
    void SetTimeData(float oneItem, float nextItem, float maxShowAll);
    void SetTimeData(float maxShowAll) { _maxShowAllTime = maxShowAll; }
    void SetDefaultTimeData() { SetTimeData(0.1f, 0, 3); }
    bool IsRunning() const { return _isRunning; }

protected:
    void OnAllEffectEnd() override;
    /// How many items take part.
    virtual int CountShown() const;
    /// Prepares the items that take part.
    virtual void BeginShowItem(int showCount);
    /// Starts one item; the next one follows.
    virtual void ShowItem(int showCount, int index);
    /// Its movement.
    virtual void Animate(const Ref<UiObject>& item, const Action& onEnd) = 0;
    /// Undoes what BeginShowItem has done to items whose turn never came.
    virtual void PutBack() {}
    Ref<UiObject> ItemAt(int index) const; ///< none when there is none any more
    /// Goes on after a time, unless the run has ended.
    void After(float seconds, Action action);
    bool IsRun(int run) const { return run == _run && !IsReturn; }

    Ref<UiList> _list;
    int _run = 0; ///< the number of the run: what still comes of an earlier one is left out
    float _oneItemTime = 0, _nextItemTime = 0; ///< of this run

private:
    struct Times {
        float OneItem = 0.1f, NextItem = 0;
    } _times;
    float _maxShowAllTime = 3;
    bool _useRender = false, _isRunning = false;
};

/// Items pop in with a sound.
class UiListDoScale : public UiListOnItemEffectBase {
public:
    explicit UiListDoScale(Ref<UiList> list, UiList::Renderer renderer = {}, Action callback = {});

protected:
    void Animate(const Ref<UiObject>& item, const Action& onEnd) override;
};

/// Items light up.
class UiListDoFilter : public UiListOnItemEffectBase {
public:
    explicit UiListDoFilter(Ref<UiList> list, UiList::Renderer renderer = {}, Action callback = {});

protected:
    void Animate(const Ref<UiObject>& item, const Action& onEnd) override;
};

/// The group "MoveVertical" of each item in view rises into its place, but for the first one's.
class UiListDoMoveVertical : public UiListOnItemEffectBase {
public:
    explicit UiListDoMoveVertical(Ref<UiList> list, UiList::Renderer renderer = {});

protected:
    int CountShown() const override;
    void BeginShowItem(int showCount) override;
    void ShowItem(int showCount, int index) override;
    void Animate(const Ref<UiObject>& item, const Action& onEnd) override;
    void PutBack() override;

private:
    std::vector<std::pair<Ref<UiObject>, float>> _places; ///< where the groups of this run belong
};

/// Items fade in, each when the one before is there.
class UiListDoFade : public UiListOnItemEffectBase {
public:
    explicit UiListDoFade(Ref<UiList> list, UiList::Renderer renderer = {}, Action callback = {});

protected:
    void ShowItem(int showCount, int index) override;
    void Animate(const Ref<UiObject>& item, const Action& onEnd) override;
};

} // namespace Morvell
