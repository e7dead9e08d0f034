// A player's ways through the pets' windows, against a real server.

#include "engine/ui/UiList.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiScroll.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/creation/levels/CreationServer.h"
#include "game/resources/DownLoadEntity.h"
#include "tests/pets/PetFixture.h"
#include "tests/player/Shortcuts.h"

namespace Morvell {

// Plays through the pets' windows by tapping, with a real server behind them, and compares three
// things: what the windows say, what PetServices holds and what the hero's attack and life become.
// A test usually gives itself pets, opens the bag, acts, waits for the reply and only then checks.
// The hero's values without pets are taken first, since the effect of the pets is measured as the
// difference from them. Where it matters, the test logs in again or starts the game anew to see
// what was really kept.
class PetRoadTest : public PetTest {
protected:
    // Picks ends with a slash because only the number of the cell is added to it.
    const std::string Grid = "Panel_Pet/Com_MyEquipments/List_Equipment", Picks = "Panel_PetAdvance/List_Equipment/";

    static std::pair<int, int> HeroAttackAndLife() {
        PropertityData& hero = PropertityServices::Instance().MyHeroBaseData();
        return {static_cast<int>(hero.ATK().MaxVal), static_cast<int>(hero.HP().MaxVal)};
    }
    // Needs the bag to be open and alone to have been measured with empty slots. If the hero had
    // 100 attack alone and has 130 now, the button must say 30.
    void ExpectHeroGetsWhatTheBagSays(std::pair<int, int> alone) {
        Player->Advance(0.2f);
        EXPECT_EQ(std::to_string(HeroAttackAndLife().first - alone.first), Player->Text("Panel_Pet/Btn_ATK"));
        EXPECT_EQ(std::to_string(HeroAttackAndLife().second - alone.second), Player->Text("Panel_Pet/Btn_HP"));
    }
    int GridCells() const { return Player->Find(Grid).As<UiList>()->NumItems(); }
    // Waits until the window is gone, so that the next tap cannot land on it.
    void Close(const std::string& window) {
        Player->Tap(window + "/Btn_Close", 10);
        Player->UntilGone(window);
    }
};

TEST_F(PetRoadTest, PlacesLevelsMergesAndReducesAPetAndKeepsItAll) {
    LogIn("keeper");
    const auto alone = HeroAttackAndLife();
    const PetPtr fox = Give({{Fox, 1, 3}, {Cat, 1, 3}, {Coins, 50000, -1}, {FireFruit, 40, -1}, {Gems, 50, -1}})[0];
    // Counted after the gift, as the starting point for what the reset gives back below.
    const int coins = Count(Coins), gems = Count(Gems);
    OpenBag();
    Player->Tap(Grid + "/0");
    Player->Tap("Panel_PetData/Btn_TakeOn");
    Player->Tap("Panel_PetConfigure/List_Selects/1");
    Player->UntilGone("Panel_PetConfigure");
    // A slot holds the pet's identity, and 0 where it is empty.
    EXPECT_EQ(Pets().CurUsePetList, (std::array<std::int64_t, 3>{0, fox->Identify(), 0}));
    EXPECT_NE(Player->Text("Panel_Pet/Btn_ATK"), "0");
    ExpectHeroGetsWhatTheBagSays(alone);

    Player->Tap("Panel_Pet/List_PetModel/1");
    Player->UntilShown("Panel_PetData");
    // Two clicks without a frame between them, so the second comes before the reply to the first.
    for (int tap = 0; tap < 2; ++tap) Player->Find("Panel_PetData/Btn_UpLevel")->Click();
    Player->Until("the level", [&] { return fox->Level() == 2; });
    Player->Advance(1);
    EXPECT_EQ(Player->Text("Panel_PetData/Text_Level"), "LV.2/30") << "the second tap pays nothing";
    Player->Tap("Panel_PetData/Btn_FastUpLevel");
    Player->Until("more levels", [&] { return fox->Level() > 2; });
    // The fast button is meant to go on until the means run out, so no further level may be
    // affordable now.
    EXPECT_FALSE(PetServices::CheckCanLevelUp(fox, true));
    ExpectHeroGetsWhatTheBagSays(alone);
    Close("Panel_PetData");

    Player->Tap("Panel_Pet/Btn_Advance");
    Player->Tap(Picks + "0");
    // The promise has to be read now, with only the fox picked, as the window is gone after the
    // merging. It is compared with the real value below.
    const std::string promised = Player->Text("Panel_PetAdvance/LevelUpData/List/2/Text_Next");
    Player->Tap(Picks + "1");
    Player->Tap("Panel_PetAdvance/Btn_QuickAdvance");
    Close("Panel_PetAdvResult");
    Close("Panel_PetAdvance");
    EXPECT_EQ(fox->Quality(), 4);
    EXPECT_EQ(std::to_string(fox->Attr(PropertityType::ATK)), promised);
    // The cat has been used up, and the fox was changed in place: the pointer from the start still
    // shows its new quality.
    EXPECT_EQ(Pets().AllPetList, PetList{fox});
    ExpectHeroGetsWhatTheBagSays(alone);

    Player->Tap("Panel_Pet/List_PetModel/1");
    Player->Tap("Panel_PetData/Btn_Reset");
    Player->Tap("Panel_PetReduction/List_PageTitle/1");
    Player->Tap("Panel_PetReduction/Com_Context/Btn_OK");
    Player->UntilGone("Panel_PetReduction");
    EXPECT_EQ(Player->Text("Panel_PetData/Text_Level"), "LV.1/30");
    // All coins and all 40 fruits are back and a shard of fire has been added, for a price of 50
    // gems.
    EXPECT_EQ((std::array{Count(Coins), Count(FireFruit), Count(FireShard), Count(Gems)}),
              (std::array{coins, 40, 1, gems - 50}));
    ExpectHeroGetsWhatTheBagSays(alone);
    const auto withFox = HeroAttackAndLife();

    GameController::BackToLogin();
    LogIn("stranger");
    EXPECT_TRUE(Pets().AllPetList.empty());
    // The slots and the bonus of the last player must not pass on to the next one in the same run
    // of the game.
    EXPECT_EQ(HeroAttackAndLife(), alone);
    OpenBag();
    EXPECT_EQ(GridCells(), 0);
    Picture("empty");

    // Taken before the game ends, since the pet belongs to it; the number is what can be found
    // again afterwards.
    const std::int64_t identify = fox->Identify();
    EndGame();
    // The server is started anew too, so the pet can come only from what was stored.
    Server.Stop();
    StartServer();
    StartGame();
    LogIn("keeper");
    EXPECT_EQ(Pets().CurUsePetList[1], identify);
    EXPECT_EQ(HeroAttackAndLife(), withFox);
    OpenBag();
    Player->Tap("Panel_Pet/List_PetModel/1");
    Player->Tap("Panel_PetData/Btn_TakeOff");
    Player->Until("the empty slot", [] { return Pets().GetCurPets().empty(); });
    EXPECT_EQ(HeroAttackAndLife(), alone);
}

TEST_F(PetRoadTest, DoubleClicksToMergingAndBackMergeNothingAndLeaveTheBagWhereItWas) {
    LogInAdvanced(*Player);
    OpenBag();
    // The pointer holds as long as the bag's window does, so the test makes sure of the window
    // before it reads the place again.
    const UiScroll* bag = Player->Find(Grid).As<UiList>()->Scroll();
    Player->Drag({375, 1300}, {375, 1100});
    Player->Advance(1);
    const float place = bag->PosY();
    // Without this the comparison below would also hold for a list that never moved.
    EXPECT_GT(place, 0);
    const auto clickTwice = [&](const std::string& path) {
        Player->TapTwice(path);
        Player->Advance(1);
    };
    const std::size_t pets = Pets().AllPetList.size();
    clickTwice("Panel_Pet/Btn_Advance"); // "Merge all" lies where it was
    // There is still something to merge, so the unchanged number of pets means that the second
    // click did nothing, not that there was nothing to do.
    EXPECT_TRUE(Pets().CheckPetCanQueckAdvance());
    EXPECT_EQ(Pets().AllPetList.size(), pets);
    clickTwice("Panel_PetAdvance/Btn_Close");
    EXPECT_TRUE(Player->Find("Panel_Pet"));
    EXPECT_EQ(bag->PosY(), place);
    const int windows = UIServices::Instance().CheckOpenPanelCount();
    clickTwice("Panel_Pet/Btn_Close"); // the town has a button there
    // One window less, and none opened by the click that fell through.
    EXPECT_EQ(UIServices::Instance().CheckOpenPanelCount(), windows - 1);
}

TEST_F(PetRoadTest, APetThatArrivesAfterTheBagHasClosedStillHelpsTheHero) {
    LogIn();
    const auto alone = HeroAttackAndLife();
    const PetPtr fox = Give({{Fox, 1, 3}})[0];
    for (const bool isPlaced : {true, false}) {
        OpenBag();
        // The reply is held back by 0.3 seconds, so that the bag is closed before it comes. The
        // window can then no longer be the one that brings the hero up to date.
        Server.Disturb({.What = Server::Fault::Slow, .Request = "wearPet", .Seconds = 0.3});
        if (isPlaced) Pets().TakeOnPet(*fox, 0);
        else Pets().TakeOffPet(*fox);
        Close("Panel_Pet");
        // Placing waits until the slots are no longer empty, taking off until they are.
        Player->Until("the answer", [&] { return Pets().GetCurPets().empty() != isPlaced; });
        EXPECT_EQ(HeroAttackAndLife() != alone, isPlaced);
    }
}

TEST_F(PetRoadTest, AsksBeforeARarePetIsUsedAndOutlivesARefusal) {
    LogIn();
    const PetList foxes = Give({{Fox, 3, 0}});
    OpenBag();
    Player->Tap("Panel_Pet/Btn_Advance");
    // Foxes of quality 0 need three for a merging; with two picked the button must not do
    // anything.
    for (const char* cell : {"0", "1"}) Player->Tap(Picks + cell);
    Player->Tap("Panel_PetAdvance/Btn_QuickAdvance"); // one is missing
    Player->Tap(Picks + "2");
    Player->Tap("Panel_PetAdvance/Btn_QuickAdvance");
    Player->UntilShown("Panel_PopWindow/Btn_NO");
    Player->Advance(0.5f);
    Player->Tap("Panel_PopWindow/Btn_NO");
    Player->UntilGone("Panel_PopWindow");

    // The window still shows this fox as picked and free, so the request goes out and is refused.
    Place(foxes[2], 0); // behind the window's back
    ExpectError("compoundPet");
    Player->Tap("Panel_PetAdvance/Btn_QuickAdvance");
    PressOk();
    Player->Advance(1);
    Picture("refused");
    // A refusal uses up no pet.
    EXPECT_EQ(Pets().AllPetList.size(), 3u);

    Pets().TakeOffPet(*foxes[2]);
    Player->Until("the empty slot", [] { return Pets().GetCurPets().empty(); });
    // Nothing is picked again: the choice has outlived the refusal, and the same three now merge
    // into the one picked first.
    Player->Tap("Panel_PetAdvance/Btn_QuickAdvance");
    PressOk();
    Close("Panel_PetAdvResult");
    EXPECT_EQ(Pets().AllPetList, PetList{foxes[0]});
}

TEST_F(PetRoadTest, TheTutorialPlacesTheFirstPetOrEndsAtTheEmptyBag) {
    constexpr int tutorial = 4;
    for (const bool hasPet : {true, false}) {
        LogIn(hasPet ? "with" : "without");
        GuideServices::Instance().Stop();
        // The guides before this one count as done, so that the fourth is the next to play.
        PlayerDataServices::Instance().CoustomData.CompleteGuide = {1, 2, 3, 6};
        OpenChapter(*Player, 4);
        if (hasPet) Give({{Cat, 1, 0}});
        // The bag starts out narrowed to one element, as a player may have left it.
        PetServices::ChangeSort(PetSortType::Ice);
        GuideServices::Instance().ArePlayed = true;
        // At most 200 steps of half a second: a guide that is stuck ends in the assertion below,
        // with a description of the screen, and not in an endless test.
        for (int step = 0; step < 200 && !GuideServices::IsGuideComplete(tutorial); ++step) {
            Player->Advance(0.5f);
            if (Player->Find("Panel_Guide/Arrow")) {
                Picture("guide" + std::to_string(hasPet) + std::to_string(step), 0);
                Player->Tap("Panel_Guide/Arrow");
            } else if (Player->Find("Panel_FunctionOpen")) {
                Player->TapAt({375, 1200});
            }
        }
        ASSERT_TRUE(GuideServices::IsGuideComplete(tutorial)) << Player->Describe();
        // Keeps the next guide from starting while the result of this one is checked.
        GuideServices::Instance().ArePlayed = false;
        Player->Until("the end", [] { return !GuideServices::Instance().CurrentGuide(); });
        EXPECT_EQ(Pets().GetCurPets().size(), hasPet ? 1u : 0u);
        if (hasPet) { // who leaves the game between the two meets the second when he comes back
            GameController::BackToLogin();
            LogIn("with");
            Close("Panel_CarnivalPop"); // pop-ups come first
        } else {
            Close("Panel_Pet");
        }
        GuideServices::Instance().ArePlayed = true;
        Player->UntilShown("Panel_Guide/Arrow"); // the next one follows by itself, and leads to the battles
        Player->Advance(0.5f);
        Player->Tap("Panel_Guide/Arrow");
        Player->UntilShown("Panel_Map");
        GuideServices::Instance().ArePlayed = false;
        GameController::BackToLogin();
    }
}

TEST_F(PetRoadTest, ChoosesThreePetsForAPlayerMadeLevel) {
    LogIn();
    const PetList pets = Give({{Cat, 1, 4}, {Fox, 1, 3}, {Penguin, 1, 2}, {Squirrel, 1, 1}, {Cat, 1, 0}});
    UIServices::Instance().OpenWindow(UiEnum::Panel_SelectBattlePet, UiLayer::Highest, UiPackageEnum::Activity);
    // The first three taps fill the three places, the fourth finds none free, and the last takes
    // the cat out again. Fox and penguin remain.
    for (const char* cell : {"0", "1", "2", "3", "0"})
        Player->Tap(std::string("Panel_SelectBattlePet/List_Pet/") + cell);
    EXPECT_EQ(Player->Find("Panel_SelectBattlePet/List_Pet").As<UiList>()->NumItems(), 4) << "only the better cat";
    Picture("choice");
    Player->Tap("Panel_SelectBattlePet/List_PetSolt/0");
    Picture("foreign");
    // A pet looked at from here cannot be placed in the player's own slots.
    EXPECT_FALSE(Player->Find("Panel_PetData/Btn_TakeOn")->IsOnScreen());
    Close("Panel_PetData");
    Player->Tap("Panel_SelectBattlePet/Btn_Start");
    Player->UntilGone("Panel_SelectBattlePet");
    EXPECT_EQ(CreationServer::Instance().GetCurEquipedPets(), (PetList{pets[1], pets[2]}));
    // The choice is for this level only and leaves the player's own slots empty.
    EXPECT_TRUE(Pets().GetCurPets().empty());
}

TEST_F(PetRoadTest, ShowsAFullBagInEveryWindowOnShortAndTallScreens) {
    for (const auto& [height, language] : {std::pair(1624, Language::English), {1334, Language::Portuguese}}) {
        const std::string tag = std::to_string(height) + "-";
        EndGame();
        StartGame(750, height);
        LanguageHelper::SetSystemLanguage(language);
        // Each height has an account of its own, so the second round also begins with an empty
        // bag.
        LogIn(tag);
        const PetList pets = Give({{Dragonling, 1, 8}, {Otter, 1, 5}, {Fox, 1, 6}, {Cat, 3, 0}, {Penguin, 2, 2},
                                   {Squirrel, 1, 1}, {FireFruit, 30, -1}, {IceFruit, 9, -1}, {FireShard, 2, -1},
                                   {AnyStone, 1, -1}, {Coins, 9000, -1}});
        Place(pets[0], 0);
        Place(pets[1], 1);
        OpenBag();
        EXPECT_EQ(GridCells(), 19);
        Picture(tag + "bag");
        Player->Tap("Panel_Pet/Btn_Help");
        Player->Tap("Panel_PetTips/Tips");
        Player->Tap("Panel_PetTips/Tips");
        Picture(tag + "help");
        Player->Tap("Panel_Pet/Btn_Sort");
        Player->UntilGone("Panel_PetTips");
        Picture(tag + "sort");
        Player->Tap("List_Choices/3");
        EXPECT_EQ(GridCells(), 14) << "only those of ice";
        Player->Tap("Panel_Pet/Btn_Sort");
        // The full list must be back, because the next tap counts on its first cell.
        Player->Tap("List_Choices/0");

        // This is the fox, pets[2]: the dragonling is better but sits in a slot and does not come
        // first.
        Player->Tap(Grid + "/0");
        Player->Tap("Panel_PetData/Btn_FastUpLevel");
        Player->Until("the levels", [&] { return pets[2]->Level() > 1; });
        Picture(tag + "detail", 1);
        Player->Tap("Panel_PetData/Btn_Reset");
        Player->Tap("Panel_PetReduction/List_PageTitle/1");
        Picture(tag + "reduction");
        // Closed without confirming, so the levels just gained stay.
        Close("Panel_PetReduction");
        Player->Tap("Panel_PetData/Btn_TakeOn");
        Picture(tag + "slots");
        // A tap beside the choice of slots closes it and places nothing.
        Player->TapAt({375, 1200});
        Player->Tap("Panel_Pet/List_PetModel/1");
        Player->Tap("Panel_PetData/List_Skills/2");
        Picture(tag + "skill");
        Close("Panel_PetData");

        Player->Tap("Panel_Pet/Btn_Advance");
        Picture(tag + "merge");
        Player->Tap("Panel_PetAdvance/Com_Help");
        Player->Tap("Panel_PetAdvRule/List_PageTitle/1");
        Picture(tag + "rules");
        Close("Panel_PetAdvRule");
        Player->Tap(Picks + "0");
        Player->Tap(Picks + "1"); // the first of two shards
        Picture(tag + "picked");
        // The second shard completes the price: the dragonling rises from 8 to 9 and no shard is
        // left.
        Player->Tap(Picks + "1");
        Player->Tap("Panel_PetAdvance/Btn_QuickAdvance");
        Player->UntilShown("Panel_PetAdvResult");
        // The first picture catches the animation on its way, the second its end, so both must be
        // readable.
        Picture(tag + "merging", 0.2f);
        Picture(tag + "merged", 1.5f);
        EXPECT_EQ(pets[0]->Quality(), 9);
        EXPECT_EQ(Count(FireShard), 0);
        Close("Panel_PetAdvResult");
        // With nothing picked the same button merges all that can be merged, and the results come
        // in a different window.
        Player->Tap("Panel_PetAdvance/Btn_QuickAdvance");
        Player->UntilShown("Panel_PetsAdvResult");
        Picture(tag + "melting", 0.3f);
        Picture(tag + "all", 2);
        Close("Panel_PetsAdvResult");
        // Nine pets were given, as the cats count three times and the penguins twice; six are
        // left.
        EXPECT_EQ(Pets().AllPetList.size(), pets.size() - 3);
    }
}

} // namespace Morvell
