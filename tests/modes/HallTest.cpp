/*
 * Drives the hall of activities by taps and checks what its entries lock, cost, start and pay. A
 * typical test enters the hall, scrolls to an entry, taps its start button and waits for the first
 * aim, which yields the player that shoots. The battle is then played out, ended by hand or
 * resumed after a restart, and leaving its result leads back to the hall. Tries, goods and battle
 * state are read from the game's shared services, so they must be read anew after each step.
 * Slowed server answers and a clock that is moved forward bring about the awkward moments.
 */
#include "engine/ui/UiRoot.h"
#include "game/activities/hall/UIActivityController.h"
#include "game/app/account/TimeHelper.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/net/requests/HallRequests.h"
#include "game/shop/pass/BattlePassServices.h"
#include "game/ui/dialogs/UITipsController.h"
#include "tests/modes/SideBattleFixture.h"

#include <set>

namespace Morvell {

class HallTest : public SideBattleTest {
protected:
    // The hall must be open, because its window is looked up here. Tests call this before they tap
    // an entry that may lie out of view.
    static void ScrollTo(ActivityType type) {
        UIServices::Instance().GetWindow<UIActivityController>(UiEnum::Panel_Activity)->JumpActivity(type, false);
    }
};

TEST_F(HallTest, TellsWhatIsLockedAndWhenAClosedActivityOpens) {
    LogIn();
    OpenChapter(*Player, 7);
    const ActivityDataBase& cavern = Activity(ActivityType::Cavern); // not on Fridays
    EXPECT_TRUE(Activity(ActivityType::Reel).IsInActivityTime());
    EXPECT_FALSE(cavern.IsInActivityTime());
    EXPECT_EQ(cavern.OpneNeedTime(), cavern.StartTime - TimeHelper::ClientNowSeconds());
    EXPECT_TRUE(ActivityServices::Instance().GetAllActivitys().front()->IsLock());

    // The days count from Monday as 1, and today is Friday, 5. For {1, 3} the next is Monday,
    // three days on; {4} has just passed and takes six; for {2, 7} Sunday comes first, after two.
    const std::pair<std::vector<int>, int> daysUntil[] = {{{1, 3}, 3}, {{4}, 6}, {{2, 7}, 2}, {{6}, 1}};
    for (const auto& [days, until] : daysUntil) {
        ActivityConfig row = *cavern.Config;
        row.ActivityDays = days;
        // The cavern opens tomorrow, so its wait stands for one day and each further day adds a
        // full one. For {2, 7} that is one day more than the cavern's.
        EXPECT_EQ(ActivityDataBase(row).OpneNeedTime(), cavern.OpneNeedTime() + (until - 1) * TimeHelper::OneDayMax);
    }
}

TEST_F(HallTest, ShowsItsLocksAndSellsATryOfTheChallenge) {
    EnterHallAt(7);
    SettledPicture("hall-locked");
    EXPECT_NE(Player->Text(Entry(ActivityType::Pagoda) + "/Text_LockTitle").find('7'), std::string::npos);

    // A challenge has to be chosen before any try of it can be started.
    ServerHelper::changeDifficult(*PlayerDataServices::Instance().CanSelectChallengeMeg.at(0).Challenge);
    Player->Until("the choice", [] { return !PlayerDataServices::Instance().NeedSelect_Challenge(); });
    const ActivityDataBase& challenge = Activity(ActivityType::Challenge);
    // Both of the day's tries are used up by bare requests, without playing a battle.
    for (const int used : {1, 2}) {
        ServerHelper::startChallengeDay(*challenge.Config, "", false, {});
        Player->Until("the try", [&] { return challenge.JoinCount == used; });
    }
    // The requests went past the window, so it has to be told to show the new count.
    UIServices::Instance().UpdateWindow(UiEnum::Panel_Activity);
    const int gems = Owned(GoodsId::Gem);
    Player->Tap(Entry(ActivityType::Challenge) + "/Btn_Start");
    Player->UntilShown("Panel_CommonBuy");
    Player->Advance(0.5f); // it takes no taps while it grows
    SettledPicture("hall-buy");
    Player->Tap("Panel_CommonBuy/Btn_BuyExpend_0");
    // HaveJoinCount is what is left: none after the two tries, and one after the purchase.
    Player->Until("the bought try", [&] { return challenge.HaveJoinCount() == 1; });
    EXPECT_EQ(Owned(GoodsId::Gem), gems - 50);
}

TEST_F(HallTest, NoWindowOpensOverABattleThatWasAskedFor) {
    EnterHall();
    ScrollTo(ActivityType::Reel);
    Player->Advance(1);
    // Its place is taken before the start is tapped, so that the second tap can follow at once.
    const Ref<UiObject> tab = Player->Find("Panel_Main/Btn_Gear");
    Server.Disturb({.What = Server::Fault::Slow, .Request = "startChallengeDay", .Seconds = 0.3});
    Player->Tap(Entry(ActivityType::Reel) + "/Btn_Start");
    // Falls into the 0.3 seconds in which the battle has been asked for but not granted. The tab
    // must then not open its window.
    Player->TapAt(tab->LocalToRoot(tab->Size() / 2.f));
    Player->Advance(0.1f);
    EXPECT_FALSE(Player->Find("Panel_Equip"));
    // The ignored tap must not have harmed the battle: it begins and can be paused.
    UntilFirstAim();
    Player->Tap("Panel_Battle/Btn_Pause");
    Player->UntilShown("Panel_Pause");
}

TEST_F(HallTest, AWindowThatComesLateMakesRoomForTheBattle) {
    EnterHall();
    // Long enough to hold the answer back until GoOn lets it through.
    Server.Disturb({.What = Server::Fault::Slow, .Request = "getInEditActivity", .Seconds = 600});
    ScrollTo(ActivityType::Create);
    Player->Advance(1);
    Player->Tap(Entry(ActivityType::Create) + "/Btn_Start");
    Player->Advance(0.1f);
    ScrollTo(ActivityType::Reel);
    Player->Advance(0.5f);
    // The battle is asked for while the other window is still waiting for its data, so both
    // answers arrive close together.
    Player->Tap(Entry(ActivityType::Reel) + "/Btn_Start");
    Server.GoOn();
    UntilFirstAim();
    // Gives the late window time to appear, if it wrongly would.
    Player->Advance(5);
    EXPECT_FALSE(Player->Find("Panel_Create_Challenge"));
    EXPECT_TRUE(Player->Find("Panel_Battle"));
}

TEST_F(HallTest, AMessageCanBeAnsweredWhileTheStartOfABattleTakesLong) {
    EnterHall();
    ScrollTo(ActivityType::Reel);
    Player->Advance(1);
    Server.Disturb({.What = Server::Fault::Slow, .Request = "startChallengeDay", .Seconds = 600});
    Player->Tap(Entry(ActivityType::Reel) + "/Btn_Start");
    Player->UntilShown("Panel_WaitWebBack");
    Player->Advance(0.1f);
    // The sign for waiting is up, yet the root must take touches, or a message shown meanwhile
    // could not be answered.
    EXPECT_TRUE(UiRoot::Instance().IsTouchable());
}

TEST_F(HallTest, AnEntryThatIsClosedTodayCountsDownAndOpensAtMidnight) {
    EnterHallAt(7);
    const auto cavern = [] { return Entry(ActivityType::Cavern); };
    ScrollTo(ActivityType::Cavern);
    const std::string wait = Player->Text(cavern() + "/Text_LockTime");
    SettledPicture("hall-closed");
    EXPECT_FALSE(Player->Find(cavern() + "/Btn_Start"));
    Time::PassPaused(2 * 3600);
    // The clock has jumped by two hours, and the entry needs some frames to show the new time.
    Player->Advance(2);
    EXPECT_NE(Player->Text(cavern() + "/Text_LockTime"), wait);

    Time::PassPaused(TimeHelper::OneDayMax);
    Player->Until("the cavern's day", [] { return Activity(ActivityType::Cavern).IsInActivityTime(); });
    // The same midnight that opens the cavern closes the Reel, which has other days.
    EXPECT_FALSE(Activity(ActivityType::Reel).IsInActivityTime());
}

TEST_F(HallTest, TheChallengeShowsItsFirstBoxButNotThroughAnotherWindow) {
    EnterHall();
    const auto showsTip = [&] {
        // The tip is hidden first, so that it can be visible at the end just if the update of the
        // window has shown it again.
        UIServices::HideTip();
        Player->Advance(0.5f);
        UIServices::Instance().UpdateWindow(UiEnum::Panel_Activity);
        Player->Advance(0.5f);
        return UIServices::Instance().TipsUI()->IsShow();
    };
    EXPECT_TRUE(showsTip());
    // Any window above the hall will do; the tip must then stay away.
    UIServices::Instance().OpenDescribe("", {""});
    EXPECT_FALSE(showsTip());
}

TEST_F(HallTest, TheSeasonsAndTheTowersShopAreEnteredForNothing) {
    EnterHall();
    const int energy = Owned(GoodsId::Energy);
    for (const auto& [type, window] : {std::pair(ActivityType::Rank, UiEnum::Panel_RankRoom),
                                       std::pair(ActivityType::ElementArena, UiEnum::Panel_ElementArena),
                                       std::pair(ActivityType::Pagoda, UiEnum::Panel_Pagoda)}) {
        ScrollTo(type);
        SettledPicture("entry-" + std::to_string(static_cast<int>(type)));
        // Without this text the button names no price.
        EXPECT_FALSE(Player->Find(Entry(type) + "/Btn_Start/Text_Num"));
        Player->Tap(Entry(type) + "/Btn_Start");
        Player->Until("its window", [&] { return UIServices::Instance().IsWindowOpen(window); });
        // The tower's window stays open for its shop, which is visited after the loop.
        if (type == ActivityType::Pagoda) break;
        Player->Advance(1);
        // The windows are all closed, so the hall has to be brought back before the next entry can
        // be reached.
        UIServices::Instance().CloseAllWindow();
        UIMainController::ShowMainPanel(true, MainMenuType::Acticity);
        Player->Advance(1);
    }
    Player->Tap("Panel_Pagoda/Btn_Shop");
    Player->UntilShown("Panel_TrialShop");
    EXPECT_EQ(Owned(GoodsId::Energy), energy);
}

TEST_F(HallTest, AResumedChallengeKeepsItsConditionsAndItsExtraShot) {
    constexpr int moreBalls = 90010, secondWind = 90011, flood = 70034;
    const auto hero = [] { return HeroServices::Instance().MyHero(); };
    const auto balls = [&] { return hero()->ShotBallAttack->CurHaveBall.size(); };
    EnterHall();
    Player->Tap(Entry(ActivityType::Challenge) + "/Btn_Start");
    PressOk();
    AutoPlayer player = UntilFirstAim();
    // The challenge's own conditions may already include one of these, and it must not be added
    // twice.
    for (const int buff : {moreBalls, secondWind})
        if (!hero()->MyBuffState().HaveBuff(buff)) hero()->MyBuffState().AddBuff(buff, hero());
    int shots = 0;
    // Three rounds take four shots, because the extra shot does not end its round.
    for (const int round = Battle().RollCount; Battle().RollCount < round + 3; ++shots) ASSERT_TRUE(player.PlayRound());
    EXPECT_EQ(shots, 4);

    const auto state = [&] {
        hero()->MyBuffState().CheckSomeBuff(flood); // ends it: his staff throws its dice anew, also after a restart
        // A multiset, since the monsters may stand in another order after the restart. The
        // rounding hides tiny differences in their numbers.
        std::multiset<std::pair<double, double>> monsters;
        for (Monster* monster : MonsterServices::Instance().CurMonsters)
            monsters.emplace(std::round(monster->MaxHP()), std::round(monster->CurATK()));
        return std::tuple(LevelService::Instance().Level, Battle().HPScale, balls(), std::round(hero()->CurATK()),
                          monsters, ActivityServices::Instance().GetBuff_Challenge(true).size());
    };
    const auto before = state();
    const int level = LevelService::Instance().Level;
    AutoPlayer resumed = Resume();
    EXPECT_EQ(state(), before);
    const auto pass = [] {
        // Pairs compare the level first, so a new level with less experience still counts as more.
        return std::pair(BattlePassServices::Instance().CurBPLevel, BattlePassServices::Instance().CurBPExp);
    };
    const auto passBefore = pass();
    Battle().EndWith(GameStatus::Failure);
    resumed.LeaveResult();
    Player->UntilShown("Panel_Activity");
    // The level that was being fought does not count, just the one before it.
    EXPECT_EQ(PlayerDataServices::Instance().ChallengeMeg.maxLevel, level - 1);
    EXPECT_EQ(Activity(ActivityType::Challenge).HaveJoinCount(), 1);
    EXPECT_GT(pass(), passBefore);
}

TEST_F(HallTest, MidnightTakesNothingFromARunningBattleNorGivesItToTheNext) {
    constexpr int soul = 70001, balls = 4;
    RestoreGameService& record = RestoreGameService::Instance();
    // Two marks of a battle's progress: whether the soul can still be used, and the number of
    // balls. They are changed by hand below and must outlast midnight but not the battle.
    const auto gathered = [&] {
        return std::pair(record.WarSoulSaveData.Value().CanUse(soul),
                         record.HeroSaveData.Value().BuffOtherData.PetShotBall);
    };
    const auto start = [&] {
        Player->Tap(Entry(ActivityType::Reel) + "/Btn_Start");
        return UntilFirstAim();
    };
    EnterHall();
    AutoPlayer player = start();
    const auto fresh = gathered();
    record.WarSoulSaveData.Value().AddUseData(soul);
    record.HeroSaveData.Value().BuffOtherData.PetShotBall = balls;
    // Midnight is moved to one second from now, so it passes during the three seconds of play.
    TimeHelper::SetNextRefreshTime(TimeHelper::ClientNowSeconds() + 1);
    Player->Advance(3);
    EXPECT_FALSE(record.InBattle);
    // The record no longer counts as a running battle, yet the battle still has what it gathered.
    EXPECT_EQ(gathered(), std::pair(false, balls));
    Battle().EndWith(GameStatus::Failure);
    player.LeaveResult();
    Player->UntilShown("Panel_Activity");
    CloseRewards();
    start();
    // Equal to the values of the first start, so neither the used soul nor the four balls have
    // come through.
    EXPECT_EQ(gathered(), fresh);
}

TEST_F(HallTest, AResumedReelGoesOnAtItsBoss) {
    EnterHall();
    Player->Tap(Entry(ActivityType::Reel) + "/Btn_Start");
    AutoPlayer player = UntilFirstAim();
    MultiplyHero(1, 100);
    EXPECT_EQ(Player->Text("Panel_Battle/Text_Level"), "1");
    while (MonsterServices::Instance().CurBossLst.empty()) ASSERT_TRUE(player.PlayRound());
    EXPECT_EQ(Player->Text("Panel_Battle/Text_Level"), "Boss");
    SettledPicture("reel");
    const auto state = [] { // the board as the round began: poison may have killed a monster since
        return std::tuple(LevelService::Instance().Level, MonsterServices::Instance().CurBossLst.size(),
                          RestoreGameService::Instance().SaveBattleCellInfo.Value().size(),
                          Battle().ChapterConfig->BaseHp, BattleSkillServices::Instance().SelectedSkill.size());
    };
    const auto before = state();
    // The saved board and the saved level have to bring the boss back, so a resumed game does not
    // begin again at level 1.
    AutoPlayer resumed = Resume();
    EXPECT_EQ(state(), before);
    // Done after the restart, so the comparison above sees the hero as he was saved.
    MakeHeroFitForChapter();
    EXPECT_EQ(resumed.PlayToTheEnd(), GameStatus::Success);
}

TEST_F(HallTest, TheCavernIsClearedAcrossARestart) {
    EnterHall();
    SettledPicture("hall");
    const int energy = Owned(GoodsId::Energy), gold = Owned(GoodsId::Gold);
    Player->Tap(Entry(ActivityType::Cavern) + "/Btn_Start");
    UntilFirstAim();
    SettledPicture("cavern");
    const std::size_t formation = MonsterServices::Instance().CurMonsters.size();
    EXPECT_GE(formation, 6u);
    EXPECT_EQ(Owned(GoodsId::Energy), energy - 5);

    AutoPlayer player = Resume();
    EXPECT_EQ(Battle().BattleType, BattleType::Activity_Cavern);
    // No shot was fired before the restart, so the whole formation must stand again.
    EXPECT_EQ(MonsterServices::Instance().CurMonsters.size(), formation);
    MakeHeroFitForChapter();
    EXPECT_EQ(player.PlayToTheEnd(), GameStatus::Success);
    Player->Advance(3);
    SettledPicture("cavern-result");
    player.LeaveResult();
    Player->UntilShown("Panel_Activity");
    EXPECT_GT(Owned(GoodsId::Gold), gold + 1000);
    // One of the two tries is used; the restart has not cost another.
    EXPECT_EQ(Activity(ActivityType::Cavern).HaveJoinCount(), 1);

    CloseRewards();
    Player->Tap("Panel_Main/Btn_Battle");
    Player->UntilShown("Panel_Map");
    Player->Advance(1);
}

TEST_F(HallTest, TheReelOffersNineSkillsAtEachBossAndWaitsForHisFall) {
    EnterHall();
    Player->Tap(Entry(ActivityType::Reel) + "/Btn_Start");
    AutoPlayer player = UntilFirstAim();
    MakeHeroFitForChapter();
    std::set<int> levelsOfChoices;
    // The frame handler is registered under this object. It is declared after the set that the
    // handler writes to, and so is destroyed before it.
    RefTarget watcher;
    Engine->OnFrame.Add(&watcher, "choices", [&](float) {
        // No battle may be running in a frame, before the start or after the end.
        const BattleBase* battle = BattleServices::Instance().CurrentBattle;
        // The choice lasts for many frames, and the set keeps each level once.
        if (battle && battle->CurrentFlow == FlowType::ReelChioseSkill)
            levelsOfChoices.insert(LevelService::Instance().Level);
    });
    EXPECT_EQ(player.PlayToTheEnd(), GameStatus::Success);
    // The choice of skills comes at every fourth level and at no other.
    EXPECT_EQ(levelsOfChoices, (std::set{4, 8, 12}));
    player.LeaveResult();
    Player->UntilShown("Panel_Activity");
}

TEST_F(HallTest, TheDailyChallengeIsChosenPlayedAndPaid) {
    EnterHall();
    const auto entry = [] { return Entry(ActivityType::Challenge); };
    Player->Tap(entry() + "/Com_Card0");
    SettledPicture("challenge-choice");
    Player->Tap(entry() + "/Btn_Start");
    PressOk();
    AutoPlayer player = UntilFirstAim();
    EXPECT_EQ(BattleServices::Instance().SelectChallengeDayConfig->Difficulty, DifficultyType::T0);
    EXPECT_EQ(ActivityServices::Instance().GetBuff_Challenge(true).size(), 2u);
    MakeHeroFitForChapter();
    EXPECT_EQ(player.PlayToTheEnd(), GameStatus::Success);
    player.LeaveResult();
    CloseRewards();

    EXPECT_EQ(Player->Text(entry() + "/Text_LevelNumber"), "18/18");
    const int gems = Owned(GoodsId::Gem);
    Player->Tap(entry() + "/ListAward/2/Btn_AwardBox");
    Player->Until("the box's gems", [&] { return Owned(GoodsId::Gem) > gems; });
    CloseRewards();
    SettledPicture("challenge-done");

    // Yesterday's battle can still be reported.
    Player->Tap(entry() + "/Btn_Start");
    // The earlier player is used again to leave the result, so the one returned here is not kept.
    UntilFirstAim();
    const std::int64_t midnight = TimeHelper::NextRefreshTime();
    Time::PassPaused(TimeHelper::OneDayMax);
    // The next refresh moves on once the new day has been taken in. Ending the battle before that
    // would still report it on its own day.
    Player->Until("the new day", [&] { return TimeHelper::NextRefreshTime() != midnight; });
    Battle().EndWith(GameStatus::Failure);
    player.LeaveResult();
    Player->UntilShown("Panel_Activity");
    // The new day asks for a new choice and has both tries, so the late report has not been
    // charged to it.
    EXPECT_TRUE(PlayerDataServices::Instance().NeedSelect_Challenge());
    EXPECT_EQ(Activity(ActivityType::Challenge).HaveJoinCount(), 2);
}

} // namespace Morvell
