/*
 * Finds a font that has a character and draws the character's shape as a coverage bitmap. All
 * calls work on one shared shelf of open fonts. FindGlyph answers from the shelf's tables and on a
 * miss runs Search, which goes from registered fonts to the system's CJK files, then to the
 * machine's font catalogue, and last to a question mark. A found glyph holds a bare pointer to an
 * open face, so ForgetFound has to run before a face on the shelf closes; it also raises the
 * generation that tells others to drop their bitmaps. RasterizeGlyph draws from the found face.
 */
#include "engine/draw/FontFaces.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/bundles/MappedFile.h"
#include "engine/draw/Text.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <fontconfig/fontconfig.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <unordered_map>
#include <utility>

namespace Engine {

namespace {

/// The system reads a font file in pieces of 64 KB, and the glyphs of a text in Chinese lie all over it.
constexpr int GlyphsKeptInMemory = 64;

constexpr const char* SystemFamily = "Noto Sans CJK";
constexpr const char* SystemFolders[] = {"/usr/share/fonts/opentype/noto", "/usr/share/fonts/noto-cjk",
                                         "/usr/share/fonts/google-noto-cjk", "/usr/local/share/fonts"};

/// A font file, in memory or on disk, and the face of it that is in use.
struct Font {
    std::string Family;
    std::string_view Bytes;
    // FreeType makes no copy of a font in memory, so this has to keep Bytes alive as long as Face
    // is open.
    std::shared_ptr<const void> Storage;
    std::string File;
    int Index = 0; ///< of the face in the file, unless it is chosen by the language
    FT_Face Face = nullptr;

    bool IsBold() const { return Face->style_flags & FT_STYLE_FLAG_BOLD; }
    bool OpenFace(FT_Library library, int index) {
        if (Face) FT_Done_Face(std::exchange(Face, nullptr));
        const auto* bytes = reinterpret_cast<const FT_Byte*>(Bytes.data());
        return (File.empty() ? FT_New_Memory_Face(library, bytes, static_cast<FT_Long>(Bytes.size()), index, &Face)
                             : FT_New_Face(library, File.c_str(), index, &Face)) == 0;
    }
    /// Opens the face whose name ends with `script`, else its own.
    bool Open(FT_Library library, std::string_view script) {
        // Only an open face tells how many the file has, so face 0 comes first and the loop tests
        // it without opening it again. With faces named A JP, A KR and A SC, the script SC opens
        // 0, 1 and 2 and stays there.
        if (!OpenFace(library, 0)) return false;
        const auto count = static_cast<int>(Face->num_faces);
        for (int index = 0; index < count; ++index) {
            if (index > 0 && !OpenFace(library, index)) break;
            if (Face->family_name && std::string_view(Face->family_name).ends_with(script)) return true;
        }
        // No name fits, and the loop has left some other face open or none, so the font's own one
        // is opened again.
        return OpenFace(library, Index);
    }
};

/// Everything that is open; the fonts stay for the whole run.
struct FontShelf {
    FT_Library Library = nullptr;
    FT_Stroker Stroker = nullptr;
    std::vector<Font> Fonts;
    std::string Default;
    std::string_view Script = "SC"; ///< how collections name the faces of a language
    bool HasSystemFonts = false;
    FcConfig* Catalogue = nullptr; ///< of all fonts on the machine
    int Generation = 0;
    int Drawn = 0; ///< glyphs
    // What was found: the Latin letters by their code, all others in a map. One set for normal and one for bold.
    std::array<std::array<FontGlyph, 0x250>, 2> Latin{};
    // References into these maps survive later insertions, which FindGlyph relies on when it hands
    // them out.
    std::array<std::unordered_map<char32_t, FontGlyph>, 2> Others;

