// Texts of tables become things, durations become texts, and banned words are found.

#include "tests/app/AccountFixture.h"

#include "engine/base/Codec.h"
#include "engine/base/Record.h"
#include "game/app/account/PlayerNames.h"
#include "game/app/framework/SerializableDictionary.h"
#include "game/app/items/AwardServices.h"
#include "game/app/texts/WordFilter.h"
#include "game/config/rows/ChapterRows.h"

namespace Morvell {

// Lets gtest print a thing when a comparison fails. It must stand in ItemData's own namespace,
// outside the unnamed one, for argument-dependent lookup to find it.
void PrintTo(const ItemData& item, std::ostream* out) { *out << item.Id << " x" << item.Num << " q" << item.Quality; }

namespace {

using Things = std::vector<ItemData>;

// The kind follows from the id's range: 5000 to 5999 equipment, 50000 to 50999 pets, 70000 to
// 71999 war souls, 74000 to 74999 skins. Other numbers, negative ones too, are plain items.
TEST_F(AccountTest, AnIdTellsTheKind) {
    const std::pair<int, ItemType> cases[] = {
        {-5, ItemType::Item},    {4999, ItemType::Item},     {5000, ItemType::Equip},    {5999, ItemType::Equip},
        {6000, ItemType::Item},  {50000, ItemType::Pet},     {50999, ItemType::Pet},     {51000, ItemType::Item},
        {69999, ItemType::Item}, {70000, ItemType::WarSoul}, {71999, ItemType::WarSoul}, {72000, ItemType::Item},
        {74000, ItemType::Skin}, {74999, ItemType::Skin},    {75000, ItemType::Item}};
    for (const auto& [id, type] : cases) EXPECT_EQ(ItemServices::GetGameItemType(id), type) << id;
    // ItemInfo takes the quality second, while ItemData takes it last.
    EXPECT_EQ(ItemInfo(7, -1, 5).Id(), 7);
    EXPECT_EQ(ItemInfo(7, -1, 5).Quality(), -1);
}

TEST_F(AccountTest, TextsOfThings) {
    const auto& items = ItemServices::Instance();
    // Two orders are in use: Resolve reads id:quality:number, while ParseReward below reads
    // id_number_quality.
    EXPECT_EQ(items.Resolve("1001:-1:50"), ItemData(1001, 50, -1));
    EXPECT_EQ(items.ParseConsume("1000_300", '_'), ItemData(GoodsId::Gold, 300));
    Things things;
    items.ParseReward({"5003_1_2"}, things);
    EXPECT_EQ(things, Things{ItemData(5003, 1, 2)});

    // A thing with two parts instead of three is logged and left out, and the one after it still
    // counts. ParseItem itself throws on a part that is no number.
    EXPECT_EQ(items.ResolveAwards({"1001:50", "1000:-1:7"}), Things{ItemData(GoodsId::Gold, 7)});
    ExpectError("<1001:50>");
    EXPECT_THROW(items.ParseItem("1001:x:1", ':'), std::exception);

    things = {{5001, 1, 2}, {1000, 1, -1}, {1001, 1, -1}, {5003, 1, 1}};
    // SortItem answers like a three-way comparison; testing for less than zero gives std::sort the
    // strict order it needs, false for equal things.
    std::ranges::sort(things, [](auto& x, auto& y) { return ItemServices::SortItem(x, y) < 0; });
    EXPECT_EQ(things, (Things{{1001, 1, -1}, {1000, 1, -1}, {5003, 1, 1}, {5001, 1, 2}}));
}

TEST_F(AccountTest, AwardsChestsAndEggsBecomeThings) {
    ExpectError("AwardID:99");
    SetTables({
        {"AwardConfig", "Id\tGetItems\tEquipRandom\tPetRandom\n"
                        "10\t1000:-1:500|5003:2:1|70005:0:1|74001:0:1|50001:3:1\n"
                        "11\t2100:-1:1|2101:-1:1\n"
                        "20\t\t5001:1:50:2|5002:1:50:3\t50001:0:10:4|50002:0:90:4\n"},
        {"ChapterAwardsConfig", "Id\tRewards\n1\t1001:300:-1\n"},
        {"PetConfig", "Id\tName\n50001\t77\n"},
        {"ShopBoxConfig", "Id\tTitle\tUpEquiptGroup\tQualityUpValue\tQualityShowValue\tQualityShowText\n"
                          "1\t5\t1\t2.5|7\t1_12.5|2_87.5\t31|32\n2\t5\t0\t2.5\t1_100\t31\n"},
        {"ShopEquipGroupConfig",
         "Id\tShowItem\tEquiptGroup\tKuangColour\n1\t1000\t5001_3|5004_3\tzi\n2\t1001\t5002_1\tlv\n"},
        {"ShopPetBoxConfig", "Id\tUpPetGroup\tUpPetGroupText\tQualityUpValue\tQualityShowValue\tQualityShowText\n"
                             "1\t1\t40\t1|9\t1_5|2_95\t31|32\n"},
        {"ShopPetGroupConfig", "Id\tShowItem\tPetGroup\n1\t50001\t50001_3|50002_4\n2\t1000\t50003_1\n"},
    });
    auto& awards = AwardServices::Instance();
    const Things* award = awards.GetAwardMeg(10);
    ASSERT_TRUE(award);
    // By their ranges 70005 is a war soul and 74001 a skin, and the result leaves both out.
    // 5003:2:1 is id, quality, number and becomes {5003, 1, 2}.
    EXPECT_EQ(*award, (Things{{1000, 500, -1}, {5003, 1, 2}, {50001, 1, 3}}));
    EXPECT_EQ(awards.GetAwardMeg(10), award);
    // Award 11 gives four things each time and the missing 99 gives none beyond its log line: 4 +
    // 0 + 4.
    EXPECT_EQ(awards.GetAwardMeg(std::vector{11, 99, 11}).size(), 8u);
    // 2100 and 2101 lead to award 20 through AwardId, and their type picks the column: type 3
    // takes EquipRandom, type 6 PetRandom. Each entry there becomes one thing whose number is the
    // entry's last figure, so 2100 comes with 2 and 3, and 2101 with 4 and 4.
    EXPECT_EQ(*awards.GetAwardMeg(11), (Things{{2100, 2, -1}, {2100, 3, -1}, {2101, 4, -1}, {2101, 4, -1}}));
    // The shown form drops exact repeats, here the second 2101 with 4.
    EXPECT_EQ(awards.GetShownAward(11), (Things{{2100, 2, -1}, {2100, 3, -1}, {2101, 4, -1}}));
    // This table writes id:number:quality, unlike AwardConfig.
    EXPECT_EQ(awards.GetAwardMeg_Chapter(*ConfigService::Get<ChapterAwardsConfig>(1)), (Things{{1001, 300, -1}}));

    // The entry 2_87.5 names group 2 and its shown value. Row 2 of ShopEquipGroupConfig holds
    // 5002_1, id and quality, which gives {5002, 0, 1}; the number stays 0.
    const ShopBoxMeg& chest = awards.GetShopEquipBoxMeg(1);
    ASSERT_EQ(chest.QualityMegs.size(), 2u);
    EXPECT_EQ(chest.QualityMegs[1].ShowValue, 87.5f);
    EXPECT_EQ(chest.QualityMegs[1].ContentText, 32);
    EXPECT_EQ(chest.QualityMegs[1].Awards, (Things{{5002, 0, 1}}));
    // These are the things of group 1, named by UpEquiptGroup. Box 2 has 0 there and gets an empty
    // list.
    EXPECT_EQ(chest.CanGetItem, (Things{{5004, 0, 3}, {5001, 0, 3}}));
    EXPECT_TRUE(awards.GetShopEquipBoxMeg(2).CanGetItem.empty());
    EXPECT_EQ(awards.GetShopEquipBoxMeg(2).ShopBoxConfig.QualityUpValue[0], 0);

    const ShopBoxMeg& egg = awards.GetShopPetBoxMeg(1);
    // 77 is the Name of pet 50001 in PetConfig, not the 40 of the box's own row; the 9 below is
    // the last value of 1|9.
    EXPECT_EQ(egg.PetGroup.ContentText, 77);
    EXPECT_EQ(egg.PetGroup.ShowValue, 9);
    EXPECT_EQ(egg.QualityMegs[0].Pet.PetQuality, 3);
    // Group 2 shows item 1000, which is no pet, so ConfigItem is set.
    EXPECT_TRUE(egg.QualityMegs[1].ConfigItem);
    // A missing box throws, whereas a missing award is logged.
    EXPECT_THROW(awards.GetShopPetBoxMeg(9), std::exception);
}

TEST_F(AccountTest, DurationsAsTexts) {
    using enum UITextTimeType;
    constexpr int day = 86400;
    // The styles treat large units differently. T2 drops the days and T5 the hours, so 3665
    // seconds read 01:05, while T4 lets the hours run on, so 90000 read 25:00:00. T10 shows one
    // unit: a minute already reads 1h, day - 1 is cut to 23h, and 40 days become 30+d. Zero and
    // negative spans give an empty text.
    const std::tuple<std::int64_t, UITextTimeType, const char*> cases[] = {{0, T4, ""},
                                                                           {-5, T7, ""},
                                                                           {3725, T0, "1h 02m 05s"},
                                                                           {day + 3, T0, "1d 00h 00m 03s"},
                                                                           {65, T1, "00d 00h 01m 05s"},
                                                                           {day + 65, T2, "00h 01m 05s"},
                                                                           {65, T3, "01m:05s"},
                                                                           {90000, T4, "25:00:00"},
                                                                           {3665, T5, "01:05"},
                                                                           {3725, T6, "01h:02m:05s"},
                                                                           {59, T7, "59s"},
                                                                           {7200, T7, "2h"},
                                                                           {3725, T8, "1:02:05"},
                                                                           {5, T8, "5"},
                                                                           {day + 3, T8, "1:00:00:03"},
                                                                           {day, T4, "24:00:00"},
                                                                           {day, T9, "1d"},
                                                                           {65, T9, "00h 01m 05s"},
                                                                           {60, T10, "1h"},
                                                                           {40 * day, T10, "30+d"},
                                                                           {day - 1, T10, "23h"},
                                                                           {3725, T11, "01:02:05"},
                                                                           {14 * day + 5, T11, "14d"}};
    for (const auto& [seconds, style, text] : cases)
        EXPECT_EQ(TimeHelper::SencondToUI(seconds, style), text) << seconds;
    EXPECT_EQ(TimeHelper::GetSecondsFormatText(3725, "hh\\:mm\\:ss"), "01:02:05");
    EXPECT_EQ(TimeHelper::GetFutureTimeText(0, T5), "");
}

TEST_F(AccountTest, TheCalendarIsTheServers) {
    EXPECT_EQ(TimeHelper::Day(), 15);
    // The device's clock stands in January 2027 and no longer counts once the server's time is
    // known. The half hour of zone 8.5 is cut, so 15:05 UTC becomes 23:05.
    TimeHelper::SetWebTime(1710083100, 8.5); // Sunday 10 March 2024, 23:05 there
    EXPECT_EQ(TimeHelper::ZoneTimeText(), "+8");
    EXPECT_EQ(TimeHelper::ClintNow(), 20240310);
    // Sunday is 7, the end of its week, so GetSundayStr is today and GetLastSundayStr a week ago.
    EXPECT_EQ(TimeHelper::GetWeek(), 7);
    EXPECT_EQ(TimeHelper::GetLastSundayStr(), "2024-03-03");
    EXPECT_EQ(TimeHelper::GetSundayStr(), "2024-03-10");
    // 55 minutes are left of this day. The next Sunday begins six days after that, and the next
    // month 21 days after, once 11 to 31 March are over.
    EXPECT_EQ(TimeHelper::ToTomorrowNeedSecond(0), 55 * 60);
    EXPECT_EQ(TimeHelper::GetNextWeekNeedSecond(7, 0), 6 * 86400 + 55 * 60);
    EXPECT_EQ(TimeHelper::WednesdayFiveClock(), TimeHelper::TomorrowTime() + 2 * 86400);
    EXPECT_EQ(TimeHelper::GetMaxDay(), 31);
    const std::int64_t month = 21 * 86400 + 55 * 60;
    EXPECT_EQ(TimeHelper::GetNextMonthNeedSecond(), month);
    Time::PassPaused(60);
    EXPECT_EQ(TimeHelper::GetNextMonthNeedSecond(), month - 60) << "it counts down";
    // 2024 is a leap year, so 28 February to 1 March is two days.
    EXPECT_EQ(TimeHelper::DaysOfInterval(20240301, 20240228), 2);
    TimeHelper::ForgetWebTime(); // after a pause the day must not jump to another zone's until the answer comes
    EXPECT_EQ(TimeHelper::ClintNow(), 20240310);
}

TEST_F(AccountTest, BannedWordsAreFound) {
    // Carriage returns, the empty line and the last line feed must not end up in the words; an
    // empty word would match anywhere.
    WordFilter::SetWords("abc\r\n\r\n敏感\n");
    const auto mask = [](const char* text) {
        std::string result;
        const bool isFound = WordFilter::filter(text, result, 5, false, true, true, '*');
        EXPECT_EQ(isFound, result.find('*') != std::string::npos);
        return result;
    };
    // The 5 limits how many foreign characters may stand inside a word: two are bridged and masked
    // as well, six are too many. After a failed start the search goes on, so a1234567abc still
    // loses its last three. Blanks are dropped and case is ignored. Masks count characters, not
    // bytes, so 敏-感 gives three.
    const std::pair<const char*, const char*> cases[] = {{"aXXbc", "*****"},
                                                         {"a123456bc", "a123456bc"},
                                                         {"a1234567abc", "a1234567***"},
                                                         {" A b C ", "***"},
                                                         {"abcdabc", "***d***"},
                                                         {"这里敏-感词", "这里***词"},
                                                         {"fine", "fine"},
                                                         {"", ""}};
    for (const auto& [text, masked] : cases) EXPECT_EQ(mask(text), masked);
    std::string result;
    // With the fourth argument true the word is reported but not masked; the blanks are gone all
    // the same.
    EXPECT_TRUE(WordFilter::filter(" x abc", result, 5, true, true, true, '*'));
    EXPECT_EQ(result, "xabc");

    WordFilterHelper::AddNode("ab");
    // Here a word must stand alone, so xab and abc pass. Repeats of the last letter, as in abbb,
    // and a mark in between, as in a-B, still match.
    EXPECT_EQ(WordFilterHelper::Filter("xab ab! abbb a-B abc"), "xab **! **** *** abc");
}

TEST_F(AccountTest, HiddenValuesReadBackAndHide) {
    HideInt level = 0;
    EXPECT_NE(level.SaveValue(), 0);
    level = level + 5;
    EXPECT_EQ(level, HideInt(5));
    // Beyond 32 bits and below zero, so a lost upper half or sign would show.
    EXPECT_EQ(HideLong(-(1ll << 40)), -(1ll << 40));
    EXPECT_FLOAT_EQ(HideFloat(19.99f), 19.99f);
    std::string text;
    // The characters take one, three and four bytes in UTF-8, so the text has 480 bytes and
    // characters of mixed length.
    for (int i = 0; i < 60; ++i) text += "a魔😀";
    EXPECT_EQ(HideString(text).Value(), text);

    HideLocalDataInt keys(PlayerDataKey::BoxKeyNormal);
    Login(9, {});
    // keys was made before the login, so it must follow its key into the data of the account that
    // is current now.
    keys.SetValue(3);
    EXPECT_EQ(keys, 3);
    EXPECT_EQ(DataSaveHelper::GetInt(PlayerDataKey::BoxKeyNormal, LocalDataType::Player), 3);
    EXPECT_FALSE(PlayerDataServices::Instance().UseBoxKeyNormal(4));
}

TEST_F(AccountTest, DictionariesInSettingsFilesAreTwoLists) {
    SerializableDictionary<int, std::string> colors;
    // The lists are paired by position; key 3 has no value and is dropped, so it is missing when
    // written back too.
    EXPECT_TRUE(ReadRecord(R"({"_keys":[1,2,3],"_values":["red","blue"]})", colors));
    EXPECT_EQ(colors.size(), 2u);
    EXPECT_EQ(WriteRecord(colors), R"({"_keys":[1,2],"_values":["red","blue"]})");
}

TEST_F(AccountTest, NamesTravelAsBase62) {
    EXPECT_EQ(PlayerNames::GetRoleName(""), "");
    // Consists of Base62 characters and must still come back unchanged, since plain names arrive
    // beside encoded ones.
    EXPECT_EQ(PlayerNames::GetRoleName("user42"), "user42");
    EXPECT_EQ(PlayerNames::GetRoleName(ToBase62("小明")), "小明");
    EXPECT_EQ(PlayerNames::GetRoleName("not-base-62!"), "not-base-62!");
}

} // namespace
} // namespace Morvell
