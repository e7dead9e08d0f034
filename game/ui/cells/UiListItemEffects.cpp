/*
 * Brings in the items of a list in numbered runs. SetData ends the earlier run, settles how many
 * items take part and how fast, and starts ShowItem. In the base class timers start the items
 * while tweens move them, so several can move at once; UiListDoFade waits for each tween instead.
 * The last item's end leads to OnAllEffectEnd, which puts things back, unblocks touches and calls
 * back. Delayed steps check their run number, so leftovers of an earlier run do nothing.
 */
#include "game/ui/cells/UiListItemEffects.h"

#include "engine/base/Log.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiTween.h"
#include "game/app/framework/TimerService.h"
#include "game/app/settings/GameConfigService.h"
#include "game/app/sound/AudioServices.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

// The flag comes first: from then on IsRun fails, and steps still pending can't end the run a
// second time.
void UiListEffectBase::SetIsReturn() {
    IsReturn = true;
    OnAllEffectEnd();
}

void UiListEffectBase::ShowHide(bool isShown) const {
    // CanReturn must keep its value during a run, or the mask is opened without being closed, or
    // the reverse.
    if (CanReturn) return;
    if (isShown)
        UIServices::Instance().OpenHideMask();
    else
        UIServices::Instance().CloseHideMask();
}

// Items one after another.

UiListOnItemEffectBase::UiListOnItemEffectBase(Ref<UiList> list, UiList::Renderer renderer, Action callback)
    : _list(std::move(list)), _useRender(bool(renderer)) {
    _callback = std::move(callback);
    if (_useRender && _list) _list->SetItemRenderer(std::move(renderer));
}

void UiListOnItemEffectBase::SetTimeData(float oneItem, float nextItem, float maxShowAll) {
    _times = {oneItem, nextItem};
    _maxShowAllTime = maxShowAll;
}

void UiListOnItemEffectBase::SetData(int number) {
    // Counted up before the tweens are killed, so that an end they still report belongs to an old
    // run and is ignored.
    ++_run;
    UiTween::KillAll(this, true);
    PutBack();
    IsReturn = false;
    if (_useRender && _list) _list->SetNumItems(number);
    // The count comes from the list, not from `number`, which without a renderer only tells
    // whether there is anything to show. With nothing to show, the run ends at once and still
    // calls back.
    const int count = number > 0 ? CountShown() : 0;
    if (count < 1) {
        OnAllEffectEnd();
        return;
    }
    _isRunning = true;
    ShowHide(true);
    BeginShowItem(count);

    constexpr float Shortest = 0.03f;
    const auto items = static_cast<float>(count);
    _oneItemTime = _times.OneItem;
    _nextItemTime = _times.NextItem;
    // Shortens the pauses first, then the items. With 0.1 and 0.1 seconds, a limit of 3 and 20
    // items, 4 seconds are too long; the items alone need 2, so each pause becomes 1 / 20 = 0.05.
    // With 25 items it would be 0.02, which is dropped to 0.
    if ((_oneItemTime + _nextItemTime) * items > _maxShowAllTime) {
        if (_oneItemTime * items >= _maxShowAllTime) {
            _nextItemTime = 0;
            _oneItemTime = _maxShowAllTime / items;
            // This lower bound outweighs the limit: 30 items in 0.6 seconds would get 0.02 each,
            // but get 0.05 and take 1.5.
            if (_oneItemTime <= Shortest) _oneItemTime = 0.05f;
        } else {
            _nextItemTime = (_maxShowAllTime - _oneItemTime * items) / items;
            if (_nextItemTime <= Shortest) _nextItemTime = 0;
        }
    }
    ShowItem(count, 0);
}

// Children after the thirtieth take no part: they are not hidden and are there from the start.
int UiListOnItemEffectBase::CountShown() const { return _list ? std::min(_list->NumChildren(), 30) : 0; }

Ref<UiObject> UiListOnItemEffectBase::ItemAt(int index) const { return _list ? _list->GetChildAt(index) : nullptr; }

void UiListOnItemEffectBase::BeginShowItem(int showCount) {
    for (int i = 0; i < showCount; ++i) ItemAt(i)->SetAlpha(0);
}

void UiListOnItemEffectBase::ShowItem(int showCount, int index) {
    const Ref<UiObject> item = ItemAt(index);
    if (!item) { // the list has become shorter meanwhile
        OnAllEffectEnd();
        return;
    }
    item->SetAlpha(1);
    // The timer only starts the next item; the end of the run hangs on the last item's tween
    // below. With both times 0 all items start within this one call.
    After(_oneItemTime, [=, this] {
        if (index + 1 < showCount) After(_nextItemTime, [=, this] { ShowItem(showCount, index + 1); });
    });
    Animate(item, [=, this, run = _run] {
        if (index + 1 == showCount && IsRun(run)) OnAllEffectEnd();
    });
}

void UiListOnItemEffectBase::After(float seconds, Action action) {
    // Without a delay the action runs inside the caller's call, with no check of the run.
    if (seconds <= 0) return action();
    TimerService::Instance().Decrease(this, seconds, [this, run = _run, action = std::move(action)] {
        if (IsRun(run)) action();
    });
}

void UiListOnItemEffectBase::OnAllEffectEnd() {
    PutBack();
    // The exchange unblocks touches once per run, even if the end is reached again, as by
    // SetIsReturn after a finished run. The callback comes last, so it can start a new run.
    if (std::exchange(_isRunning, false)) ShowHide(false);
    if (_callback) _callback();
}

// The effects.

