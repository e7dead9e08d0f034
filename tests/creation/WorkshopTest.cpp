// The workshop by touch: building, testing and publishing a level, and playing those of others.

#include "engine/ui/UiList.h"
#include "engine/ui/UiRoot.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/ObstacleService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/HomeRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/creation/levels/CreationServer.h"
#include "game/net/requests/CreationRequests.h"
#include "game/net/requests/FightRequests.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"
#include "tests/modes/SideBattleFixture.h"

#include <fstream>

namespace Morvell {

// Drives the real program through touches on named parts of the screen, and checks both what is
// shown and what CreationServer holds. The helpers build on one another: Place is a Drop that gets
// confirmed, and WinTheTest plays the battle that StartWithPets begins. They don't check where the
// player is, so calling one while another panel is open makes its tap fail or go astray.
class WorkshopTest : public SideBattleTest {
protected:
    // The values are the positions of the pages in List_Page, since Drop puts the number into the
    // path. Reordering them would take pieces from the wrong page.
    enum Tab { Monsters, Bosses, Things };

    static CreationServer& Levels() { return CreationServer::Instance(); }
    // The board as text, in the order in which the pieces were confirmed, joined by "|". Each
    // piece is written as kind-x,y-id-level: "0-1,15-100-2" is a monster with id 100 and level 2
    // at {1, 15}. Bosses have kind 0 as well, things have kind 2. A piece that still waits for its
    // confirmation is not in it.
    static std::string Cells() { return Levels().CurEditorInfo.ToData(); }
    // Worked out anew at each call, so it stays right after the screen has changed its size.
    static Vec2 At(GridPoint point) { return UiKitHelper::ToScreenPos(MapServices::Instance().GetPos(point)); }
    // Reaches parts of the workshop's own panel. Dialogs such as Panel_ReadLevel stand beside it
    // and need their full path through Player.
    void Tap(const std::string& part) { Player->Tap("Panel_Create_Challenge/" + part); }

