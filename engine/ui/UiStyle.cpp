/*
 * Turns a style sheet in markup into maps from names to colours, text styles, panels, looks,
 * effects and numbers, and answers questions about them. Read parses the text and hands the
 * top-level entries to a Reader in the order of the sheet, which writes straight into the new
 * style. Colours and the "like" of a text are resolved during that pass, so an entry can refer
 * only to what stands above it. A fault is noted and reading goes on with a fallback. Looks are
 * kept under a key of kind and name, which storing and finding must build the same way.
 */
#include "engine/ui/UiStyle.h"

#include "engine/base/Text.h"
#include "engine/ui/UiValues.h"

#include <fmt/format.h>

#include <algorithm>

namespace Engine {

// The reference can be written to, so a sheet that was read can be assigned here. Doing so
// replaces the maps, and pointers got from the Find methods before are then no longer valid.
UiStyle& UiStyle::Current() {
    static UiStyle current;
    return current;
}

// A star counts only at the end: "btn*" fits "btn" and "btn_ok", and "*" alone fits any name.
// Elsewhere it is compared like a letter.
bool FitsPattern(std::string_view name, std::string_view pattern) {
    if (pattern.ends_with('*')) return name.starts_with(pattern.substr(0, pattern.size() - 1));
    return name == pattern;
}

namespace {
/// Puts the look's own name into its attributes: one look serves a row of colours.
void FillName(UiElement& element, const std::string& name) {
    // Changes values in place and goes down through the children, but leaves tags and attribute
    // names alone. For the name "red", the value "$-dark" becomes "red-dark".
    for (UiAttribute& attribute : element.Attributes) attribute.Value = ReplaceText(attribute.Value, "$", name);
    for (UiElement& child : element.Children) FillName(child, name);
}

// For a window the kind is ignored. With an empty name the key still ends in the blank, as in
// "button ", and LookNames relies on this to match one kind and not another whose name merely
// begins alike.
std::string LookKey(UiKind kind, std::string_view name, bool isWindow) {
    return fmt::format("{} {}", isWindow ? "window" : UiKindName(kind), name);
}
} // namespace

/// Reads the entries of a sheet, each by its tag.
class UiStyle::Reader {
public:
    // Keeps references to all three, so it must not outlive the call of UiStyle::Read that makes
    // it.
    Reader(UiStyle& style, const std::string& file, std::vector<UiFault>& faults)
        : _style(style), _file(file), _faults(faults) {}

    // The entry is not const because ReadLooks and ReadDefaults take attributes out of it. When a
    // name comes twice, the later entry replaces the earlier in its map, whereas defaults add up.
    void Read(UiElement& entry) {
        const std::string name = entry.Get("name");
        if (entry.Tag == "color")
            _style._colors[name] = ReadColor(entry, entry.Get("value"));
        else if (entry.Tag == "ramp")
            ReadRamp(entry, name);
        else if (entry.Tag == "text")
            _style._texts[name] = ReadText(entry);
        else if (entry.Tag == "panel")
            _style._panels[name] = {entry.Get("src"), entry.Get("pad", "24")};
        else if (entry.Tag == "number")
            _style._numbers[name] = ReadNumber(entry, entry.Get("value"));
        else if (entry.Tag == "look")
            ReadLooks(entry);
        else if (entry.Tag == "effect")
            _style._effects[name] = entry;
        else if (entry.Tag == "defaults")
            _style._defaults.push_back(ReadDefaults(entry));
        else
            Report(entry, fmt::format("<{}> is unknown in a style sheet", entry.Tag));
    }

private:
    void Report(const UiElement& entry, std::string reason) {
        _faults.push_back({_file, entry.Line, std::move(reason)});
    }

