/*
 * Plays collected transitions one after another and blocks touches meanwhile, unless CanReturn is
 * set. Things are added first, PlayDoMove then walks through them by way of the label Next, and
 * the end of the walk refuses further additions until Close.
 */
#include "game/ui/cells/UiListDoMove.h"

#include "engine/ui/UiComponent.h"

namespace Morvell {

void UiListTransition::ToFirstFrame(const Ref<UiTransition>& transition) {
    transition->Play();
    transition->Stop(false);
}

void UiListTransition::AddTransition(const IUiListItemDoMove& item, bool useReset) {
    const Ref<UiTransition> transition = item.DoMove();
    if (!_canAddTransition || !transition) return;
    _transitions.push_back(transition);
    if (useReset) ToFirstFrame(transition);
}

void UiListTransition::Close() {
    _canAddTransition = true;
    if (!CloseNeedReverse) return;
    for (const Ref<UiTransition>& transition : _transitions)
        if (transition) ToFirstFrame(transition);
}

void UiListDoMove::PlayDoMove(Action callback) {
    _callback = std::move(callback);
    // Leaves before touches are blocked, as only the end of a run unblocks them.
    if (_transitions.empty()) return;
    ShowHide(true);
    _onPlay = true;
    Play(0);
}

// Passes over entries that are gone or whose owner is hidden: with 0 visible, 1 hidden and 2
// visible, 2 follows 0.
void UiListDoMove::Play(std::size_t index) {
    while (index < _transitions.size() && !(_transitions[index] && _transitions[index]->Owner()->IsVisible())) ++index;
    if (index >= _transitions.size()) {
        OnAllEffectEnd();
        return;
    }
    const Ref<UiTransition> transition = _transitions[index];
    transition->SetHook(Next, [this, transition, index, self = Ref<UiListDoMove>(this)] {
        transition->SetHook(Next, {});
        if (self) Play(index + 1);
    });
    transition->Play();
}

void UiListDoMove::OnAllEffectEnd() {
    _onPlay = false;
    _canAddTransition = false;
    if (_callback) _callback();
    ShowHide(false);
}

} // namespace Morvell
