#include "game/app/root/WindowViews.h"

#include "engine/run/Runtime.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiScroll.h"
#include "game/ui/BaseUi.h"
#include "game/ui/UIServices.h"

#include <algorithm>
#include <set>

namespace Morvell {

namespace {
using LookAtView = std::function<void(const std::string&)>;

/// A radio button, or a component that its window selects by a controller.
bool IsTab(const Ref<UiComponent>& part) {
    const Ref<UiButton> button = part.As<UiButton>();
    return button ? button->Kind == UiButton::Mode::Radio : part->IsOpaque && part->GetController("IsSelect");
}
bool IsChosen(const Ref<UiComponent>& tab) {
    const Ref<UiButton> button = tab.As<UiButton>();
    return button ? button->IsSelected() : tab->GetController("IsSelect")->SelectedIndex() == 1;
}

/// What can be turned in a window as it is now.
struct Handles {
    std::vector<std::pair<std::string, Ref<UiComponent>>> Tabs;
    std::vector<Ref<UiComponent>> Scrolled;

    explicit Handles(const UiComponent& window) { Collect(window); }

    void Collect(const UiComponent& around) {
        constexpr int mostChoices = 8; // further ones look the same
        const auto* list = dynamic_cast<const UiList*>(&around);
        for (int i = 0; i < around.NumChildren(); ++i) {
            const Ref<UiComponent> child = around.GetChildAt(i).As<UiComponent>();
            if (!child || !child->IsOnScreen() || !child->IsTouchable()) continue;
            if (IsTab(child) && (!list || i < mostChoices))
                Tabs.emplace_back(list ? list->Name() + std::to_string(i) : child->Name(), child);
            if (child->Scroll() && child->Scroll()->CanScroll()) Scrolled.push_back(child);
            Collect(*child);
        }
    }
};

void LookAtBothEnds(const BaseUi& window, const std::string& view, const LookAtView& look) {
    look(view);
    std::vector<std::pair<Ref<UiComponent>, Vec2>> moved;
    for (const Ref<UiComponent>& part : Handles(window).Scrolled) {
        if (!part) continue;
        moved.emplace_back(part, part->Scroll()->Position());
        const Vec2 otherEnd(part->Scroll()->IsAtEnd() ? 0 : 1); // some begin at their ends
        part->Scroll()->SetPercent(otherEnd);
        part->Scroll()->SetPercent(otherEnd); // a last item may have grown when it came into view
    }
    if (moved.empty()) return;
    LetRest(0.3f);
    look(view + "-end");
    for (const auto& [part, position] : moved)
        if (part) part->Scroll()->SetPosition(position);
}

/// Those that a tab brings come before the next tab.
void TurnTabs(const BaseUi& window, const std::string& view, std::set<std::string> known, const LookAtView& look) {
    std::vector<std::string> fresh;
    for (const auto& [name, tab] : Handles(window).Tabs)
        if (known.insert(name).second && !IsChosen(tab)) fresh.push_back(name);
    for (const std::string& name : fresh) {
        const Handles now(window);
        const auto tab = std::ranges::find(now.Tabs, name, [](const auto& named) { return named.first; });
        if (window.IsClose || tab == now.Tabs.end()) continue;
        std::vector<Ref<BaseUi>> open, opened;
        UIServices::Instance().GetAllOpenedWindow(open);
        tab->second->Click();
        LetRest(1);
        LookAtBothEnds(window, view + "-" + name, look);
        TurnTabs(window, view + "-" + name, known, look);
        UIServices::Instance().GetAllOpenedWindow(opened);
        for (const Ref<BaseUi>& above : opened) // a card may tell about itself in a window of its own
            if (std::ranges::count(open, above) == 0) above->ClosePanel();
    }
}
} // namespace

void ForEachView(UiEnum window, const LookAtView& look) {
    const Ref<BaseUi> open = UIServices::Instance().TryGetOpeningWindow<BaseUi>(window);
    if (!open) return look("");
    LookAtBothEnds(*open, "", look);
    // The tabs of these are windows of their own, or change the whole game.
    if (window != UiEnum::Panel_Main && window != UiEnum::Panel_WarSoul && window != UiEnum::Panel_SetLanguage)
        TurnTabs(*open, "", {}, look);
}

void LetRest(float seconds) {
    constexpr float frame = 0.1f;
    for (float left = seconds; left > frame / 2; left -= frame) Runtime::Current()->Frame(frame);
}

} // namespace Morvell
