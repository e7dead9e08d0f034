#include "engine/ui/UiStyle.h"

#include "engine/base/Text.h"
#include "engine/ui/UiValues.h"

#include <fmt/format.h>

#include <algorithm>

namespace Engine {

UiStyle& UiStyle::Current() {
    static UiStyle current;
    return current;
}

bool FitsPattern(std::string_view name, std::string_view pattern) {
    if (pattern.ends_with('*')) return name.starts_with(pattern.substr(0, pattern.size() - 1));
    return name == pattern;
}

namespace {
/// Puts the look's own name into its attributes: one look serves a row of colours.
void FillName(UiElement& element, const std::string& name) {
    for (UiAttribute& attribute : element.Attributes) attribute.Value = ReplaceText(attribute.Value, "$", name);
    for (UiElement& child : element.Children) FillName(child, name);
}

std::string LookKey(UiKind kind, std::string_view name, bool isWindow) {
    return fmt::format("{} {}", isWindow ? "window" : UiKindName(kind), name);
}
} // namespace

UiStyle UiStyle::Read(const std::string& file, std::string_view text, std::vector<UiFault>& faults) {
    UiStyle style;
    UiElement root;
    if (!ReadMarkup(file, text, root, faults)) return style;
    const auto fault = [&](const UiElement& element, std::string reason) {
        faults.push_back({file, element.Line, std::move(reason)});
    };
    const auto color = [&](const UiElement& element, const std::string& name) {
        const std::optional<Color> found = style.FindColor(name);
        if (!found) fault(element, fmt::format("unknown colour \"{}\"", name));
        return found.value_or(Color{});
    };
    const auto number = [&](const UiElement& element, const std::string& value) {
        const std::optional<double> found = ToNumber(value);
        if (!found) fault(element, fmt::format("\"{}\" is no number", value));
        return static_cast<float>(found.value_or(0));
    };

    for (UiElement& element : root.Children) {
        const std::string name = element.Get("name");
        if (element.Tag == "color") {
            style._colors[name] = color(element, element.Get("value"));
        } else if (element.Tag == "ramp") {
            const std::vector<std::string> tones = SplitWords(element.Get("tones"));
            if (tones.size() != 3) {
                fault(element, "a ramp has three tones: dark, middle, light");
                continue;
            }
            style._colors[name + "-dark"] = color(element, tones[0]);
            style._colors[name] = color(element, tones[1]);
            style._colors[name + "-light"] = color(element, tones[2]);
        } else if (element.Tag == "text") {
            TextStyle look = element.Has("like") ? style.TextOf(element.Get("like")) : TextStyle{};
            for (const auto& [key, value] : element.Attributes) {
                const std::vector<std::string> words = SplitWords(value);
                if (key == "size")
                    look.Size = number(element, value);
                else if (key == "color")
                    look.Fill = color(element, value);
                else if (key == "bold")
                    look.IsBold = value == "yes";
                else if (key == "gap")
                    look.LineGap = number(element, value);
                else if (key == "outline" && words.size() == 2)
                    look.Outline = color(element, words[0]), look.OutlineWidth = number(element, words[1]);
                else if (key == "shadow" && words.size() == 3)
                    look.Shadow = color(element, words[0]),
                    look.ShadowOffset = {number(element, words[1]), number(element, words[2])};
                else if (key == "align")
                    look.Align = value == "left"    ? TextAlign::Left
                                 : value == "right" ? TextAlign::Right
                                                    : TextAlign::Centre;
                else if (key != "name" && key != "like")
                    fault(element, fmt::format("unknown or bad {}=\"{}\"", key, value));
            }
            style._texts[name] = look;
        } else if (element.Tag == "panel") {
            style._panels[name] = {element.Get("src"), element.Get("pad", "24")};
        } else if (element.Tag == "number") {
            style._numbers[name] = number(element, element.Get("value"));
        } else if (element.Tag == "look") {
            const std::vector<std::string> names = SplitWords(element.Take("names"));
            for (const std::string& kindName : SplitWords(element.Take("of"))) {
                UiKind kind = UiKind::Component;
                if (kindName != "window" && !UiKindFromText(kindName, kind))
                    fault(element, fmt::format("unknown kind \"{}\"", kindName));
                for (const std::string& one : names) {
                    UiElement look = element;
                    FillName(look, one);
                    style._looks[LookKey(kind, one, kindName == "window")] = std::move(look);
                }
            }
        } else if (element.Tag == "effect") {
            style._effects[name] = element;
        } else if (element.Tag == "defaults") {
            Defaults defaults;
            defaults.Names = SplitWords(element.Take("names"));
            defaults.Kinds = SplitWords(element.Take("kinds"));
            defaults.Attributes = element.Attributes;
            style._defaults.push_back(std::move(defaults));
        } else {
            fault(element, fmt::format("<{}> is unknown in a style sheet", element.Tag));
        }
    }
    return style;
}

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