    // Can be called again after EndGame and StartGame, which is how the tests come back as the
    // same or as another account. The language is set before the login, so the panels opened
    // afterwards already use it.
    void EnterWorkshop(Language language = Language::English) {
        LanguageHelper::SetSystemLanguage(language);
        LogInAdvanced(*Player);
        UIServices::Instance().CloseAllWindow(); // what pops up at a login
        UIMainController::ShowMainPanel(true, MainMenuType::Acticity);
        Player->Tap(Entry(ActivityType::Create) + "/Btn_Start");
        Player->UntilShown("Panel_Create_Challenge");
    }
    // Doesn't wait for the dialog to go, because some names are refused and leave it open. A
    // following call to Name then finds the same dialog and types over it.
    void Name(const std::string& name) {
        Player->UntilShown("Panel_CreateLevel");
        Player->Type("Panel_CreateLevel/Text_Find", name);
        Player->Tap("Panel_CreateLevel/Btn_Confirm");
    }
    /// Takes a piece from the palette and lets it go over a point; a boss a little below and left of it.
    void Drop(Tab tab, int entry, GridPoint point) {
        // The page has to be turned first, as the entries of List_Monster are counted within the
        // open page.
        Tap("List_Page/" + std::to_string(tab));
        Tap("List_Monster/" + std::to_string(entry));
        // A new piece appears in the middle of the board, so the drag starts there. It ends five
        // pixels beside the point, so the right cell comes out only if the piece snaps to the
        // grid.
        Player->Drag(UiKitHelper::ToScreenPos(Vec3(0)), At(point) + Vec2(-5, 5));
    }
    // If the cell is taken, the confirmation is refused and the piece goes on waiting. The caller
    // then has to get rid of it with Btn_NO.
    void Place(Tab tab, int entry, GridPoint point) {
        Drop(tab, entry, point);
        Tap("Com_Board/Btn_OK");
    }
    // Returns only when the dialog is gone, so that the next tap reaches what lay beneath it.
    void Agree() {
        Player->Advance(0.5f);
        Player->Tap("Panel_DialogTips/Btn_OK");
        Player->UntilGone("Panel_DialogTips");
    }
    // Stops at the first aim and hands the player back, so the caller can count the monsters, take
    // a picture or strengthen the hero before the battle goes on.
    AutoPlayer StartWithPets() {
        Player->Tap("Panel_SelectBattlePet/List_Pet/0");
        Player->Tap("Panel_SelectBattlePet/Btn_Start");
        return UntilFirstAim();
    }
    // Saves first, because Btn_Challenge asks with a dialog while something is unsaved, and
    // nothing here would answer it. The level must be one that the automatic player wins, or the
    // release button never appears.
    void WinTheTest() {
        Tap("Btn_Save");
        Tap("Btn_Challenge");
        StartWithPets().PlayToTheEnd();
        Player->UntilShown("Panel_EditorSelfWin/Btn_Release");
        Player->Advance(0.5f);
    }
    /// Whether a toast on screen has this in its text.
    static bool IsToasted(const std::string& part) {
        // Toasts lie directly under the root among the other windows, so they are told apart by
        // the resource they were made from.
        for (int index = 0; index < UiRoot::Instance().NumChildren(); ++index)
            if (const auto child = UiRoot::Instance().GetChildAt(index); child->ResourceUrl().ends_with("Com_TextTip"))
                if (child.As<UiComponent>()->GetText("Text_Toast")->Text().find(part) != std::string::npos) return true;
        return false;
    }
    // Looks the text up in the language that is set at the moment, so a check by number holds in
    // any language.
    static bool IsToasted(int textId) { return IsToasted(LanguageHelper::GetLanguage(textId)); }
};

TEST_F(WorkshopTest, ALevelIsBuiltWonAndPublishedAndAnotherAccountPlaysIt) {
    EnterWorkshop();
    SettledPicture("browse");
    Tap("Btn_Editor");
    Player->UntilShown("Panel_CreateLevel");
    EXPECT_TRUE(Player->Find("Panel_CreateLevel/Text_Find").As<UiInput>()->HasFocus());
    // A name of blanks must be refused. Had it closed the dialog, the next Name would wait in vain
    // for Panel_CreateLevel.
    Name("   ");
    SettledPicture("name");
    Name("Two guards");
    Place(Monsters, 0, {1, 15});
    Place(Bosses, 0, {6, 10});
    Place(Things, 0, {11, 5});
    // Left unconfirmed for the picture, which so shows a waiting piece with its buttons. It is
    // confirmed right after, and therefore comes last in the text.
    Drop(Monsters, 0, {9, 7});
    SettledPicture("editor");
    Tap("Com_Board/Btn_OK");
    Tap("Btn_SetLevel");
    // A new piece has level 1 and Btn_Sub must not go below that. If it went to 0, Btn_Add would
    // end at 1 and not at the 2 that the text below has.
    Tap("Btn_Sub");
    Tap("Btn_Add");
    SettledPicture("levels");
    Tap("Btn_SaveLevel");
    // The level belongs to the kind of monster and not to the single piece: both monsters with id
    // 100 have 2, while the boss with id 114 keeps 1.
    const std::string text = "0-1,15-100-2|0-6,10-114-1|2-11,5-0-0|0-9,7-100-2";
    ASSERT_EQ(Cells(), text);

    Tap("Btn_Challenge");
    AutoPlayer author = StartWithPets();
    // Of the four pieces, the three of kind 0 become monsters, the boss among them, and the one of
    // kind 2 becomes an obstacle.
    EXPECT_EQ(MonsterServices::Instance().CurMonsters.size(), 3u);
    EXPECT_EQ(ObstacleService::Instance().CurObstacleLst.size(), 1u);
    SettledPicture("battle");
    author.PlayToTheEnd();
    Player->UntilShown("Panel_EditorSelfWin/Btn_Release");
    SettledPicture("won");
    // Read before the release, which costs 100 gems.
    const int gems = Owned(GoodsId::Gem);
    Player->Tap("Panel_EditorSelfWin/Btn_Release");
    Agree();
    Player->UntilShown("Panel_Create_Challenge/List_Rank");
    EXPECT_EQ(Owned(GoodsId::Gem), gems - 100);
    // Publishing takes the level out of the drafts. With no draft left, Btn_Editor asks for a name
    // again, hence the "Next" below.
    EXPECT_TRUE(Levels().GetEditorInfoLst().empty());
    const std::string number = std::to_string(Levels().selfMissions.at(0).id);
    Tap("Btn_Editor");
    Name("Next");
    Tap("Btn_ReadLevel");
    SettledPicture("published");

    EndGame();
    StartGame(750, 1334);
    // Must come before the login, which takes the account from the device. The server keeps its
    // levels through EndGame, so the new account can find the one just published by its number.
    DeviceId::Keep("another-device");
    EnterWorkshop(Language::Portuguese);
    EXPECT_TRUE(Levels().selfMissions.empty() && Levels().GetEditorInfoLst().empty());
    Tap("List_Rank/3");
    SettledPicture("short-browse");
    Player->Type("Panel_Create_Challenge/Text_Find", number);
    Tap("Btn_Find");
    Player->Until("the level", [&] { return Cells() == text; });
    Tap("Btn_Zan");
    Player->Until("the like", [&] { return Levels().CurLevelInfo.likes == 1; });
    EXPECT_FALSE(Player->Find("Panel_Create_Challenge/Btn_Zan")->IsEnabled());
    Tap("Com_LevelInfo/Btn_Start");
    StartWithPets().PlayToTheEnd();
    Player->UntilShown("Panel_EditorSettle/Btn_Close");
    SettledPicture("settle");
    EXPECT_EQ(Player->Find("Panel_EditorSettle/List_Awards").As<UiList>()->NumItems(), 1);
    Player->Tap("Panel_EditorSettle/Btn_Close");
    Player->UntilShown("Panel_Create_Challenge/List_Rank");
    // Counts the plays that still bring an award. The midnight test uses them up with three ends,
    // so one play leaves 2.
    EXPECT_EQ(Levels().AwardFightNum, 2);
    Tap("Btn_Back");
    Player->UntilShown("Panel_Activity");
    SettledPicture("hall");
    // The level shown in the workshop has monsters of its own, which must not stay behind in the
    // hall.
    EXPECT_TRUE(MonsterServices::Instance().CurMonsters.empty());
}

// Follows two drafts through refused pieces, a reset, a restart and an interrupted battle. The
// texts kept in `text` and `copied` tell at each stage which draft is open and whether it is
// whole.
TEST_F(WorkshopTest, TwoPiecesNeverShareACellAndDraftsOutlastTheProgram) {
    EnterWorkshop();
    Tap("Btn_Editor");
    Name("First");
    Place(Bosses, 0, {4, 12});
    Place(Monsters, 1, {5, 13}); // under the boss: it goes back to the middle
    Tap("Com_Board/Btn_NO");
    Place(Monsters, 1, {9, 3});
    // Touching a confirmed piece picks it up, which takes it out of the cells until it is
    // confirmed again.
    Player->TapAt(At({9, 3}));
    EXPECT_EQ(Cells(), "0-4,12-114-1") << "picked up";
    // Now two pieces wait over the same cell, the monster just picked up and this one.
    Drop(Things, 0, {9, 3});
    Player->TapAt(At({9, 3}) + Vec2(42, -90)); // confirms the upper piece, and then the one that waited there
    Player->TapAt(At({9, 3}) + Vec2(42, -90));
    Tap("Com_Board/Btn_NO");
    // The first tap gave the cell to the thing, so the second could not confirm the monster, and
    // Btn_NO removed it. The boss and the thing are left.
    const std::string text = "0-4,12-114-1|2-9,3-0-0";
    ASSERT_EQ(Cells(), text);
    Tap("Btn_Save");

    // The reset is not saved, so Btn_NewLevel warns before it drops the change. The second time
    // nothing has changed and no dialog comes.
    Tap("Btn_Reset");
    Tap("Btn_NewLevel");
    Agree();
    Player->Tap("Panel_CreateLevel/Btn_Cancel");
    EXPECT_EQ(Cells(), text) << "the saved level is back";
    Tap("Btn_NewLevel");
    Name("Second");
    Tap("Btn_ReadLevel");
    Player->Type("Panel_ReadLevel/Input_LevelID", "5003");
    Player->Tap("Panel_ReadLevel/Btn_Read");
    Player->UntilGone("Panel_ReadLevel");
    // Reading another level copies its cells into the open draft, which keeps its own levelId and
    // does not take over 5003.
    EXPECT_EQ(Levels().CurEditorInfo.levelId, 102);
    Tap("Btn_Save");
    const std::string copied = Cells();

    EndGame();
    StartGame(750, 1334);
    EnterWorkshop(Language::Portuguese);
    Tap("Btn_Editor");
    // The draft worked on last opens at once, without a dialog for the name.
    EXPECT_EQ(Cells(), copied);
    Drop(Bosses, 1, {10, 2});
    SettledPicture("short-editor");
    Tap("Btn_Challenge");
    // Agreeing saves the board as it stands before the battle starts, including the boss that was
    // only dropped.
    Agree();
    StartWithPets();
    Player->Tap("Panel_Battle/Btn_Pause");
    Player->Tap("Panel_Pause/Btn_Home");
    PressOk();
    Player->UntilShown("Panel_ExitCreationBattle");
    SettledPicture("left");
    Player->Tap("Panel_ExitCreationBattle/Btn_OK");
    Tap("Btn_ReadLevel");
    EXPECT_EQ(Cells(), copied + "|0-10,2-117-1") << "also the piece that was never confirmed";
    Player->Tap("Panel_ReadLevel/List_Menu/1");
    SettledPicture("drafts");
    // Deletes the draft that is open, so the editor has to change over to the remaining one.
    Player->Tap("Panel_ReadLevel/List_Item/1/Btn_Delete");
    Agree();
    EXPECT_EQ(Cells(), text) << "the draft that is left";

    // Goes straight to the server, without winning the level first or paying in a dialog.
    ServerHelper::publish(text, "Regretted", {}, {});
    Player->Until("the lists", [] { return Levels().selfMissions.size() == 1; });
    Player->Tap("Panel_ReadLevel/List_Menu/0");
    Player->Tap("Panel_ReadLevel/List_Item/0/Btn_Delete");
    Player->Until("the deletion", [] { return Levels().selfMissions.empty(); });
    // The deleted level must vanish from the list that everyone sees, not just from the author's
    // own.
    EXPECT_NE(Levels().newMissions.at(0).missionName, "Regretted");
}

// Compares Cells(), which leaves out pieces in the hand, with LastEditorInfo, which holds what was
// last saved.
TEST_F(WorkshopTest, SavesWhatStandsOnTheBoardAlsoBeforeItsTick) {
    EnterWorkshop();
    Tap("Btn_Editor");
    Name("Loose");
    Place(Monsters, 0, {1, 13});
    Drop(Monsters, 1, {5, 13});
    Player->TapAt(At({1, 13}));
    EXPECT_EQ(Cells(), "") << "one is picked up, the other was never confirmed";
    Tap("Btn_Save");
    const std::string both = "0-1,13-100-1|0-5,13-101-1";
    EXPECT_EQ(Cells(), both);
    EXPECT_EQ(Levels().LastEditorInfo.Value().ToData(), both);

    Device::SetScreenSize({750, 1334});
    // Lets the board take its new place before At() is asked where the cells are now.
    Player->Advance(0.1f);
    Player->TapAt(At({5, 13}));
    Player->Drag(At({5, 13}), At({1, 13}));
    EXPECT_EQ(Cells(), "0-1,13-100-1") << "the pieces have followed the screen";
    Tap("Btn_Save");
    EXPECT_EQ(Cells(), both) << "from a taken cell it goes back to its own";

    Player->TapAt(At({5, 13}));
    Tap("Btn_Back");
    ASSERT_FALSE(Player->Find("Panel_DialogTips")) << "what was only picked up has not changed";
    Tap("Btn_Editor");
    Player->TapAt(At({5, 13}));
    Player->Drag(At({5, 13}), At({7, 13}));
    Tap("Btn_Back");
    // Agreeing here leaves without saving, so the move to {7, 13} is dropped and the saved text
    // still has the piece at {5, 13}.
    Agree();
    EXPECT_EQ(Levels().LastEditorInfo.Value().ToData(), both);
}

TEST_F(WorkshopTest, ABannedNameAnEleventhDraftAndAFullDiskAreToldAndLoseNothing) {
    constexpr int badName = 302447, tooMany = 302448, saved = 302459, cannotWrite = 147005;
    EnterWorkshop(Language::Korean);
    SettledPicture("ko-browse");
    Tap("Btn_Editor");
    Name("My Bad Word");
    EXPECT_TRUE(IsToasted(badName));
    SettledPicture("ko-name");
    Name("مرلين"); // nobody could read it: the dialog stays
    Name("Draft 1");
    // Drafts 2 to 10 are made, the eleventh is refused. The tenth must stay open and not be
    // replaced by an empty level.
    for (int number = 2; number <= 11; ++number) {
        Tap("Btn_NewLevel");
        Name("Draft " + std::to_string(number));
    }
    EXPECT_TRUE(IsToasted(tooMany));
    EXPECT_EQ(Levels().GetEditorInfoLst().size(), 10u);
    EXPECT_EQ(Levels().CurEditorInfo.name, "Draft 10");

    Place(Monsters, 0, {1, 15});
    // An older toast would otherwise be mistaken for an answer to the saving below.
    Player->Until("the toasts' end", [] { return !IsToasted(""); });
    const Path saves = Folder / "game" / "MorvellDataSave", away = Folder / "away";
    std::filesystem::rename(saves, away);
    // A plain file under the folder's name keeps the folder from being made, whatever rights the
    // test runs with.
    std::ofstream(saves) << "no folder";
    ExpectError("could not make the folder");
    ExpectError("could not be saved");
    Tap("Btn_Save");
    EXPECT_TRUE(IsToasted(cannotWrite) && !IsToasted(saved));
    SettledPicture("ko-disk");
    // The file has to go first, as a folder can't be renamed onto a file.
    std::filesystem::remove(saves);
    std::filesystem::rename(away, saves);
    // The same board is saved without being built again: the failure took nothing from the editor.
    Tap("Btn_Save");
    EXPECT_TRUE(IsToasted(saved));
    Tap("Btn_ReadLevel");
    Player->Tap("Panel_ReadLevel/List_Menu/1");
    SettledPicture("ko-drafts");
}

TEST_F(WorkshopTest, ALevelThatCannotBePublishedStaysADraft) {
    constexpr int gem = static_cast<int>(GoodsId::Gem);
    EnterWorkshop(Language::Chinese);
    Tap("Btn_Editor");
    Name("Lone");
    Place(Monsters, 0, {5, 15});
    const std::string text = Cells();
    SettledPicture("zh-editor");
    WinTheTest();
    Player->TapAt({375, 1500});
    Player->Advance(1);
    ASSERT_TRUE(Player->Find("Panel_EditorSelfWin")) << "or he is left in a battle that is over";

    // Taken before the amount is changed by force below, as the last check counts from here.
    const int gems = Owned(GoodsId::Gem);
    // One gem less than the price: the release must be refused with a toast that names the gems,
    // before any question is asked. With exactly 100 further down it goes ahead.
    PlayerDataServices::Instance().ForceSetItemNum(gem, 99, RefreshUIEffectType::N);
    Player->Tap("Panel_EditorSelfWin/Btn_Release");
    EXPECT_TRUE(IsToasted(LanguageHelper::GetLanguage(ConfigService::Get<ItemConfig>(gem)->Name)));
    EXPECT_FALSE(Player->Find("Panel_DialogTips"));
    SettledPicture("zh-won");

    PlayerDataServices::Instance().ForceSetItemNum(gem, 100, RefreshUIEffectType::N);
    // Changed in the saved copy, because the level is already saved and won, and the release takes
    // the name from there. The refusal must lead back to the editor with the cells untouched.
    Levels().LastEditorInfo.Value().name = std::string(30, 'x'); // too long for the server
    ExpectError("publish: 104");
    Player->Tap("Panel_EditorSelfWin/Btn_Release");
    Agree();
    Player->UntilShown("Panel_Create_Challenge/Btn_Save");
    EXPECT_TRUE(IsToasted("该名字无法使用")) << "in the player's language";
    EXPECT_EQ(Cells(), text);
    SettledPicture("zh-refused");

    // Here the open level is enough, since WinTheTest saves it before the battle. A banned word
    // does not stop the publishing: the server puts stars in its place.
    Levels().CurEditorInfo.name = "Badword hill"; // as if it was named before the word was banned
    WinTheTest();
    Player->Tap("Panel_EditorSelfWin/Btn_Release");
    Agree();
    Player->UntilShown("Panel_Create_Challenge/List_Rank");
    EXPECT_TRUE(Levels().selfMissions.at(0).missionName.starts_with("****"));
    EXPECT_EQ(Owned(GoodsId::Gem), gems - 100);

    // 66.666... percent must be shown rounded to two places. The divisor is a float because 2 / 3
    // in whole numbers would be 0.
    Levels().selfMissions.at(0).passPercent = 2 / 3.f;
    Tap("Btn_Editor");
    Name("Next");
    Tap("Btn_ReadLevel");
    EXPECT_NE(Player->Text("Panel_ReadLevel/List_Item/0/Text_PassRatio").find("66.67"), std::string::npos);
    SettledPicture("zh-published");
    Player->TapAt({375, 1590});
    Player->UntilGone("Panel_ReadLevel");
}

TEST_F(WorkshopTest, MidnightBringsNewLikesAndRewardsToTheOpenWorkshop) {
    EnterWorkshop(Language::Chinese);
    const auto canLike = [&] { return Player->Find("Panel_Create_Challenge/Btn_Zan")->IsEnabled(); };
    int answers = 0;
    // Three ends, won or lost, use up the plays with an award. With the two requests below that
    // makes the five answers waited for.
    for (const bool isWon : {true, false, false})
        ServerHelper::endChallengeEditor(Levels().CurLevelInfo.id, isWon, [&](const auto&) { ++answers; });
    ServerHelper::getRecommend([&] { ++answers; });
    ServerHelper::getEditors([&] { ++answers; });
    Player->Until("the answers", [&] { return answers == 5; });
    Tap("Btn_Back");
    Time::PassPaused(CreationServer::GetServerDataInterval);
    Player->Tap(Entry(ActivityType::Create) + "/Btn_Start");
    Player->UntilShown("Panel_Create_Challenge");
    EXPECT_FALSE(Player->Find("Panel_Create_Challenge/Text_Tip"));
    Tap("Btn_Zan");
    Player->Until("the like", [&] { return !canLike(); });

    Time::PassPaused(TimeHelper::OneDayMax);
    Player->UntilShown("Panel_Create_Challenge/Text_Tip");
    // A day later, with the workshop open all the time, the like given before no longer blocks the
    // button, and the tip about awards is back.
    EXPECT_TRUE(canLike());
    SettledPicture("zh-browse");
    Tap("Com_LevelInfo/Btn_Start");
    StartWithPets().PlayToTheEnd();
    Player->UntilShown("Panel_EditorSettle/Btn_Close");
    EXPECT_FALSE(Player->Find("Panel_EditorSettle/Text_AwardDes"));
    SettledPicture("zh-settle");
}

TEST_F(WorkshopTest, DoesNotCallBackWhoHasGoneElsewhereMeanwhile) {
    EnterHall();
    // Must be set before the tap, so that the answer is still on its way when the player opens
    // another panel.
    Server.Disturb({.What = Server::Fault::Slow, .Request = "getInEditActivity", .Seconds = 1});
    Player->Tap(Entry(ActivityType::Create) + "/Btn_Start");
    Player->Tap("Panel_Main/Btn_Gear");
    Player->Until("the lists", [] { return !Levels().newMissions.empty(); });
    // Time for the late answer to do harm. Without it the check could pass before the workshop had
    // a chance to open.
    Player->Advance(1);
    EXPECT_FALSE(Player->Find("Panel_Create_Challenge"));
    EXPECT_TRUE(Player->Find("Panel_Equip"));
}

TEST_F(WorkshopTest, APlayWhoseEndIsNotHeardLeadsBackToTheWorkshop) {
    EnterWorkshop();
    Tap("Com_LevelInfo/Btn_Start");
    StartWithPets();
    Server.Disturb({.What = Server::Fault::Fail, .Request = "endChallengeEditor"});
    ExpectError("endChallengeEditor");
    // The battle is won, but the server's answer fails. There is no award to show, so the way
    // leads to the workshop without Panel_EditorSettle.
    Battle().EndWith(GameStatus::Success);
    Player->UntilShown("Panel_Create_Challenge/List_Rank");
}

TEST_F(WorkshopTest, ABoardFullOfAllKindsIsFoughtToItsEnd) {
    EnterWorkshop();
    Tap("Btn_Editor");
    Name("All");
    // Pieces are put straight into the open level, as placing this many by touch would be slow.
    // Nothing checks the cells here, so the points have to be chosen without overlaps.
    std::vector<CellInfo>& cells = Levels().CurEditorInfo.infos;
    MapServices::Points small, large{{2, 14}, {6, 14}, {10, 14}};
    for (const GridPoint point : MapServices::GetMonsterPosLst())
        if (point.y < 13) small.push_back(point);
    for (const CreationMonsterConfig* row : ConfigService::GetAll<CreationMonsterConfig>()) {
        MapServices::Points& free = row->IsBoss ? large : small;
        // Once the places of a size are used up, further rows of that size are left out. Taking
        // each point off the list keeps two pieces from sharing it.
        if (free.empty()) continue;
        cells.push_back({CellType::Monster, free.back(), row->Id, 30});
        free.pop_back();
    }
    Tap("Btn_Save");
    Tap("Btn_Challenge");
    AutoPlayer player = StartWithPets();
    EXPECT_GE(MonsterServices::Instance().CurMonsters.size(), 33u);
    player.PlayToTheEnd();
    Player->UntilShown("Panel_EditorSelfWin");
    SettledPicture("all");
    Player->Tap("Panel_EditorSelfWin/Btn_EditorAgain");
    Player->UntilShown("Panel_Create_Challenge/Btn_Save");
}

TEST_F(WorkshopTest, TheMagesLevelsAreFoughtToTheirEndAndWonByAStrongHero) {
    constexpr int strongFor = 3;
    EnterWorkshop();
    for (int place = 0; place < std::ssize(Levels().newMissions); ++place) {
        Tap("List_Rank/" + std::to_string(place));
        SettledPicture("mage-" + std::to_string(place));
        Tap("Com_LevelInfo/Btn_Start");
        AutoPlayer player = StartWithPets();
        // Done after the start, when the hero stands in the battle. Only the first three levels
        // must be won; the others just have to reach an end, whichever it is.
        if (place < strongFor) MultiplyHero(100, 100);
        const GameStatus result = player.PlayToTheEnd();
        EXPECT_TRUE(place >= strongFor || result == GameStatus::Success) << Levels().CurLevelInfo.missionName;
        Player->UntilShown("Panel_EditorSettle/Btn_Close");
        Player->Tap("Panel_EditorSettle/Btn_Close");
    }
}

} // namespace Morvell
