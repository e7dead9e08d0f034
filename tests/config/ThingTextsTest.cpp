#include "game/config/ThingTexts.h"

#include "engine/base/Error.h"

#include <gtest/gtest.h>

#include <string>
#include <utility>

namespace Morvell {
namespace {

/// "id xcount quality weight", then the flaw if there is one.
std::string Told(const ThingText& thing) {
    const char* flaws[] = {"", " missing", " empty", " no number"};
    return std::to_string(thing.Id) + " x" + std::to_string(thing.Count) + " q" + std::to_string(thing.Quality) + " w" +
           std::to_string(thing.Weight) + flaws[static_cast<int>(thing.Flaw)];
}

TEST(ThingTexts, SayWhatACellNames) {
    const std::pair<ThingText, const char*> cases[] = {
        {ReadThing("1001:-1:50"), "1001 x50 q-1 w0"},
        {ReadThing("5003_2_1", '_'), "5003 x1 q2 w0"},
        {ReadThing("1001: 2 :50:x"), "1001 x50 q2 w0"}, // more than it needs
        {ReadReward("1001:300:-1"), "1001 x300 q-1 w0"},
        {ReadPrice("1000:300"), "1000 x300 q-1 w0"},
        {ReadBoxThing("5003_2"), "5003 x0 q2 w0"},
        {ReadChestThing("5003:2:50:1"), "5003 x1 q2 w50"},

        {ReadThing("abc:2"), "0 x0 q2 w0 no number"},
        {ReadThing("1001::50"), "1001 x50 q0 w0 empty"},
        {ReadThing("1001:50"), "1001 x0 q50 w0 missing"},
        {ReadPrice("1000:99999999999"), "1000 x0 q-1 w0 no number"},
        {ReadPrice("1000:1.5"), "1000 x0 q-1 w0 no number"},
        {ReadPrice(""), "0 x0 q-1 w0 empty"},
    };
    for (const auto& [thing, told] : cases) EXPECT_EQ(Told(thing), told);
    EXPECT_EQ(ReadPrice("1000").Parts, 1);
    EXPECT_EQ(ReadThing("1:2:3:4").Parts, 4);
}

TEST(ThingTexts, SayWhereMonstersStand) {
    using Pair = std::pair<int, int>;
    EXPECT_EQ(ReadPlacement("101:3,5").Monster, 101);
    EXPECT_EQ(ReadPlacement("101:3,5").Numbers, Pair(3, 5));
    EXPECT_FALSE(ReadPlacement("101").Monster);
    EXPECT_FALSE(ReadPlacement("slime:3,5").Monster);
    for (const char* text : {"101:", "101:3", "101:3,", "101:3,5,7", "101:3,5:7"})
        EXPECT_FALSE(ReadPlacement(text).Numbers) << text;
}

TEST(ThingTexts, NameAttributesWithTheirValue) {
    const AttributeText less = ReadAttribute("-10200:12");
    EXPECT_EQ(std::pair(less.Id, less.Value), std::pair(-10200, 12));
    for (const char* text : {"", "10100", "10100:", "attack:5", "10100:5:6"})
        EXPECT_THROW(ReadAttribute(text), Engine::Error) << text;
}

} // namespace
} // namespace Morvell
