// The book of monsters, and the layout editor that places what it holds.

#include "engine/ui/UiRoot.h"
#include "game/activities/chart/MonsterChartServices.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/rows/MonsterRows.h"
#include "game/creation/layouteditor/UILevelEditorController.h"
#include "game/creation/layouteditor/UI_Com_MapCell2x2.h"
#include "game/ui/UIServices.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

using LayoutEditor::SaveData;

class MonsterBookTest : public GameTest {
protected:
    static constexpr int Slime = 100, Broodmother = 114;
    static const LocalMonsterChartData& Record(int id) { return *Morvell::Player().GetMonsterChartData(id); }

    void SetUp() override { LogInAdvanced(*Player); }
    void OpenEditor() {
        UILevelEditorController::Open();
        Player->UntilShown("Panel_LevelEditor");
        Player->Advance(0.5f);
    }
    void CloseEditor() {
        Player->Tap("Panel_LevelEditor/Btn_Home");
        Player->UntilGone("Panel_LevelEditor");
    }
    Vec2 Middle(const std::string& path) {
        const Ref<UiObject> object = Player->Find("Panel_LevelEditor/" + path);
        return object->LocalToGlobal(object->Size() / 2.f);
    }
    Vec2 Square(int x, int y) { return Middle(fmt::format("Map/{}/List_Cell/{}", 40 - y / 2, x / 2)); }
    void Carry(int listed, Vec2 to) {
        Input::PushTouch(TouchPhase::Begin, Middle(fmt::format("List_Monster/{}", listed)));
        Player->Advance(0.7f);
        for (const TouchPhase phase : {TouchPhase::Move, TouchPhase::Move, TouchPhase::End}) {
            Input::PushTouch(phase, to);
            Player->Advance(0.05f);
        }
    }
    std::string Energy() { return Player->Text("Panel_LevelEditor/Txt_Energy"); }
    bool IsSaved() { return Player->Text("Panel_LevelEditor/Btn_Save") == "Saved"; }
};

