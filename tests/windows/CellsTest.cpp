/*
 * Checks what item cells, equipment slots and award lists show once they are given data. Look
 * turns the visible parts of a cell into one line of text, so that a whole cell can be compared at
 * once and a part left over from earlier data shows up as an extra word. Time passes only where a
 * test calls Advance, which lets the award list be caught halfway through its entrance.
 */
#include "DialogFixture.h"
#include "game/equipment/Equip.h"
#include "game/ui/cells/Btn_AdvEquip.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/List_Awards.h"

namespace Morvell {

class CellsTest : public DialogTest {
protected:
    /// What a cell shows: icon, frame, ornament, sign of the part, number behind the quality, count.
    static std::string Look(const Com_GameItemBase& cell) {
        const auto name = [](const Ref<UiLoader>& loader) {
            // Without a slash rfind gives npos, and npos + 1 is 0, so the whole address is kept.
            // An empty one stays empty, which is why the unknown thing's look begins with a space.
            return loader->Url().substr(loader->Url().rfind('/') + 1);
        };
        std::string look = name(cell.Icon) + " " + name(cell.LoaderBG);
        if (!cell.GradeBG->Url().empty()) look += " " + name(cell.GradeBG);
        if (cell.Com_Grade.Have()) look += " [" + name(cell.Com_Grade.Loader_Part) + "]";
        if (cell.Com_QualityAdd.Have()) look += " +" + cell.Com_QualityAdd.Text_Title->Text();
        if (cell.HaveNum->SelectedIndex() == 1) look += " " + cell.TextContent->Text();
        return look;
    }
};

TEST_F(CellsTest, ACellShowsEveryKindOfThingAndNothingOfTheOneBefore) {
    ExpectError("ID:999999");
    Btn_ItemContainer cell(Show(Btn_ItemContainer::URL));
    const struct {
        ItemData Thing;
        const char* Look;
    } cases[] = {
        {{1000, 12500, -1}, "gold lan x12.5K"},
        {{5002, 0, 7}, "ring-apprentice jin jinxq [jiezhi] +2"},
        {{70001, 1, -1}, "soul-bramble zi zixq x1"}, // the "+2" is gone
        {{50003, 0, 4}, "pet-dragonling zi zixq [pet02] +1"},
        {{74001, 0, -1}, "mage-royal jin jinxq"},
        {{2031, 3, -1}, "shard-ice zi zixq [pet03] x3"},
        {{2000, 1, -1}, "plan-staff lv [fazhang] x1"},
        {{2103, 1, -1}, "chest-royal hong xuancai x1"},
        {{2102, 1, -1}, "chest-gold jin x1"},
        {{2301, 10, -1}, "soul-bramble-shard zi zixq [suipianbiaozhi] x10"},
        {{999999, 1, -1}, " tongyongkuang x1"}, // the tables do not know it
    };
    // The same cell takes all the rows in turn. Rows with a count of 0 show no count, and 12500 is
    // shortened to x12.5K.
    for (const auto& [thing, look] : cases) {
        cell.SetData(thing);
        EXPECT_EQ(Look(cell), look) << thing.Id;
    }
}

TEST_F(CellsTest, ASlotKnowsWhatTheHeroWearsAndShowsTheNextQuality) {
    auto record = std::make_shared<EquipSaveData>(77, 5001, 3, 4);
    const auto worn = std::make_shared<Equip>(record);
    // The number 77 ties the record to the weapon that the hero wears, and it is set before the
    // slot gets its data.
    PlayerDataServices::Instance().Equipment(EquipPart::Weapon, 77);
    Btn_AdvEquip slot(Show(Btn_AdvEquip::URL));

    slot.SetData(worn);
    EXPECT_EQ(slot.IsEquipped->SelectedIndex(), 1);
    EXPECT_EQ(slot.Text_Level->Text(), "LV.3");

    slot.SetNextQualityEquip(worn);
    EXPECT_EQ(slot.IsEquipped->SelectedIndex(), 0); // it is a picture of what may be
    // One above the record's 4. Only the slot's own value rises; the record, which the worn piece
    // shares, must stay as it is.
    EXPECT_EQ(slot.Quality, 5);
    EXPECT_EQ(record->EquipQuality, 4);
}

TEST_F(CellsTest, AListThatGetsShorterWhileItComesInSetsTheTouchesFree) {
    const Ref<UiList> list = UiRoot::Instance().Create<UiList>("List_Awards");
    list->SetItemUrl(Btn_ItemContainer::URL);
    list->SetSize({600, 400});
    int shown = 0;
    List_Awards awards(list, Vec2(0), [&] { ++shown; });
    awards.SetData(std::vector<ItemData>(10, {1000, 1, -1}));
    Advance(0.35f);
    EXPECT_TRUE(Windows().IsWindowOpen(UiEnum::Panel_HideMask));
    EXPECT_EQ(list->GetChildAt(9)->Alpha(), 0);

    // Cuts the list while its last cell is still invisible. The entrance must still come to its
    // end, close the mask and report exactly once.
    list->SetNumItems(2);
    Advance(1);
    EXPECT_FALSE(Windows().IsWindowOpen(UiEnum::Panel_HideMask));
    EXPECT_EQ(shown, 1);

    awards.SetData(std::vector<ItemData>{}); // nothing to wait for
    // Reported at once, without any Advance.
    EXPECT_EQ(shown, 2);
    awards.SetData(std::vector<ItemData>(3, {1000, 1, -1}));
    Advance(1);
    EXPECT_EQ(shown, 3);
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(list->GetChildAt(i)->Alpha(), 1);
        EXPECT_EQ(list->GetChildAt(i)->Scale(), Vec2(1));
    }
}

TEST_F(CellsTest, ACellCanBeGivenThePieceThatItShows) {
    Btn_ItemContainer cell(Show(Btn_ItemContainer::URL));
    cell.SetData(std::make_shared<Equip>(std::make_shared<EquipSaveData>(77, 5001, 3, 4)));
    const std::string look = Look(cell);
    // The argument is the cell's own member, so a SetData that cleared the member before reading
    // it would lose the piece.
    cell.SetData(cell.Equip);
    EXPECT_TRUE(cell.Equip);
    EXPECT_EQ(Look(cell), look);
}

} // namespace Morvell
