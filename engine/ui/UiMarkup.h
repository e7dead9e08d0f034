#pragma once
// Elements of a layout or style sheet as written, with the lines where they stand.

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// What is wrong in a layout, and where.
struct UiFault {
    std::string File;
    int Line = 0;
    std::string Reason;
};

struct UiAttribute {
    std::string Name, Value;
};

struct UiElement {
    std::string Tag;
    std::vector<UiAttribute> Attributes;
    std::vector<UiElement> Children;
    int Line = 0;

    const std::string* Find(std::string_view name) const;
    std::string Get(std::string_view name, std::string_view fallback = "") const;
    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    void Set(std::string_view name, std::string value);
    void SetDefault(std::string_view name, std::string_view value);
    /// Takes the attribute out and gives its value.
    std::string Take(std::string_view name);
};

/// Reads an XML text; false with a fault when it is no XML.
bool ReadMarkup(const std::string& file, std::string_view text, UiElement& root, std::vector<UiFault>& faults);

/// The words of a text, split at spaces.
std::vector<std::string> SplitWords(std::string_view text);
/// "a | b": the values of pages and keys, without the spaces around them.
std::vector<std::string> SplitAtBars(std::string_view text);

} // namespace Engine
