#pragma once
// What can be set on UI objects by text: the attributes of layouts, the values of controllers' pages and of key frames.
// One table holds their names, their values and who has them; everything that reads layouts goes through it.

#include "engine/base/Math.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class UiObject;
class UiStyle;

enum class UiKind { Text, Input, Image, Loader, Graph, Group, Component, Button, Progress, Slider, ComboBox, List };
std::string_view UiKindName(UiKind kind);
/// "input", "progress" and so on; false when there is no such kind.
bool UiKindFromText(std::string_view name, UiKind& kind);
/// The kind that a child's name tells; false when it tells nothing.
bool UiKindFromName(std::string_view name, UiKind& kind);
bool IsComponentKind(UiKind kind);

enum class UiProperty {
    // all
    Alpha,
    Visible,
    Touchable,
    Grey,
    Scale,
    Turn,
    Pivot,
    Order,
    Data,
    Drag,
    Bright,
    Size,
    Move,
    Place,
    // texts
    Text,
    Style,
    Font,
    Color,
    Outline,
    Lines,
    Align,
    VerticalAlign,
    TextFit,
    Markup,
    Prompt,
    MaxLength,
    Password,
    Reach,
    // pictures and shapes
    Source,
    Tint,
    Mirror,
    Fill,
    Amount,
    LoaderFit,
    ShapeColor,
    ShapeLine,
    Corner,
    // components and buttons
    Opaque,
    Clip,
    Scroll,
    Pages,
    Title,
    Icon,
    Mode,
    Selected,
    Toggles,
    Press,
    // bars and choices
    Value,
    Min,
    Max,
    Titles,
    Items,
    // lists
    Item,
    Count,
    Flow,
    Columns,
    Rows,
    Gap,
    Pad,
    ListAlign,
    ListVerticalAlign,
    Virtual,
    Loop,
    Select,
    Folds,
    ListScroll
};

/// A value as read from a text; which members count depends on the property.
struct UiValue {
    std::string Text;
    Vec2 Point{0};
    float Number = 0;
    Color Tone{};
    Sides Border;
    bool IsOn() const { return Number != 0; }
};

struct UiSetting {
    std::string Path; ///< an inner child; empty: the object itself
    UiProperty Property;
    UiValue Value;
};

/// The property that the attribute `name` means for this kind; false when there is none.
bool FindUiProperty(std::string_view name, UiKind kind, UiProperty& property);
/// Attributes of a kind, for messages.
std::string UiPropertyNames(UiKind kind);
/// Reads a value; false with the reason when it is unreadable.
bool ReadUiValue(UiProperty property, std::string_view text, const UiStyle& style, UiValue& value, std::string& reason);

/// Sets a property of an object that has it.
void ApplyUiValue(UiObject& object, UiProperty property, const UiValue& value);
/// What the object has now, for pages that leave it as it is.
UiValue CurrentUiValue(const UiObject& object, UiProperty property);

} // namespace Engine
