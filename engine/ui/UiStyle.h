#pragma once
// The style sheet, assets/ui/style.xml: colours, text styles, panels and looks by name. Layouts refer to it, and code
// that makes objects without a layout asks here. How it is written stands in the sheet itself and in docs/LAYOUTS.md.

#include "engine/draw/Text.h"
#include "engine/ui/UiMarkup.h"

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

enum class UiKind;

class UiStyle {
public:
    /// The sheet that everything is built with. Empty until the package that holds it has been added.
    static UiStyle& Current();

    /// Reads a sheet; faults go to `faults`, what is readable counts.
    static UiStyle Read(const std::string& file, std::string_view text, std::vector<UiFault>& faults);

    /// "gold", "gold-dark", "ink/0.5" or "#RRGGBB"; none when unknown.
    std::optional<Color> FindColor(std::string_view name) const;
    const TextStyle* FindText(std::string_view name) const;
    Color ColorOf(std::string_view name) const { return FindColor(name).value_or(Color{}); }
    TextStyle TextOf(std::string_view name) const;

    struct Panel {
        std::string Picture;
        std::string Pad;
    };
    const Panel* FindPanel(std::string_view name) const;
    /// The frame of a kind of component; none when there is no such look.
    const UiElement* FindLook(UiKind kind, std::string_view name, bool isWindow) const;
    std::string LookNames(UiKind kind, bool isWindow) const;
    /// The tracks of a ready-made transition.
    const UiElement* FindEffect(std::string_view name) const;
    /// Adds the attributes that the sheet gives to elements of this name and kind.
    void AddDefaults(UiElement& element, UiKind kind) const;
    float Number(std::string_view name, float fallback) const; ///< spacing and timing

private:
    class Reader;
    struct Defaults {
        std::vector<std::string> Names, Kinds;
        std::vector<UiAttribute> Attributes;
    };
    std::map<std::string, Color, std::less<>> _colors;
    std::map<std::string, TextStyle, std::less<>> _texts;
    std::map<std::string, Panel, std::less<>> _panels;
    std::map<std::string, UiElement, std::less<>> _looks; ///< "button gold"
    std::map<std::string, UiElement, std::less<>> _effects;
    std::map<std::string, float, std::less<>> _numbers;
    std::vector<Defaults> _defaults;
};

/// True when a name fits a pattern, which may end with "*".
bool FitsPattern(std::string_view name, std::string_view pattern);

} // namespace Engine