    // An unknown colour becomes Color{}, and the callers store that under the new name. Later
    // entries that refer to this name find it, so the fault is reported where it began and not
    // again at its users.
    Color ReadColor(const UiElement& entry, const std::string& name) {
        const std::optional<Color> found = _style.FindColor(name);
        if (!found) Report(entry, fmt::format("unknown colour \"{}\"", name));
        return found.value_or(Color{});
    }

    float ReadNumber(const UiElement& entry, const std::string& value) {
        const std::optional<double> found = ToNumber(value);
        if (!found) Report(entry, fmt::format("\"{}\" is no number", value));
        return static_cast<float>(found.value_or(0));
    }

    // A ramp "gold" gives "gold-dark", "gold" and "gold-light". With any other number of tones
    // than three nothing is stored. The tones may themselves be names from further up.
    void ReadRamp(const UiElement& entry, const std::string& name) {
        const std::vector<std::string> tones = SplitWords(entry.Get("tones"));
        if (tones.size() != 3) return Report(entry, "a ramp has three tones: dark, middle, light");
        _style._colors[name + "-dark"] = ReadColor(entry, tones[0]);
        _style._colors[name] = ReadColor(entry, tones[1]);
        _style._colors[name + "-light"] = ReadColor(entry, tones[2]);
    }

    // Starts from a copy of the "like" style and then lays the entry's own attributes over it, so
    // these win wherever "like" stands among them.
    TextStyle ReadText(const UiElement& entry) {
        TextStyle look = entry.Has("like") ? _style.TextOf(entry.Get("like")) : TextStyle{};
        for (const UiAttribute& attribute : entry.Attributes) SetInText(look, entry, attribute);
        return look;
    }

    // Outline and shadow also check their number of words: "ink 3" is a colour and a width, while
    // "ink" alone falls through to the last branch and is reported. "name" and "like" pass
    // silently, as they are used elsewhere.
    void SetInText(TextStyle& look, const UiElement& entry, const UiAttribute& attribute) {
        const auto& [key, value] = attribute;
        const std::vector<std::string> words = SplitWords(value);
        if (key == "size") {
            look.Size = ReadNumber(entry, value);
        } else if (key == "color") {
            look.Fill = ReadColor(entry, value);
        } else if (key == "bold") {
            look.IsBold = value == "yes";
        } else if (key == "gap") {
            look.LineGap = ReadNumber(entry, value);
        } else if (key == "outline" && words.size() == 2) {
            look.Outline = ReadColor(entry, words[0]);
            look.OutlineWidth = ReadNumber(entry, words[1]);
        } else if (key == "shadow" && words.size() == 3) {
            look.Shadow = ReadColor(entry, words[0]);
            look.ShadowOffset = {ReadNumber(entry, words[1]), ReadNumber(entry, words[2])};
        } else if (key == "align") {
            look.Align = value == "left" ? TextAlign::Left : value == "right" ? TextAlign::Right : TextAlign::Centre;
        } else if (key != "name" && key != "like") {
            Report(entry, fmt::format("unknown or bad {}=\"{}\"", key, value));
        }
    }

    /// One entry serves several kinds and names.
    void ReadLooks(UiElement& entry) {
        // Both lists are taken out before the entry is copied, so they don't become part of the
        // looks. Two kinds and three names give six looks.
        const std::vector<std::string> names = SplitWords(entry.Take("names"));
        for (const std::string& kindName : SplitWords(entry.Take("of"))) {
            UiKind kind = UiKind::Component;
            if (kindName != "window" && !UiKindFromText(kindName, kind))
                Report(entry, fmt::format("unknown kind \"{}\"", kindName));
            for (const std::string& name : names) {
                // A fresh copy for each name, since FillName overwrites the "$" that the next name
                // still needs.
                UiElement look = entry;
                FillName(look, name);
                _style._looks[LookKey(kind, name, kindName == "window")] = std::move(look);
            }
        }
    }

