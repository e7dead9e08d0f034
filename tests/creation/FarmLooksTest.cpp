// The farm, the book of monsters and the layout editor at their emptiest and fullest, in Portuguese and Korean.

#include "game/activities/chart/MonsterChartServices.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/MonsterRows.h"
#include "game/creation/farm/FarmService.h"
#include "game/creation/layouteditor/UILevelEditorController.h"
#include "tests/Readable.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

class FarmLooksTest : public GameTest, public testing::WithParamInterface<Language> {
protected:
    void SetUp() override {
        EndGame();
        StartGame(750, 1334);
        LanguageHelper::SetSystemLanguage(GetParam());
    }
    void Look(const std::string& window) {
        Player->UntilShown(window);
        Player->Advance(0.5f);
        EXPECT_EQ(Unreadable(*Player->Find(window).As<UiComponent>()), "") << window;
        const std::string name = fmt::format("looks{}-{:02}.png", static_cast<int>(GetParam()), ++_pictures);
        if (Draws) Player->SavePicture(Path(std::getenv("PICTURES")) / name);
    }
    void LookAndClose(const std::string& window) {
        Look(window);
        Player->Tap(window + "/Btn_Close");
        Player->UntilGone(window);
    }
    static void Open(UiEnum window, UiPackageEnum package) {
        UIServices::Instance().OpenWindow(window, UiLayer::Low, package);
    }

private:
    int _pictures = 0;
};

TEST_P(FarmLooksTest, FromLockedPlotsToTheHighestLevels) {
    const std::string plots = "Panel_Farmland/List_Farmland/";
    LogIn();
    Open(UiEnum::Panel_Farmland, UiPackageEnum::Main);
    Player->UntilShown(plots + "2/Text_UnlockTip");
    EXPECT_FALSE(Player->Find(plots + "0/Btn_Unlock"));
    Player->Tap("Panel_Farmland/Btn_Water");
    EXPECT_FALSE(Player->Find("Panel_Water")) << "nothing grows";
    LookAndClose("Panel_Farmland");

    const std::int64_t now = Time::UtcSeconds();
    const auto planted = [now](int plot, int crop, int left) {
        return FarmInfo{.fieldId = plot, .plantId = crop, .level = 7, .plantCount = 25, .endTime = now + left};
    };
    FarmService::Instance().InitFarmData({planted(1, 2076, 0), planted(2, 2077, 0), planted(3, 2078, 0),
                                          planted(4, 2079, 0), planted(5, 2079, 43200), planted(6, 0, 0)});
    Open(UiEnum::Panel_Farmland, UiPackageEnum::Main);
    Look("Panel_Farmland");
    Player->Tap(plots + "5/Btn_Plant");
    LookAndClose("Panel_SelectCrop");
    Player->Tap(plots + "4/Btn_Get");
    LookAndClose("Panel_StopPlant");
    Player->Tap("Panel_Farmland/Btn_Water");
    LookAndClose("Panel_Water");
    UIServices::Instance().OpenWindow(UiEnum::Panel_UnlockFarm, UiLayer::Middle, UiPackageEnum::Main, false,
                                      WindowAnimationType::None, {6, std::function<void()>()});
    LookAndClose("Panel_UnlockFarm");
    Player->Tap("Panel_Farmland/Btn_Close");

    MonsterChartServices& book = MonsterChartServices::Instance();
    for (const MonsterChartConfig* boss : book.GetMonsterChart(MonsterCharType::Boss)) {
        Morvell::Player().AddMonsterChartNumber(boss->Id, 3000);
        while (book.RaiseStar(boss->Id) || book.RaiseLevel(boss->Id)) {}
    }
    Open(UiEnum::Panel_MonsterChart, UiPackageEnum::MonsterChart);
    Player->Tap("Panel_MonsterChart/ListContent/0");
    Player->UntilShown("Panel_MonsterPreview");
    EXPECT_FALSE(Player->Find("Panel_MonsterPreview/Btn_Break") || Player->Find("Panel_MonsterPreview/Btn_UpGrade"));
    LookAndClose("Panel_MonsterPreview");
    Look("Panel_MonsterChart");
    Player->Tap("Panel_MonsterChart/ListMenus/1");
    LookAndClose("Panel_MonsterChart");

    UILevelEditorController::Open();
    Player->Tap("Panel_LevelEditor/Btn_AutoLayout", 20);
    Look("Panel_LevelEditor");
}

INSTANTIATE_TEST_SUITE_P(Languages, FarmLooksTest, testing::Values(Language::Portuguese, Language::Korean));

} // namespace Morvell
