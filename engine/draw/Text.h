#pragma once
// Written text: fonts, styles and laid-out paragraphs. Measuring needs no display.
//
// Lines break at spaces, between Chinese, Japanese and Korean characters, and never before closing marks. With markup
// on, "[color=#RRGGBB]..[/color]", "[size=N]..[/size]", "[b]..[/b]" and "[url=data]..[/url]" change the text between
// them; other brackets stay as they are. Markup is off unless asked for: names and letters come from other people.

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
    float OutlineWidth = 0;
    Color Shadow{0, 0, 0, 0};
    Vec2 ShadowOffset{0};
    float LineGap = 0;
    TextAlign Align = TextAlign::Left;
    bool operator==(const TextStyle&) const = default;
};

struct TextLayoutSettings {
    float Width = 0;        ///< where lines break; 0: only at line breaks
    bool HasMarkup = false;
    int MaxLines = 0;       ///< 0: all; the last line then ends with "…"
};

class Fonts {
public:
    /// A font file's bytes (TrueType or OpenType, also a collection), kept for the whole run.
    static bool Register(const std::string& family, std::shared_ptr<const std::string> bytes, int face = 0);
    /// The family for all texts that name none.
    static void SetDefault(const std::string& family);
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

    Vec2 Size() const { return _size; }
    int LineCount() const { return _lineCount; }
    const TextStyle& Style() const { return _style; }
    const std::vector<Glyph>& Glyphs() const { return _glyphs; }
    const std::vector<Link>& Links() const { return _links; }
    /// The horizontal place before the character `index`: for an input field's cursor.
    float CursorAt(int index) const;

private:
    TextStyle _style;
    Vec2 _size{0};
    int _lineCount = 0;
    std::vector<Glyph> _glyphs;
    std::vector<Link> _links;
};

} // namespace Engine
