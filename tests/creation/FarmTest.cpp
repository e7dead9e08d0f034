// The farm, played by taps.

#include "game/app/root/AdvancedAccount.h"
#include "game/creation/farm/FarmService.h"
#include "game/screens/hints/HintConditions.h"
#include "game/ui/UIServices.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

/// The advanced player has turnips on plot 1, for four hours, and plot 2 is empty.
class FarmTest : public GameTest {
protected:
    static constexpr int Hour = 3600, Turnip = 2076, Pepper = 2077, Gem = 1001, FarmHint = 136;
    static int Have(int id) { return Morvell::Player().GetItemNum(id); }
    static FarmService& Farm() { return FarmService::Instance(); }
    static FarmData& Plot(int id) { return *Farm().TryGetFarmData(id); }
    static std::string Widget(int id) { return "Panel_Farmland/List_Farmland/" + std::to_string(id - 1); }

    void SetUp() override { LogInAdvanced(*Player); }
    void OpenFarm() {
        UIServices::Instance().OpenWindow(UiEnum::Panel_Farmland, UiLayer::Low, UiPackageEnum::Main);
        Player->UntilShown("Panel_Farmland");
    }
    void Confirm(const std::string& window) {
        Player->Tap(window + "/Btn_OK");
        Player->UntilGone(window);
    }
};

TEST_F(FarmTest, BuysAPlotPlantsWatersAndReapsWhileHeWatches) {
    const int gems = Have(Gem), peppers = Have(Pepper), turnips = Have(Turnip);
    OpenFarm();
    EXPECT_FALSE(Plot(4).Visible) << "one plot at a time is for sale";
    Player->Tap(Widget(3) + "/Btn_Unlock");
    Confirm("Panel_UnlockFarm");
    EXPECT_EQ(Have(Gem), gems - 50);

    Player->Tap(Widget(3) + "/Btn_Plant");
    Player->Tap("Panel_SelectCrop/List_Crops/1");
    UIServices::HideTip();
    Player->Tap("Panel_SelectCrop/List_SelectTime/0");
    Confirm("Panel_SelectCrop");
    EXPECT_EQ(Plot(3).FarmInfo.plantId, Pepper);
    EXPECT_FALSE(Player->Find("Panel_Farmland/Btn_GetAll"));

    Player->Tap("Panel_Farmland/Btn_Water");
    Player->Tap("Panel_Water/Btn_Expedite");
    Player->UntilShown("Panel_Farmland/Btn_GetAll");
    EXPECT_EQ(Have(Gem), gems - 50 - 20);
    EXPECT_EQ(Farm().WaterCostCount(), 40);
    EXPECT_TRUE(Plot(4).Visible);
    SettledPicture("farm");
    Player->Tap(Widget(3) + "/Btn_Get");
    CloseReward();
    EXPECT_EQ(Have(Pepper), peppers + 3);
    EXPECT_EQ(Plot(3).FarmInfo.exp, 20);

    Player->Tap(Widget(4) + "/Btn_Unlock"); // all plots come anew, and the first one's countdown goes on
    Confirm("Panel_UnlockFarm");
    Player->UntilGone("Panel_Farmland/Btn_GetAll");
    MoveClockTo(Plot(1).FarmInfo.endTime - 2);
    Player->Until("the last second", [&] { return Player->Text(Widget(1) + "/Text_Time") == "00:00:01"; });
    EXPECT_EQ(Plot(1).State, FarmState::Growing);
    Player->Until("the ripening", [] { return Plot(1).State == FarmState::Ripe; });
    EXPECT_EQ(TimeHelper::ClientNowSeconds(), Plot(1).FarmInfo.endTime);
    Player->Tap("Panel_Farmland/Btn_GetAll");
    CloseReward();
    EXPECT_EQ(Have(Turnip), turnips + 6);
    EXPECT_EQ(Plot(1).State, FarmState::Empty);
}

