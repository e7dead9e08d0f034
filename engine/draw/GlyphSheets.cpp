/*
 * Keeps letters as bitmaps on textures, so that each is rasterized once per size, outline and
 * quarter-pixel shift. Find looks up a packed key and on a miss has the letter drawn, which Place
 * then puts on the last sheet, row by row. No letter is removed singly: Clear empties everything,
 * while a change of fonts drops only the entries. RestingScale keeps texts that change their size
 * from asking for new letters in each frame.
 */
#include "engine/draw/GlyphSheets.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cmath>

namespace Engine {

const SheetGlyph& GlyphSheets::Find(char32_t character, bool isBold, float size, float outline, int phase) {
    if (_fontGeneration != FontGeneration()) {
        _glyphs.clear(); // the sheets are emptied with the next Clear; until then texts under way stay readable
        _fontGeneration = FontGeneration();
    }
    // Rounded to eighths of a pixel: 20.3 gives 162 steps and is drawn at 20.25. The caps keep
    // size and outline within their bits of the key.
    const auto sizeSteps = static_cast<std::uint64_t>(std::min(size * 8, 8191.f) + 0.5f);
    const auto outlineSteps = static_cast<std::uint64_t>(std::min(outline * 8, 1023.f) + 0.5f);
    // The character takes bits 0 to 20, bold 21 and the phase 22 and 23, so a phase must be 0 to 3
    // or it would run into the size.
    const std::uint64_t key = std::uint64_t(character) | std::uint64_t(isBold) << 21 | std::uint64_t(phase) << 22 |
                              sizeSteps << 24 | outlineSteps << 38;
    const auto [found, isNew] = _glyphs.try_emplace(key);
    // A letter without a shape keeps its entry with Sheet -1, so it is not tried again.
    if (isNew && RasterizeGlyph(FindGlyph(character, isBold), static_cast<float>(sizeSteps) / 8,
                                static_cast<float>(outlineSteps) / 8, static_cast<float>(phase) / 4, _bitmap))
        Place(found->second, _bitmap);
    return found->second;
}

void GlyphSheets::Place(SheetGlyph& glyph, const GlyphBitmap& bitmap) {
    if (bitmap.Width + 2 > SheetSize || bitmap.Height + 2 > SheetSize) return;
    const auto startRow = [&](Sheet& sheet) {
        sheet.Y += sheet.RowHeight;
        sheet.X = sheet.RowHeight = 0;
    };
    // At X 1000 a letter 30 wide would end at 1032 with its border, so a row begins below the
    // highest letter of this one. Only the last sheet is ever filled.
    if (!_sheets.empty() && _sheets.back().X + bitmap.Width + 2 > SheetSize) startRow(_sheets.back());
    if (_sheets.empty() || _sheets.back().Y + bitmap.Height + 2 > SheetSize) {
        Sheet sheet;
        glGenTextures(1, &sheet.Texture);
        glBindTexture(GL_TEXTURE_2D, sheet.Texture);
        for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
        for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
        // One byte a pixel that counts for all four channels.
        for (const GLenum channel :
             {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
        constexpr int rowsAtOnce = 32; // a whole empty sheet would be fresh memory, which costs time
        static constexpr std::uint8_t empty[rowsAtOnce * SheetSize] = {};
        // New storage has undefined contents, and the borders between letters are never written
        // later, so all of it is zeroed here.
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_R8, SheetSize, SheetSize);
        for (int top = 0; top < SheetSize; top += rowsAtOnce)
            glTexSubImage2D(GL_TEXTURE_2D, 0, 0, top, SheetSize, rowsAtOnce, GL_RED, GL_UNSIGNED_BYTE, empty);
        _sheets.push_back(sheet);
    }
    Sheet& sheet = _sheets.back();
    glBindTexture(GL_TEXTURE_2D, sheet.Texture);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    // The empty pixel on each side keeps linear filtering from mixing in a neighbour. Rows are
    // packed to the width, hence the alignment of 1.
    glTexSubImage2D(GL_TEXTURE_2D, 0, sheet.X + 1, sheet.Y + 1, bitmap.Width, bitmap.Height, GL_RED, GL_UNSIGNED_BYTE,
                    bitmap.Pixels.data());
    glyph = {static_cast<int>(_sheets.size()) - 1,      static_cast<std::uint16_t>(sheet.X + 1),
             static_cast<std::uint16_t>(sheet.Y + 1),   static_cast<std::uint16_t>(bitmap.Width),
             static_cast<std::uint16_t>(bitmap.Height), static_cast<std::int16_t>(bitmap.Left),
             static_cast<std::int16_t>(bitmap.Top)};
    sheet.X += bitmap.Width + 2;
    sheet.RowHeight = std::max(sheet.RowHeight, bitmap.Height + 2);
}

void GlyphSheets::Clear() {
    // Sheet numbers and references handed out by Find are void after this.
    for (const Sheet& sheet : _sheets) glDeleteTextures(1, &sheet.Texture);
    _sheets.clear();
    _glyphs.clear();
}

float GlyphSheets::RestingScale(float scale, std::int64_t frame) {
    constexpr int framesToRest = 4, mostScales = 24;
    const Scale* nearest = nullptr;
    Scale* own = nullptr;
    for (Scale& known : _scales) {
        // Scales within 0.1 % count as one. Otherwise the closest rested scale between 0.6 and 1.8
        // times this one may lend its letters.
        if (std::abs(known.Value - scale) < 0.001f * scale)
            own = &known;
        else if (known.Frames >= framesToRest && known.Value > scale * 0.6f && known.Value < scale * 1.8f &&
                 (!nearest || std::abs(known.Value - scale) < std::abs(nearest->Value - scale)))
            nearest = &known;
    }
    if (!own) {
        const float value = nearest ? nearest->Value : 0; // a new entry moves the others
        if (_scales.size() < mostScales)
            own = &_scales.emplace_back();
        else
            own = &*std::ranges::min_element(_scales, {}, &Scale::LastFrame);
        // The first text of about this size decides at once.
        *own = {scale, frame, nearest ? 1 : framesToRest};
        return nearest ? value : scale;
    }
    // Several texts in one frame count once, and a skipped frame starts the count anew. With 1.0
    // at rest, a text that stops at 1.2 gets letters of 1.0 for three frames and its own from the
    // fourth.
    if (own->LastFrame != frame) {
        if (own->Frames < framesToRest) own->Frames = own->LastFrame == frame - 1 ? own->Frames + 1 : 1;
        own->LastFrame = frame;
    }
    return own->Frames >= framesToRest || !nearest ? own->Value : nearest->Value;
}

} // namespace Engine