TEST_F(MonsterBookTest, OpensFromTheTownAndSpendsFragments) {
    Player->Drag({250, 900}, {600, 900});
    Player->Advance(1);
    SettledPicture("town");
    Player->Tap("Panel_Home/Buildings/10/Area");
    Player->Tap("Panel_MonsterChart/ListMenus/1");
    Player->Tap("Panel_MonsterChart/ListContent/1");
    EXPECT_FALSE(Player->Find("Panel_MonsterPreview")) << "he has not beaten it";
    SettledPicture("book");
    Player->Tap("Panel_MonsterChart/ListContent/0");
    Player->Tap("Panel_MonsterPreview/Btn_Break");
    Player->Tap("Panel_MonsterPreview/Btn_Break"); // too few for the next one
    Player->Tap("Panel_MonsterPreview/Btn_UpGrade");
    SettledPicture("page");
    EXPECT_EQ(Record(Slime).Star, 2);
    EXPECT_EQ(Record(Slime).Level, 2);
    EXPECT_EQ(Record(Slime).DebrisNumber, 60 - 30 - 7);
    EXPECT_EQ(MonsterChartServices::GetPropertity(Slime)->ATK().CurrentVal(), 1 + 1 + 5);

    MonsterChartServices& book = MonsterChartServices::Instance();
    EXPECT_EQ(book.GetMonsterChartSkill(Slime).size(), 1u);
    Morvell::Player().AddMonsterChartNumber(Slime, 100'000);
    while (book.RaiseStar(Slime) || book.RaiseLevel(Slime)) {}
    EXPECT_EQ(Record(Slime).Star, 4);
    EXPECT_EQ(Record(Slime).Level, 20);
}

TEST_F(MonsterBookTest, TheEditorPlacesSavesAndReadsAgain) {
    Morvell::Player().allMonsterChartData.Value().clear();
    for (const int id : {Slime, Broodmother}) Morvell::Player().AddMonsterChartNumber(id, 1);
    OpenEditor();
    EXPECT_EQ(Energy(), "0/200");
    Carry(1, Square(3, 5) + Vec2(20, 20));
    Player->Tap("Panel_LevelEditor/Com_Tools/Btn_OK");
    Carry(0, Square(3, 5));
    Player->Tap("Panel_LevelEditor/Com_Tools/Btn_OK");
    EXPECT_EQ(Energy(), "10/200") << "the square is taken";
    SettledPicture("editor-refused");
    const float scale = UiRoot::Instance().ScreenScale();
    Player->Drag(Square(3, 5) / scale, Square(11, 1) / scale);
    Player->Tap("Panel_LevelEditor/Com_Tools/Btn_OK");
    EXPECT_FALSE(IsSaved());
    Player->Tap("Panel_LevelEditor/Btn_Save");
    EXPECT_EQ(ReadFile(SaveData::File()), R"({"Datas":[{"storey":1,"xy":{"x":11,"y":1},"chartId":100},)"
                                          R"({"storey":2,"xy":{"x":4,"y":4},"chartId":114}]})");
    CloseEditor();
    EXPECT_TRUE(MonsterServices::Instance().CurMonsters.empty());

    OpenEditor();
    EXPECT_EQ(Energy(), "20/200");
    SettledPicture("editor");
    Player->TapAt(Square(11, 1) / scale);
    Player->Tap("Panel_LevelEditor/Com_Tools/Btn_OK");
    EXPECT_TRUE(IsSaved()) << "it has not moved";
    Player->TapAt(Square(11, 1) / scale);
    Player->Tap("Panel_LevelEditor/Com_Tools/Btn_Del");
    EXPECT_EQ(Energy(), "10/200");
    Player->Tap("Panel_LevelEditor/Btn_Recyle");
    EXPECT_EQ(Energy(), "0/200");
    Player->Tap("Panel_LevelEditor/Btn_AutoLayout");
    EXPECT_EQ(Energy(), "20/200");

    ApplicationSettings::Set("LayoutFile", (SaveData::File() / "below-a-file").string());
    ExpectError("could not make the folder");
    ExpectError("the layout cannot be written");
    Player->Tap("Panel_LevelEditor/Btn_Save");
    EXPECT_FALSE(IsSaved());
}

TEST_F(MonsterBookTest, TheEditorShowsEveryMonsterAndLeavesThemFitForABattle) {
    SaveData all;
    for (const MonsterChartConfig* row : ConfigService::GetAll<MonsterChartConfig>()) {
        Morvell::Player().AddMonsterChartNumber(row->Id, 1);
        const int place = static_cast<int>(all.Datas.size()), size = LayoutEditor::ChartData(Record(row->Id)).Size();
        all.Datas.push_back({0, {place % 3 * 4 + size, place / 3 * 4 + size}, row->Id});
    }
    ASSERT_TRUE(all.Write());
    OpenEditor();
    EXPECT_EQ(Energy(), fmt::format("{}/200", 10 * all.Datas.size()));
    ExpectError("能量不足");
    Carry(0, Square(3, 3));
    Player->Tap("Panel_LevelEditor/Btn_Recyle");

    const Vec2 listed = Middle("List_Monster/0"); // held and let go, without a move
    Input::PushTouch(TouchPhase::Begin, listed);
    Player->Advance(0.7f);
    Input::PushTouch(TouchPhase::End, listed);
    Player->Tap("Panel_LevelEditor/Com_Tools/Btn_Del");
    Carry(0, Square(3, 3));
    CloseEditor(); // in the middle of an edit
    const auto& monsters = MonsterServices::Instance().CurMonsters;
    EXPECT_TRUE(monsters.empty());

    Player->Tap("Panel_Main/List_Bottom/3");
    Player->Tap("Panel_Map/Btn_0");
    Player->Advance(1);
    Player->Tap("Panel_Chapter/ListBtn/1");
    Player->Until("the first monsters", [&] { return !monsters.empty(); });
    Player->Advance(3);
    SettledPicture("battle-after-editor");
}

TEST_F(MonsterBookTest, ABlockTellsOfTheSquareUnderTheFinger) {
    OpenEditor();
    const auto block = LayoutEditor::UI_Com_MapCell2x2::CreateInstance();
    Player->Find("Panel_LevelEditor").As<UiComponent>()->AddChild(block);
    std::string heard;
    block->onOver = [&](UiTouch& touch) { heard += fmt::format("+{}", block->GetChildIndex(touch.Sender)); };
    block->onOut = [&](UiTouch& touch) { heard += fmt::format("-{}", block->GetChildIndex(touch.Sender)); };
    const float scale = UiRoot::Instance().ScreenScale();
    Player->Drag(block->LocalToGlobal({50, 150}) / scale, block->LocalToGlobal({150, 150}) / scale);
    EXPECT_TRUE(heard.starts_with("+3-3+4")) << heard;
    block->Dispose();
}

TEST_F(MonsterBookTest, TheBoardKeepsItsRulesAndLeavesOutBadPlaces) {
    using enum LayoutEditor::PlacementRule;
    const std::vector monsters{LayoutEditor::ChartData(Record(Slime)), LayoutEditor::ChartData(Record(Broodmother))};
    LayoutEditor::Board board;
    board.Load({{{1, {2, 2}, Broodmother},
                 {1, {3, 1}, Slime},  // below it
                 {1, {6, 2}, Slime},  // between squares
                 {1, {1, 81}, Slime}, // above the board
                 {1, {9, 1}, 999},
                 {1, {11, 1}, Slime}}},
               monsters);
    EXPECT_EQ(board.Energy(), 20);
    EXPECT_FALSE(board.CheckRule(Side, *board.GetCell({5, 1, 1})));
    EXPECT_TRUE(board.CheckRule(Side, *board.GetCell({7, 1, 1})));
    EXPECT_TRUE(board.CheckRule(Line, *board.GetCell({5, 1, 1})));
    board.GetCell({7, 1, 1})->SetChartData(&monsters[0]);
    EXPECT_FALSE(board.CheckRule(Line, *board.GetCell({5, 1, 1})));
    EXPECT_TRUE(board.FindCandidates(3).empty());
}

} // namespace Morvell
