// Every item can be had without paying money, and is good for something; so say the shipped tables.

#include "game/config/AllRows.h"
#include "game/config/CheckTables.h"
#include "game/net/records/SeasonRecords.h"

#include <gtest/gtest.h>

#include <set>

namespace Morvell {
namespace {

using Ids = std::set<int>;

/// A cell's ids: numbers, or the numbers with which its texts begin.
void AddIds(Ids& ids, int id) { ids.insert(id); }
// A GoodsId goes in as its number, so that goods named in code and ids read from cells meet in one
// set.
void AddIds(Ids& ids, GoodsId id) { ids.insert(static_cast<int>(id)); }
// atoi stops at the first character that is no digit, so 1001:-1:50 and 1001_20 both give 1001. A
// text that does not begin with a number, such as an empty one, gives 0.
void AddIds(Ids& ids, const std::string& text) { ids.insert(std::atoi(text.c_str())); }
// The overloads for single values must stand above this one: for int and std::string entries the
// call finds only what is declared before the template.
template <class T> void AddIds(Ids& ids, const std::vector<T>& cell) {
    for (const T& entry : cell) AddIds(ids, entry);
}

// Row is named by the caller and the columns are deduced from the member pointers. The fold runs
// one AddIds for each column, so the columns of one call may differ in type.
template <class Row, class... Columns> void AddColumns(Ids& ids, Columns... columns) {
    for (const Row* row : ConfigService::GetAll<Row>()) (AddIds(ids, row->*columns), ...);
}

// An award id without a row adds nothing, so callers may pass ids that they have not checked.
void AddThingsOfAward(Ids& things, int awardId) {
    if (const auto* award = ConfigService::Get<AwardConfig>(awardId)) AddIds(things, award->GetItems);
}

/// The goods whose currency is among `things` join them.
template <class Shop> void AddGoods(Ids& things) {
    // This is one pass in the order of the rows. A good counts if its currency is already in the
    // set when its row comes; what an earlier row added can pay for a later one.
    for (const Shop* good : ConfigService::GetAll<Shop>())
        if (things.contains(std::atoi(good->Price.c_str()))) AddThingsOfAward(things, good->AwardId);
}

// Works in steps whose order matters: first the award ids are gathered, then they are opened into
// things, then come the tables that name things directly, and last the shops, which need to know
// what the player can pay with.
Ids EarnedInPlay() {
    Ids awards;
    AddColumns<TaskConfig>(awards, &TaskConfig::Rewards);
    AddColumns<SignInConfig>(awards, &SignInConfig::AwardIDs);
    AddColumns<PlayerExpConfig>(awards, &PlayerExpConfig::Reward);
    AddColumns<WarLevelConfig>(awards, &WarLevelConfig::CommonAward);
    AddColumns<TrialTowerConfig>(awards, &TrialTowerConfig::FirstAward);
    AddColumns<QualifyingConfig>(awards, &QualifyingConfig::AwardId);
    AddColumns<ElementGradeConfig>(awards, &ElementGradeConfig::AwardId);
    AddColumns<ElementSeasonConfig>(awards, &ElementSeasonConfig::FightEndAward);

    Ids things;
    for (const int award : awards) AddThingsOfAward(things, award);
    AddColumns<ChapterAwardsConfig>(things, &ChapterAwardsConfig::Rewards);
    AddColumns<DropConfig>(things, &DropConfig::ItemList, &DropConfig::BossItemList, &DropConfig::PetItemList);
    AddColumns<FarmPlantConfig>(things, &FarmPlantConfig::ItemId);
    AddColumns<RecyclingConfig>(things, &RecyclingConfig::Award);
    AddColumns<WishPoolConfig>(things, &WishPoolConfig::Award, &WishPoolConfig::Award_Op);
    // What the groups hold counts as earned only if the key has turned up in the tables above, so
    // this check must come after them.
    if (things.contains(static_cast<int>(GoodsId::AstrologyKey)))
        AddColumns<ShopWarGroupConfig>(things, &ShopWarGroupConfig::WarSpiritGroup);
    // What battles bring by the server's rules
    AddColumns<WishConfig>(things, &WishConfig::UseItem);
    AddColumns<JigsawConfig>(things, &JigsawConfig::JigsawItemId);
    AddIds(things, std::vector{GoodsId::EXP, GoodsId::LuckyCoin});

    // The shops come last because AddGoods looks at what is in the set by now. What one shop
    // yields can also pay in the shops below it, but not in those above.
    AddGoods<TrialShopConfig>(things);
    AddGoods<ElementShopConfig>(things);
    AddGoods<CarnivalShopConfig>(things);
    AddGoods<RecyclingExchangeConfig>(things);
    return things;
}

// The price columns give the currency, as AddIds keeps just the number at the start: a price of
// 1005:30 makes 1005 useful.
Ids OfUse() {
    Ids things;
    AddColumns<TrialShopConfig>(things, &TrialShopConfig::Price);
    AddColumns<ElementShopConfig>(things, &ElementShopConfig::Price);
    AddColumns<CarnivalShopConfig>(things, &CarnivalShopConfig::Price);
    AddColumns<RecyclingExchangeConfig>(things, &RecyclingExchangeConfig::Price);
    AddColumns<ShopItemConfig>(things, &ShopItemConfig::ExpendID, &ShopItemConfig::PriorityExpendID);
    AddColumns<ShopWarBoxConfig>(things, &ShopWarBoxConfig::PriorityExpendID);
    AddColumns<TalentConfig>(things, &TalentConfig::ItemId);
    AddColumns<EquipQualityConfig>(things, &EquipQualityConfig::ComposeReplaceItem);
    AddColumns<PetQualityConfig>(things, &PetQualityConfig::ComposeReplaceItem);
    AddColumns<PetConfig>(things, &PetConfig::GradeItem);
    AddColumns<WarSpiritConfig>(things, &WarSpiritConfig::GradeItem);
    AddColumns<ShrineConfig>(things, &ShrineConfig::NeedMat);
    AddColumns<TrialTowerConfig>(things, &TrialTowerConfig::UseItem);
    AddColumns<ElementSeasonConfig>(things, &ElementSeasonConfig::UseItem);
    AddColumns<WishConfig>(things, &WishConfig::UseItem);
    AddColumns<JigsawConfig>(things, &JigsawConfig::JigsawItemId);
    for (const ItemConfig* item : ConfigService::GetAll<ItemConfig>())
        if (item->AwardId != 0) things.insert(item->Id); // chests and eggs open
    // What the rules ask for by name
    using enum GoodsId;
    AddIds(things, std::vector{Energy, EXP, Glory, WarMakesExp, LuckyCoin, WeaponMat, RingMat, BraceletMat, CapMat,
                               ClothesMat, ShoeMat});
    things.insert(RankTicket);
    return things;
}

// ConfigService keeps its tables in static state, so the fixture clears them before loading and
// again afterwards, and the next test begins with none.
class Economy : public testing::Test {
protected:
    Economy() {
        ConfigService::PreLoad();
        // Faults are ignored here, as TheShippedTablesHaveNoFaults in TablesTest.cpp reports them.
        ConfigService::InitConfig(Texts, [](const TableFault&) {});
    }
    ~Economy() override { ConfigService::PreLoad(); }

