// Texts, numbers and lists: the cases in which the helpers could go wrong.

#include "game/app/helpers/ListHelper.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/helpers/RandomHelper.h"
#include "game/app/helpers/StringHelper.h"
#include "game/app/settings/Curve.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

#include <gtest/gtest.h>

using namespace Morvell;
using Ints = std::vector<int>;

TEST(AppHelpers, ShortenNumbers) {
    // Decimals are cut, not rounded, and closing zeros are dropped: 12345 is 12.345K and becomes
    // 12.34K, while 10009 is 10.009K and falls back to 10K. Numbers below 10000 stay whole.
    const std::pair<std::int64_t, const char*> whole[] = {
        {0, "0"}, {9999, "9999"}, {10000, "10K"}, {10009, "10K"}, {10010, "10.01K"}, {12050, "12.05K"}, {12300, "12.3K"},
        {12345, "12.34K"}, {2345678, "2.34M"}, {2500000000, "2.5B"}, {INT64_MAX, "9.22ab"}, {-5, "-5"}};
    for (const auto& [number, text] : whole) EXPECT_EQ(MathHelper::ToKMB(number), text);
    // 9999.6 lies below the limit of 10000, so it is written as a whole number, and rounding it up
    // does not turn it into 10K.
    EXPECT_EQ(MathHelper::ToKMB(9999.6f), "10000");
    // A value far beyond 64 bits ends at the largest one, about 9.2 times ten to the 18th, instead
    // of overflowing.
    EXPECT_EQ(MathHelper::ToKMB(1e30), "9.2ab");

    // The columns are the input and then the results of SetNumToKMB, SetNumToKM and SetNum. They
    // differ in where shortening starts and in decimals: 12345 gives one decimal, two decimals, or
    // just grouped digits.
    const std::tuple<const char*, const char*, const char*, const char*> texts[] = {
        {"999", "999", "999", "999"},         {"1050", "1050", "1.05K", "1,050"},      {"12345", "12.3K", "12.34K", "12,345"},
        {"1000000", "1000K", "1M", "1,000K"}, {"23456789", "23.4M", "23.45M", "23,456K"}};
    for (const auto& [number, kmb, km, grouped] : texts) {
        EXPECT_EQ(StringHelper::SetNumToKMB(number), kmb);
        EXPECT_EQ(StringHelper::SetNumToKM(number), km);
        EXPECT_EQ(StringHelper::SetNum(number), grouped);
    }
    // Ten to the 20th does not fit into 64 bits, so the result must not pass through a machine
    // integer.
    EXPECT_EQ(StringHelper::subtraction("100000000000000000000", "1"), "99999999999999999999");
    EXPECT_EQ(StringHelper::ToBigInteger(" 100000000000000000000"), "100000000000000000000");
    // A leading space is skipped, but letters after the digits make the whole text 0, not 12.
    EXPECT_EQ(StringHelper::ToBigInteger("12 mages"), "0");
}

TEST(AppHelpers, ReadDelimitedTexts) {
    EXPECT_EQ(StringHelper::ToIntList("", '|'), Ints());
    EXPECT_EQ(StringHelper::ToIntList("1||3", '|'), (Ints{1, 0, 3}));
    // Unlike ToIntList, this one turns an empty text into a single 0.
    EXPECT_EQ(StringHelper::ToIntArr("", '|'), Ints{0});
    EXPECT_EQ(StringHelper::ToStrList("a|b|", '|'), (std::vector<std::string>{"a", "b", ""}));
    // A separator given as text is a pattern, here a comma or semicolon with the spaces behind it.
    EXPECT_EQ(StringHelper::ToStrList("a, b;c;", "[,;] *"), (std::vector<std::string>{"a", "b", "c", ""}));
    EXPECT_EQ(StringHelper::ToUtf8("é"), (std::vector<std::uint8_t>{0xC3, 0xA9}));
    EXPECT_EQ(StringHelper::ToBytes("é"), StringHelper::ToUtf8("é"));
    EXPECT_EQ(StringHelper::ToIntTuple("3_7", '_'), std::pair(3, 7));
    // At most ten numbers are taken; the last two of the twelve are left out.
    EXPECT_EQ(StringHelper::ToIntArray("1,2,3,4,5,6,7,8,9,10,11,12", ',').size(), 10u);
    EXPECT_THROW(StringHelper::ToIntList("1|x", '|'), Error);
    EXPECT_EQ(StringHelper::strToVector2("1.5|2"), Vec2(1.5f, 2));
    const LogCapture log;
    EXPECT_EQ(StringHelper::strToVector2("abc"), Vec2(0));
    EXPECT_TRUE(log.Contains("abc"));
}

TEST(AppHelpers, PickAndMoveElements) {
    Random::Seed(3);
    for (int i = 0; i < 100; ++i) {
        const int id = RandomHelper::RandomByWeight(std::vector<std::pair<int, int>>{{7, 0}, {8, 5}, {9, 5}});
        EXPECT_TRUE(id == 8 || id == 9);
    }
    EXPECT_EQ(RandomHelper::RandomByWeight(std::vector<std::string>{"11:0", "12:0"}), 11);
    Random::Seed(3);
    const std::uint64_t next = Random::Bits();
    // Seeding again brings back the same sequence, so the next bits equal those noted above only
    // if a list without weights draws no random number.
    Random::Seed(3);
    EXPECT_EQ(ListHelper::RandomListInt({0, 0, 0}), 2);
    EXPECT_EQ(Random::Bits(), next);
    EXPECT_EQ(ListHelper::RandomListInt({}), 0);

    EXPECT_EQ(ListHelper::ListRandomIndex(Ints{}), -1);
    EXPECT_EQ(ListHelper::ListRandomIndex(Ints{7}), 0);
    Ints drawn = ListHelper::ListRandom(Ints{1, 2, 3, 4}, 4);
    std::ranges::sort(drawn);
    EXPECT_EQ(drawn, (Ints{1, 2, 3, 4}));
    // Asking for more than there is gives the whole list in its own order.
    EXPECT_EQ(ListHelper::ListRandom(Ints{1, 2, 3}, 5), (Ints{1, 2, 3}));

    std::string letters = "abcd";
    std::vector<char> list(letters.begin(), letters.end());
    ListHelper::InsertList(list, 3, 1);
    EXPECT_EQ(std::string(list.begin(), list.end()), "adbc");
    // The target counts in the list before the move: in adbc, place 2 is b, so a goes in front of
    // b and dabc results.
    ListHelper::InsertList(list, 0, 2);
    EXPECT_EQ(std::string(list.begin(), list.end()), "dabc");
    EXPECT_EQ(ListHelper::ListToString(Ints{1, 2, 3}, "|"), "1|2|3");
}

TEST(AppHelpers, CurvesRunThroughTheirPoints) {
    const Curve curve{{{0, 0}, {0.6f, 1.08f}, {1, 1}}};
    EXPECT_EQ(curve.Evaluate(-1), 0);
    EXPECT_NEAR(curve.Evaluate(0.6f), 1.08f, 1e-4f);
    EXPECT_EQ(curve.Evaluate(2), 1);
}
