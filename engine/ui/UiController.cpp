/*
 * Stores which page is selected and carries it over to the owning component. A change first stores
 * the index, then Apply sets the gear values, the visibility of parts, the selection of tab lists
 * and the transitions, in that order. OnChanged comes last, so its handlers see the finished page.
 * Plans name parts and controllers by their number within the layout.
 */
#include "engine/ui/UiController.h"

#include "engine/ui/UiControllerGear.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiPlacement.h"
#include "engine/ui/UiTransition.h"

#include <algorithm>

namespace Engine {

UiController::UiController(std::string name, std::vector<std::string> pages)
    : _name(std::move(name)), _pages(std::move(pages)) {}
UiController::~UiController() = default;

void UiController::AddPage(std::string name) { _pages.push_back(std::move(name)); }

void UiController::SetIndexSilently(int index) {
    if (index == _selected || index < 0 || index >= PageCount()) return;
    _selected = index;
    Apply();
}

void UiController::SetSelectedIndex(int index) {
    // Tested here as well because SetIndexSilently does not tell whether it changed anything;
    // otherwise setting page 2 twice would emit OnChanged twice.
    if (index == _selected || index < 0 || index >= PageCount()) return;
    SetIndexSilently(index);
    OnChanged.Emit();
}

const std::string& UiController::SelectedPage() const {
    // A controller without pages still has index 0 and gives this empty name; being static, it
    // outlives the returned reference.
    static const std::string none;
    return _selected < PageCount() ? _pages[_selected] : none;
}

void UiController::SetSelectedPage(const std::string& name) {
    const auto found = std::find(_pages.begin(), _pages.end(), name);
    if (found != _pages.end()) SetSelectedIndex(static_cast<int>(found - _pages.begin()));
}

void UiController::Apply() {
    for (const auto& gear : _gears) {
        UiObject* target = _owner->LayoutPart(gear->Plan->Part);
        if (!target) continue;
        const auto& values = gear->Plan->Values;
        const std::size_t page = static_cast<std::size_t>(_selected);
        const bool hasValue = page < values.size() && values[page];
        const UiValue& value = hasValue ? *values[page] : gear->Own;
        if (gear->Plan->Property == UiProperty::Move) {
            // Takes out the old offset before adding the new one, so other moves of the child
            // survive: at x 100 with Moved 10, a value of 30 gives 120.
            target->SetPosition(target->Position() + value.Point - gear->Moved);
            gear->Moved = value.Point;
        } else if (gear->Plan->Property == UiProperty::Size && gear->Plan->Part >= 0) {
            _owner->_placement->FixSize(gear->Plan->Part, hasValue ? std::optional(value.Point) : std::nullopt);
        } else {
            ApplyUiValue(*target, gear->Plan->Property, value);
        }
    }
    ApplyShows();
    for (const Ref<UiList>& tabs : _tabs)
        if (tabs) tabs->SetSelectedIndex(_selected < tabs->NumItems() ? _selected : -1);
    if (!_owner || !_owner->_placement) return;
    const auto& plans = _owner->_placement->Plan->Transitions;
    for (std::size_t i = 0; i < plans.size(); ++i) {
        // Plan i describes transition i of the component, so both lists must keep the same order.
        if (plans[i]->Controller != _number || _number < 0) continue;
        UiTransition& transition = *_owner->_transitions[i];
        if (plans[i]->Page == _selected)
            transition.Play({}, plans[i]->Times);
        else
            transition.Rewind();
    }
}

/// A child is seen while all controllers that it depends on agree.
void UiController::ApplyShows() {
    if (!_owner || !_owner->_placement) return;
    for (const UiBlueprint::Show& show : _owner->_placement->Plan->Shows) {
        bool concerns = false, isShown = true;
        for (const auto& [controller, pages] : show.Pages) {
            concerns |= controller == _number;
            // One disagreeing controller hides the part: if it needs page 1 of one and page 0 or 2
            // of another, it is hidden while both are on page 1.
            const int page = _owner->_controllers[controller]->_selected;
            isShown &= std::find(pages.begin(), pages.end(), page) != pages.end();
        }
        if (UiObject* part = concerns ? _owner->LayoutPart(show.Part) : nullptr) part->SetVisible(isShown);
    }
}

} // namespace Engine