    FontShelf() {
        if (FT_Init_FreeType(&Library)) throw Error("the font library does not start");
        FT_Stroker_New(Library, &Stroker);
    }
    void ForgetFound() {
        ++Generation;
        Latin = {};
        for (auto& found : Others) found.clear();
    }
};

FontShelf& Shelf() {
    static auto* shelf = new FontShelf; // never freed: texts are drawn until the very end
    return *shelf;
}

void OpenSystemFonts(FontShelf& shelf) {
    // Set before the folders are searched, so that a machine without these files is searched only
    // once.
    shelf.HasSystemFonts = true;
    for (const char* cut : {"Bold", "Regular"}) {
        bool isFound = false;
        for (const char* folder : SystemFolders) {
            Font font{SystemFamily, {}, nullptr, fmt::format("{}/NotoSansCJK-{}.ttc", folder, cut)};
            if (!std::filesystem::exists(font.File) || !font.Open(shelf.Library, shelf.Script)) continue;
            shelf.Fonts.push_back(std::move(font));
            isFound = true;
            break;
        }
        if (!isFound) LogOnce(LogLevel::Warning, fmt::format("The system has no font NotoSansCJK-{}.ttc", cut));
    }
}

bool Take(const Font& font, char32_t character, bool isBold, FontGlyph& glyph) {
    const FT_UInt index = FT_Get_Char_Index(font.Face, character);
    // Index 0 is FreeType's glyph for a missing character. The caller's glyph stays untouched
    // then, which lets Search try one font after another.
    if (index == 0) return false;
    FT_Fixed advance = 0;
    // Unscaled, the advance comes in font units and serves for every size: 500 units of 1000 to
    // the em give 0.5, which is 10 pixels at size 20.
    FT_Get_Advance(font.Face, index, FT_LOAD_NO_SCALE, &advance);
    glyph = {font.Face, index, static_cast<float>(advance) / static_cast<float>(font.Face->units_per_EM),
             isBold && !font.IsBold()};
    return true;
}

/// Marks that only tell how their neighbours are joined, ordered or coloured.
bool IsNeverSeen(char32_t character) {
    return character == 0xad || (character >= 0x200b && character <= 0x200f) ||
           (character >= 0x202a && character <= 0x202e) || (character >= 0x2060 && character <= 0x206f) ||
           (character >= 0xfe00 && character <= 0xfe0f) || character == 0xfeff ||
           (character >= 0xe0000 && character < 0xe1000);
}

/// What no font alone shows as it was typed: emoji, and letters that run from right to left or change with their
/// neighbours.
bool NeedsMoreThanAFont(char32_t character) {
    constexpr std::pair<char32_t, char32_t> ranges[] = {
        {0x590, 0xdff},     {0xf00, 0x109f},    {0x1780, 0x18af},   {0x1900, 0x1cff},  {0xa800, 0xa8ff},
        {0xa980, 0xabff},   {0xfb1d, 0xfdff},   {0xfe70, 0xfeff},   {0x10800, 0x11fff}, {0x1e800, 0x1efff},
        {0x1f000, 0x1faff}, {0xe0000, 0x10ffff}};
    // Both ends of a range count. Search only keeps these characters from the catalogue, so a font
    // already on the shelf may still serve them, while CanShow refuses them outright.
    return std::ranges::any_of(
        ranges, [&](const auto& range) { return range.first <= character && character <= range.second; });
}

/// Puts the font of the machine on the shelf that is the best one with this character.
bool AddFontWith(FontShelf& shelf, char32_t character, bool isBold) {
    if (!shelf.Catalogue) shelf.Catalogue = FcInitLoadConfigAndFonts();
    FcCharSet* characters = FcCharSetCreate();
    FcCharSetAddChar(characters, character);
    FcPattern* wanted = FcPatternBuild(nullptr, FC_FAMILY, FcTypeString, "sans-serif", FC_CHARSET, FcTypeCharSet,
                                       characters, FC_WEIGHT, FcTypeInteger, isBold ? FC_WEIGHT_BOLD : FC_WEIGHT_MEDIUM,
                                       FC_SCALABLE, FcTypeBool, FcTrue, FC_COLOR, FcTypeBool, FcFalse, nullptr);
    // Fontconfig needs both substitutions before a match: they apply the configured rules and fill
    // in what the pattern leaves open.
    FcConfigSubstitute(shelf.Catalogue, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    FcResult result = FcResultNoMatch;
    FcPattern* found = FcFontMatch(shelf.Catalogue, wanted, &result);
    FcChar8* file = nullptr;
    FcCharSet* has = nullptr;
    Font font;
    // The match is merely the closest font and may lack the character, so its own character set is
    // asked.
    const bool isFound = found && FcPatternGetCharSet(found, FC_CHARSET, 0, &has) == FcResultMatch &&
                         FcCharSetHasChar(has, character) &&
                         FcPatternGetString(found, FC_FILE, 0, &file) == FcResultMatch &&
                         FcPatternGetInteger(found, FC_INDEX, 0, &font.Index) == FcResultMatch;
    // Copied now, because the name lies in the pattern that is destroyed next.
    if (isFound) font.File = reinterpret_cast<const char*>(file);
    if (found) FcPatternDestroy(found);
    FcPatternDestroy(wanted);
    FcCharSetDestroy(characters);
    if (!isFound || !font.Open(shelf.Library, shelf.Script)) return false;
    shelf.Fonts.push_back(std::move(font));
    return true;
}

FontGlyph Search(FontShelf& shelf, char32_t character, bool isBold) {
    FontGlyph glyph;
    // The result has neither face nor advance. FindGlyph takes such an entry for an unfilled one
    // and searches again each time, which is cheap as it ends here.
    if (IsNeverSeen(character)) return glyph;
    // First the default family in the asked cut, then in its other cut, then whatever has the character.
    const std::string wanted = isBold ? shelf.Default + " Bold" : shelf.Default;
    for (const std::string& family : {wanted, isBold ? shelf.Default : shelf.Default + " Bold"})
        for (const Font& font : shelf.Fonts)
            if (font.Family == family && Take(font, character, isBold, glyph)) return glyph;
    if (!shelf.HasSystemFonts) OpenSystemFonts(shelf);
    // Fonts of the asked cut come first, then the others. Where bold is wanted of a font that is
    // not bold, Take marks the glyph to be thickened.
    for (const bool isSameCut : {true, false})
        for (const Font& font : shelf.Fonts)
            if ((font.IsBold() == isBold) == isSameCut && Take(font, character, isBold, glyph)) return glyph;
    if (!NeedsMoreThanAFont(character) && AddFontWith(shelf, character, isBold) &&
        Take(shelf.Fonts.back(), character, isBold, glyph))
        return glyph;
    if (character != U'\ufffd' && character != U'?') {
        glyph = FindGlyph(U'?', isBold);
        glyph.IsStandIn = true;
        glyph.Advance = glyph.Face ? glyph.Advance : 0.5f;
        return glyph;
    }
    // Half the font size keeps a gap in the text. Being above zero, it also tells FindGlyph that
    // this entry has been searched.
    glyph.Advance = 0.5f;
    return glyph;
}

} // namespace

bool Fonts::Register(const std::string& family, std::string_view bytes, std::shared_ptr<const void> storage) {
    FontShelf& shelf = Shelf();
    Font font{family, bytes, std::move(storage), ""};
    // The new font is opened before anything else changes, so unreadable bytes leave the shelf as
    // it was.
    if (!font.Open(shelf.Library, shelf.Script)) {
        LogError("The font {} is unreadable", family);
        return false;
    }
    shelf.ForgetFound();
    // The test closes the face of each font that it picks, so a family registered again replaces
    // its older self. The glyphs that pointed there are already forgotten.
    std::erase_if(shelf.Fonts,
                  [&](const Font& known) { return known.Family == family && FT_Done_Face(known.Face) == 0; });
    if (shelf.Default.empty() && !family.ends_with(" Bold")) shelf.Default = family;
    shelf.Fonts.push_back(std::move(font));
    return true;
}

bool Fonts::Register(const std::string& family, std::shared_ptr<const std::string> bytes) {
    if (!bytes) return false;
    // Taken before the pointer is moved away. The view stays valid, since the string itself does
    // not move and the font then shares its ownership.
    const std::string_view view = *bytes;
    return Register(family, view, std::move(bytes));
}

void Fonts::SetDefault(const std::string& family) {
    Shelf().Default = family;
    Shelf().ForgetFound();
}

void Fonts::SetLanguage(std::string_view language) {
    FontShelf& shelf = Shelf();
    const bool isTraditional = language == "zh-TW" || language == "zh-HK" || language.starts_with("zh-Hant");
    const std::string_view script = isTraditional                ? "TC"
                                    : language.starts_with("ja") ? "JP"
                                    : language.starts_with("ko") ? "KR"
                                                                 : "SC";
    if (std::exchange(shelf.Script, script) == script) return;
    shelf.ForgetFound();
    // Each font changes its face in place and keeps its rank on the shelf; one that no longer
    // opens is dropped. The glyphs must be forgotten first, since Open closes the old face.
    std::erase_if(shelf.Fonts, [&](Font& font) { return !font.Open(shelf.Library, script); });
}

bool Fonts::CanShow(std::string_view text) {
    return std::ranges::none_of(ToCodePoints(text), [](char32_t character) {
        return IsNeverSeen(character) || NeedsMoreThanAFont(character) || FindGlyph(character, true).IsStandIn;
    });
}

const FontGlyph& FindGlyph(char32_t character, bool isBold) {
    FontShelf& shelf = Shelf();
    FontGlyph& glyph =
        character < shelf.Latin[0].size() ? shelf.Latin[isBold][character] : shelf.Others[isBold][character];
    // No face and no advance means not searched yet. Search may fill the question mark's entry
    // meanwhile, but that lies in Latin and leaves this reference intact.
    if (!glyph.Face && glyph.Advance == 0) glyph = Search(shelf, character, isBold);
    return glyph;
}

int FontGeneration() { return Shelf().Generation; }

bool RasterizeGlyph(const FontGlyph& glyph, float size, float outline, float shift, GlyphBitmap& bitmap) {
    FontShelf& shelf = Shelf();
    if (!glyph.Face || size < 1) return false;
    if (++shelf.Drawn % GlyphsKeptInMemory == 0)
        for (const Font& font : shelf.Fonts) ReleaseReadPages(font.Storage);
    // FreeType counts in 64ths, and at 72 dpi a point is a pixel: size 20.5 becomes 1312. All
    // sizes share the face, so this is set for each glyph.
    FT_Set_Char_Size(glyph.Face, std::lround(size * 64), 0, 72, 72);
    if (FT_Load_Glyph(glyph.Face, glyph.Index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return false;
    FT_GlyphSlot slot = glyph.Face->glyph;
    // A space ends here: it has an advance but no outline points.
    if (slot->format != FT_GLYPH_FORMAT_OUTLINE || slot->outline.n_points == 0) return false;
    // At 20 pixels, 1280 * 0.035 rounds to 45 units, about 0.7 pixels. The advance from Take is
    // not widened with it.
    if (glyph.IsThickened) FT_Outline_Embolden(&slot->outline, std::lround(size * 64 * 0.035f));
    FT_Outline_Translate(&slot->outline, std::lround(shift * 64), 0);

    FT_Glyph shape = nullptr;
    // The slot belongs to the face and is overwritten by the next load, so the shape is copied
    // out. From here on it has to be freed.
    if (FT_Get_Glyph(slot, &shape)) return false;
    if (outline > 0) {
        FT_Stroker_Set(shelf.Stroker, std::lround(outline * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND,
                       0);
        // Takes the outer border alone, which when filled gives the whole letter grown by the
        // outline, not a hollow ring.
        FT_Glyph_StrokeBorder(&shape, shelf.Stroker, false, true);
    }
    // On success the bitmap replaces the outline, which is freed; on failure the outline stays.
    // Either way the one call below frees what is left.
    const bool isDrawn = FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true) == 0;
    if (isDrawn) {
        const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(shape);
        const FT_Bitmap& source = drawn->bitmap;
        bitmap.Width = static_cast<int>(source.width);
        bitmap.Height = static_cast<int>(source.rows);
        bitmap.Left = drawn->left;
        bitmap.Top = drawn->top;
        bitmap.Pixels.resize(std::size_t(source.width) * source.rows);
        // Rows in the source are pitch bytes apart, which may be more than the width. Copied one
        // by one they lie without gaps, as GlyphSheets uploads them.
        for (unsigned row = 0; row < source.rows; ++row)
            std::copy_n(source.buffer + std::ptrdiff_t(row) * source.pitch, source.width,
                        bitmap.Pixels.data() + std::size_t(row) * source.width);
    }
    FT_Done_Glyph(shape);
    return isDrawn && bitmap.Width > 0 && bitmap.Height > 0;
}

} // namespace Engine
