// What a player does with his gear, by real taps.

#include "engine/ui/UiController.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiScroll.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroEquipServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/EquipRules.h"
#include "game/net/NetworkServices.h"
#include "game/pets/PetServices.h"
#include "game/screens/hints/HintServices.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/Btn_AdvEquip.h"
#include "tests/equipment/GearFixture.h"

namespace Morvell {
namespace {

// Drives the gear windows as a player would and compares what they show with what the services
// hold. Most tests start with LogInWithGear and OpenTab; the comparison of Belongings before and
// after a login shows whether the server kept the result.
class GearRoadTest : public GearTest {
protected:
    /// A player who has the gear tab and may upgrade, and has seen them open.
    void LogInWithGear(const std::string& account = "") {
        LogIn(account);
        UIServices::Instance().CloseAllWindow();
        OpenChapter(*Player, 3);
        PlayerCoustomData& own = Morvell::Player().CoustomData;
        RaiseOffers(*Player);
        // Marked as seen and saved, so that the next login has fewer announcements to put in the
        // way of the taps.
        own.OpenFuns = {1, 2, 3, 4, 5, 6};
        own.SaveToServer();
        // SaveToServer isn't waited for, but this gift is. That puts an answered request between
        // the save and the new login.
        Give({{Gold, 1, -1}});
        LogInAgain();
    }
    void LogInAgain() {
        GameController::BackToLogin();
        LogIn();
        UIServices::Instance().ClearWaitUI();
        Player->Advance(1);
        while (Player->Find("Panel_FunctionOpen")) Player->TapAt({375, 1200}), Player->Advance(3);
    }
    void OpenTab() {
        Player->Tap("Panel_Main/List_Bottom/1", 10);
        Player->UntilShown("Panel_Equip");
        Player->Advance(0.5f);
    }
    // Waits for the window to go, so that the next tap can't land on it.
    void TapAndLeave(const std::string& window, const std::string& button) {
        Player->Tap(window + "/" + button, 10);
        Player->UntilGone(window);
    }
    // Reads the number at the start of a label and throws if there is none.
    int Shown(const std::string& path) const { return std::stoi(Player->Text(path)); }
    /// What the server must remember.
    static std::string Belongings() {
        // Pieces are written in the order of the game's list, so a changed order counts as a
        // difference.
        std::string text = fmt::format("{} {} {} suit {}:", Have(Gold), Have(Gem), Have(StaffPlan),
                                       Gear().EquipSuitInfo.configId);
        for (const EquipPtr& piece : Gear().AllEquips)
            text += fmt::format(" [{} {} q{} l{} {}]", piece->Identify(), piece->Config->Id, piece->QualityIndex(),
                                piece->Level(), Gear().IsEquipped(*piece));
        return text;
    }
};

TEST_F(GearRoadTest, AStaffIsWornUpgradedMergedResetAndKept) {
    LogInWithGear();
    Give({{EmberStaff, 3, 3}, {Gold, 5000, -1}, {StaffPlan, 7, -1}});
    // Kept from before the upgrades, to see later that the reset gives back everything they cost.
    const int gold = Have(Gold), plans = Have(StaffPlan), gems = Have(Gem);
    OpenTab();
    Picture("gear-bare");
    const int bare = Shown("Panel_Equip/Btn_ATK");
    Player->Tap("Panel_Equip/List_Equipment/0");
    Player->UntilShown("Panel_EquipData");
    const int promised = Shown("Panel_EquipData/Text_PropertityValue");
    // The same button puts on a piece from the bag and takes off a worn one.
    TapAndLeave("Panel_EquipData", "Btn_Unload");
    const EquipPtr staff = Gear().HaveEquipped(EquipPart::Weapon);
    ASSERT_TRUE(staff);
    // The power adds 2 percent in whole numbers, rounded down: 100 bare and 50 promised make 150 *
    // 102 / 100 = 153.
    EXPECT_EQ(Shown("Panel_Equip/Btn_ATK"), (bare + promised) * 102 / 100); // its first power
    EXPECT_EQ(HeroEquipServices::Instance().GetUIHeroModel().HeroEquipDatas.at(EquipPart::Weapon), EmberStaff);
    Strip("gear-worn", 3, 0.3f);

    // Two taps while the server thinks buy one level.
    Player->Tap("Panel_Equip/List_CurEquip/0");
    Player->UntilShown("Panel_EquipData/Btn_UpLevel");
    // The slow answer keeps the first request on its way while the second click comes. Both clicks
    // go straight to the button, with no frame in between.
    Server.Disturb({.What = Server::Fault::Slow, .Request = "gradeEquip", .Seconds = 0.3});
    const Ref<UiObject> button = Player->Find("Panel_EquipData/Btn_UpLevel");
    for (int tap = 0; tap < 2; ++tap) button->Click();
    Player->Until("the level", [&] { return staff->Level() > 1; });
    Player->Advance(0.4f);
    Picture("gear-upgraded");
    // Time for the answer to a second request, if one had been sent; the level would then be 3.
    Player->Advance(1);
    EXPECT_EQ(staff->Level(), 2);
    Player->Tap("Panel_EquipData/Btn_FastUpLevel");
    Player->Until("all levels", [&] { return staff->Level() > 2; });
    EXPECT_EQ(staff->Level(), 5);
    EXPECT_EQ(Have(StaffPlan), 0);
    Player->Tap("Panel_EquipData/Btn_UpLevel"); // nothing is sent that the server would refuse
    Player->Advance(1.5f);
    Picture("gear-too-little");
    TapAndLeave("Panel_EquipData", "Btn_Close");

    // The worn staff stands first, and its materials come next.
    Player->Tap("Panel_Equip/Btn_Advance");
    Player->Tap("Panel_EquipAdvance/List_Equipment/0");
    Player->Tap("Panel_EquipAdvance/Btn_QuickAdvance"); // too early
    Picture("gear-target");
    Player->Tap("Panel_EquipAdvance/List_Equipment/1");
    Player->Tap("Panel_EquipAdvance/List_Equipment/2"); // no room
    Picture("gear-materials");
    // Read before the merge, to be compared with the value the staff really has afterwards.
    const int foreseen = Shown("Panel_EquipAdvance/Com_PropertityUp/Text_Next");
    Player->Tap("Panel_EquipAdvance/Btn_QuickAdvance");
    Player->UntilShown("Panel_EquipAdvResult");
    // The button is not there at first, so the window can't be closed before its animation has
    // run.
    EXPECT_FALSE(Player->Find("Panel_EquipAdvResult/Btn_Close"));
    Strip("gear-merged", 6, 0.25f);
    TapAndLeave("Panel_EquipAdvResult", "Btn_Close");
    TapAndLeave("Panel_EquipAdvance", "Btn_Close");
    EXPECT_EQ(staff->QualityIndex(), 4);
    EXPECT_EQ(staff->PropertityValue.Value, foreseen);
    // Of the three staffs one was used up as material.
    EXPECT_EQ(Gear().EquipIdGroups[EmberStaff].size(), 2u);

    const int attack = Shown("Panel_Equip/Btn_ATK");
    StartBattle();
    EXPECT_EQ(static_cast<int>(MyHero().CurATK()), attack);
    EXPECT_EQ(MyHero().HeroEquipData->HeroEquipDatas.at(EquipPart::Weapon), EmberStaff);
    LeaveBattle();
    OpenTab();
    EXPECT_EQ(Shown("Panel_Equip/Btn_ATK"), attack);
    Picture("gear-after-battle");

    Player->Tap("Panel_Equip/List_CurEquip/0");
    Player->Tap("Panel_EquipData/Btn_Resolve");
    Player->Advance(0.5f);
    TapAndLeave("Panel_EquipReduction", "Btn_OK");
    // Back at level 1 with all the gold and plans from before the upgrades. The quality gained by
    // the merge stays until the next step lowers it.
    EXPECT_EQ(std::tuple(staff->Level(), Have(Gold), Have(StaffPlan)), std::tuple(1, gold, plans));
    Player->Tap("Panel_EquipData/Btn_Resolve");
    Player->Advance(0.5f);
    Picture("gear-no-reset");
    Player->Tap("Panel_EquipReduction/List_PageTitle/1");
    Picture("gear-lower");
    TapAndLeave("Panel_EquipReduction", "Btn_OK");
    // Going down from quality 4 to 3 costs 50 gems.
    EXPECT_EQ(std::tuple(staff->QualityIndex(), Have(Gem)), std::tuple(3, gems - 50));
    EXPECT_EQ(Gear().AllEquips.back()->QualityIndex(), 3) << "the material comes back";
    EXPECT_EQ(Shown("Panel_Equip/Btn_ATK"), (bare + promised) * 102 / 100);

    const std::string before = Belongings();
    // The server is stopped as well, so what comes back can only be what it has stored, not what
    // it still had in memory.
    EndGame();
    Server.Stop();
    StartServer();
    StartGame();
    LogIn();
    EXPECT_EQ(Belongings(), before);

    // The lists live in services that outlast a login, so the first player's pieces must not be
    // left for the second.
    GameController::BackToLogin();
    LogIn("somebody else");
    EXPECT_TRUE(Gear().AllEquips.empty());
    EXPECT_TRUE(Gear().GetMyEquipeds().empty());
}

TEST_F(GearRoadTest, NoLevelIsAskedForWhileAllLevelsAreOnTheirWay) {
    LogInAdvanced(*Player);
    const EquipPtr staff = Gear().HaveEquipped(EquipPart::Weapon);
    const int level = staff->Level();
    UIServices::Instance().OpenEquipData(staff);
    Player->Advance(0.5f);
    // Both clicks happen before a frame passes, so the request for all levels is still unanswered
    // when the single level is asked for.
    Player->Find("Panel_EquipData/Btn_FastUpLevel")->Click();
    Player->Find("Panel_EquipData/Btn_UpLevel")->Click();
    EXPECT_FALSE(NetworkServices::Instance().ContainsSigle("gradeEquip"));
    // Shows that the first click did its work, and lets its answer arrive before the test ends.
    Player->Until("the levels", [&] { return staff->Level() > level; });
}

TEST_F(GearRoadTest, AllIsNotMergedWhileOneMergeIsOnItsWay) {
    LogInWithGear();
    Give({{ForestStaff, 8, 0}});
    OpenTab();
    Player->Tap("Panel_Equip/Btn_Advance");
    // The first cell becomes the target and the next two its materials.
    for (const char* cell : {"0", "1", "2"}) Player->Tap(std::string("Panel_EquipAdvance/List_Equipment/") + cell);
    Server.Disturb({.What = Server::Fault::Slow, .Request = "compoundEquip", .Seconds = 0.4});
    Player->Find("Panel_EquipAdvance/Btn_QuickAdvance")->Click();
    // Takes the target off again while the merge is on its way. With nothing chosen the next click
    // on Btn_QuickAdvance means "merge all", which has to wait for the answer.
    Player->Find("Panel_EquipAdvance/Btn_SelectEquip")->Click();
    Player->Find("Panel_EquipAdvance/Btn_QuickAdvance")->Click();
    EXPECT_FALSE(NetworkServices::Instance().ContainsSigle("oneKeyCompoundEquip"));
    TapAndLeave("Panel_EquipAdvResult", "Btn_Close");
}

// Ten staffs are there and one is worn. The other nine merge three to one: 9 of quality 0 make 3
// of quality 1, and these make 1 of quality 2. The two rings of quality 2 need one more material,
// and there the stone steps in.
TEST_F(GearRoadTest, MergingAllKeepsLevelsSparesTheWornAndUsesStonesLast) {
    constexpr int mergeHint = 1017;
    LogInWithGear();
    Give({{ForestStaff, 9, 0}, {PlainRing, 2, 2}, {Stone, 1, -1}, {StaffPlan, 9, -1}}); // he has won a tenth
    // A copy, since the group itself changes with the merges while the test still needs the old
    // places.
    const EquipServices::Pieces staffs = Gear().EquipIdGroups[ForestStaff];
    Wear(staffs[0]);
    const int gold = Have(Gold);
    // Staff 5 gets to level 3 and staff 7 to level 2. Staff 5 has the highest level among those
    // not worn, so it is the one that must remain.
    for (const int index : {5, 5, 7}) Await([&](auto done) { Gear().UpGrade(staffs[index], done); });
    OpenTab();
    EXPECT_TRUE(HintServices::Instance().GetHintStatus(mergeHint));
    Player->Tap("Panel_Equip/Btn_Advance");
    Picture("gear-merge-all");
    Player->Tap("Panel_EquipAdvance/Btn_QuickAdvance");
    Player->UntilShown("Panel_EquipsAdvResult");
    Strip("gear-merged-all", 6, 0.3f);
    TapAndLeave("Panel_EquipsAdvResult", "Btn_Close");

    EXPECT_EQ(Gear().EquipIdGroups[ForestStaff], EquipServices::Pieces({staffs[0], staffs[5]}));
    EXPECT_EQ(std::tuple(staffs[5]->QualityIndex(), staffs[5]->Level()), std::tuple(2, 3));
    // The gold spent on staff 7 comes back when it is used up. Missing is what staff 5 has cost,
    // which is just what its own reset would return.
    EXPECT_EQ(Have(Gold), gold - EquipServices::GetRetrogressData(*staffs[5]).front().Num);
    ASSERT_EQ(Gear().EquipIdGroups[PlainRing].size(), 1u);
    EXPECT_EQ(Have(Stone), 0);
    EXPECT_FALSE(Gear().CheckEquipCanQueckAdvance());
    const std::string before = Belongings();
    LogInAgain();
    EXPECT_EQ(Belongings(), before);
}

TEST_F(GearRoadTest, StonesAreOneTileAKindAndOnlySeenWhereTheyFit) {
    LogInWithGear();
    Give({{ForestStaff, 1, 2}, {Stone, 200, -1}, {DivineStone, 30, -1}});
    OpenTab();
    Player->Tap("Panel_Equip/Btn_Advance");
    const Ref<UiList> list = Player->Find("Panel_EquipAdvance/List_Equipment").As<UiList>();
    const int pieces = static_cast<int>(Gear().AllEquips.size());
    // Without a target there are no stones in the list, although the player has 230.
    EXPECT_EQ(list->NumItems(), pieces);
    const auto& first = UiKitHelper::GetUiListChild<Btn_AdvEquip>(list->ItemAt(0));
    ASSERT_EQ(first.Equip->QualityIndex(), 2);
    Player->Tap("Panel_EquipAdvance/List_Equipment/0");
    // One more tile for 200 stones, as all units of a kind share it.
    EXPECT_EQ(list->NumItems(), pieces + 1) << "the divine stones don't fit";
    Picture("gear-merge-stones");
    for (int unit = 0; unit < 2; ++unit) Player->Tap("Panel_EquipAdvance/List_Equipment/1");
    // Two units went in, one comes out and the next tap puts it back, so the merge uses two: 200 -
    // 2 = 198.
    Player->Tap("Panel_EquipAdvance/Btn_NeedEquip1"); // takes one of them back
    Player->Tap("Panel_EquipAdvance/List_Equipment/1");
    Player->Tap("Panel_EquipAdvance/Btn_QuickAdvance");
    Player->UntilShown("Panel_EquipAdvResult");
    EXPECT_EQ(Have(Stone), 198);
}

TEST_F(GearRoadTest, ADivineMaterialIsAskedAboutAndARefusalLeavesTheTruth) {
    LogInWithGear();
    Give({{DawnStaff, 2, 5}});
    OpenTab();
    Player->Tap("Panel_Equip/Btn_Advance");
    Player->Tap("Panel_EquipAdvance/List_Equipment/0");
    Player->Tap("Panel_EquipAdvance/List_Equipment/1");
    Player->Tap("Panel_EquipAdvance/Btn_QuickAdvance");
    Player->UntilShown("Panel_PopWindow");
    Player->Advance(0.5f);
    // Saying no must leave both staffs, and leaves the window open with its choice for the second
    // half of the test.
    TapAndLeave("Panel_PopWindow", "Btn_NO");
    EXPECT_EQ(Gear().EquipIdGroups[DawnStaff].size(), 2u);

    // It is worn behind the window's back.
    Wear(Gear().EquipIdGroups[DawnStaff].back());
    const std::string before = Belongings();
    // Has to be announced before the tap that causes the error.
    ExpectError("a worn piece is no material");
    Player->Tap("Panel_EquipAdvance/Btn_QuickAdvance");
    PressOk();
    Player->Advance(2);
    Picture("gear-refused");
    EXPECT_EQ(Belongings(), before);
    EXPECT_FALSE(Player->Find("Panel_EquipAdvResult"));
}

TEST_F(GearRoadTest, TheBagKeepsItsPlaceAndItsOrder) {
    LogInWithGear();
    Give({{PlainRing, 41, 1}, {ForestStaff, 1, 0}, {Stone, 4, -1}});
    OpenTab();
    const Ref<UiList> bag = Player->Find("Panel_Equip/List_Equipment").As<UiList>();
    // 43 + 2 = 45 places are taken by pieces and gaps, so the materials are the entry with index
    // 45, which is scrolled to below.
    EXPECT_EQ(bag->NumItems(), 46) << "43 pieces, two gaps and the materials";
    Player->Tap("Panel_Equip/List_Equipment/38");
    const float scrolled = bag->Scroll()->PosY();
    ASSERT_GT(scrolled, 0);
    Player->Tap("Panel_EquipData/Btn_UpLevel");
    // The level has been paid for once the ring's own material is gone. The list is filled anew by
    // then, and must not jump back to the top.
    Player->Until("the level", [] { return Have(StaffPlan + 1) == 0; });
    TapAndLeave("Panel_EquipData", "Btn_Close");
    EXPECT_EQ(bag->Scroll()->PosY(), scrolled);
    bag->ScrollToView(45);
    bag->Scroll()->SetPercent({0, 1});
    Player->Advance(2);
    Picture("gear-bag-end");

    // Each tap goes on to another order; the second one sorts by part.
    for (int tap = 0; tap < 2; ++tap) Player->Tap("Panel_Equip/Btn_Sort");
    Player->Tap("Panel_Equip/List_Equipment/1");
    TapAndLeave("Panel_EquipData", "Btn_Unload");
    EXPECT_EQ(Gear().GetMyEquipId(EquipPart::Weapon), ForestStaff) << "by part, then by id";
    Player->Tap("Panel_Equip/List_CurEquip/0");
    TapAndLeave("Panel_EquipData", "Btn_Unload");
    EXPECT_TRUE(Gear().GetMyEquipeds().empty());
}

TEST_F(GearRoadTest, FromAnEmptyBagToASuitAndABreakDown) {
    LogInWithGear();
    OpenTab();
    for (int part = 0; part < EquipRules::PartCount; ++part) { // each uses up a new player's one material
        const EquipPtr piece = part == 0 ? Gear().AllEquips.front() : GivePiece(DawnStaff + part, 5);
        Give({{Gold, 1000, -1}});
        Await([&](auto done) { Gear().UpGrade(piece, done); });
        Wear(piece);
    }
    Player->Advance(1);
    Picture("gear-empty");
    // All pieces are worn and all materials used up, so not even the entry for materials is left.
    EXPECT_EQ(Player->Find("Panel_Equip/List_Equipment").As<UiList>()->NumItems(), 0);
    Player->Tap("Panel_Equip/Btn_EquipAdv");
    Player->Advance(1);
    Picture("gear-suit");
    const Ref<UiComponent> fifth = Player->Find("Panel_EquipSuit/List_Des/4").As<UiComponent>();
    // Index 4 is the fifth step of the suit, and page 1 marks it as reached.
    EXPECT_EQ(fifth->GetController("Select")->SelectedIndex(), 1);
    TapAndLeave("Panel_EquipSuit", "Btn_Close");

    const EquipPtr staff = Gear().HaveEquipped(EquipPart::Weapon);
    const int attack = Shown("Panel_Equip/Btn_ATK");
    Player->Tap("Panel_Equip/List_CurEquip/0");
    // Opened on top of the staff's own window, which has to close too once the staff is broken
    // down.
    UIServices::Instance().OpenWindow(UiEnum::Panel_EquipBreakDown, UiLayer::Middle, UiPackageEnum::Main, false,
                                      WindowAnimationType::None, {staff});
    TapAndLeave("Panel_EquipBreakDown", "Btn_BreakDown");
    Player->UntilGone("Panel_EquipData");
    EXPECT_EQ(staff->Level(), 1);
    EXPECT_EQ(Have(StaffPlan), 1);
    EXPECT_LT(Shown("Panel_Equip/Btn_ATK"), attack);

    Player->Tap("Panel_Equip/List_CurEquip/0");
    Player->Tap("Panel_EquipData/Btn_UpLevel");
    Player->UntilShown("Text_Toast");
    Player->Advance(0.7f);
    Picture("gear-toasts");
    // Toasts are children of the root and are told apart by the component they were made from.
    std::vector<Ref<UiObject>> toasts;
    for (int index = 0; index < UiRoot::Instance().NumChildren(); ++index)
        if (const auto child = UiRoot::Instance().GetChildAt(index); child->ResourceUrl().ends_with("Com_TextTip"))
            toasts.push_back(child);
    ASSERT_EQ(toasts.size(), 2u);
    // The first must end where the second begins or above it: at Y 600 with a height of 60, the
    // second starts at 660 or lower.
    EXPECT_LE(toasts[0]->Y() + toasts[0]->Height(), toasts[1]->Y()) << "the gain does not cover the level";
}

TEST_F(GearRoadTest, ARewardTellsAboutItselfAboveItsWindow) {
    constexpr int cat = 50001, warSoul = 70001;
    LogInWithGear();
    // The window can be opened in two ways, and the details must come up above it in both.
    for (const bool isNow : {true, false}) {
        UIServices::Instance().OpenGetAward({{DawnStaff, 1, 5}, {cat, 1, 2}, {warSoul, 1, -1}}, isNow);
        Player->UntilShown("Panel_Receive");
        Player->Advance(2);
        // The cells have the order of the rewards above: piece, pet, soul. The counter moves on
        // together with the names of their windows.
        for (int cell = 0; const std::string detail : {"Panel_EquipData", "Panel_PetData", "Panel_WarSoulData"}) {
            Player->Tap(fmt::format("Panel_Receive/List_Award/{}", cell++));
            Player->UntilShown(detail);
            Player->Advance(0.5f);
            Picture("reward-" + detail);
            TapAndLeave(detail, "Btn_Close");
        }
        Player->TapAt({375, 1200});
        Player->UntilGone("Panel_Receive");
    }
}

TEST_F(GearRoadTest, APieceAndAPetThatDropInABattleAreKept) {
    LogInWithGear();
    StartBattle();
    DropService& drops = DropService::Instance();
    // Both drops are made by hand, so the test doesn't depend on luck.
    drops.GetDrop(DropType::Pet, {2, 2, 0}), drops.GetDrop(DropType::Equipment, {-2, 2, 0});
    Shoot(0);
    UntilAim();
    Battle().GameStatus = GameStatus::Success;
    LevelService::Instance().ChapterVictory();
    // Counted before GameOver, when the drops are not yet among the player's belongings. After the
    // new login there must be exactly one pet more, while the pieces may have grown by more than
    // one.
    const std::size_t pets = PetServices::Instance().AllPetList.size(), pieces = Gear().AllEquips.size();
    Battle().ChangeState(FlowType::GameOver);
    Player->UntilShown("Panel_Settle/Btn_Close");
    Player->Advance(2);
    Picture("dropped");
    LogInAgain();
    EXPECT_EQ(PetServices::Instance().AllPetList.size(), pets + 1);
    EXPECT_GT(Gear().AllEquips.size(), pieces);
}

TEST_F(GearRoadTest, TutorialsLeadToAWornAndAnUpgradedPiece) {
    constexpr int wearGuide = 1, upgradeGuide = 2, chapterGuide = 6;
    LogIn();
    // The guides listed here count as done, so they don't come between the two that the test
    // follows.
    Morvell::Player().CoustomData.CompleteGuide = {3, 4, chapterGuide};
    Morvell::Player().CoustomData.SaveToServer();
    Give({{PlainRing, 40, 1}});
    LogInAgain();
    // Switched on after the login, so that no guide covers the windows that LogInAgain has to tap
    // away.
    GuideServices::Instance().ArePlayed = true;
    const auto follow = [&](int guide) {
        // Each step taps the arrow if there is one, clears away what else may cover the screen and
        // waits a little. The limit of 200 turns a guide that is stuck into a failure that
        // describes the screen.
        for (int step = 0; step < 200 && !GuideServices::IsGuideComplete(guide); ++step) {
            if (Player->Find("Panel_Guide/Arrow")) {
                Picture(fmt::format("gear-guide-{}-{:03}", guide, step));
                TapAndLeave("Panel_Guide", "Arrow");
            } else if (Player->Find("Panel_FunctionOpen") || Player->Find("Panel_Receive")) {
                Player->TapAt({375, 1200});
            }
            for (const std::string popUp : {"Panel_CarnivalPop", "Panel_PopGift"})
                if (Player->Find(popUp)) TapAndLeave(popUp, "Btn_Close");
            Player->Advance(0.4f);
        }
        // Leaves the lambda and not the test, so the checks after a failed guide still run.
        ASSERT_TRUE(GuideServices::IsGuideComplete(guide)) << Player->Describe();
    };
    OpenChapter(*Player, 2);
    follow(wearGuide);
    EXPECT_EQ(Gear().GetMyEquipId(EquipPart::Weapon), ForestStaff) << "although better rings fill the bag";
    // Opened after the first guide is done, as the second upgrades the staff that the first has
    // put on.
    OpenChapter(*Player, 3);
    follow(upgradeGuide);
    EXPECT_EQ(Gear().HaveEquipped(EquipPart::Weapon)->Level(), 2);
}

} // namespace
} // namespace Morvell