    // What remains after the two lists are taken out are the attributes to hand on.
    static Defaults ReadDefaults(UiElement& entry) {
        Defaults defaults;
        defaults.Names = SplitWords(entry.Take("names"));
        defaults.Kinds = SplitWords(entry.Take("kinds"));
        defaults.Attributes = entry.Attributes;
        return defaults;
    }

    UiStyle& _style;
    const std::string& _file;
    std::vector<UiFault>& _faults;
};

UiStyle UiStyle::Read(const std::string& file, std::string_view text, std::vector<UiFault>& faults) {
    UiStyle style;
    UiElement root;
    if (!ReadMarkup(file, text, root, faults)) return style;
    Reader reader(style, file, faults);
    for (UiElement& entry : root.Children) reader.Read(entry);
    return style;
}

// "ink/0.5" is split at the first slash: "ink" is looked up and faded by 0.5. The part before the
// slash has no slash itself, so this calls itself once at most. The "#" is checked first, so such
// a text goes to Color::FromText whole.
std::optional<Color> UiStyle::FindColor(std::string_view name) const {
    if (name.starts_with('#')) return Color::FromText(name);
    if (const std::size_t slash = name.find('/'); slash != std::string_view::npos) {
        const std::optional<Color> base = FindColor(name.substr(0, slash));
        const std::optional<double> alpha = ToNumber(name.substr(slash + 1));
        if (!base || !alpha) return std::nullopt;
        return base->Faded(static_cast<float>(*alpha));
    }
    const auto found = _colors.find(name);
    return found == _colors.end() ? std::nullopt : std::optional(found->second);
}

const TextStyle* UiStyle::FindText(std::string_view name) const {
    const auto found = _texts.find(name);
    return found == _texts.end() ? nullptr : &found->second;
}

TextStyle UiStyle::TextOf(std::string_view name) const {
    const TextStyle* style = FindText(name);
    return style ? *style : TextStyle{};
}

const UiStyle::Panel* UiStyle::FindPanel(std::string_view name) const {
    const auto found = _panels.find(name);
    return found == _panels.end() ? nullptr : &found->second;
}

const UiElement* UiStyle::FindLook(UiKind kind, std::string_view name, bool isWindow) const {
    const auto found = _looks.find(LookKey(kind, name, isWindow));
    return found == _looks.end() ? nullptr : &found->second;
}

// Cuts the kind off the matching keys. The map is sorted, so the names come in alphabetical order,
// parted by blanks; the text is empty when the kind has no looks.
std::string UiStyle::LookNames(UiKind kind, bool isWindow) const {
    const std::string start = LookKey(kind, "", isWindow);
    std::string names;
    for (const auto& [key, look] : _looks)
        if (key.starts_with(start)) names += (names.empty() ? "" : " ") + key.substr(start.size());
    return names;
}

const UiElement* UiStyle::FindEffect(std::string_view name) const {
    const auto found = _effects.find(name);
    return found == _effects.end() ? nullptr : &found->second;
}

// An empty list of names or kinds sets no condition; when both are given, both must fit. Names are
// patterns held against the element's tag, kinds must match exactly. Entries are applied in the
// order of the sheet.
void UiStyle::AddDefaults(UiElement& element, UiKind kind) const {
    for (const Defaults& defaults : _defaults) {
        const auto fits = [&](const std::string& pattern) { return FitsPattern(element.Tag, pattern); };
        if (!defaults.Names.empty() && std::none_of(defaults.Names.begin(), defaults.Names.end(), fits)) continue;
        if (!defaults.Kinds.empty() &&
            std::find(defaults.Kinds.begin(), defaults.Kinds.end(), UiKindName(kind)) == defaults.Kinds.end())
            continue;
        for (const UiAttribute& attribute : defaults.Attributes) element.SetDefault(attribute.Name, attribute.Value);
    }
}

float UiStyle::Number(std::string_view name, float fallback) const {
    const auto found = _numbers.find(name);
    return found == _numbers.end() ? fallback : found->second;
}

} // namespace Engine
