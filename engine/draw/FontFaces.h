#pragma once
// The font files behind Fonts: which of them has a character, how wide it is, and what it looks like at one size.

#include <cstdint>
#include <string>
#include <vector>

struct FT_FaceRec_;

namespace Engine {

/// A character in the font that has it.
struct FontGlyph {
    FT_FaceRec_* Face = nullptr; ///< none when no font is there
    std::uint32_t Index = 0;
    float Advance = 0;        ///< of the font size
    bool IsThickened = false; ///< the font has no bold cut
    bool IsStandIn = false;   ///< a question mark: no font shows the character
};
const FontGlyph& FindGlyph(char32_t character, bool isBold);

/// The coverage of one character, a byte a pixel.
struct GlyphBitmap {
    int Width = 0, Height = 0;
    int Left = 0, Top = 0; ///< of the first pixel from the pen; Top counts upwards
    std::vector<std::uint8_t> Pixels;
};
/// `size` and `outline` are in pixels; `shift` moves it to the right by a part of a pixel. False when it has no shape.
bool RasterizeGlyph(const FontGlyph& glyph, float size, float outline, float shift, GlyphBitmap& bitmap);

/// Changes when other fonts come to serve, so that kept bitmaps are dropped.
int FontGeneration();

} // namespace Engine
