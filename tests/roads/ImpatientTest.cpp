// A player in a hurry: he taps twice, closes what is still opening and presses the back key, and nothing is bought
// twice, lost or locked.

#include "game/app/root/AdvancedAccount.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/ui/PopWindowTask.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

// Taps faster than the game can answer, often with the server slowed down, and then compares what
// the player owns or sees with what a single tap would have brought.
class ImpatientTest : public GameTest {
protected:
    static int Have(GoodsId goods) { return PlayerDataServices::Instance().GetItemNum(goods); }
};

TEST_F(ImpatientTest, BuysAndPaysOnce) {
    Player->Tap("Panel_Login/Btn_Select");
    Player->TapTwice("Panel_Login/Btn_SDKLogin0");
    SkipFirstBattle();
    Player->UntilGone("Panel_Login");

    const int gems = Have(GoodsId::Gem), energy = Have(GoodsId::Energy);
    Player->TapTwice("Panel_Main/Energy");
    // The answer takes 0.3 seconds, so the second tap comes while the first purchase is still
    // under way.
    Server.Disturb({.What = Server::Fault::Slow, .Request = "buyEnergy", .Seconds = 0.3});
    Player->TapTwice("Panel_BuyEnergy/Btn_BuyExpend");
    Player->UntilShown("Panel_Receive");
    Player->Advance(2);
    // One purchase costs 40 gems; paying twice would take 80.
    EXPECT_EQ(Have(GoodsId::Gem), gems - 40);
    Player->TapAt({375, 1400});
    Player->UntilGone("Panel_Receive");
    Player->TapTwice("Panel_BuyEnergy/Btn_Close");

    Player->TapTwice("Panel_Home/Btn_Chapter");
    Player->TapTwice("Panel_Map/Btn_0");
    Player->TapTwice("Panel_Chapter/ListBtn/0");
    Player->UntilShown("Panel_Battle");
    Player->Advance(1);
    // One purchase brings 20 and one start costs 5, so 30 would become 45.
    EXPECT_EQ(Have(GoodsId::Energy), energy + 20 - 5);
}

TEST_F(ImpatientTest, StartsAChapterOnceHoweverOftenHeTaps) {
    LogIn();
    Player->Tap("Panel_Home/Btn_Chapter");
    Player->Tap("Panel_Map/Btn_0");
    Player->UntilShown("Panel_Chapter/ListBtn/0");
    Player->Advance(1);
    const int energy = Have(GoodsId::Energy);
    const Ref<UiObject> button = Player->Find("Panel_Chapter/ListBtn/0");
    // The place is worked out once, because the button may be gone while the taps go on.
    const Vec2 place = button->LocalToRoot(button->Size() / 2.f);
    Server.Disturb({.What = Server::Fault::Slow, .Request = "startFight", .Seconds = 0.3});
    // 30 taps at steps of 0.04 seconds last 1.2 seconds, well beyond the 0.3 that the answer is
    // held back.
    for (int i = 0; i < 30; ++i) { // also while the battle begins
        Player->TapAt(place);
        Player->Advance(0.04f);
    }
    Player->Advance(1);
    EXPECT_EQ(Have(GoodsId::Energy), energy - 5);
}

TEST_F(ImpatientTest, GetsTheChapterThatHeHasPaidForThoughHeLooksAtAnother) {
    LogInAdvanced(*Player);
    Player->Tap("Panel_Main/List_Bottom/3");
    Player->Tap("Panel_Map/Btn_0");
    Player->UntilShown("Panel_Chapter/ListBtn/0");
    Player->Advance(1);
    // Must be read before the view moves to another chapter below.
    const int paidFor = PlayerDataServices::Instance().ChapterIndex;
    Server.Disturb({.What = Server::Fault::Slow, .Request = "startFight", .Seconds = 0.3});
    // Takes the second button where the chapter has one, otherwise the first.
    Player->Tap(Player->Find("Panel_Chapter/ListBtn/1") ? "Panel_Chapter/ListBtn/1" : "Panel_Chapter/ListBtn/0");
    LevelService::Instance().InitChapterData(paidFor + 1, true); // as a tap on the map does, before the mask comes
    Player->UntilShown("Panel_Battle");
    EXPECT_EQ(LevelService::Instance().ChapterConfig->Index, paidFor);
    EXPECT_EQ(PlayerDataServices::Instance().ChapterIndex, paidFor);
}

TEST_F(ImpatientTest, ReadsOneMessageAfterTheOther) {
    LogIn();
    Player->PressBack();
    Player->UntilShown("Panel_PopWindow");
    // These wait behind the question that the back key has raised. "second" is asked for twice but
    // expected once: after it is confirmed, no window may be left.
    for (const char* text : {"first", "second", "second"}) PopWindowTask::Create("title", text).OpenUI();
    Player->PressBack(); // he stays
    for (const char* text : {"first", "second"}) {
        Player->Until(text, [&] { return Player->Find("Panel_PopWindow") && Player->Text("Text_Content") == text; });
        PressOk();
    }
    Player->UntilGone("Panel_PopWindow");
    // Shows that touch works again after the last message.
    Player->Tap("Panel_Home/Btn_Chapter");
    Player->UntilShown("Panel_Map");
}

} // namespace Morvell
