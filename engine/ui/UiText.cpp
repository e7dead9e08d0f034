/*
 * Lays out and draws texts, and lets the player edit input fields. Both rest on one cached
 * TextLayout: setters mark it as out of date, and Layout() builds it anew when drawing, measuring,
 * link hits or the cursor next ask for it. A field adds a cursor, counted in code points and not
 * bytes, and the letters an input method is still composing. ShownText weaves those into what is
 * laid out, while the stored text stays as it is until TypeText takes them over.
 */
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Device.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiStyle.h"

#include <algorithm>
#include <cmath>

namespace Engine {

// Text.

void UiText::SetText(std::string text) {
    // Forgets the layout's text even if the words are the same: from now on the text belongs to
    // code, and a change of language must not overwrite it.
    _layoutText.clear();
    if (text == _text) return;
    const bool wasEmpty = _text.empty();
    _text = std::move(text);
    MarkChanged();
    // Only the step between empty and not empty is passed on here, not each change of words.
    if (wasEmpty != _text.empty() && !SizesItself()) NotifyParent();
}

// The key is stored after SetText, which clears it. Text without "#" is not kept, so a change of
// language leaves it alone.
void UiText::SetLayoutText(const std::string& text) {
    SetText(UiPackages::TextOf(text));
    if (text.starts_with('#')) _layoutText = text;
}

void UiText::OnLanguageChanged() {
    // The copy is needed: SetLayoutText takes a reference, and SetText clears _layoutText before
    // the key is looked at again.
    if (!_layoutText.empty()) SetLayoutText(std::string(_layoutText));
}

// The colour is part of the layout, so that is dropped, but the size stays and MarkChanged is not
// needed.
void UiText::SetColor(Color color) {
    if (color == _style.Fill) return;
    _style.Fill = color;
    _isLaidOut = false;
}

void UiText::SetOutline(Color color, float width) {
    _style.Outline = color;
    _style.OutlineWidth = width;
    _isLaidOut = false;
}

void UiText::SetFontSize(float size) {
    if (size == _style.Size) return;
    _style.Size = size;
    MarkChanged();
}

void UiText::SetStyle(const TextStyle& style) {
    if (style == _style) return;
    _style = style;
    MarkChanged();
}

void UiText::SetFit(Fit fit) {
    if (fit == _fit) return;
    _fit = fit;
    MarkChanged();
}

void UiText::SetMarkup(bool hasMarkup) {
    _hasMarkup = hasMarkup;
    MarkChanged();
}

void UiText::SetVerticalAlign(TextAlign align) { _verticalAlign = align; }
void UiText::SetLines(int lines) { _lines = std::max(lines, 1); }

/// A text that takes its size from its words has the new size at once.
void UiText::MarkChanged() {
    _isLaidOut = false;
    if (_fit == Fit::Width)
        SetSize(Layout().Size());
    else if (_fit == Fit::Height && _size.x > 0)
        SetSize({_size.x, Layout().Size().y});
}

void UiText::OnSizeChanged() {
    // With Fit::Width the layout ignores _size and stays valid.
    if (_fit == Fit::Width) return;
    _isLaidOut = false;
    if (_fit == Fit::Height) _size.y = Layout().Size().y;
}

// For Fit::Height the cached layout serves if the width is the present one; another width is
// measured with a temporary layout, so asking doesn't disturb the cache.
Vec2 UiText::NaturalSize(float width) const {
    if (_fit == Fit::Width) return Layout().Size();
    TextLayoutSettings settings;
    settings.Width = width;
    settings.HasMarkup = _hasMarkup;
    if (_fit == Fit::Height) {
        if (width == _size.x) return Layout().Size();
        return TextLayout(ShownText(), _style, settings).Size();
    }
    const float lines = static_cast<float>(_lines);
    // Gaps count between lines only: size 20, gap 4 and two lines give 20 * 1.25 * 2 + 4 = 54.
    const float height = std::ceil(_style.Size * 1.25f * lines + _style.LineGap * (lines - 1));
    return {width > 0 ? width : TextLayout(ShownText(), _style, settings).Size().x, height};
}

const TextLayout& UiText::Layout() const {
    if (_isLaidOut) return _layout;
    _isLaidOut = true;
    TextLayoutSettings settings;
    settings.Width = _fit == Fit::Width ? 0 : _size.x;
    settings.HasMarkup = _hasMarkup;
    const std::string text = ShownText();
    _layout = TextLayout(text, _style, settings);
    if (_fit != Fit::Shrink || _size.x <= 0 || _size.y <= 0) return _layout;
    const auto hasRoom = [&](const TextLayout& layout) {
        // A little overhang is allowed: a box of 100 by 40 takes a layout of up to 101 by 43.
        return layout.Size().x <= _size.x + 1 && layout.Size().y <= _size.y * 1.05f + 1;
    };
    if (hasRoom(_layout)) return _layout;
    // The largest letters of a whole size with which everything has room, but never too small to read.
    const auto withLetters = [&](int size) {
        TextStyle style = _style;
        style.Size = static_cast<float>(size);
        // The outline shrinks with the letters: width 4 at size 40 becomes 2 at size 20.
        style.OutlineWidth *= style.Size / _style.Size;
        return TextLayout(text, style, settings);
    };
    // Halves the range between a size taken as good and one that is too large. From size 20 it
    // starts with 9 and 20; if 15 is the largest that fits, it tries 14, 17, 15 and 16 and ends
    // with 15. The lower bound is never tested, so a very long text is shown at that size even if
    // it sticks out.
    int best = static_cast<int>(std::ceil(_style.Size * 0.45f)), tooLarge = static_cast<int>(std::ceil(_style.Size));
    while (tooLarge - best > 1) {
        const int middle = (best + tooLarge) / 2;
        (hasRoom(withLetters(middle)) ? best : tooLarge) = middle;
    }
    _layout = withLetters(best);
    return _layout;
}

Vec2 UiText::TextOrigin() const {
    // Negative when the text is taller than its box: at 50 in 40, a centred text starts at -5. For
    // the vertical direction, Left means top and Right means bottom.
    const float room = _size.y - Layout().Size().y;
    return {0, _verticalAlign == TextAlign::Left ? 0 : _verticalAlign == TextAlign::Right ? room : room / 2};
}

UiObject* UiText::HitTest(Vec2 point) {
    // With a handler for links the whole box takes the touch; OnClicked then finds out whether a
    // link was hit.
    if (OnClickLink.IsEmpty()) return UiObject::HitTest(point);
    return Rect{0, 0, _size.x, _size.y}.Contains(point) ? this : nullptr;
}

void UiText::OnClicked(UiTouch& touch) {
    if (OnClickLink.IsEmpty()) return;
    // Takes off the same origin that Draw adds, so that the links' areas match what is seen.
    const Vec2 point = GlobalToLocal(touch.Position) - TextOrigin();
    for (const TextLayout::Link& link : Layout().Links()) {
        if (!link.Area.Contains(point)) continue;
        const std::string data = link.Data; // a handler may change the text
        OnClickLink.Emit(data);
        // Must leave here: the handler may have caused a new layout, and the links being walked
        // belong to the old one.
        return;
    }
}

void UiText::Draw(Canvas& canvas, const Transform2& place, const Paint& paint) {
    if (_text.empty()) return;
    canvas.DrawText(Layout(), place * Transform2::At(TextOrigin()), paint);
}

// Input fields.

UiInput::UiInput() { _style.Align = TextAlign::Left; }

void UiInput::SetPrompt(std::string text) {
    _prompt = std::move(text);
    // No real width is -1, so the next PromptLayout builds anew. The prompt is translated there,
    // which is why a change of language needs no more than this.
    _promptWidth = -1;
}

void UiInput::OnLanguageChanged() {
    UiText::OnLanguageChanged();
    _promptWidth = -1;
}

const TextLayout& UiInput::PromptLayout() {
    if (_promptWidth == _size.x && _promptStyle == _style) return _promptLayout;
    _promptWidth = _size.x;
    // Remembers the style before fading, since that is what the check above compares.
    _promptStyle = _style;
    TextStyle style = _style;
    style.Fill = style.Fill.Faded(0.5f);
    _promptLayout = TextLayout(UiPackages::TextOf(_prompt), style, {.Width = _size.x});
    return _promptLayout;
}

void UiInput::Focus() {
    UiRoot::SetFocus(this);
    _cursor = static_cast<int>(ToCodePoints(_text).size());
}
bool UiInput::HasFocus() const { return UiRoot::Focused() == this; }

void UiInput::OnClicked(UiTouch&) { Focus(); }

UiObject* UiInput::HitTest(Vec2 point) {
    const Vec2 size = _size + Reach.Size();
    return Rect{-Reach.Left, -Reach.Top, size.x, size.y}.Contains(point) ? this : nullptr;
}

std::string UiInput::ShownText() const {
    if (_composed.empty() && !IsPassword) return _text;
    std::u32string text = ToCodePoints(_text);
    // With "abcd", cursor 2 and "xy" being composed, "abxycd" is shown. The cursor is limited
    // because SetText may shorten the text without moving it. A password has one dot per code
    // point, so cursor places still agree.
    text.insert(std::min(static_cast<std::size_t>(_cursor), text.size()), ToCodePoints(_composed));
    return FromCodePoints(IsPassword ? std::u32string(text.size(), U'•') : text);
}

void UiInput::Compose(const std::string& letters) {
    if (letters == _composed) return;
    _composed = letters;
    MarkChanged();
}

bool UiInput::KeepComposed() {
    if (_composed.empty()) return false;
    // Passes a copy, because TypeText first empties _composed and would otherwise lose its own
    // argument.
    TypeText(std::string(_composed));
    return true;
}

// The signal comes last, so handlers see the new text and cursor together. SetText by itself does
// not emit it.
void UiInput::Change(const std::u32string& text, int cursor) {
    _cursor = cursor;
    SetText(FromCodePoints(text));
    OnChanged.Emit();
}

void UiInput::TypeText(const std::string& typed) {
    Compose("");
    std::u32string text = ToCodePoints(_text), added = ToCodePoints(typed);
    // Drops control characters, line breaks among them, so pasted lines run together.
    std::erase_if(added, [](char32_t one) { return one < U' ' || one == 0x7f; });
    const int length = static_cast<int>(text.size());
    // With MaxLength 8 and 6 letters present, 2 of 5 typed ones remain. The lower bound of 0
    // matters when code has set a longer text: a negative room would turn into a huge size. A
    // MaxLength of 0 sets no limit.
    if (MaxLength > 0) added.resize(std::min<std::size_t>(added.size(), std::max(MaxLength - length, 0)));
    if (added.empty()) return;
    const int cursor = std::clamp(_cursor, 0, length);
    text.insert(static_cast<std::size_t>(cursor), added);
    Change(text, cursor + static_cast<int>(added.size()));
}

void UiInput::PressKey(Input::EditKey key) {
    if (!_composed.empty()) return; // the input method takes it, too, and it means its letters
    std::u32string text = ToCodePoints(_text);
    const int length = static_cast<int>(text.size());
    _cursor = std::clamp(_cursor, 0, length);
    switch (key) {
    case Input::EditKey::Backspace:
        if (_cursor > 0) text.erase(static_cast<std::size_t>(_cursor - 1), 1), Change(text, _cursor - 1);
        break;
    case Input::EditKey::Delete:
        if (_cursor < length) text.erase(static_cast<std::size_t>(_cursor), 1), Change(text, _cursor);
        break;
    case Input::EditKey::Left:
        _cursor = std::max(_cursor - 1, 0);
        break;
    case Input::EditKey::Right:
        _cursor = std::min(_cursor + 1, length);
        break;
    case Input::EditKey::Home:
        _cursor = 0;
        break;
    case Input::EditKey::End:
        _cursor = length;
        break;
    case Input::EditKey::Paste:
        // Goes through TypeText, so the same filter and limit hold as for typing.
        TypeText(Device::Clipboard());
        break;
    case Input::EditKey::Enter:
        OnSubmit.Emit();
        break;
    }
}

void UiInput::Draw(Canvas& canvas, const Transform2& place, const Paint& paint) {
    const bool hasFocus = HasFocus();
    if (_text.empty() && !hasFocus) {
        const TextLayout& prompt = PromptLayout();
        canvas.DrawText(prompt, place * Transform2::At({0, (_size.y - prompt.Size().y) / 2}), paint);
        return;
    }
    canvas.DrawText(Layout(), place * Transform2::At(TextOrigin()), paint);
    if (!hasFocus) return;
    const int composed = static_cast<int>(ToCodePoints(_composed).size());
    // The composed letters stand between these two places and are underlined; the cursor stands
    // behind them, held at the right edge when the text is wider.
    const float from = Layout().CursorAt(_cursor), x = std::min(Layout().CursorAt(_cursor + composed), _size.x);
    const float height = _style.Size * 1.1f, top = (_size.y - height) / 2;
    const Color color = _style.Fill.Faded(paint.Tint.A);
    if (x > from) canvas.Fill(place * Transform2::At({from, top + height}), {x - from, 2}, color);
    // Visible for the first 0.55 of each second.
    if (std::fmod(Time::Now(), 1.0) < 0.55) canvas.Fill(place * Transform2::At({x, top}), {3, height}, color);
}

} // namespace Engine
