// From the first key to a soul in the line-up, and what the server makes of requests that no window sends.

#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/config/WarSoulRules.h"
#include "game/config/rows/BoxRows.h"
#include "game/config/rows/FunctionRows.h"
#include "game/net/NetworkServices.h"
#include "game/net/Request.h"
#include "game/ui/UIServices.h"
#include "tests/battle/WarSoulFixture.h"

namespace Morvell {
namespace {

// Plays the war soul windows by taps on a running game, and also sends requests straight to the
// server to see what it draws and what it refuses. SetUp opens all functions and logs in afresh;
// Open then brings up a tab, and the tests tap through it and compare counts, texts and saved
// data. Ask goes past the windows, so a test that uses it must bring the client's counters up to
// date itself.
class WarSoulWindowsTest : public WarSoulTest {
protected:
    // The values are places in Panel_WarSoul/List_Type, because Open puts the number into the
    // path: LineUps becomes List_Type/1.
    enum Tab { Stars, LineUps, Shrine };

    /// He has seen what the chapters have opened.
    void SetUp() override {
        WarSoulTest::SetUp();
        PlayerCoustomData& own = PlayerDataServices::Instance().CoustomData;
        own.OpenFuns.clear();
        for (const FunctionConfig* row : ConfigService::GetAll<FunctionConfig>()) own.OpenFuns.push_back(row->Id);
        // Saved before the restart below, which throws the running game away; the login after it
        // then works from the saved list.
        own.SaveToServer();
        Give(Gold, 1);
        EndGame(), StartGame();
        LogIn();
    }
    void Open(Tab tab) {
        Souls().TryOpenWarSoulPanel([] { UIServices::Instance().HideMainBotton([] { Souls().OpenWarSoulPanel(); }); });
        Player->Tap("Panel_WarSoul/List_Type/" + std::to_string(tab));
    }
    void Look(const std::string& name) {
        Player->Advance(0.5f);
        Picture("souls-" + name);
    }
    // The step must be the live field and not a copy: the condition reads it again through the
    // reference until the server's answer has raised it.
    void Raise(const char* button, const int& step) {
        const int before = step;
        Player->Tap(std::string("Panel_Shrine/") + button);
        Player->Until("the shrine", [&] { return step > before; });
    }
    /// Draws from the open box, and says what came.
    std::set<int> ExpectDrawsAsShown();
    void OpenTimedBox() {
        Await([](auto done) { ServerHelper::TestOpenEvents(done); });
        EndGame(), StartGame();
        LogIn();
    }
    /// None when the server refuses.
    template <class Reply = ServerHelper::Empty_RecvData, class Send>
    std::optional<Reply> Ask(const char* method, Send send) {
        // Stays empty unless the first callback fills it. Both callbacks call done, so Await ends
        // on a refusal too, and the locals they hold by reference live until then.
        std::optional<Reply> reply;
        Await([&](auto done) {
            ServerHelper::Request<Reply>(method, send, [&, done](Reply& got) { reply = got, done(); },
                                         [done](auto&&...) { done(); });
        });
        return reply;
    }
};

class WarSoulRoadTest : public WarSoulWindowsTest, public testing::WithParamInterface<std::pair<Language, int>> {};

TEST_P(WarSoulRoadTest, DrawWakeRaisePlaceAndRestart) {
    const auto [language, height] = GetParam();
    EndGame();
    StartGame(750, height);
    LogIn();
    LanguageHelper::SetSystemLanguage(language);
    const auto look = [&](const char* name) { Look(std::to_string(height) + "-" + name); };
    // The 21 keys pay for two tens and a single: 21 - 10 = 11 after the first ten, 1 after the
    // second and 0 at the end, as the two checks on Key expect.
    Give(Key, 21), Give(Gold, 20000), Give(SoulStone, 40), Give(SpiritStone, 3);

    Open(LineUps);
    look("empty");
    Player->Tap("Panel_WarSoul/List_Type/0");
    look("stars");
    Player->Tap("Panel_Astrology/Btn_Hint");
    look("odds");
    Player->Tap("Panel_WarSoulBoxDetail/Btn_Close");
    Player->Tap("Panel_Astrology/Btn_Tentimes");
    Player->Tap("Panel_Astrology/Btn_Tentimes");
    Player->UntilShown("Panel_GetAward");
    Player->Advance(0.2f);
    Picture("souls-" + std::to_string(height) + "-reveal");
    Player->UntilShown("Panel_GetAward/Btn_ReTry");
    EXPECT_EQ(Have(Key), 11) << "the second tap pays nothing";
    look("drawn");
    Player->Tap("Panel_GetAward/Btn_ReTry");
    Player->Tap("Panel_GetAward/Btn_Skip");
    Player->Tap("Panel_GetAward/Btn_Back");
    Player->Tap("Panel_Astrology/Btn_Tentimes");
    Player->Tap("Panel_Astrology/Btn_Once");
    Player->UntilShown("Panel_GetAward/Btn_Back");
    look("one");
    Player->Tap("Panel_GetAward/Btn_Back");
    EXPECT_EQ(Have(Key), 0);
    Player->Tap("Panel_Astrology/Btn_Blessing");
    look("blessings");
    const int stones = Have(SoulStone);
    Player->Tap("Panel_WarSoulBoxDetail/List_Blessings/0/Btn_Func");
    Player->Until("the blessing", [&] { return Have(SoulStone) == stones + 10; });
    Give(Dawn, 4);
    Player->Tap("Panel_WarSoulBoxDetail/Btn_Close");

    Player->Tap("Panel_WarSoul/List_Type/2");
    // Five levels fill the first grade. The server takes no sixth until the grade has gone up, so
    // the order of these raises is fixed.
    for (int i = 0; i < 5; ++i) Raise("Btn_LevelUp", Souls().WarSoulInfo.shrineLevel);
    look("shrine-grade");
    Raise("Btn_GradeUp", Souls().WarSoulInfo.shrineGrade);
    look("shrine");
    // Kept to the end of the test, where a player without this shrine must have just this much
    // less life.
    const int ofTheShrine = std::stoi(Player->Text("Panel_Shrine/Btn_HP"));
    EXPECT_GT(ofTheShrine, 0);
    Player->Tap("Panel_Shrine/Btn_Help");
    look("rules");
    Player->Tap("Panel_Describe/Btn_Close");

    Player->Tap("Panel_WarSoul/List_Type/1");
    UIServices::Instance().ShowWarSoulData(ConfigService::Get<WarSpiritConfig>(Dawn), false);
    look("asleep");
    Player->Tap("Panel_WarSoulData/Btn_UnLock");
    Player->Tap("Panel_WarSoulData/Btn_QuickUp");
    Player->Until("its levels", [] { return Souls().GetWarSoul(Dawn)->WarSoulWebData.level > 2; });
    Player->Advance(1);
    look("awake");
    Player->Tap("Panel_WarSoulData/Btn_Equip");
    look("place");
    Player->Tap("Panel_WarSoulConfigure/List_Selects/2");
    Player->Tap("Panel_WarSoulConfigure/List_Selects/1");
    Player->UntilGone("Panel_WarSoulConfigure");
    Player->Advance(2);
    look("line-up");
    Player->Tap("Panel_WarSoul/Btn_Close");
    Player->UntilShown("Panel_Main/List_Bottom");

    const auto kept = [] {
        return std::tuple(WriteRecord(Souls().WarSoulInfo), Souls().EquippedWarSoul,
                          Souls().GetWarSoul(Dawn)->WarSoulWebData.level);
    };
    const auto before = kept();
    // The server stops as well, so what is equal afterwards has come through its storage and not
    // through memory.
    EndGame(), Server.Stop(), StartServer(), StartGame();
    LogIn();
    EXPECT_EQ(kept(), before);
    Souls().InitWarSoulData(BattleType::Rank);
    EXPECT_TRUE(Souls().GetInBattleWarSoul(Dawn)) << "an empty line-up gives way to the normal one";
    Open(LineUps);
    Player->Tap("Panel_WarSoulGroup/List_GroupData/1");
    Player->Tap("Panel_WarSoulData/Btn_Equip");
    Player->UntilGone("Panel_WarSoulData");
    EXPECT_EQ(Souls().LineUp(WarSoulGroupType::Normal), std::vector(3, 0));
    Player->Tap("Panel_WarSoul/Btn_Close");
    StartBattle();
    // Measured with no soul placed, so that the shrine is all that sets this life apart from the
    // other player's.
    const double life = MyHero().Propertity().HP().MaxVal;
    LeaveBattle();

    GameController::BackToLogin();
    LogIn("another");
    EXPECT_TRUE(Souls().MyWarSoulData.empty());
    EXPECT_EQ(Souls().WarSoulInfo.astrologyCount, 0);
    StartBattle();
    EXPECT_EQ(MyHero().Propertity().HP().MaxVal, life - ofTheShrine) << "only the first one's shrine gives life";
}

INSTANTIATE_TEST_SUITE_P(Screens, WarSoulRoadTest,
                         testing::Values(std::pair(Language::English, 1624), std::pair(Language::Portuguese, 1334)));

TEST_F(WarSoulWindowsTest, AFailedDrawCanBeTriedAgain) {
    Give(Key, 1);
    Open(Stars);
    ExpectError("astrology");
    // One refusal is ordered and not cleared by hand. The second tap still gets its draw, so the
    // failed one has left neither the button blocked nor the key spent.
    Server.Disturb({.What = Server::Fault::Refuse, .Request = "astrology", .Code = 104});
    Player->Tap("Panel_Astrology/Btn_Once");
    Player->Advance(2);
    if (Player->Find("Panel_PopWindow")) PressOk();
    EXPECT_EQ(Have(Key), 1);
    Player->Tap("Panel_Astrology/Btn_Once");
    Player->UntilShown("Panel_GetAward");
}

TEST_F(WarSoulWindowsTest, TheShrineGivesWhatItHasPromisedUpToItsTop) {
    StartBattle();
    const double attack = MyHero().CurATK(), life = MyHero().Propertity().HP().MaxVal;
    LeaveBattle();
    Give(Gold, 250000), Give(SoulStone, 700), Give(SpiritStone, 63);
    Open(Shrine);
    const WarSpiritInfo& info = Souls().WarSoulInfo;
    // Ends when no next row is left. The gifts above must cover the whole climb, or Raise would
    // wait for a step that cannot be paid.
    while (Souls().NextShrineConfig()) {
        if (WarSoulRules::NeedsGrade(info.shrineLevel, info.shrineGrade)) Raise("Btn_GradeUp", info.shrineGrade);
        else Raise("Btn_LevelUp", info.shrineLevel);
    }
    Look("shrine-top");
    EXPECT_FALSE(Souls().NextShrineGradeConfig());
    const int gold = Have(Gold);
    Player->Tap("Panel_Shrine/Btn_LevelUp");
    Player->Advance(1);
    EXPECT_EQ(Have(Gold), gold);
    Player->Tap("Panel_WarSoul/Btn_Close");

    std::map<int, int> promised;
    for (const auto* row : ConfigService::GetAll<ShrineConfig>()) promised[row->AdditionType] += row->AdditionValue;
    constexpr int moreLife = 10100, moreAttack = 10200, lifePerCent = -10100, attackPerCent = -10200;
    StartBattle();
    // The flat sum is added before the percentage applies. A life of 1000 with 500 more and 10 per
    // cent would give (1000 + 500) * 1.1 = 1650; the other order would give 1600.
    EXPECT_NEAR(MyHero().Propertity().HP().MaxVal,
                (life + promised[moreLife]) * (1 + promised[lifePerCent] / 100.0), 1);
    EXPECT_NEAR(MyHero().CurATK(), (attack + promised[moreAttack]) * (1 + promised[attackPerCent] / 100.0), 1);
    // Life is brought down to 1 so that the healing has room. With a maximum of 2500 the 8 per
    // cent would be 200, and the result 201.
    MyHero().SetCurHP(1);
    MyHero().MyBuffState().TriBuffEffect(EffectTriType::UseWarSoulSkill); // the last grade's blessing
    EXPECT_NEAR(MyHero().CurHP(), 1 + 0.08 * MyHero().Propertity().HP().MaxVal, 1);
}

TEST_F(WarSoulWindowsTest, ATimedBoxCountsDownAndItsSoulsCanOnlyBeLookedAt) {
    WakeAndPlace(Nyx);
    Open(Stars);
    EXPECT_FALSE(Player->Find("Panel_Astrology/Com_Activity/Text_Title"));
    EXPECT_FALSE(Player->Find("Panel_Astrology/Com_Activity/Btn_Item"));
    OpenTimedBox();
    Open(Stars);
    Look("timed");
    EXPECT_TRUE(Player->Text("Panel_Astrology/Com_Activity/Text_Title").starts_with("Ends in "));
    EXPECT_EQ(Souls().FeaturedWarSoul(), +Nyx);
    Player->Tap("Panel_Astrology/Com_Activity/Btn_Item");
    Player->UntilShown("Panel_WarSoulData");
    Player->Tap("Panel_WarSoulData/Btn_Close");
    Player->Tap("Panel_Astrology/Btn_Hint");
    Look("timed-odds");
    Player->Tap("Panel_WarSoulBoxDetail/List_Odds/0/List_Items/0/Btn_Item");
    Player->UntilShown("Panel_WarSoulData");
    Look("preview");
    for (const std::string button : {"Btn_UnLock", "Group_Rise", "Btn_Equip"})
        EXPECT_FALSE(Player->Find("Panel_WarSoulData/" + button)) << button;
}

// Sends 800 single draws, checks the due ones against the guarantees and the rest against the odds
// on show, and returns the ids of what came.
std::set<int> WarSoulWindowsTest::ExpectDrawsAsShown() {
    constexpr int draws = 800;
    Give(Key, draws);
    const ShopWarBoxConfig& box = *Souls().CurBoxConfig();
    const auto groupOf = [](const ServerHelper::Item3& item) {
        // Group rows list their members as id, -1 and count, so 2 pieces of thing 7 are looked up
        // as "7_-1_2". The first group that lists it wins; 0 means that none does.
        const std::string member = fmt::format("{}_-1_{}", item.configId, item.count);
        for (const auto* group : ConfigService::GetAll<ShopWarGroupConfig>())
            if (std::ranges::count(group->WarSpiritGroup, member) > 0) return group->Id;
        return 0;
    };
    std::map<int, int> byChance;
    int free = 0;
    std::set<int> things;
    for (int i = 0; i < draws; ++i) {
        // Read before the request, as the reply moves both counters on. A 1 means that the very
        // next draw is the guaranteed one.
        const bool isBigDue = Souls().GetAstrologyBig().first == 1, isSmallDue = Souls().GetAstrologySmall().first == 1;
        const ServerHelper::astrology_SendData once{.count = 1};
        const auto reply = Ask<ServerHelper::astrology_RecvData>("astrology", once);
        if (!reply) throw Error("no draw");
        // Ask has gone past the window, so the client's counters are refreshed here; otherwise the
        // next round would judge by old ones.
        Souls().RefreshWarSpiritInfo(reply->boxId, reply->small, reply->big, reply->count);
        const int group = groupOf(reply->items.at(0));
        const bool isBig = group == box.BigGuaranteesWarSpiritGroup;
        things.insert(reply->items[0].configId);
        // The big guarantee goes before the small one, and a big prize also satisfies the small.
        // Guaranteed draws stay out of byChance, since they would shift the shares.
        if (isBigDue) EXPECT_TRUE(isBig);
        else if (isSmallDue) EXPECT_TRUE(isBig || group == box.GuaranteesWarSpiritGroup);
        else ++free, ++byChance[group];
        EXPECT_GT(std::min(Souls().GetAstrologyBig().first, Souls().GetAstrologySmall().first), 0);
    }
    double sum = 0;
    for (const std::string& entry : box.QualityShowValue) {
        const auto [group, perCent] = WarSoulRules::ReadOdds(entry);
        // Four times the root of the expected count is allowed either way. At 5 per cent of 700
        // free draws 35 are expected, so 12 to 58 pass.
        const double expected = free * perCent / 100;
        EXPECT_NEAR(byChance[group], expected, 4 * std::sqrt(expected)) << entry;
        sum += perCent;
    }
    EXPECT_EQ(sum, 100);
    return things;
}

TEST_F(WarSoulWindowsTest, TheServerDrawsAsTheWindowSays) {
    std::set<int> things = ExpectDrawsAsShown();
    OpenTimedBox();
    things.merge(ExpectDrawsAsShown());
    // The two boxes are judged together, because a soul need not be in both; their 1600 draws must
    // have brought each GradeItem.
    for (const auto* soul : ConfigService::GetAll<WarSpiritConfig>()) EXPECT_TRUE(things.contains(soul->GradeItem));
}

TEST_F(WarSoulWindowsTest, TheServerRefusesWhatIsNotDue) {
    using namespace ServerHelper;
    WakeAndPlace(Finn);
    Give(Key, 9), Give(Gold, 100000), Give(SoulStone, 100), Give(SpiritStone, 100), Give(Mira, 1000);
    const auto refused = [&](const char* method, auto send) {
        ExpectError(method);
        EXPECT_FALSE(Ask(method, send)) << method << WriteRecord(send);
    };
    // Nine keys could pay for 5, so that count is refused as such, while 10 is also more than he
    // has.
    for (const int count : {-1, 0, 5, 10}) refused("astrology", astrology_SendData{.count = count});
    refused("astrologyAward", astrologyAward_SendData{.configId = 1});
    for (const int soul : {0, +Finn, +Oro}) refused("spiritGrade", spiritGrade_SendData{.configId = soul});
    // Soul, type and place. The place 1 that Finn is refused here is granted below, once the
    // shrine has been raised.
    for (const auto [soul, type, index] :
         {std::array{+Oro, 0, 0}, {Finn, 3, 0}, {Finn, -1, 0}, {Finn, 0, 1}, {0, 0, -1}})
        refused("wearSpirit", wearSpirit_SendData{.configId = soul, .type = type, .index = index});
    EXPECT_FALSE(Ask<useSpriteSKill_RecvData>("useSpriteSKill", useSpriteSKill_SendData{.configId = Oro})->flag);

    refused("shrineGrade", shrineGrade_SendData());
    for (int i = 0; i < 5; ++i) EXPECT_TRUE(Ask("shrineLevel", shrineLevel_SendData()));
    refused("shrineLevel", shrineLevel_SendData());
    EXPECT_TRUE(Ask("shrineGrade", shrineGrade_SendData()));
    EXPECT_EQ(Ask<wearSpirit_RecvData>("wearSpirit", wearSpirit_SendData{.configId = Finn, .index = 1})->wearSpirit,
              (std::vector<int>{0, Finn, 0}));

    const spiritGrade_SendData allLevels{.configId = Mira, .type = spiritGrade_SendData::AllLevels};
    // The same request brings Mira to level 1 the first time and to the highest level the second
    // time, and is refused the third time.
    for (const int level : {1, WarSoulRules::HighestLevel})
        EXPECT_EQ(Ask<spiritGrade_RecvData>("spiritGrade", allLevels)->level, level);
    refused("spiritGrade", allLevels);
}

} // namespace
} // namespace Morvell
