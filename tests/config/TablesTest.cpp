/*
 * Tests the way of a table from text to rows and the checker that judges whole tables. The first
 * tests read single cells and rows; those after them load small tables through ConfigService and
 * look rows up. The checker tests pass CheckTables either tiny tables or the shipped ones with a
 * few cells changed, and compare the joined faults as one string, so their order counts as well as
 * their wording. ConfigService holds static state, which the fixture clears after each test.
 */
#include "engine/base/Log.h"
#include "engine/bundles/Bundle.h"
#include "game/config/AllRows.h"
#include "game/config/CheckTables.h"
#include "game/config/apart/ShopIdCategory.h"

#include <gtest/gtest.h>

#include <set>

namespace Morvell {
namespace {

/// Reads a row from one line and writes it back; "at N" when the cell at that place cannot be read.
template <class Row> std::string ThereAndBack(const std::vector<std::string_view>& cells) {
    Row row;
    // DeSerialize gives the place of the first cell it could not read, counted from 0, or nothing
    // when the row is complete.
    if (const auto unreadable = DeSerialize(row, cells)) return "at " + std::to_string(*unreadable);
    return CopyValueToExcel(row);
}

// The expected lines end with the id once more, which CopyValueToExcel appends after the columns.
TEST(RowText, ReadsAndWritesEveryKindOfCell) {
    // The cell holds a backslash and an n, which reading turns into a real line break; the empty
    // last cell stays empty.
    EXPECT_EQ(ThereAndBack<MapConfig>({"12", "a\\nb", ""}), "12\ta\nb\t\t12");
    // An empty entry between two bars is kept and reads as 0, so the entries after it do not move
    // up.
    EXPECT_EQ(ThereAndBack<BuffTransferConfig>({"1", "5||7", ""}), "1\t5|0|7\t\t1");
    // Here the backslash and n stay as they are, unlike in MapConfig above, and the empty entries
    // survive as well.
    EXPECT_EQ(ThereAndBack<FormationConfig>({"1", "a\\n||b|"}), "1\ta\\n||b|\t1");
    // Empty number cells come back as 0 and empty texts as empty, but the empty flag at the end
    // comes back as True.
    EXPECT_EQ(ThereAndBack<PetSkillConfig>({"1", "2", "", "", "", "", "", "-1", "3", ""}),
              "1\t2\t0\t0\t\t0\t\t-1\t3\tTrue\t1");
    // 4000000000 lies above 2147483647, the highest value of a signed 32-bit number, and must come
    // back whole.
    EXPECT_EQ(ThereAndBack<JigsawConfig>({"1", "4000000000", "", "", "", "", "", "", "", ""}),
              "1\t4000000000\t0\t0\t\t0\t0\t0\t0\t0\t1");
    // An unread cell leaves no gap in the line.
    EXPECT_EQ(ThereAndBack<TalentKindConfig>({"1", "0", "7", "?", "icon", "3", "1", "8"}), "1\t0\t7\ticon\t3\t1\t8\t1");
    // A table without columns has no ids.
    EXPECT_EQ(ThereAndBack<EffectTriConfig>({"5"}), "5");

    // Two cells are given where the row wants three, so the missing third one, at place 2, is
    // reported.
    EXPECT_EQ(ThereAndBack<MapConfig>({"12", "a"}), "at 2");
    EXPECT_EQ(ThereAndBack<MapConfig>({"twelve", "a", "b"}), "at 0");
    // One bad entry makes the whole cell unreadable; the place is that of the cell, not of the
    // entry in it.
    EXPECT_EQ(ThereAndBack<BuffTransferConfig>({"1", "2|x", ""}), "at 1");
}

TEST(RowText, ReadsFlagsAndVectors) {
    // For a single flag only the exact text false means false. False with a capital, 0 and an
    // empty cell all read as true.
    for (const auto& [text, expected] : {std::pair("false", false), {"False", true}, {"0", true}, {"", true}}) {
        // Starts as the opposite of what is expected, so that a ReadCell which leaves the flag
        // untouched fails the test.
        bool flag = !expected;
        ReadCell(text, flag);
        EXPECT_EQ(flag, expected) << text;
    }
    std::vector<bool> flags;
    // A list of flags follows other rules than a single one: FALSE in capitals is false here, and
    // so is an empty entry. Other words, such as yes below, are refused.
    EXPECT_TRUE(ReadCell("True||FALSE", flags));
    EXPECT_EQ(flags, (std::vector<bool>{true, false, false}));
    EXPECT_FALSE(ReadCell("yes", flags));

    // Must exist before the reads, as it catches only what is logged during its life.
    Engine::LogCapture log;
    // Begins with 9, which none of the texts yields, so a read that does nothing is noticed.
    Engine::Vec2 flat(9);
    // Bar and comma both part the numbers, and a third number is dropped.
    for (const char* text : {"1.5|2", "1.5,2", "1.5,2,8"}) {
        ReadCell(text, flat);
        EXPECT_EQ(flat, Engine::Vec2(1.5f, 2)) << text;
    }
    // An empty cell is a plain zero and logs no error, whereas a single number below is one, and
    // the log names its text.
    ReadCell("", flat);
    EXPECT_EQ(flat, Engine::Vec2(0));
    EXPECT_EQ(log.CountOf(Engine::LogLevel::Error), 0);
    ReadCell("1.5", flat);
    EXPECT_EQ(flat, Engine::Vec2(0));
    EXPECT_TRUE(log.Contains("1.5"));
}

// Load fills ConfigService and keeps the faults in Faults; FaultsOf runs the checker and returns
// its faults as text. The destructor clears the service, so that no later test finds these tables.
class Tables : public testing::Test {
protected:
    ~Tables() override { ConfigService::PreLoad(); }

