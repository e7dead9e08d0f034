// Where elements stand, and how containers place what is in them.

#include "engine/ui/UiCompiler.h"

#include "engine/base/Text.h"
#include "engine/ui/UiStyle.h"

#include <fmt/format.h>

#include <array>

namespace Engine {

using Flow = UiPlaceNode::Flow;

// Writes `length` on success alone, so after a fault the node keeps the size it had. Percentages
// are stored as written: "50%" becomes Percent with 50, not 0.5.
bool UiCompiler::ReadLength(const UiElement& element, std::string_view text, UiLength& length) {
    if (text == "fill")
        length = {UiLength::Kind::Fill, 0};
    else if (text == "auto")
        length = {UiLength::Kind::Content, 0};
    else {
        const bool isPercent = text.ends_with('%');
        const std::optional<double> number = ToNumber(isPercent ? text.substr(0, text.size() - 1) : text);
        if (!number) {
            Fault(element, fmt::format("\"{}\" is no size: expected a number, a percentage, fill or auto", text));
            return false;
        }
        length = {isPercent ? UiLength::Kind::Percent : UiLength::Kind::Units, static_cast<float>(*number)};
    }
    return true;
}

void UiCompiler::ReadSize(UiElement& element, UiPlaceNode& node) {
    if (element.Has("size")) {
        const std::vector<std::string> words = SplitWords(element.Take("size"));
        // One word serves for both sides, because the first and the last word are then the same:
        // size="100" gives 100 by 100.
        if (words.empty() || words.size() > 2)
            Fault(element, "size: expected width and height");
        else
            ReadLength(element, words[0], node.Width), ReadLength(element, words.back(), node.Height);
    }
    // Read after `size`, so `w` or `h` overrides that one side: size="100" with h="fill" is 100
    // wide and fills the height.
    if (element.Has("w")) ReadLength(element, element.Take("w"), node.Width);
    if (element.Has("h")) ReadLength(element, element.Take("h"), node.Height);
    // A plain number: percentages, "fill" and "auto" are reported as faults here.
    if (element.Has("max-h")) node.MaxHeight = NumberOf(element, "max-h");
}

// Takes the attribute off the element and gives 0 when it is unreadable. Callers ask Has first, so
// that a missing attribute leaves the node's default alone.
float UiCompiler::NumberOf(UiElement& element, const char* name) {
    const std::string text = element.Take(name);
    const std::optional<double> number = ToNumber(text);
    if (!number) Fault(element, fmt::format("{}=\"{}\": expected a number", name, text));
    return static_cast<float>(number.value_or(0));
}

/// How many numbers there are; unreadable ones are reported.
int UiCompiler::NumbersOf(UiElement& element, const char* name, std::span<float> numbers) {
    const std::string text = element.Take(name);
    const std::vector<std::string> words = SplitWords(text);
    for (std::size_t i = 0; i < words.size(); ++i) {
        const std::optional<double> number = ToNumber(words[i]);
        // The bound is checked before the write, so surplus words never reach past the span. The
        // count is 0 after a fault, though numbers before the bad word are already in the span.
        if (!number || i >= numbers.size()) return Fault(element, fmt::format("{}=\"{}\": unreadable", name, text)), 0;
        numbers[i] = static_cast<float>(*number);
    }
    return static_cast<int>(words.size());
}

// A word sets one axis and leaves the other as it was, so the caller has to put a starting value
// into `align`.
bool UiCompiler::ReadAlign(const UiElement& element, std::string_view word, bool hasSpread, Vec2& align) {
    if (word == "left")
        align.x = 0;
    else if (word == "centre")
        align.x = 0.5f;
    else if (word == "right")
        align.x = 1;
    else if (word == "top")
        align.y = 0;
    else if (word == "middle")
        align.y = 0.5f;
    else if (word == "bottom")
        align.y = 1;
    else {
        Fault(element, fmt::format("\"{}\": expected left centre right, top middle bottom{}", word,
                                   hasSpread ? " or spread" : ""));
        return false;
    }
    return true;
}

/// Where the element stands in its container.
void UiCompiler::ReadPlace(UiElement& element, UiPlaceNode& node) {
    ReadSize(element, node);
    if (element.Has("anchor")) {
        node.IsPinned = true;
        // Starts from the centre, so one word is enough: "right" gives (1, 0.5), and "top left"
        // gives (0, 0).
        node.Anchor = {0.5f, 0.5f};
        for (const std::string& word : SplitWords(element.Take("anchor"))) ReadAlign(element, word, false, node.Anchor);
    }
    // `at` pins the element even without an anchor. With a number missing, the fault is reported
    // and the absent coordinate stays 0.
    if (element.Has("at")) {
        node.IsPinned = true;
        std::array<float, 2> numbers{};
        if (NumbersOf(element, "at", numbers) != 2) Fault(element, "at: expected x and y");
        node.At = {numbers[0], numbers[1]};
    }
    // Any word other than "yes" switches it off; without the attribute the node keeps its setting.
    if (element.Has("folds-empty")) node.FoldsEmpty = element.Take("folds-empty") == "yes";
}

/// How a container places what stands in it.
void UiCompiler::ReadContainer(UiElement& element, UiPlaceNode& node, UiBlueprint& blueprint) {
    // Must come first, because the defaults for gap and alignment below depend on the flow. An
    // unknown word is reported and leaves the flow as it was.
    if (element.Has("flow")) {
        const std::string flow = element.Take("flow");
        if (flow == "row")
            node.How = Flow::Row;
        else if (flow == "column")
            node.How = Flow::Column;
        else if (flow == "grid")
            node.How = Flow::Grid;
        else if (flow == "box")
            node.How = Flow::Box;
        else
            Fault(element, fmt::format("flow=\"{}\": expected row, column, grid or box", flow));
    }
    const float gap = node.How == Flow::Box ? 0 : _style.Number("gap", 16);
    node.Gap = {gap, gap};
    // Columns and grids start at the top, rows and boxes in the middle; all of them are centred
    // across.
    node.Align = node.How == Flow::Column || node.How == Flow::Grid ? Vec2(0.5f, 0) : Vec2(0.5f, 0.5f);
    if (element.Has("panel")) {
        const std::string name = element.Take("panel");
        std::string picture = name;
        if (const UiStyle::Panel* panel = _style.FindPanel(name)) {
            picture = panel->Picture;
            element.SetDefault("pad", panel->Pad);
        } else if (!name.starts_with("ui://")) {
            Fault(element, fmt::format("panel=\"{}\" is not in the style sheet", name));
        }
        node.Surface = AddPanel(element, picture, blueprint);
        // A controller can switch the panel's picture by page. For a controller named "state" the
        // attribute is "state.panel", and its text is read as a gear on the `src` of the surface
        // part just added.
        for (std::size_t i = 0; i < blueprint.Controllers.size(); ++i)
            if (const std::string paged = blueprint.Controllers[i].Name + ".panel"; element.Has(paged))
                ReadGear(element, static_cast<int>(i), node.Surface, UiKind::Image, "src", element.Take(paged), blueprint);
    }
    if (element.Has("gap")) {
        std::array<float, 2> numbers{};
        const int count = NumbersOf(element, "gap", numbers);
        // One number is used for both directions: "8" gives (8, 8), "8 4" gives (8, 4).
        node.Gap = {numbers[0], count == 2 ? numbers[1] : numbers[0]};
    }
    if (element.Has("pad")) {
        std::array<float, 4> sides{};
        const int count = NumbersOf(element, "pad", sides);
        // With two numbers the third side repeats the first and the fourth the second: "8 16"
        // becomes 8, 16, 8, 16.
        if (count == 1)
            sides[1] = sides[2] = sides[3] = sides[0];
        else if (count == 2)
            sides[2] = sides[0], sides[3] = sides[1];
        else if (count == 3)
            Fault(element, "pad: expected one, two or four numbers");
        node.Pad = {sides[0], sides[1], sides[2], sides[3]};
    }
    if (element.Has("align")) {
        const std::string word = element.Take("align");
        // Spread is a marker stored in place of a share from 0 to 1. ReadAlign does not know the
        // word, so it is caught here, and below for the other axis.
        if (word == "spread")
            node.Align.x = UiPlaceNode::Spread;
        else
            ReadAlign(element, word, true, node.Align);
    }
    if (element.Has("valign")) {
        const std::string word = element.Take("valign");
        if (word == "spread")
            node.Align.y = UiPlaceNode::Spread;
        else
            ReadAlign(element, word, true, node.Align);
    }
    // A column count makes the container a grid, whatever `flow` said.
    if (element.Has("columns")) node.Columns = static_cast<int>(NumberOf(element, "columns")), node.How = Flow::Grid;
    if (element.Has("keep")) node.KeepsHidden = element.Take("keep") == "yes";
}

} // namespace Engine
