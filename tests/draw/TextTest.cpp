/*
 * Checks how text is broken into lines, measured, aligned, cut and read as markup. Most tests lay
 * out a string and compare either the lines that LinesOf rebuilds from the glyphs or the places
 * and sizes themselves. Limits are mostly taken from WidthOf, so they fit whatever font the
 * machine has. Language and default font are settings of Fonts, outside the layouts, and so they
 * are set before measuring.
 */
#include "engine/base/Text.h"
#include "engine/base/Files.h"
#include "engine/draw/Text.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

/// The lines as they are seen, parted by "|".
std::string LinesOf(const TextLayout& layout) {
    std::u32string lines;
    float line = layout.Glyphs().empty() ? 0 : layout.Glyphs()[0].Position.y;
    for (const TextLayout::Glyph& glyph : layout.Glyphs()) {
        // Line breaks leave no glyph, so a line shows itself by a greater y. An empty line between
        // two others adds no second bar.
        if (glyph.Position.y > line) lines += U'|';
        line = glyph.Position.y;
        lines += static_cast<char32_t>(glyph.CodePoint);
    }
    return FromCodePoints(lines);
}

const TextStyle Style{.Size = 20};
// No width is given, so nothing wraps and this is the length of the whole text on one line.
float WidthOf(std::string_view text) { return TextLayout(text, Style).Size().x; }

} // namespace

TEST(Text, BreaksWhereItsLanguageAllows) {
    struct Case {
        const char* Text;
        float Width;
        const char* Lines;
    };
    // A Chinese letter is as wide as the size, 20, so 60 holds three. In the fifth case the comma
    // would come fourth and begin a line; the letter before it moves down with it, which leaves
    // two on the first line.
    const Case cases[] = {
        {"magic balls", WidthOf("magic balls"), "magic balls"},
        {"magic balls", WidthOf("magic balls") - 1, "magic |balls"},
        {"a magic   ball", WidthOf("a magic"), "a magic   |ball"}, // spaces may hang over the edge
        {"unbreakable", WidthOf("unbre"), "unbre|akabl|e"},
        {"well-known", WidthOf("well-kn"), "well-|known"},
        {"法师发射魔法弹", 60, "法师发|射魔法|弹"},
        {"法师发，射魔", 60, "法师|发，射|魔"}, // no comma begins a line
        {"法师（发射", 60, "法师|（发射"},      // no bracket ends one
        {"마법 구슬 셋", WidthOf("마법 구"), "마법 |구슬 셋"}, // Korean words stay whole
    };
    for (const Case& one : cases) EXPECT_EQ(LinesOf(TextLayout(one.Text, Style, {.Width = one.Width})), one.Lines);
}

TEST(Text, MarksThatAreNeverSeenTakeNoRoom) {
    // The number of the mark is printed on failure, since the mark itself cannot be seen.
    for (const char* mark : {"\u200b", "\u200d", "\u200e", "\u2060", "\ufe0f", "\ufeff", "\u00ad"})
        EXPECT_EQ(WidthOf(std::string("a") + mark + "b"), WidthOf("ab")) << static_cast<int>(ToCodePoints(mark)[0]);
}

TEST(Text, TellsWhatItCannotShowAsTyped) {
    for (const char* name : {"Merlin 3", "Łukasz Šimić", "Ёлка", "Νίκη", "魔法师", "마법사", "★ Zoë ★"}) // as the machine has them
        EXPECT_TRUE(Fonts::CanShow(name)) << name;
    // The last name ends in a joiner that takes no room, yet it is refused, because a reader could
    // not tell it from a plain "a".
    for (const char* name : {"مرلين", "מרלין", "Mer🔥", "😀", "मर्लिन", "a\u200d"}) EXPECT_FALSE(Fonts::CanShow(name)) << name;
}

TEST(Text, MeasuresInProportionToItsSize) {
    const TextLayout small("Água 123 魔法", {.Size = 10}), large("Água 123 魔法", {.Size = 30});
    EXPECT_NEAR(large.Size().x, small.Size().x * 3, 0.01f);
    // A line is 1.2 times the size high: 12 for size 10. Three lines with two gaps of 2 make 3 *
    // 12 + 2 * 2 = 40, and an empty text still has one line.
    EXPECT_FLOAT_EQ(small.Size().y, 12);
    EXPECT_FLOAT_EQ(TextLayout("a\n\nb", {.Size = 10, .LineGap = 2}).Size().y, 40);
    EXPECT_FLOAT_EQ(TextLayout("", {.Size = 10}).Size().y, 12);
}

TEST(Text, AlignsWithinItsWidth) {
    const TextLayout right("魔法\n魔", {.Size = 20, .Align = TextAlign::Right}, {.Width = 100});
    // Two letters of 20 end at 100, so they begin at 60; the single one below begins at 80. It is
    // glyph 2, as the line break has none. The size is that of the text, 40, not of the width
    // given.
    EXPECT_FLOAT_EQ(right.Glyphs()[0].Position.x, 60);
    EXPECT_FLOAT_EQ(right.Glyphs()[2].Position.x, 80);
    EXPECT_FLOAT_EQ(right.Size().x, 40);
    EXPECT_FLOAT_EQ(right.CursorAt(3), 100); // behind the last letter
}