UiListDoScale::UiListDoScale(Ref<UiList> list, UiList::Renderer renderer, Action callback)
    : UiListOnItemEffectBase(std::move(list), std::move(renderer), std::move(callback)) {}

void UiListDoScale::Animate(const Ref<UiObject>& item, const Action& onEnd) {
    constexpr int PopIn = 11018;
    AudioServices::Instance().Play2DSound(PopIn);
    const Vec2 pivot = item->Pivot();
    const bool isAnchor = item->IsPivotAnchor();
    // The item grows from its middle; its own pivot and anchor setting return when the tween
    // completes, even after a cut.
    item->SetPivot(Vec2(0.5f));
    const UiEffectConfig& settings = GameConfigService::Instance().UIEffect();
    UiTween::To(this, 0, 1, settings.ScaleTime)
        .OnUpdate([this, item, &settings](float value) {
            if (!IsReturn && item) item->SetScale(Vec2(settings.ScaleFilterValue.Evaluate(value)));
        })
        .OnComplete([=, this] {
            if (item) item->SetPivot(pivot, isAnchor);
            if (item && !IsReturn) item->SetScale(Vec2(1));
            onEnd();
        });
}

UiListDoFilter::UiListDoFilter(Ref<UiList> list, UiList::Renderer renderer, Action callback)
    : UiListOnItemEffectBase(std::move(list), std::move(renderer), std::move(callback)) {}

// Nothing resets the brightness afterwards: the last value taken from the curve stays on the item.
void UiListDoFilter::Animate(const Ref<UiObject>& item, const Action& onEnd) {
    const UiEffectConfig& settings = GameConfigService::Instance().UIEffect();
    UiTween::To(this, 0, 1, settings.FilterTime)
        .OnUpdate([this, item, &settings](float value) {
            if (!IsReturn && item) item->SetBrightness(settings.ColorFilterValue.Evaluate(value));
        })
        .OnComplete(onEnd);
}

namespace {
// Shared by BeginShowItem and Animate, which must agree: a group at 100 waits at 120 and rises
// back to 100.
constexpr float VerticalValue = 20;

Ref<UiGroup> MovingGroup(const Ref<UiObject>& item) {
    const Ref<UiComponent> component = item.As<UiComponent>();
    return component ? component->GetGroup("MoveVertical") : nullptr;
}
} // namespace

UiListDoMoveVertical::UiListDoMoveVertical(Ref<UiList> list, UiList::Renderer renderer)
    : UiListOnItemEffectBase(std::move(list), std::move(renderer), {}) {}

// Stops at the first item out of view, so the items in view must begin at index 0. The base
// class's limit of 30 doesn't apply.
int UiListDoMoveVertical::CountShown() const {
    int count = 0;
    while (ItemAt(count) && _list->IsChildInView(ItemAt(count))) ++count;
    return count;
}

void UiListDoMoveVertical::BeginShowItem(int showCount) {
    for (int i = 1; i < showCount; ++i) {
        const Ref<UiGroup> group = MovingGroup(ItemAt(i));
        if (!group) continue;
        // The place is noted before the shift, for PutBack.
        _places.emplace_back(group, group->Y());
        group->SetY(group->Y() + VerticalValue);
    }
}

void UiListDoMoveVertical::PutBack() {
    // Emptying _places along the way makes a second call harmless.
    for (const auto& [group, y] : std::exchange(_places, {}))
        if (group) group->SetY(y);
}

// The first item is skipped, as BeginShowItem didn't move it; if it is the only one, the run is
// over.
void UiListDoMoveVertical::ShowItem(int showCount, int index) {
    if (index > 0)
        UiListOnItemEffectBase::ShowItem(showCount, index);
    else if (showCount > 1)
        UiListOnItemEffectBase::ShowItem(showCount, 1);
    else
        OnAllEffectEnd();
}

void UiListDoMoveVertical::Animate(const Ref<UiObject>& item, const Action& onEnd) {
    const Ref<UiGroup> group = MovingGroup(item);
    const float y = group ? group->Y() : 0;
    // Without a group the tween still runs, since its end carries the run on to OnAllEffectEnd.
    UiTween::To(this, y, y - VerticalValue, 0.5f)
        .OnUpdate([this, group](float value) {
            // Once the run has ended PutBack has set the places, and a late update must not move
            // them.
            if (IsRunning() && group) group->SetY(value);
        })
        .OnComplete(onEnd);
}

UiListDoFade::UiListDoFade(Ref<UiList> list, UiList::Renderer renderer, Action callback)
    : UiListOnItemEffectBase(std::move(list), std::move(renderer), std::move(callback)) {}

void UiListDoFade::ShowItem(int showCount, int index) {
    const Ref<UiObject> item = ItemAt(index);
    if (!item) {
        LogError("UiListDoFade错误\nnumChildren{}  showCount:{}   index:{}",
                 _list ? _list->NumChildren() : 0, showCount, index);
        OnAllEffectEnd();
        return;
    }
    // The next item is started from the end of this tween, so fades never overlap within a run.
    Animate(item, [=, this, run = _run] {
        if (!IsRun(run)) return;
        if (index + 1 == showCount)
            OnAllEffectEnd();
        else
            After(_nextItemTime, [=, this] { ShowItem(showCount, index + 1); });
    });
}

void UiListDoFade::Animate(const Ref<UiObject>& item, const Action& onEnd) {
    item->SetAlpha(0);
    // The fade lasts as long as the item's share of time, which SetData may have shortened.
    UiTween::To(this, 0, 1, _oneItemTime)
        .OnUpdate([item](float alpha) {
            if (item) item->SetAlpha(alpha);
        })
        .OnComplete(onEnd);
}

} // namespace Morvell