TEST_F(FarmTest, RipensWhileHeIsAwayAndOutlastsAFight) {
    Player->Drag({600, 900}, {250, 900});
    Player->Advance(1);
    SettledPicture("town-farm");
    Player->Tap("Panel_Home/Buildings/8/Area");
    Morvell::Player().FarmCropSelectIndex.SetValue(3); // from a better plot
    Player->Tap(Widget(2) + "/Btn_Plant");
    Confirm("Panel_SelectCrop");
    EXPECT_EQ(Plot(2).FarmInfo.plantId, Pepper);
    EXPECT_FALSE(HintConditions::Check(FarmHint));
    Player->Tap(Widget(2) + "/Btn_Get");
    Confirm("Panel_StopPlant");
    EXPECT_EQ(Plot(2).State, FarmState::Empty);
    Player->Tap("Panel_Farmland/Btn_Close");
    Player->UntilGone("Panel_Farmland");
    EXPECT_TRUE(Farm().OnUpdate.IsEmpty());

    OpenChapter(*Player, Morvell::Player().UnlockMaxChapterIndex + 1);
    EXPECT_EQ(Plot(1).State, FarmState::Growing);
    EndGame();
    StartTime += 4 * Hour;
    StartGame();
    LogInAdvanced(*Player);
    EXPECT_EQ(Plot(1).State, FarmState::Ripe);
    EXPECT_TRUE(HintConditions::Check(FarmHint));
}

TEST_F(FarmTest, WhatRipensWhileHeIsAskedIsNeitherWateredNorStopped) {
    OpenFarm();
    Player->Tap("Panel_Farmland/Btn_Water");
    MoveClockTo(Plot(1).FarmInfo.endTime + 1);
    Player->Advance(1);
    const int gems = Have(Gem);
    Player->Tap("Panel_Water/Btn_Expedite");
    Player->UntilGone("Panel_Water");
    EXPECT_EQ(Have(Gem), gems);

    Player->Tap(Widget(2) + "/Btn_Plant");
    Confirm("Panel_SelectCrop");
    Player->Tap(Widget(2) + "/Btn_Get");
    MoveClockTo(Plot(2).FarmInfo.endTime + 1);
    Player->Advance(1);
    Confirm("Panel_StopPlant");
    EXPECT_EQ(Plot(2).State, FarmState::Ripe);
}

TEST_F(FarmTest, APlotThatHasLearnedGrowsMelonsForEightHours) {
    constexpr int melon = 2078;
    OpenFarm();
    while (Plot(2).FarmInfo.level < 3) {
        Player->Tap(Widget(2) + "/Btn_Plant");
        Player->Tap("Panel_SelectCrop/List_SelectTime/1");
        Confirm("Panel_SelectCrop");
        MoveClockTo(Plot(2).FarmInfo.endTime - 1);
        Player->Until("the ripening", [] { return Plot(2).State == FarmState::Ripe; });
        Player->Tap(Widget(2) + "/Btn_Get");
        CloseReward();
    }
    Player->Tap(Widget(2) + "/Btn_Plant");
    Player->Tap("Panel_SelectCrop/List_Crops/2");
    UIServices::HideTip();
    Player->Tap("Panel_SelectCrop/List_SelectTime/2");
    Confirm("Panel_SelectCrop");
    const FarmInfo& plot = Plot(2).FarmInfo;
    EXPECT_EQ(std::tuple(plot.plantId, plot.plantCount, plot.time), std::tuple(melon, 14, 8 * Hour));
}

TEST_F(FarmTest, TradesTheHarvestForPetFood) {
    constexpr int fireBerry = 2020;
    const int peppers = Have(Pepper), berries = Have(fireBerry);
    UIServices::Instance().OpenWindow(UiEnum::Panel_Recycle, UiLayer::Middle, UiPackageEnum::Main);
    Player->Tap("Panel_Recycle/List_PageTitle/1");
    Player->Tap("Panel_Recycle/List_Shop/4");
    SettledPicture("trade");
    Player->Tap("Panel_RecycleShopPopWindow/Btn_Buy");
    CloseReward();
    SettledPicture("traded");
    EXPECT_EQ(Have(Pepper), peppers - 6);
    EXPECT_EQ(Have(fireBerry), berries + 5);
}

} // namespace Morvell
