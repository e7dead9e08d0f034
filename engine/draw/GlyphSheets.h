#pragma once
// The sheets on the graphics device on which letters lie.

#include "engine/draw/FontFaces.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace Engine {

/// A letter's bitmap on a sheet.
struct SheetGlyph {
    int Sheet = -1; ///< -1: has no shape
    std::uint16_t X = 0, Y = 0, Width = 0, Height = 0;
    std::int16_t Left = 0, Top = 0;
};

/// Letters are drawn once for each size and outline that they are seen in. When the sheets are full all start anew.
class GlyphSheets {
public:
    static constexpr int SheetSize = 1024;

    /// `size` and `outline` in pixels, `phase` in quarters of one.
    const SheetGlyph& Find(char32_t character, bool isBold, float size, float outline, int phase);
    bool HasSheets() const { return !_sheets.empty(); }
    std::uint32_t Texture(int sheet) const { return _sheets[sheet].Texture; }
    /// True when there is no room for many more letters: Clear before the next text.
    bool IsFull() const { return static_cast<int>(_sheets.size()) > MostSheets; }
    void Clear();

    /// The scale for which letters are drawn when a text is shown at `scale`. While a text grows or shrinks its letters
    /// keep the size in which they were first drawn; once it rests they get their own.
    float RestingScale(float scale, std::int64_t frame);

private:
    static constexpr int MostSheets = 6;
    struct Sheet {
        std::uint32_t Texture = 0;
        int X = 0, Y = 0, RowHeight = 0;
    };
    struct Scale {
        float Value = 0;
        std::int64_t LastFrame = 0;
        int Frames = 0; ///< in a row
    };
    void Place(SheetGlyph& glyph, const GlyphBitmap& bitmap);

    std::unordered_map<std::uint64_t, SheetGlyph> _glyphs;
    std::vector<Sheet> _sheets;
    std::vector<Scale> _scales;
    GlyphBitmap _bitmap;
    int _fontGeneration = 0;
};

} // namespace Engine
