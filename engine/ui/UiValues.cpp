/*
 * Translates the texts of layouts, pages and key frames into typed values by way of one table. The
 * kind of an object comes from a kind's word or from a child's name. FindUiProperty turns an
 * attribute name and that kind into a property, and ReadUiValue looks up the property's row to
 * learn how its text is parsed. The outcome goes into the UiValue members that fit the type, or a
 * message into the reason. The tables are constant, so no call changes what another finds.
 */
#include "engine/ui/UiValues.h"

#include "engine/base/Text.h"
#include "engine/ui/UiMarkup.h"
#include "engine/ui/UiStyle.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

namespace Engine {

namespace {
// Stands in the order of UiKind, as the functions below convert between a kind and its name by
// position alone.
constexpr std::array KindNames = {"text",      "input",  "image",    "loader", "graph",    "group",
                                  "component", "button", "progress", "slider", "combobox", "list"};

constexpr unsigned Bit(UiKind kind) { return 1u << static_cast<unsigned>(kind); }
constexpr unsigned Texts = Bit(UiKind::Text) | Bit(UiKind::Input);
constexpr unsigned Pictures = Bit(UiKind::Image) | Bit(UiKind::Loader);
constexpr unsigned Bars = Bit(UiKind::Progress) | Bit(UiKind::Slider);
constexpr unsigned Components = Bit(UiKind::Component) | Bit(UiKind::Button) | Bars | Bit(UiKind::ComboBox);
constexpr unsigned Lists = Bit(UiKind::List);
constexpr unsigned All = ~0u;

enum class Type { Number, Flag, Text, Color, Point, Word, Style, Line, Pivot, Sides, Anything };

struct Row {
    const char* Name;
    UiProperty Property;
    unsigned Kinds;
    Type ValueType;
    const char* Words = ""; ///< the allowed words; the value's number is the place in this list
};

// A name may stand in several rows as long as their kinds do not overlap: "max" is a length for
// inputs and the upper end for bars, and "fit" has other words for texts than for loaders. With an
// overlap the earlier row would hide the later one. Each property has one row, because RowOf goes
// by the property alone.
constexpr Row Rows[] = {
    {"alpha", UiProperty::Alpha, All, Type::Number},
    {"visible", UiProperty::Visible, All, Type::Flag},
    {"touchable", UiProperty::Touchable, All, Type::Flag},
    {"grey", UiProperty::Grey, All, Type::Flag},
    {"scale", UiProperty::Scale, All, Type::Point},
    {"turn", UiProperty::Turn, All, Type::Number},
    {"pivot", UiProperty::Pivot, All, Type::Pivot},
    {"order", UiProperty::Order, All, Type::Number},
    {"data", UiProperty::Data, All, Type::Text},
    {"drag", UiProperty::Drag, All, Type::Flag},
    {"bright", UiProperty::Bright, All, Type::Number},
    {"text", UiProperty::Text, Texts, Type::Text},
    {"style", UiProperty::Style, Texts, Type::Style},
    {"font", UiProperty::Font, Texts, Type::Number},
    {"color", UiProperty::Color, Texts, Type::Color},
    {"outline", UiProperty::Outline, Texts, Type::Line},
    {"lines", UiProperty::Lines, Texts, Type::Number},
    {"align", UiProperty::Align, Texts, Type::Word, "left centre right"},
    {"valign", UiProperty::VerticalAlign, Texts, Type::Word, "top middle bottom"},
    {"fit", UiProperty::TextFit, Texts, Type::Word, "shrink width height none"},
    {"markup", UiProperty::Markup, Texts, Type::Flag},
    {"prompt", UiProperty::Prompt, Bit(UiKind::Input), Type::Text},
    {"max", UiProperty::MaxLength, Bit(UiKind::Input), Type::Number},
    {"password", UiProperty::Password, Bit(UiKind::Input), Type::Flag},
    {"reach", UiProperty::Reach, Bit(UiKind::Input), Type::Sides},
    {"src", UiProperty::Source, Pictures, Type::Text},
    {"color", UiProperty::Tint, Pictures, Type::Color},
    {"mirror", UiProperty::Mirror, Bit(UiKind::Image), Type::Flag},
    {"fill", UiProperty::Fill, Bit(UiKind::Image), Type::Word, "none across up round"},
    {"amount", UiProperty::Amount, Bit(UiKind::Image), Type::Number},
    {"fit", UiProperty::LoaderFit, Bit(UiKind::Loader), Type::Word, "scale none stretch"},
    {"color", UiProperty::ShapeColor, Bit(UiKind::Graph), Type::Color},
    {"line", UiProperty::ShapeLine, Bit(UiKind::Graph), Type::Line},
    {"corner", UiProperty::Corner, Bit(UiKind::Graph), Type::Number},
    {"opaque", UiProperty::Opaque, Components | Lists, Type::Flag},
    {"clip", UiProperty::Clip, Components | Lists, Type::Flag},
    {"scroll", UiProperty::Scroll, Components, Type::Word, "no across down both"},
    {"pages", UiProperty::Pages, Components | Lists, Type::Anything},
    {"title", UiProperty::Title, Bit(UiKind::Button), Type::Text},
    {"icon", UiProperty::Icon, Bit(UiKind::Button), Type::Text},
    {"mode", UiProperty::Mode, Bit(UiKind::Button), Type::Word, "common check radio"},
    {"selected", UiProperty::Selected, Bit(UiKind::Button), Type::Flag},
    {"toggles", UiProperty::Toggles, Bit(UiKind::Button), Type::Flag},
    {"press", UiProperty::Press, Bit(UiKind::Button), Type::Flag},
    {"value", UiProperty::Value, Bars, Type::Number},
    {"min", UiProperty::Min, Bars, Type::Number},
    {"max", UiProperty::Max, Bars, Type::Number},
    {"titles", UiProperty::Titles, Bars, Type::Word, "percent value-max value max none"},
    {"items", UiProperty::Items, Bit(UiKind::ComboBox), Type::Text},
    {"count", UiProperty::Count, Lists, Type::Number},
    {"flow", UiProperty::Flow, Lists, Type::Word, "column row grid grid-down pages"},
    {"columns", UiProperty::Columns, Lists, Type::Number},
    {"rows", UiProperty::Rows, Lists, Type::Number},
    {"gap", UiProperty::Gap, Lists, Type::Point},
    {"pad", UiProperty::Pad, Lists, Type::Sides},
    {"align", UiProperty::ListAlign, Lists, Type::Word, "left centre right"},
    {"valign", UiProperty::ListVerticalAlign, Lists, Type::Word, "top middle bottom"},
    {"virtual", UiProperty::Virtual, Lists, Type::Flag},
    {"loop", UiProperty::Loop, Lists, Type::Flag},
    {"select", UiProperty::Select, Lists, Type::Word, "none single many"},
    {"folds", UiProperty::Folds, Lists, Type::Flag},
    {"scroll", UiProperty::ListScroll, Lists, Type::Flag},
};

/// Properties that only pages and key frames set: their names stand apart from the attributes.
constexpr Row Motions[] = {
    {"size", UiProperty::Size, All, Type::Point},
    {"move", UiProperty::Move, All, Type::Point},
    {"place", UiProperty::Place, All, Type::Point},
};

const Row* RowOf(UiProperty property) {
    for (const Row& row : Rows)
        if (row.Property == property) return &row;
    for (const Row& row : Motions)
        if (row.Property == property) return &row;
    return nullptr;
}

// Fails on a word that is no number, and on fewer than `least` or more than `most` of them;
// `numbers` must have room for `most`. After a failure it may be partly filled.
bool ReadNumbers(std::string_view text, float* numbers, int least, int most, int& count) {
    count = 0;
    for (const std::string& word : SplitWords(text)) {
        const std::optional<double> number = ToNumber(word);
        // Checked before the write, so that a surplus word does not land past the array.
        if (!number || count == most) return false;
        numbers[count++] = static_cast<float>(*number);
    }
    return count >= least;
}
} // namespace

std::string_view UiKindName(UiKind kind) { return KindNames[static_cast<std::size_t>(kind)]; }

bool UiKindFromText(std::string_view name, UiKind& kind) {
    const auto found = std::find(KindNames.begin(), KindNames.end(), name);
    if (found == KindNames.end()) return false;
    kind = static_cast<UiKind>(found - KindNames.begin());
    return true;
}

// Whole names go before prefixes, and `kind` stays as it was when neither fits. Case counts:
// "icon" and "Icon" are both listed, while "btnClose" tells nothing.
bool UiKindFromName(std::string_view name, UiKind& kind) {
    struct Known {
        std::string_view Name;
        UiKind Kind;
    };
    static constexpr Known whole[] = {
        {"title", UiKind::Text}, {"icon", UiKind::Loader}, {"Icon", UiKind::Loader}, {"Container", UiKind::Loader},
        {"BG", UiKind::Image},   {"bar", UiKind::Image},   {"grip", UiKind::Button}, {"AdaptivePanel", UiKind::Graph}};
    static constexpr Known starts[] = {
        {"Btn", UiKind::Button},    {"Text", UiKind::Text},       {"Txt", UiKind::Text},
        {"RText", UiKind::Text},    {"Loader", UiKind::Loader},   {"Image", UiKind::Image},
        {"Pro", UiKind::Progress},  {"Slider", UiKind::Slider},   {"ComboBox", UiKind::ComboBox},
        {"Com", UiKind::Component}, {"Panel", UiKind::Component}, {"List", UiKind::List},
        {"Group", UiKind::Group},   {"Graph", UiKind::Graph},     {"Input", UiKind::Input}};
    for (const Known& known : whole)
        if (known.Name == name) return kind = known.Kind, true;
    for (const Known& known : starts) {
        if (!name.starts_with(known.Name)) continue;
        // "Commander" is no component: after the prefix comes a new word or nothing.
        const char next = name.size() > known.Name.size() ? name[known.Name.size()] : '_';
        // A small letter continues the word, so "TextName" and "Text2" are texts but "Texture" is
        // not. A bare "Text" passes by the '_' put in for the missing letter.
        if (next >= 'a' && next <= 'z') continue;
        return kind = known.Kind, true;
    }
    return false;
}

bool IsComponentKind(UiKind kind) { return (Bit(kind) & (Components | Lists)) != 0; }

// The kind decides between rows of one name: "color" gives Tint for an image, ShapeColor for a
// graph, and nothing for a button.
bool FindUiProperty(std::string_view name, UiKind kind, UiProperty& property) {
    for (const Row& row : Rows)
        if ((row.Kinds & Bit(kind)) && name == row.Name) return property = row.Property, true;
    // No test of the kind: size, move and place belong to every object.
    for (const Row& row : Motions)
        if (name == row.Name) return property = row.Property, true;
    return false;
}

// Leaves out size, move and place, though FindUiProperty accepts them.
std::string UiPropertyNames(UiKind kind) {
    std::string names;
    for (const Row& row : Rows)
        if (row.Kinds & Bit(kind)) names += (names.empty() ? "" : " ") + std::string(row.Name);
    return names;
}

// `property` must have a row, as those from FindUiProperty do. Only the members that the type uses
// are written, and `reason` only on failure. An unknown style is in `value.Text` by the time it is
// refused, so `value` means nothing after false.
bool ReadUiValue(UiProperty property, std::string_view text, const UiStyle& style, UiValue& value,
                 std::string& reason) {
    const Row& row = *RowOf(property);
    // These three keep the text as written; a style is still looked up below, while the others are
    // accepted whatever they say.
    if (row.ValueType == Type::Text || row.ValueType == Type::Style || row.ValueType == Type::Anything)
        value.Text = text;
    float numbers[4] = {};
    int count = 0;
    // Returns false so that a case can report and leave in one step.
    const auto fail = [&](std::string_view wanted) {
        reason = fmt::format("{}=\"{}\": expected {}", row.Name, text, wanted);
        return false;
    };
    switch (row.ValueType) {
    case Type::Text:
    case Type::Anything:
        return true;
    case Type::Number:
        if (!ReadNumbers(text, numbers, 1, 1, count)) return fail("a number");
        value.Number = numbers[0];
        return true;
    case Type::Flag:
        if (text != "yes" && text != "no") return fail("yes or no");
        value.Number = text == "yes";
        return true;
    case Type::Point:
        if (!ReadNumbers(text, numbers, 1, 2, count)) return fail("one or two numbers");
        // One number serves both axes: "2" gives {2, 2}, "2 3" gives {2, 3}.
        value.Point = {numbers[0], count == 1 ? numbers[0] : numbers[1]};
        return true;
    case Type::Sides:
        // Three numbers pass ReadNumbers and are refused here, since there is no rule for sharing
        // them among four sides.
        if (!ReadNumbers(text, numbers, 1, 4, count) || count == 3) return fail("one, two or four numbers");
        // Two numbers alternate: "5 10" gives 5, 10, 5, 10 in the order of Sides.
        value.Border = count == 1   ? Sides{numbers[0], numbers[0], numbers[0], numbers[0]}
                       : count == 2 ? Sides{numbers[0], numbers[1], numbers[0], numbers[1]}
                                    : Sides{numbers[0], numbers[1], numbers[2], numbers[3]};
        return true;
    case Type::Pivot: {
        const bool isAnchor = text.ends_with(" anchor");
        // Cuts the 7 characters of " anchor", so "0.5 1 anchor" leaves "0.5 1" to read; the flag
        // goes into Number as 1.
        if (!ReadNumbers(isAnchor ? text.substr(0, text.size() - 7) : text, numbers, 2, 2, count))
            return fail("two numbers, and \"anchor\" if the position means this point");
        value.Point = {numbers[0], numbers[1]};
        value.Number = isAnchor;
        return true;
    }
    case Type::Color: {
        const std::optional<Engine::Color> color = style.FindColor(text);
        if (!color) return fail("a colour of the style sheet or #RRGGBB");
        value.Tone = *color;
        return true;
    }
    case Type::Line: {
        const std::vector<std::string> words = SplitWords(text);
        // Both lookups wait for exactly two words, so no index runs past the end and a missing
        // width falls into the same message.
        const std::optional<Engine::Color> color = words.size() == 2 ? style.FindColor(words[0]) : std::nullopt;
        const std::optional<double> width = words.size() == 2 ? ToNumber(words[1]) : std::nullopt;
        if (!color || !width) return fail("a colour and a width, such as \"ink 4\"");
        value.Tone = *color;
        value.Number = static_cast<float>(*width);
        return true;
    }
    case Type::Style:
        // Only checks that the style exists; the value carries its name, not the style.
        if (!style.FindText(text)) return fail("a text style of the style sheet");
        return true;
    case Type::Word: {
        const std::vector<std::string> words = SplitWords(row.Words);
        const auto found = std::find(words.begin(), words.end(), text);
        if (found == words.end()) return fail(fmt::format("one of: {}", row.Words));
        // The place in the list is the value: "down" in "no across down both" gives 2. Inserting a
        // word changes the numbers of those after it.
        value.Number = static_cast<float>(found - words.begin());
        return true;
    }
    }
    // Each case returns by itself, so a Type added without a case would end here and accept its
    // text unread.
    return true;
}

} // namespace Engine