TEST(Text, CentredLinesAreAboutEquallyLong) {
    const TextStyle centred{.Size = 20, .Align = TextAlign::Centre};
    // Three words would fit on the first line and leave one alone; centred text takes two and two
    // instead.
    const float width = WidthOf("ball ball ball");
    const TextLayout layout("ball ball ball ball", centred, {.Width = width});
    EXPECT_EQ(LinesOf(layout), "ball ball |ball ball");
    // The space that hangs at the line's end does not count for the centring.
    EXPECT_NEAR(layout.Glyphs()[0].Position.x, (width - WidthOf("ball ball")) / 2, 0.1f);
    // No word is broken for it, though that needs no further line.
    EXPECT_EQ(LinesOf(TextLayout("unbreakable a", centred, {.Width = WidthOf("unbreakable")})), "unbreakable |a");
}

TEST(Text, LeavesNoLonelyWordOnTheLastLine) {
    const auto lines = [](const char* text) {
        // The limit just holds the first five words. Filling each line would leave "+8%" alone
        // below, so "of gear" joins it; "and of pets" is long enough to stay as it is.
        return LinesOf(TextLayout(text, Style, {.Width = WidthOf("Attack and life of gear")}));
    };
    EXPECT_EQ(lines("Attack and life of gear +8%"), "Attack and life |of gear +8%");
    EXPECT_EQ(lines("Attack and life of gear and of pets"), "Attack and life of gear |and of pets");
}

TEST(Text, CutsWhatDoesNotFitIntoItsLines) {
    // Two lines hold six of the seven letters, and the last of these gives its place to the dots.
    // Without a width the dots simply follow, and a text that just fits gets none.
    EXPECT_EQ(LinesOf(TextLayout("法师发射魔法弹", Style, {.Width = 60, .MaxLines = 2})), "法师发|射魔…");
    EXPECT_EQ(LinesOf(TextLayout("a\nb\nc", Style, {.MaxLines = 2})), "a|b…");
    EXPECT_EQ(LinesOf(TextLayout("a\nb", Style, {.MaxLines = 2})), "a|b");
}

TEST(Text, ReadsMarkupOnlyWhenAsked) {
    const char* text = "[b]a[/b] [color=#FF0000]b[/color][size=40]c[/size] [x] [url=shop]go on[/url]";
    EXPECT_EQ(LinesOf(TextLayout(text, Style)), text);

    const TextLayout layout(text, Style, {.HasMarkup = true});
    // The unknown tag [x] stays as text. Spaces have glyphs too: a is 0, b is 2, c is 3, and 4 is
    // the space after it, back at size 20.
    EXPECT_EQ(LinesOf(layout), "a bc [x] go on");
    EXPECT_EQ(layout.Glyphs()[2].Fill, (Color{1, 0, 0, 1}));
    EXPECT_EQ(layout.Glyphs()[3].Size, 40);
    EXPECT_EQ(layout.Glyphs()[4].Size, 20);
    ASSERT_EQ(layout.Links().size(), 1u);
    EXPECT_EQ(layout.Links()[0].Data, "shop");
    EXPECT_NEAR(layout.Links()[0].Area.Width, WidthOf("go on"), 0.01f);
    // A link over two lines can be touched on both.
    EXPECT_EQ(TextLayout("[url=a]法师发射[/url]", Style, {.Width = 40, .HasMarkup = true}).Links().size(), 2u);
}

TEST(Text, TakesAnyBytes) {
    // Broken UTF-8, open or surplus tags and a negative size need only get through the layout;
    // nothing is expected of the result.
    for (const char* text : {"\xff\xfe", "[color=", "[/b][/b]", "[size=-1]x", "\t\r\x01", "\xf0\x9f\x98\x80"})
        TextLayout(text, Style, {.Width = 5, .HasMarkup = true, .MaxLines = 1});
}

TEST(Text, WritesEachLanguageInItsOwnShapes) {
    const float before = WidthOf("骨直");
    Fonts::SetLanguage("zh-TW");
    EXPECT_EQ(WidthOf("骨直"), before); // only the shapes differ
    const auto file = ReadFile("/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc");
    // The checks above need no particular file; those below need the bytes of a real font.
    if (!file) GTEST_SKIP() << "the system's font lies elsewhere";
    EXPECT_FALSE(Fonts::Register("Broken", std::make_shared<const std::string>("no font")));
    // The same name may be registered twice.
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(Fonts::Register("Game", std::make_shared<const std::string>(*file)));
    Fonts::SetDefault("Game");
    EXPECT_EQ(WidthOf("骨直"), before);
    Fonts::SetLanguage("zh-CN");
    EXPECT_EQ(WidthOf("骨直"), before);
}
