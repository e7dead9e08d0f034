// What monsters drop, how it comes in, and that the server believes it.

#include "game/battle/board/TweenMove.h"
#include "game/battle/drops/DropBase.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/hero/Hero.h"
#include "game/config/DropTexts.h"
#include "game/config/rows/DropRows.h"
#include "game/net/requests/FightRequests.h"
#include "server/requests/Fights.h"
#include "tests/battle/BattleFixture.h"

#include <set>

namespace Morvell {

// Follows drops from the kill to the reward list and on to the server's check of the report.
// DropService holds what lies on the board and what has been earned, and DropAgentBase decides by
// row, mode and scales what may still drop. Lying drops pay when they have flown in, so a test
// must wait for them or move them along before it reads the rewards.
class DropsTest : public BattleTest {
protected:
    static DropService& Drops() { return DropService::Instance(); }
    // PickUpDrops only starts the flight, so rewards may be read only after this wait of at most
    // 30 seconds.
    void PickUp() {
        DropState state;
        Drops().PickUpDrops();
        Player->Until("the drops", [&] { return Drops().IsAllDropsPickUpEnd(state, true); }, 30);
    }
};

TEST_F(DropsTest, AKillPaysWhenItsDropsHaveFlownIn) {
    StartBattle();
    const DropConfig& row = *ConfigService::Get<DropConfig>(10001);
    ClearBoard();
    Place(100, {5, 9}, 1);
    Place(100, {7, 9}, 1);
    // This one outlives the shot, so the two kills do not empty the board.
    Place(100, {1, 13}, 1e6);
    Shoot(2);
    Player->Until("a coin", [] { return !Drops().CoinLst.empty(); });
    // Experience counts at the kill itself, while the gold shown stays at 0 until a coin has
    // arrived.
    EXPECT_EQ(Drops().GetDropNum(GoodsId::EXP), row.DropExp);
    EXPECT_EQ(Player->Text("Panel_Battle/Btn_Gold"), "0");
    UntilAim();
    EXPECT_TRUE(Drops().CoinLst.empty());
    EXPECT_GE(Drops().GetDropNum(GoodsId::Gold), row.CoinNum);
    EXPECT_EQ(Player->Text("Panel_Battle/Btn_Gold"), std::to_string(Drops().DropCoinNum));

    MyHero().SetCurHP(10);
    Drops().AddOtherDrop(DropType::Soul), Drops().AddOtherDrop(DropType::Soul);
    Drops().DropSomething(MonsterType::Boss, {0, 1, 0}, 1, 2);
    Drops().GetDrop(DropType::Pet, {2, 2, 0}), Drops().GetDrop(DropType::SBox, {-2, 2, 0});
    const std::size_t lying = Drops().DropsLst.size();
    Drops().TargetDieDropSomething({2, 4, 0});
    EXPECT_EQ(Drops().DropsLst.size(), lying + 1);
    Strip("drops", 4, 0.12f);
    Player->Advance(0.5f);
    EXPECT_EQ(Drops().DropsLst.size(), lying) << "a soul does not wait for the pick-up";
    PickUp();
    EXPECT_EQ(MyHero().CurHP(), 10 + 2 * row.HpValue);
    EXPECT_GE(Drops().GetRewardLst().size(), 5u);
    EXPECT_EQ(Drops().UiIndex, 0);
}

TEST_F(DropsTest, AFloodOfCoinsAndASecondPickUpPayEachCoinOnce) {
    StartBattle();
    constexpr int coins = 260;
    for (int i = 0; i < coins; ++i) Drops().GetDrop(DropType::Coin, {0, 0, 0});
    Drops().GetDrop(DropType::Item, {0, 0, 0});
    Drops().PickUpDrops();
    Player->Advance(0.1f);
    // This coin appears while the others are still flying, so the second pick-up has to take it
    // without paying for those again.
    Drops().GetDrop(DropType::Coin, {1, 0, 0});
    PickUp();
    // 260 coins and the late one make 261 payments.
    EXPECT_EQ(Drops().GetDropNum(GoodsId::Gold), (coins + 1) * ConfigService::Get<DropConfig>(10001)->CoinNum);
    ASSERT_EQ(Drops().GetRewardLst().size(), 2u);
    // All the gold shares one entry, and the item has the other.
    EXPECT_EQ(Drops().GetRewardLst().front().Num, 1);
}

TEST_F(DropsTest, TheServerBelievesTheLuckiestBattleHoweverOftenItWasResumed) {
    StartBattle();
    for (const DropConfig* row : ConfigService::GetAll<DropConfig>())
        for (const int bossEvery : {3, 20, 150}) {
            Drops().InitByChapterID(DropSrcType::Common, row->Id);
            Drops().InitDropScale(1, 1, 1, 1, 1);
            for (int kill = 1; kill <= 200; ++kill) {
                // Every ninth kill gets a raised drop rate, as luck at its best.
                Drops().AddDropRate(kill % 9 == 0 ? 200 : 0);
                Drops().DropSomething(kill % bossEvery ? MonsterType::Normal : MonsterType::Boss, Vec3(0), 0, 0);
                // The braces copy both lists, so a drop may leave the service's own list while the
                // loop runs.
                for (const auto& lying : {Drops().DropsLst, Drops().CoinLst})
                    for (DropBase* drop : lying) drop->MoveTime = 0.01f, drop->MoveToTarget();
                TweenMove::StepUpdate();
                // Resumes 28 times in 200 kills; saving and restoring may neither lose nor double
                // a reward.
                if (kill % 7 == 0) Drops().SaveData(), Drops().RestoreSaveRewardData();
            }
            ServerHelper::EndFight_Common report;
            ServerHelper::EndFight_AddItem(report, Drops().GetRewardLst());
            // The kills are more than enough to reach the limit, and the sum has to stop exactly
            // there.
            EXPECT_EQ(report.dropExp, row->ExpMax);
            EXPECT_FALSE(report.dropEquips.empty());
            EXPECT_TRUE(Morvell::Server::CanHaveDropped(report, *row)) << row->Id << " " << bossEvery;
        }
}

TEST_F(DropsTest, LateChaptersDropKeysAndSoulStonesWhichTheServerBelieves) {
    // Keys and stones are rare, so battles are repeated until both have been seen, but 100 times
    // at most.
    constexpr int chapter = 11, mostBattles = 100;
    StartBattle();
    const DropConfig& row = *ConfigService::Get<DropConfig>(10000 + chapter);
    std::set<GoodsId> missing{GoodsId::AstrologyKey, GoodsId::LingHunStone};
    for (int battle = 0; battle < mostBattles && !missing.empty(); ++battle) {
        // Takes the number of the chapter, not the id of its row as InitByChapterID does.
        Drops().InitByChpaterIndex(DropSrcType::Common, chapter);
        Drops().InitDropScale(1, 1, 1, 1, 1);
        for (int kill = 0; kill < row.ItemMax; ++kill) {
            Drops().AddDropRate(200);
            Drops().DropSomething(MonsterType::Normal, Vec3(0), 0, 0);
        }
        PickUp();
        ServerHelper::EndFight_Common report;
        ServerHelper::EndFight_AddItem(report, Drops().GetRewardLst());
        EXPECT_TRUE(Morvell::Server::CanHaveDropped(report, row));
        for (const auto& item : report.dropItems) missing.erase(static_cast<GoodsId>(item.configId));
    }
    EXPECT_TRUE(missing.empty());
}

TEST_F(DropsTest, AgentsKeepToTheirRowsAndScales) {
    using enum MonsterType;
    const DropConfig& row = *ConfigService::Get<DropConfig>(10001);
    DropAgentBase agent(DropSrcType::Common, row.Id);
    EXPECT_FALSE(agent.CanDropExp(0) || agent.CanDropCoin(Boss, 0) || agent.CanDropItem(Boss, 0)) << "without scales";
    agent.expScale = 1, agent.goldScale = agent.equipScale = 0.5f, agent.propScale = 3;
    // One short of the limit, only 1 is paid instead of the full share.
    EXPECT_EQ(agent.GetDropExp(row.ExpMax - 1), 1);
    EXPECT_FALSE(agent.CanDropExp(row.ExpMax));
    EXPECT_EQ(agent.GetDropCoin(0), row.CoinNum / 2);
    // The scale of 0.5 halves the limit on coins as well as the worth of each.
    EXPECT_TRUE(agent.CanDropCoin(Normal, row.CoinMax / 2 - 1));
    EXPECT_FALSE(agent.CanDropCoin(Normal, row.CoinMax / 2));
    ASSERT_EQ(row.EquipMax, 3);
    // The limit of 3 is scaled to 1.5, and what is left is cut towards zero: 1.5 gives 1, 0.5 and
    // -0.5 give 0, and -1.5 gives -1.
    for (const auto& [dropped, left] : {std::pair(0, 1), {1, 0}, {2, 0}, {3, -1}})
        EXPECT_EQ(agent.CanDropEquip(Normal, dropped, 0).Count, left);
    EXPECT_EQ(agent.GetBossDropItemNum(row.ItemMax + 2), 0) << "the counter must not run backwards";
    // There is no row with the id 1, which makes the agent invalid.
    EXPECT_FALSE(DropAgentBase(DropSrcType::Common, 1).IsValid());

    const struct {
        DropSrcType Source;
        int Id;
        bool DropsPetItems, BossDropsPetFood;
    } modes[] = {{DropSrcType::Common, 10001, true, false},       {DropSrcType::Challenge, 10001, true, false},
                 {DropSrcType::Creation, 10001, true, false},     {DropSrcType::Rank, 10001, true, true},
                 {DropSrcType::ElementArena, 10001, true, true},  {DropSrcType::Cavern, 10001, false, false},
                 {DropSrcType::Pagoda, 20101, false, false},      {DropSrcType::Reel, 10001, false, false}};
    for (const auto& mode : modes) {
        SCOPED_TRACE(static_cast<int>(mode.Source));
        DropAgentBase rules(mode.Source, mode.Id);
        // Without a scale nothing would drop, and the modes could not be told apart.
        rules.propScale = 1;
        ASSERT_TRUE(rules.IsValid());
        EXPECT_EQ(rules.CanDropPetItem(Normal, 0) > 0, mode.DropsPetItems);
        // Read in every mode, so even those without pet items need a first entry here, which then
        // must not be pet food.
        const DropEntry first = ReadDropEntry(rules.GetDropList(DropType::PetItem, true).front());
        EXPECT_EQ(IsPetDropItem(first.Value), mode.BossDropsPetFood);
    }
}

} // namespace Morvell
