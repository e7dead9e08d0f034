// The account over time: what it has, how energy comes back, how days end, and that accounts never mix.

#include "tests/app/AccountFixture.h"

#include "game/app/framework/EventServices.h"

namespace Morvell {
namespace {

constexpr int Gold = 1000, Gem = 1001, Energy = 1002, Exp = 1006;

class Listener : public RefTarget {
public:
    int Heard = 0;
    void OnEvent() { ++Heard; }
};

// The change callback hears real changes only: 500 to 450 and 450 to 400, but not 450 to 450. The
// second callback hears UseItem fail for want of gold.
TEST_F(AccountTest, HoldsTotalsAndTellsListeners) {
    PlayerDataServices& player = Login(7, {{Gold, 500}, {Gem, 20}, {Energy, 30}, {Exp, 0}});
    EXPECT_EQ(player.GetItemNum(GoodsId::Gold), 500);
    EXPECT_EQ(player.GetItemNum(2100), 0);
    EXPECT_TRUE(player.HaveItemNum(Gem, 20));
    // Id 0 is no thing, so not even an amount of zero counts as had.
    EXPECT_FALSE(player.HaveItemNum(0, 0));

    Listener window;
    int refused = 0;
    player.SetItemChangeAction(
        GoodsId::Gold, &window, [&] { window.OnEvent(); }, [&] { ++refused; });
    const ItemNumChange change = player.ForceSetItemNum(Gold, 450, RefreshUIEffectType::Fei);
    EXPECT_EQ(change.Old, 500);
    EXPECT_EQ(change.Change, -50);
    player.ForceSetItemNum(Gold, 450, RefreshUIEffectType::Fei); // nothing changes
    EXPECT_FALSE(player.UseItem(Gold, 451));
    EXPECT_TRUE(player.UseItem(Gold, 50));
    EXPECT_EQ(window.Heard, 2);
    EXPECT_EQ(refused, 1);

    auto& items = ItemServices::Instance();
    EXPECT_TRUE(items.UseRefreshEffect.empty());
    // Gold joins the list when its total rises, here from 400 to 900, and did not when it fell
    // above. Experience rises from 0 to 9 and stays out.
    player.ForceSetItemNum(Gold, 900, RefreshUIEffectType::Fei);
    player.ForceSetItemNum(Exp, 9, RefreshUIEffectType::Fei);
    EXPECT_EQ(items.UseRefreshEffect, std::vector{Gold});
}

TEST_F(AccountTest, ExperienceClimbsLevelsUpToTheLast) {
    Listener window;
    EventServices::AddListener<&Listener::OnEvent>(CustomEventType::UpLevel_Player, &window);
    PlayerDataServices& player = Login(7, {{Exp, 90}});
    // 90 + 60 is 150; level 1 takes 100 and leaves 50 on level 2.
    player.AddItem(Exp, 60);
    EXPECT_EQ(player.PlayerLevel, 2);
    EXPECT_EQ(player.GetItemNum(Exp), 50);
    EXPECT_EQ(window.Heard, 1);
    // 50 + 5000 is 5050. Level 2 takes 200; level 3 needs 300 but has no successor, so the rest is
    // capped at 299, one short of the need.
    player.AddItem(Exp, 5000);
    EXPECT_EQ(player.PlayerLevel, 3); // the last level that the table has
    EXPECT_EQ(player.GetItemNum(Exp), 299);
}

TEST_F(AccountTest, EnergyIsAskedForWhenItIsDue) {
    ExpectError("updateEnergy: 7");
    PlayerDataServices& player = Login(7, {{Energy, 30}});
    auto& energy = EnergyCountServices::Instance();
    EXPECT_EQ(player.MaxEnergy, 30);
    // The due time is 100 seconds past, so full energy alone holds the request back.
    energy.ResetRecoverTime(-1, Start - 100);
    TimeHelper::SetWebTime(Start, 0);
    Pass(5);
    EXPECT_EQ(CountOf("updateEnergy"), 0) << "full";

    // Five seconds have gone, so the next 50 end at Start + 55, and 10 more pass the due time.
    energy.ResetRecoverTime(20, Start + 60);
    Pass(50);
    EXPECT_EQ(CountOf("updateEnergy"), 0) << "not due yet";
    Pass(10);
    EXPECT_EQ(CountOf("updateEnergy"), 1);
    Pass(10);
    EXPECT_EQ(CountOf("updateEnergy"), 1) << "its reply is still to come";
    // A refusal must end the waiting too, or energy would stop recovering.
    LastRequest().Refuse();
    Pass(3);
    EXPECT_EQ(CountOf("updateEnergy"), 2) << "a lost question is asked again";
    // The new due time lies far beyond the seconds that follow, so no third request goes out.
    LastRequest().Answer({{"energy", 21}, {"nextEnergySeconds", Start + 600}});
    Pass(10);
    EXPECT_EQ(player.GetItemNum(Energy), 21);
    EXPECT_EQ(CountOf("updateEnergy"), 2);

    // A question that never got its answer does not stop the next account's recovery.
    energy.TryRecoverEnergy();
    Pass(2);
    player.SetAccountId(0);
    // Drops the open question, so its callback will not come and the mark of waiting has to be
    // cleared without it.
    NetworkServices::Instance().Reset();
    Login(8, {{Energy, 1}});
    energy.ResetRecoverTime(-1, Start);
    const int asked = CountOf("updateEnergy");
    Pass(3);
    EXPECT_EQ(CountOf("updateEnergy"), asked + 1);
}

TEST_F(AccountTest, TheDayChangesOnceAtTheServersMidnight) {
    PlayerDataServices& player = Login(7, {{Energy, 30}});
    const std::int64_t midnight = Start; // 16 hours east of UTC
    TimeHelper::SetNextRefreshTime(midnight);
    // Cleared so that the true below can come from the change of day alone.
    player.HaveHint_MonthCard.SetValue(false);
    Pass(5.5f);
    EXPECT_EQ(CountOf("acrossDay"), 0) << "the server's time is unknown";

    TimeHelper::SetWebTime(midnight - 5, 16);
    const int today = TimeHelper::ClintNow();
    // 5.2 seconds after midnight - 5 the whole-second clock reads midnight itself, and the day
    // changes after that second, not in it. One more second brings the request.
    Pass(5.2f);
    EXPECT_EQ(TimeHelper::ClientNowSeconds(), midnight);
    EXPECT_EQ(CountOf("acrossDay"), 0) << "not before the clock has passed it";
    Pass(1);
    EXPECT_EQ(CountOf("acrossDay"), 1);
    // Dates are numbers such as 20270115, so adding 1 works here because the month does not end.
    EXPECT_EQ(TimeHelper::ClintNow(), today + 1);
    EXPECT_TRUE(player.HaveHint_MonthCard);
    Pass(5);
    EXPECT_EQ(CountOf("acrossDay"), 1) << "its reply is still to come";
    // The reply moves the next refresh a day on; without that the same midnight would count as
    // passed again.
    LastRequest().Answer({{"nextRefreshTime", midnight + TimeHelper::OneDayMax}});
    Pass(5);
    EXPECT_EQ(CountOf("acrossDay"), 1);
}

TEST_F(AccountTest, AccountsNeverSeeEachOthersValues) {
    PlayerDataServices* player = &Login(1, {{Gold, 100}, {2100, 5}}, 9, R"({"611":"true"})");
    player->ChapterIndex.SetValue(12);
    player->UpdateChapterPassRatio(3, 0.5f);
    player->AddMonsterChartNumber(100, 4);
    player->Add_ADCount(SaveADType::OffLineFast);
    player->CurrentFrame.SetValue(30); // the device's
    EXPECT_TRUE(player->ShowCollectIndex_0);
    EXPECT_TRUE(DataSaveHelper::SaveAllData());
    player->SetAccountId(0);

    player = &Login(2, {{Gold, 7}});
    EXPECT_EQ(player->GetItemNum(Gold), 7);
    EXPECT_EQ(player->GetItemNum(2100), 0);
    EXPECT_EQ(player->PlayerLevel, 1);
    EXPECT_EQ(player->ChapterIndex, 1);
    EXPECT_EQ(player->GetChapterPassRatio(3), 0);
    EXPECT_FALSE(player->HaveMonsterChart(100));
    EXPECT_EQ(player->Get_ADCount(SaveADType::OffLineFast), 0);
    EXPECT_FALSE(player->ShowCollectIndex_0);
    EXPECT_EQ(player->CurrentFrame, 30);
    EXPECT_TRUE(DataSaveHelper::SaveAllData());
    player->SetAccountId(0);

    // No totals and no map are passed, so the values checked below come from account 1's save
    // file.
    player = &Login(1, {});
    EXPECT_EQ(player->ChapterIndex, 12);
    EXPECT_EQ(player->GetChapterPassRatio(3), 0.5f);
    // A stored ratio does not fall: 0.4 is below 0.5 and is refused.
    EXPECT_FALSE(player->UpdateChapterPassRatio(3, 0.4f));
    ASSERT_TRUE(player->HaveMonsterChart(100));
    EXPECT_EQ(player->GetMonsterChartData(100)->DebrisNumber, 4);
}

TEST_F(AccountTest, ValuesOfTheSaveFileMoveToTheServerOnce) {
    PlayerDataServices& player = Login(3, {});
    DataSaveHelper::SetBool(PlayerDataKey::CollectIndex_0, true, LocalDataType::Player);
    // Reading has a side effect: the server's map lacks the key, so the value is taken from the
    // save file and sent on. The second reading finds it moved and sends nothing.
    EXPECT_TRUE(player.ShowCollectIndex_0);
    EXPECT_TRUE(player.ShowCollectIndex_0);
    ASSERT_EQ(CountOf("saveMapData"), 1);
    EXPECT_EQ(LastRequest().Record["key"], "611");
    EXPECT_EQ(LastRequest().Record["value"], "true");

    Login(4, {}, 1, "no map at all"); // the login goes on
    EXPECT_FALSE(PlayerDataServices::Instance().ShowCollectIndex_0);
    ExpectError("the account's map of values is unreadable");
}

TEST_F(AccountTest, TheFirstDayOfAnAccountCountsOnce) {
    EXPECT_TRUE(Login(5, {}).CheckNewPlayer());
    EXPECT_FALSE(PlayerDataServices::Instance().IsNewPlayer());
    Pass(1);
    DataSaveHelper::SaveAllData();
    // 90000 seconds are 25 hours, so the date has changed in any time zone.
    Time::TurnWallClockByHand(std::chrono::system_clock::time_point(std::chrono::seconds(Start + 90000)));
    EXPECT_FALSE(Login(5, {}).CheckNewPlayer());
}

TEST_F(AccountTest, TheServersRecordOfThePlayer) {
    ExpectError("the player's own record is unreadable");
    const auto read = [](const char* text) { return PlayerCoustomData::FromServer(text); };
    EXPECT_EQ(read("").HomeSkin, 1001);
    EXPECT_EQ(read("{broken").HomeSkin, 1001);
    // FightTime counts only together with FightGuide; without it the 3 is dropped.
    EXPECT_EQ(read(R"({"FightTime":3,"FightGuide":false})").FightTime, 0);
    EXPECT_EQ(read(R"({"FightTime":3,"FightGuide":true,"OpenFuns":[4]})").FightTime, 3);
    PlayerCoustomData().SaveToServer();
    // The record travels as a text inside the request's JSON, so the order of its keys matters to
    // this comparison.
    EXPECT_EQ(LastRequest().Record["data"],
              R"({"HomeSkin":1001,"OpenFuns":[],"CompleteGuide":[],"FightTime":0,"FightGuide":false})");
}

} // namespace
} // namespace Morvell