    void Load(const TableTexts& tables) {
        // Without this a second InitConfig would keep the rows already loaded, as
        // LoadFromTheBundleOnce shows.
        ConfigService::PreLoad();
        ConfigService::InitConfig(tables, [this](const TableFault& fault) {
            if (fault.Line > 0) Faults.push_back(fault.Text());
        });
    }

    /// What the build says of these tables, but not of those that are missing.
    static std::string FaultsOf(const TableTexts& tables, const KnownAssets& known = {}) {
        std::string faults;
        CheckTables(tables, known, [&](const TableFault& fault) {
            if (fault.Line > 0) faults += fault.Text() + "\n";
        });
        return faults;
    }

    std::vector<std::string> Faults;
};

TEST_F(Tables, ABrokenRowCostsOnlyItself) {
    Load({{"MapConfig", "# maps\n"
                        "Id\tPrefabName\tABName\n"
                        "30\tmap\tmap_30\n"
                        "\n"
                        "x\tmap\tmap_x\n"
                        "10\tmap\tmap_10\n"
                        "30\tmap\tagain\n"
                        "20\r\n"}});
    EXPECT_EQ(Faults, (std::vector<std::string>{"MapConfig:5: Id: unreadable: x", "MapConfig:7: Id: 30 is there twice"}));

    std::vector<int> ids;
    for (const MapConfig* map : ConfigService::GetAll<MapConfig>()) ids.push_back(map->Id);
    // The rows keep the order of the text, not that of their ids, so GetLast below gives 20
    // although 30 is higher.
    EXPECT_EQ(ids, (std::vector<int>{30, 10, 20}));
    // Of two rows with the same id the first one stays; the later one is reported and dropped.
    EXPECT_EQ(ConfigService::Get<MapConfig>(30)->ABName, "map_30");
    // With the table loaded, an unknown id gives a null pointer; with the table missing, Get
    // throws, as the next test shows.
    EXPECT_EQ(ConfigService::Get<MapConfig>(40), nullptr);
    EXPECT_EQ(ConfigService::GetLast<MapConfig>()->Id, 20);
    EXPECT_EQ(ConfigService::Get<MapConfig>([](const MapConfig& map) { return map.Id < 25; }).size(), 2u);
}

TEST_F(Tables, AMissingTableIsAnErrorToThoseWhoNeedIt) {
    Load({});
    // TryGet is the call for code that can do without the table; Get throws an error that names
    // it.
    EXPECT_EQ(ConfigService::TryGet<MapConfig>(1), nullptr);
    try {
        ConfigService::Get<MapConfig>(1);
        // Reached only if nothing was thrown; otherwise a Get that returns quietly would pass.
        FAIL();
    } catch (const Engine::Error& error) {
        EXPECT_STREQ(error.what(), "ConfigComponent not found key: Morvell.MapConfig");
    }
}

TEST_F(Tables, AProductIsFoundByTheFirstNameThatFits) {
    // The names overlap on purpose: 1001 is the CNID of row 1 and the GPID of row 2, and gems
    // stands in rows 1 and 3. Row 1 must win both times.
    Load({{"ShopId", "Id\tCNID\tGPID\n1\t1001\tgems\n2\t1002\t1001\n3\t1003\tgems\n"}});
    const auto find = [](std::string_view payId) {
        const ShopId* product = ShopIdCategory::GetConfigByPayId(payId);
        // 0 stands for no product, as no row here has that id.
        return product ? product->Id : 0;
    };
    EXPECT_EQ(find("1001"), 1);
    EXPECT_EQ(find("1003"), 3);
    EXPECT_EQ(find("gems"), 1);
    // Ids are compared as texts, so a leading zero or another case makes a different name.
    EXPECT_EQ(find("01001"), 0);
    EXPECT_EQ(find("Gems"), 0);
}

// The bundle holds one table. The others are missing, which is logged, yet the service counts as
// loaded.
TEST_F(Tables, LoadFromTheBundleOnce) {
    Engine::BundleWriter writer;
    writer.Add("MapConfig", "table", "Id\tABName\n7\tmap_7\n");
    const auto bundle = Engine::Bundle::OpenBytes(writer.Finish());
    ConfigService::PreLoad();
    // Opened before the first InitConfig, since that call logs the missing tables.
    Engine::LogCapture log;
    ConfigService::InitConfig(*bundle);
    ASSERT_TRUE(ConfigService::IsInit());
    const MapConfig* map = ConfigService::Get<MapConfig>(7);
    // The second call must not build the rows anew: the pointer taken before it has to stay valid
    // and equal.
    ConfigService::InitConfig(*bundle);
    EXPECT_EQ(ConfigService::Get<MapConfig>(7), map);
    EXPECT_EQ(map->ABName, "map_7");
    EXPECT_TRUE(log.Contains("error with [Morvell.ItemConfig] : ItemConfig: no such table"));
}

TEST_F(Tables, TheCheckerFindsWhatDoesNotExist) {
    const std::string faults = FaultsOf({
        {"LanguageConfig", "Id\tEnglish\n1\tHello\n"},
        {"ItemConfig", "Id\tName\tIcon\tAwardId\n1000\t1\tgold\t0\n1001\t2\tgem\t5\n"},
        {"AwardConfig", "Id\tGetItems\n5\t1000:-1:50|1002:-1:5|1000\n"},
        {"SkillConfig", "Id\tGroup\n1\t4\n"},
        {"LevelConfig", "Id\tSkillGroup\n1\t4:10|5:10\n"},
        {"AdScene", "Id\tName\n"}}, {.Pictures = {"Public/gold"}});
    EXPECT_EQ(faults, "AwardConfig:2: GetItems: 1002:-1:5 is no thing:number:number\n"
                      "AwardConfig:2: GetItems: 1000 is no thing:number:number\n"
                      "ItemConfig:3: Name: 2 is no text\n"
                      "ItemConfig:3: Icon: gem is no Public/*\n"
                      "LevelConfig:2: SkillGroup: 5:10 is no group:number\n");
}

// Buff 2 has two faults: its first effect takes the value as a buff, and there is no buff 9; its
// second effect has a kind that is none. Buff 3 lists two effects but one value. Buff 1 gives
// value 2, which is a buff, so only its Timer is reported.
TEST_F(Tables, TheCheckerFindsBuffsThatCannotAct) {
    const std::string faults = FaultsOf({
        {"EffectConfig", "Id\tFuncType\n1\t100\n2\t12\n"},
        {"BuffConfig", "Id\tSkillTriType\tTimer\tTriCount\tMaxCount\tTriEffectId\tEffectType\tEffectValue\n"
                       "1\t3\t0\t1\t1\t1\t0\t2\n2\t1\t0\t1\t1\t1|2\t0|0\t9|0\n3\t1\t0\t1\t1\t1|1\t0|0\t1\n"}});
    EXPECT_EQ(faults, "BuffConfig:2: Timer: with 0 the buff is gone before its moment comes; -1 keeps it\n"
                      "BuffConfig:3: EffectValue: 9 is no BuffConfig\n"
                      "BuffConfig:3: TriEffectId: names a kind that is no effect\n"
                      "BuffConfig:4: EffectValue: needs one number for each effect\n");
}

// One chapter and two levels carry all the faults. NumRange 3,2 has its least above its most,
// group 4 stands twice in one cell, and the levels jump from 1 to 3 while their ids go from 101 to
// 102. Some parts are right, such as BossHp 3:60 and the cell 5,7, to show that only the wrong
// entry is named.
TEST_F(Tables, TheCheckerFindsLevelsThatCannotBePlayed) {
    const std::string faults = FaultsOf({
        {"MonsterConfig", "Id\n"},
        {"ChapterConfig", "Id\tIndex\tLevelNum\tSLMonster\tSMHasChild\tBossHp\tObsLst\tTurntableReward\t"
                          "SkillGroupLimit\n1\t1\t3\t2-7\t\t3:60|4:60\t5,7|2,7\t9\t4|5\n"},
        {"SkillConfig", "Id\tGroup\n1\t4\n"},
        {"LevelConfig", "Id\tChapterIndex\tLevel\tNumRange\tSkillGroup\n"
                        "101\t1\t1\t3,2\t\n102\t1\t3\t\t4:10|4:20\n"}});
    EXPECT_EQ(faults, "ChapterConfig:2: SkillGroupLimit: 5 is no group\n"
                      "LevelConfig:2: NumRange: is no least,most\n"
                      "LevelConfig:3: SkillGroup: 4:20 names its group again\n"
                      "ChapterConfig:2: Boss: is missing\n"
                      "ChapterConfig:2: SMHasChild: needs a flag for each SLMonster\n"
                      "ChapterConfig:2: TurntableReward: is no gold|gems\n"
                      "ChapterConfig:2: BossHp: 4:60 is no level:percent\n"
                      "ChapterConfig:2: ObsLst: 2,7 is no cell\n"
                      "ChapterConfig:2: LevelNum: is not among its levels\n"
                      "LevelConfig:3: Level: the levels of a chapter and their ids count up by one\n"
                      "ChapterConfig:2: SLMonster: 2-7 is no level-boss,boss\n"
                      "ChapterConfig:2: SLMonster: names other levels than SpLevel does\n");
}

// Right and wrong rows stand side by side: 39600_50400_15 passes, but 61200_50400_15 begins after
// it ends. BuyCount 2 needs two prices and has one. Setting 109 wants a comma where 134 takes the
// underscore.
TEST_F(Tables, TheCheckerFindsOffersThatCannotBeKept) {
    const std::string faults = FaultsOf({
        {"SignInConfig", "Id\tEnergyRecover\n1\t39600_50400_15\n2\t61200_50400_15\n"},
        {"GradeLevelAwardConfig", "Id\tAwardID\tTargetLevel\n1\t0|0\t5\n"},
        {"BuyEnergyConfig", "Id\tBuyCount\tPrice\n1\t2\t1001:40\n"},
        {"WarBaseConfig", "Id\tPayGet\n1\t1_10\n"},
        {"ItemConfig", "Id\n1001\n"},
        {"MonsterConfig", "Id\n"},
        {"Dictconfig", "Id\tvalue\n42\t[{\"MonsterID\":101,\"Hp\":4}]\n55\t4.99|x\n109\t1001_1\n134\t1001_50\n"}});
    EXPECT_EQ(faults, "Dictconfig:3: value: x is no number\n"
                      "Dictconfig:4: value: 1001_1 is no thing,number\n"
                      "SignInConfig:3: EnergyRecover: is no begin_end_energy within a day\n"
                      "GradeLevelAwardConfig:2: TargetLevel: needs a level for each AwardID\n"
                      "BuyEnergyConfig:2: Price: needs a price for each of the day's purchases\n"
                      "WarBaseConfig:2: PayGet: is no 1_energy|2_percent\n"
                      "Dictconfig:2: value: is no list of monsters with their life\n");
}

TEST_F(Tables, TheCheckerFindsWhatNobodyMeets) {
    const auto cut = [](std::string& table, std::string_view what, std::string_view by) {
        const std::size_t at = table.find(what);
        // An assertion that fails leaves only this lambda, not the test. It tells that the shipped
        // table has changed and the text to be replaced is gone.
        ASSERT_NE(at, std::string::npos) << what;
        table.replace(at, what.size(), by);
    };
    TableTexts tables = ReadTableFolder(ASSETS "/tables");
    cut(tables.at("HeroConfig"), "\t73003\t", "\t\t"); // a skin loses its passive skill
    cut(tables.at("BuffConfig"), "\n201711\t0\t300\t", "\n201711\t0\t104\t"); // a card waits for what no scroll hunt has
    std::string faults;
    CheckTables(tables, {}, [&](const TableFault& fault) {
        // Built without the line number that Text() contains, so that rows added to the shipped
        // tables do not change what is expected.
        faults += fault.Table + ": " + fault.Column + ": " + fault.Reason + "\n";
    });
    EXPECT_EQ(faults, "BuffConfig: Id: nothing gives 73003\n"
                      "ElementEffectConfig: Id: nothing sets off 5145\n"
                      "BuffConfig: SkillTriType: no player meets 300 (AddSkill)\n"
                      "BuffConfig: SkillTriType: 201711 can be had in the scroll hunt, where its moment never comes\n");
}

TEST_F(Tables, TheCheckerFindsOffersThatPromiseTooMuch) {
    TableTexts tables = ReadTableFolder(ASSETS "/tables");
    const auto change = [&](const char* table, std::string_view what, std::string_view by) {
        std::string& text = tables.at(table);
        // Only the first match is replaced. The line break or tab at the start of each pattern
        // ties it to the beginning of a row or cell.
        const std::size_t at = text.find(what);
        ASSERT_NE(at, std::string::npos) << what;
        text.replace(at, what.size(), by);
    };
    change("AwardConfig", "\n5103\t1001:-1:1500", "\n5103\t1001:-1:1430");
    change("AwardConfig", "\n5320\t1001:-1:540", "\n5320\t1001:-1:300");
    change("SavingPotConfig", "\t320\t", "\t300\t");
    // The second entry falls from 50 to 20, so that signing in late on day 2 costs less than the
    // day gives.
    change("SignInConfig", "\t1001_20|1001_50", "\t1001_20|1001_20");
    // One change brings two faults: 14.99 is missed by cents, and 98 is harder to reach than the
    // price in dollars.
    change("PayPlanConfig", "\t14.85\t90", "\t14.99\t98");
    change("ShopItemConfig", "\t2700\t0\t", "\t2400\t0\t"); // ten golden keys
    std::string faults;
    CheckTables(tables, {}, [&](const TableFault& fault) {
        faults += fault.Table + ": " + fault.Column + ": " + fault.Reason + "\n";
    });
    EXPECT_EQ(faults, "ShopItemConfig: AwardID: several smaller packs bring more gems\n"
                      "SavingPotConfig: MinValue: the shop sells more gems at this price\n"
                      "ShopItemConfig: ExpendNumber: the keys cost less than what they open\n"
                      "PopGiftConfig: Discount: promises 200%, but it is worth 125%\n"
                      "PayPlanConfig: Price: some purchases miss it by cents\n"
                      "PayPlanConfig: Price_CN: is harder to reach than in dollars\n"
                      "SignInConfig: RepairExpends: day 2 gives more than signing in late costs\n");
}

// The tests above change cells of these same tables, so their expected faults hold only while this
// one finds none.
TEST_F(Tables, TheShippedTablesHaveNoFaults) {
    std::string faults;
    CheckTables(ReadTableFolder(ASSETS "/tables"), {}, [&](const TableFault& fault) { faults += fault.Text() + "\n"; });
    EXPECT_EQ(faults, "");
}

TEST_F(Tables, FromAContentServerEveryWindowsPackageComes) {
    ConfigService::InitConfig(ReadTableFolder(ASSETS "/tables"), [](const TableFault&) {});
    std::set<std::string> wanted;
    // Several groups may name the same bundle; the set keeps it once, and being in one group is
    // enough.
    for (const auto* group : ConfigService::GetAll<AssetNeedConfig>())
        wanted.insert(group->NeedAssets.begin(), group->NeedAssets.end());
    for (const auto* package : ConfigService::GetAll<UIPackageConfig>())
        EXPECT_TRUE(wanted.contains(package->AssetBundleName)) << package->AssetBundleName << " is in no group";
}

} // namespace
} // namespace Morvell
