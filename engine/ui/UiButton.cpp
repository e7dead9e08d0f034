/*
 * Gives buttons, progress bars, sliders and combo boxes their behaviour on top of plain
 * components. They look up their parts by fixed names and do without those that are missing.
 * Buttons keep their state in flags and show it as controller pages; bars and sliders send every
 * change through the virtual Update, which draws bar, title and grip anew. Changes from code stay
 * silent, while those made by the player raise OnChanged. A combo box owns its open list in
 * _choices and must go through Close to let go of it.
 */
#include "engine/ui/UiButton.h"

#include "engine/ui/UiController.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiStyle.h"
#include "engine/ui/UiTween.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace Engine {

// Buttons.

Signal<UiButton&> UiButton::OnAnyClick;

std::string UiButton::Title() const {
    const Ref<UiText> title = GetText("title", true);
    return title ? title->Text() : "";
}

void UiButton::SetTitle(const std::string& text) {
    if (const Ref<UiText> title = GetText("title", true)) title->SetText(text);
}

void UiButton::SetIcon(const std::string& url) {
    _icon = url;
    if (const Ref<UiLoader> icon = GetLoader("icon", true)) icon->SetUrl(url);
}

void UiButton::SetSelected(bool isSelected) {
    _isSelected = isSelected;
    ShowState();
}

// The flag serves as the page index: 0 for no, 1 for yes.
void UiButton::SetGrayed(bool isGrayed) {
    UiComponent::SetGrayed(isGrayed);
    SetPage("grey", isGrayed);
}

void UiButton::SetPressed(bool isPressed) {
    if (_isPressed == isPressed) return;
    _isPressed = isPressed;
    ShowState();
    // With the effect switched off there is nothing to do at full size. A button that is still
    // shrunk goes on, so that it gets back to 1.
    if (!HasPressEffect && _pressScale == 1) return;
    const UiStyle& style = UiStyle::Current();
    const float goal = isPressed && HasPressEffect ? style.Number("press-scale", 0.92f) : 1;
    // The old tween would go on writing _pressScale against the new one. The new one starts from
    // the present scale, so a quick release does not jump.
    _press.Kill();
    _press = UiTween::To(this, _pressScale, goal, style.Number(isPressed ? "press-seconds" : "release-seconds", 0.08f))
                 .OnUpdate([this](float scale) { _pressScale = scale; })
                 .Easing(isPressed ? Ease::QuadOut : Ease::BackOut)
                 .Handle();
}

// Selected hides pressed: a selected button stays on page 2 while a finger is on it.
void UiButton::ShowState() { SetPage("button", _isSelected ? 2 : _isPressed ? 1 : 0); }

// A selected radio button ignores the click, so the player can't leave a group without a choice; a
// check button flips each time.
void UiButton::OnClicked(UiTouch&) {
    if (Kind == Mode::Common || !TogglesItself || (Kind == Mode::Radio && _isSelected)) return;
    SetSelected(!_isSelected);
    OnChanged.Emit();
}

// Inner parts that take touches come first; otherwise the whole rectangle counts, gaps between the
// parts included.
UiObject* UiButton::HitTest(Vec2 point) {
    if (UiObject* hit = UiComponent::HitTest(point)) return hit;
    return Rect{0, 0, _size.x, _size.y}.Contains(point) ? this : nullptr;
}

// Progress bars.

void UiProgressBar::SetMin(float min) {
    _min = min;
    Update();
}

void UiProgressBar::SetMax(float max) {
    _max = max;
    Update();
}

void UiProgressBar::SetValue(float value) {
    _value = value;
    Update();
}

// Each step goes through SetValue, so the title and a slider's grip move along with the bar.
UiTween* UiProgressBar::TweenValue(float to, float seconds) {
    return &UiTween::To(this, _value, to, seconds).Easing(Ease::Linear).OnUpdate([this](float value) {
        SetValue(value);
    });
}

// From 10 to 60, a value of 35 gives 0.5. When max is not above min the result is 0, which also
// avoids dividing by zero.
float UiProgressBar::Fraction() const {
    return _max > _min ? std::clamp((_value - _min) / (_max - _min), 0.f, 1.f) : 0;
}

void UiProgressBar::OnSizeChanged() {
    UiComponent::OnSizeChanged();
    Update();
}

void UiProgressBar::OnChildChanged(UiObject& child) {
    if (child.Name() == "bar") return; // code may set its width by hand
    UiComponent::OnChildChanged(child);
    Update();
}

void UiProgressBar::Update() {
    const Ref<UiImage> bar = GetImage("bar", true);
    if (bar && bar->Fill != UiImage::FillKind::None) {
        bar->SetFillAmount(Fraction());
    } else if (bar) {
        // The layout gives the bar its full width; a part of that is shown.
        if (bar->_size.x != _shownWidth) _fullWidth = bar->_size.x;
        // A width other than the one set last time must come from the layout and becomes the new
        // full width. With 200 and a quarter full, 50 is shown; at half, 50 is recognised as our
        // own and 100 follows from the kept 200.
        _shownWidth = _fullWidth * Fraction();
        bar->_size.x = _shownWidth;
    }
    if (Titles == TitleKind::None) return;
    const Ref<UiText> title = GetText("title", true);
    if (!title) return;
    const long long value = std::llround(_value), max = std::llround(_max);
    switch (Titles) {
    case TitleKind::Percent:
        // Cut, not rounded: 199 of 200 says 99%, so 100% appears only when the bar is full.
        title->SetText(fmt::format("{}%", static_cast<int>(Fraction() * 100)));
        break;
    case TitleKind::ValueAndMax:
        title->SetText(fmt::format("{}/{}", value, max));
        break;
    case TitleKind::Value:
        title->SetText(fmt::format("{}", value));
        break;
    case TitleKind::Max:
        title->SetText(fmt::format("{}", max));
        break;
    case TitleKind::None:
        break;
    }
}

