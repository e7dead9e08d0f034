/*
 * Parses XML with pugixml and copies it into plain UiElement trees that own their strings, so
 * nothing of the parser outlives ReadMarkup. Attributes sit in a vector in written order and are
 * found by a linear search on the name. Each element keeps the line where it stands in the text,
 * counted in one pass. Two splitters cut values into lists.
 */
#include "engine/ui/UiMarkup.h"

#include "engine/base/Text.h"

#include <pugixml.hpp>

#include <algorithm>

namespace Engine {

// The pointer leads into Attributes, so a later Set, SetDefault or Take may leave it dangling.
// Where a name is written twice, the first one counts.
const std::string* UiElement::Find(std::string_view name) const {
    for (const UiAttribute& attribute : Attributes)
        if (attribute.Name == name) return &attribute.Value;
    return nullptr;
}

std::string UiElement::Get(std::string_view name, std::string_view fallback) const {
    const std::string* value = Find(name);
    return value ? *value : std::string(fallback);
}

void UiElement::Set(std::string_view name, std::string value) {
    for (UiAttribute& attribute : Attributes) {
        if (attribute.Name != name) continue;
        attribute.Value = std::move(value);
        return;
    }
    Attributes.push_back({std::string(name), std::move(value)});
}

void UiElement::SetDefault(std::string_view name, std::string_view value) {
    if (!Has(name)) Attributes.push_back({std::string(name), std::string(value)});
}

// The value is copied before the erase, since Find points into the vector. All attributes of that
// name go, and a missing one gives an empty string.
std::string UiElement::Take(std::string_view name) {
    std::string value = Get(name);
    std::erase_if(Attributes, [&](const UiAttribute& attribute) { return attribute.Name == name; });
    return value;
}

namespace {
int LineAt(std::string_view text, std::ptrdiff_t offset) {
    const std::size_t end = std::min(text.size(), static_cast<std::size_t>(std::max<std::ptrdiff_t>(offset, 0)));
    return 1 + static_cast<int>(std::count(text.begin(), text.begin() + end, '\n'));
}

/// Elements come in the order of the text, so lines are counted on from the last one.
struct LineCounter {
    std::string_view Text;
    std::size_t Offset = 0;
    int Line = 1;

    // Offset and Line persist between calls, so the whole tree costs one pass over the text; an
    // offset before the last one does not count back.
    int At(std::ptrdiff_t offset) {
        for (; Offset < static_cast<std::size_t>(offset) && Offset < Text.size(); ++Offset)
            if (Text[Offset] == '\n') ++Line;
        return Line;
    }
};

void CopyElement(const pugi::xml_node& from, UiElement& to, LineCounter& lines) {
    to.Tag = from.name();
    to.Line = lines.At(from.offset_debug());
    for (const pugi::xml_attribute& attribute : from.attributes())
        to.Attributes.push_back({attribute.name(), attribute.value()});
    // Only element nodes are followed; text between them is dropped.
    for (const pugi::xml_node& child : from.children())
        if (child.type() == pugi::node_element) CopyElement(child, to.Children.emplace_back(), lines);
}
} // namespace

bool ReadMarkup(const std::string& file, std::string_view text, UiElement& root, std::vector<UiFault>& faults) {
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
    if (!result) {
        faults.push_back({file, LineAt(text, result.offset), result.description()});
        return false;
    }
    LineCounter lines{text};
    CopyElement(document.document_element(), root, lines);
    return true;
}

std::vector<std::string> SplitAtBars(std::string_view text) {
    std::vector<std::string> parts = SplitText(text, '|');
    for (std::string& part : parts) part = TrimText(part);
    return parts;
}

std::vector<std::string> SplitWords(std::string_view text) {
    std::vector<std::string> words;
    std::size_t start = 0;
    // Runs of spaces give no empty words: "a  b " yields "a" and "b", and a blank text an empty
    // list.
    while ((start = text.find_first_not_of(" \t\r\n", start)) != std::string_view::npos) {
        const std::size_t end = std::min(text.find_first_of(" \t\r\n", start), text.size());
        words.emplace_back(text.substr(start, end - start));
        start = end;
    }
    return words;
}

} // namespace Engine