    static constexpr int AdvertTicket = static_cast<int>(GoodsId::Advertising), TurretBullets = 1029;
    // As a member with an initialiser it is filled before the constructor's body runs, which hands
    // it to InitConfig. It is kept as raw text for the search in NoTableGivesWhatNobodyOwns.
    const TableTexts Texts = ReadTableFolder(ASSETS "/tables");
};

TEST_F(Economy, EachItemHasASourceInPlayAndAUse) {
    // Both sets are built once, before the loop, since each of them walks through many tables.
    const Ids earned = EarnedInPlay(), used = OfUse();
    for (const ItemConfig* item : ConfigService::GetAll<ItemConfig>()) {
        if (item->Id == AdvertTicket || item->Id == TurretBullets) continue; // nobody owns these
        EXPECT_TRUE(earned.contains(item->Id)) << item->Icon << " has no source";
        EXPECT_TRUE(used.contains(item->Id)) << item->Icon << " has no use";
    }
}

// Searches the raw text, so that columns no list above mentions are covered too. The id must
// follow a tab or a bar and be followed by a colon or an underscore: a cell 1029:-1:3 is found,
// while a bare 1029 or the longer number 11029:1 is not.
TEST_F(Economy, NoTableGivesWhatNobodyOwns) {
    for (const auto& [table, text] : Texts)
        for (const int id : {AdvertTicket, TurretBullets})
            for (const char* before : {"\t", "|"})
                for (const char* after : {":", "_"})
                    EXPECT_EQ(text.find(before + std::to_string(id) + after), std::string::npos) << table << " " << id;
}

} // namespace
} // namespace Morvell