// Sliders.

UiObject* UiSlider::HitTest(Vec2 point) { return Rect{0, 0, _size.x, _size.y}.Contains(point) ? this : nullptr; }

// Begin and the moves after it set the value, so a tap on the track jumps there at once. End
// changes nothing.
void UiSlider::OnTouched(TouchPhase phase, UiTouch& touch) {
    if (phase == TouchPhase::End) return;
    if (phase == TouchPhase::Begin) {
        touch.Capture();
        touch.StopPropagation(); // both: a list around it does not scroll
    }
    const float fraction = std::clamp(GlobalToLocal(touch.Position).x / std::max(_size.x, 1.f), 0.f, 1.f);
    float value = _min + (_max - _min) * fraction;
    // From 0 to 10 on a width of 200, a touch at 50 gives 2.5 and is rounded to 3. Rounding before
    // the comparison below keeps OnChanged quiet until the next whole step.
    if (IsWhole) value = std::round(value);
    if (value == _value) return;
    SetValue(value);
    OnChanged.Emit();
}

void UiSlider::Update() {
    UiProgressBar::Update();
    const Ref<UiObject> grip = GetChild("grip");
    // The grip stays inside the track: 300 wide with a grip of 40, half full puts it at 130.
    if (grip) grip->SetX((_size.x - grip->Width()) * Fraction());
}

// Combo boxes.

void UiComboBox::SetSelectedIndex(int index) {
    // An index outside the lists, such as -1 for no choice, is kept but shows an empty title and
    // icon.
    _selected = index;
    if (const Ref<UiText> title = GetText("title", true))
        title->SetLayoutText(index >= 0 && index < static_cast<int>(Items.size()) ? Items[index] : "");
    SetIcon(index >= 0 && index < static_cast<int>(Icons.size()) ? Icons[index] : "");
}

// Closes first, so the list is gone before OnChanged handlers run. Choosing the present item again
// only closes.
void UiComboBox::Choose(int index) {
    Close();
    if (index == _selected) return;
    SetSelectedIndex(index);
    OnChanged.Emit();
}

// May be called with nothing open. The touch handler goes as well, since it holds this combo box.
void UiComboBox::Close() {
    if (_choices) _choices->Dispose();
    _choices = nullptr;
    UiRoot::Instance().OnTouchFirst.RemoveAll(this);
}

void UiComboBox::OnDispose() {
    if (_choices) Close();
    UiButton::OnDispose();
}

void UiComboBox::OnClicked(UiTouch&) {
    if (_choices) return Close();
    if (Items.empty()) return;
    _choices = UiPackages::Create("ui://Style/Com_Choices").As<UiComponent>();
    const Ref<UiList> list = _choices ? _choices->GetList("List_Choices") : nullptr;
    // Without a list to show, a click steps through the items: with three of them -1 goes to 0,
    // then 1, 2 and 0 again.
    if (!list) return Choose((_selected + 1) % static_cast<int>(Items.size()));

    UiRoot& root = UiRoot::Instance();
    _choices->SetSortingOrder(root.WindowOf(*this)->SortingOrder()); // a window that opens later lies over them
    root.AddChild(_choices);
    list->SetItemRenderer([this](int index, Ref<UiObject> item) {
        if (const Ref<UiButton> button = item.As<UiButton>()) {
            button->SetTitle(UiPackages::TextOf(Items[index]));
            if (index < static_cast<int>(Icons.size())) button->SetIcon(Icons[index]);
            button->SetSelected(index == _selected);
        }
    });
    list->SetNumItems(static_cast<int>(Items.size()));
    list->OnClickItem.Add(this, "choose", [this](UiTouch& touch) {
        if (const Ref<UiList> choices = touch.Sender.As<UiList>()) Choose(choices->GetChildIndex(touch.Item));
    });
    // Seven rows at most; the position below depends on the height that results.
    list->ResizeToFit(std::min<int>(static_cast<int>(Items.size()), 7));
    _choices->SetWidth(std::max(Width(), 200.f));
    const Vec2 below = LocalToRoot({0, Height()});
    const bool hasRoom = below.y + _choices->Height() < root.Height();
    // Opens 6 below the button, or 6 above it when the lower edge would leave the root. With the
    // button's bottom at 600 and choices 200 high, a root of 1000 puts them at 606; in a root of
    // 700 they go above.
    _choices->SetPosition({below.x, hasRoom ? below.y + 6 : LocalToRoot({0, 0}).y - _choices->Height() - 6});
    root.OnTouchFirst.Add(this, "close", [this](UiTouch& touch) {
        // A touch on the combo box itself is left to OnClicked. Closing here already would make
        // that same click open the list again.
        if (_choices && !_choices->Contains(touch.Target) && !Contains(touch.Target)) Close();
    });
}

} // namespace Engine
