#pragma once
// Written text: fonts, styles and laid-out paragraphs. Measuring needs no display.
//
// Lines break at spaces, between Chinese and Japanese characters, and never before closing marks. With markup on,
// "[color=#RRGGBB]..[/color]", "[size=N]..[/size]", "[b]..[/b]" and "[url=data]..[/url]" change the text between them;
// other brackets stay as they are. Markup is off unless asked for: names and letters come from other people.
//
// A line is 1.2 times its font size high; capitals stand in its middle. Centred lines are about equally long.

#include "engine/base/Math.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

enum class TextAlign { Left, Centre, Right };

struct TextStyle {
    float Size = 28;
    Color Fill{1, 1, 1, 1};
    bool IsBold = true;
    Color Outline{0, 0, 0, 0};
    float OutlineWidth = 0; ///< how far it reaches beyond the letters
    Color Shadow{0, 0, 0, 0};
    Vec2 ShadowOffset{0};
    float LineGap = 0;
    TextAlign Align = TextAlign::Left;
    bool operator==(const TextStyle&) const = default;
};

struct TextLayoutSettings {
    float Width = 0; ///< where lines break, and within which they are aligned; 0: only at line breaks
    bool HasMarkup = false;
    int MaxLines = 0; ///< 0: all; the last line then ends with "…"
};

/// The fonts of the run. Until one is registered, and for characters that it lacks, the system's "Noto Sans CJK"
/// serves: it has every language of the game. For the letters of others, all fonts of the system do.
class Fonts {
public:
    /// A font file's bytes (TrueType or OpenType, also a collection), kept for the whole run. The bold cut of a family
    /// is registered as "<family> Bold"; without one, letters are thickened.
    static bool Register(const std::string& family, std::shared_ptr<const std::string> bytes);
    /// The same for bytes that lie in `storage`: a font in a bundle is not copied.
    static bool Register(const std::string& family, std::string_view bytes, std::shared_ptr<const void> storage);
    /// The family of all texts from now on. Texts that are laid out already change their shapes, not their places.
    static void SetDefault(const std::string& family);
    /// "zh-CN", "zh-TW", "ja", "ko": the same Chinese character is written a little differently there, and collections
    /// have a face for each. Simplified Chinese unless set.
    static void SetLanguage(std::string_view language);
    /// Each character is seen as it was typed. Not those that the machine has no font for, and neither emoji nor letters
    /// that run from right to left or change with their neighbours.
    static bool CanShow(std::string_view text);
};

class TextLayout {
public:
    struct Glyph {
        std::uint32_t CodePoint;
        Vec2 Position; ///< of the pen, on the base line
        float Size;
        Color Fill;
        bool IsBold;
    };
    struct Link {
        Rect Area;
        std::string Data;
    };

    TextLayout() = default;
    TextLayout(std::string_view text, const TextStyle& style, const TextLayoutSettings& settings = {});

    Vec2 Size() const { return _size; } ///< as wide as the widest line
    const TextStyle& Style() const { return _style; }
    const std::vector<Glyph>& Glyphs() const { return _glyphs; }
    const std::vector<Link>& Links() const { return _links; }
    /// The horizontal place before the character `index`: for an input field's cursor.
    float CursorAt(int index) const;

private:
    TextStyle _style;
    Vec2 _size{0};
    float _end = 0; ///< where the last line's pen stands
    std::vector<Glyph> _glyphs;
    std::vector<Link> _links;
};

} // namespace Engine
