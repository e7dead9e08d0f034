// The windows of a battle, by touch.

#include "engine/scene/Device.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "game/app/Define.h"
#include "game/app/framework/EventServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/config/rows/LotteryRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/ui/UiKitHelper.h"
#include "tests/battle/BattleFixture.h"
#include "tests/player/Shortcuts.h"

#include <glm/geometric.hpp>

namespace Morvell {

// Plays battles by taps and checks what the windows show against the state of the game's services.
// The helpers fell the hero, read the combo digits and drag the lesson's arrow; the tests start a
// battle, clear the board where their own monsters matter, and then tap through the windows by
// path. Windows come and go as the game's time runs, so the steps wait for them before they go on.
class WindowsTest : public BattleTest {
protected:
    static int Owned(GoodsId id) { return Morvell::Player().GetItemNum(id); }
    /// The hero falls in a round without monsters.
    void Fall() {
        ClearBoard();
        Shoot(0);
        MyHero().Hurt(1e9, ElementType::None, nullptr);
    }
    // The digits on the screen joined in order, so "1" and "2" read "12". Empty when the list is
    // missing or has no children, as expected once a round is over.
    std::string Combo() const {
        std::string digits;
        if (const Ref<UiComponent> list = Player->Find("Panel_Battle/List_Combo").As<UiComponent>())
            for (int i = 0; i < list->NumChildren(); ++i)
                digits += list->GetChildAt(i).As<UiComponent>()->GetText("title")->Text();
        return digits;
    }
    /// The foot of the lesson's arrow, in the middle of the mage.
    Vec2 ArrowFoot() const {
        const Ref<UiObject> arrow = Player->Find("Panel_Operat/Arrow_Move");
        // The pivot is a share of the size: a size of 40 by 200 with the pivot (0.5, 1) gives the
        // local point (20, 200), which is then carried to the root.
        return arrow->LocalToRoot(arrow->Size() * arrow->Pivot());
    }
    /// Drags the arrow from where it starts to this many degrees.
    void TurnArrowTo(float degrees) {
        const Vec2 foot = ArrowFoot();
        const auto at = [&](float angle) {
            // Angles run clockwise from straight up, with y growing downwards; dividing by 57.3
            // turns degrees into radians. 30 degrees give a touch 125 to the right of the foot and
            // about 217 above it.
            return foot + 250.f * Vec2(std::sin(angle / 57.3f), -std::cos(angle / 57.3f));
        };
        Player->Drag(at(-45), at(degrees));
    }
};

TEST_F(WindowsTest, TheLessonLeadsToAShotOrToATurnedArrow) {
    // Two names, because FightGuide stays set for a player who has finished the lesson.
    for (const bool fires : {true, false}) {
        PressStart(fires ? "shooter" : "pupil");
        Player->UntilShown("Panel_Operat/Mask", 30);
        Player->Tap("Panel_Operat/Mask");
        Player->Tap("Panel_Operat/Mask");
        Player->Until("the aim", AutoPlayer::CanAim);
        TurnArrowTo(30);
        // Thirty degrees are not enough: the arrow springs back to -45 and the lesson goes on. The
        // 38 used below are enough, so the limit lies between the two.
        EXPECT_EQ(Player->Find("Panel_Operat/Arrow_Move")->Rotation(), -45);
        EXPECT_FALSE(Morvell::Player().CoustomData.FightGuide);
        const Vec2 hat = ArrowFoot() - Vec2(0, 60);
        if (fires) Player->Drag(hat, hat - Vec2(60, 400));
        else TurnArrowTo(38);
        Player->UntilGone("Panel_Operat");
        EXPECT_TRUE(Morvell::Player().CoustomData.FightGuide);
        EXPECT_FALSE(BattleServices::Instance().isInOperatGuide);
        EXPECT_TRUE(UiRoot::Instance().IsTouchable());
        GameController::BackToLogin();
    }
}

TEST_F(WindowsTest, TheLessonStaysOnItsSubjectWhenTheScreenChangesItsSize) {
    const auto expectOn = [this](const char* part, Vec3 subject, Vec2 screen) {
        Device::SetScreenSize(screen);
        // The second lets the panel follow the new size before it is measured. The Mask is
        // measured by its maskArea child, other parts by themselves.
        Player->Advance(1);
        const Ref<UiObject> shown = Player->Find("Panel_Operat").As<UiComponent>()->GetChild(part);
        const Ref<UiObject> mark = shown->Name() == "Mask" ? shown.As<UiComponent>()->GetChild("maskArea") : shown;
        EXPECT_LT(glm::distance(mark->Position(), UiKitHelper::ToScreenPos(subject)), 21) << part << screen.y;
    };
    PressStart();
    Player->UntilShown("Panel_Operat/Mask", 30);
    const Vec3 hero = MyHero().Position() + Vec3(0, 0.75f, 0);
    expectOn("Mask", MonsterServices::Instance().CurMonsters.front()->Position(), {750, 1334});
    Player->Tap("Panel_Operat/Mask");
    expectOn("Mask", hero, {750, 1624});
    Player->Tap("Panel_Operat/Mask");
    expectOn("Arrow", hero, {600, 1067});
}

TEST_F(WindowsTest, TheScreenFollowsARound) {
    StartBattle();
    Player->Tap("Panel_Battle/Btn_ChangeSpeed");
    EXPECT_EQ(Define::GameScacle, 1) << "it opens after the first chapter";
    LeaveBattle();
    // Set before the battle starts: the new one then opens at 1.5, and a single tap brings it back
    // to 1.
    Morvell::Player().Pay_CelerityGame = true;
    StartBattle();
    EXPECT_EQ(Define::GameScacle, 1.5f);
    Player->Tap("Panel_Battle/Btn_ChangeSpeed");
    EXPECT_EQ(Player->Text("Panel_Battle/Btn_ChangeSpeed"), "X1");
    EXPECT_EQ(Define::GameScacle, 1);

    ClearBoard();
    Place(100, {11, 1}, 1e6), Place(100, {9, 3}, 1e6), Place(100, {11, 5}, 1e6);
    EXPECT_FALSE(Player->Find("Panel_Battle/Btn_Recycle"));
    Shoot(42);
    Player->UntilGone("Panel_Battle/Btn_Pause", 1);
    Player->Until("a combo", [] { return MyHero().ComboCount > 1; });
    EXPECT_EQ(Combo(), std::to_string(MyHero().ComboCount));
    Player->Tap("Panel_Battle/Btn_Recycle");
    EXPECT_TRUE(BallServices::Instance().InForceRecycle);
    UntilAim();
    Player->Advance(0.5f);
    EXPECT_EQ(Combo(), "");
    EXPECT_EQ(Player->Text("Panel_Battle/Text_Level"), std::to_string(LevelService::Instance().Level));

    for (const char* volley : {"first", "extra"}) {
        for (int hits = 0; hits <= 120; ++hits) {
            // Looks at what the previous count has left, so the passes 1 to 120 cover the counts 0
            // to 119. The pass at 0 is skipped, because the volley before may still show its
            // effect.
            EXPECT_TRUE(hits == 0 || !Player->Find("List_Combo/0/Effect")) << hits << " of the " << volley;
            EventServices::Broadcast(CustomEventType::RefreshHitCount, hits);
        }
        EXPECT_TRUE(Player->Find("List_Combo/2/Effect")) << volley;
    }
    Strip("combo", 4, 0.15f);
}

TEST_F(WindowsTest, AKindOfMonsterIsAnnouncedOnceAndABossEachTime) {
    StartBattle();
    // The banner from the start of the battle must be gone, or the next look could find that one.
    Player->UntilGone("Panel_MonsterComeStage");
    ClearBoard();
    Place(110, {1, 13});
    EXPECT_EQ(Player->Text("Panel_MonsterComeStage/Txt_Name"),
              LanguageHelper::GetLanguage(ConfigService::Get<MonsterConfig>(110)->NameID));
    Player->UntilGone("Panel_MonsterComeStage", 4);
    Place(110, {3, 13});
    EXPECT_FALSE(Player->Find("Panel_MonsterComeStage"));
    LeaveBattle();
    StartBattle();
    Player->UntilGone("Panel_MonsterComeStage");
    ClearBoard();
    // In a later battle the kind 110 gets a banner again, but not as a new one; SelectedIndex is 0
    // for false and 1 for true.
    for (const auto& [kind, isNew] : {std::pair(110, false), std::pair(111, true)}) {
        Place(kind, {1, 13});
        const auto banner = Player->Find("Panel_MonsterComeStage").As<UiComponent>();
        EXPECT_EQ(banner->GetController("IsNew")->SelectedIndex(), isNew) << kind;
        Player->UntilGone("Panel_MonsterComeStage", 4);
    }
    for (const GridPoint pos : {GridPoint{4, 8}, GridPoint{8, 8}}) {
        Place(201, pos);
        EXPECT_TRUE(Player->Find("Panel_BossComeStage"));
        Player->UntilGone("Panel_BossComeStage", 4);
    }
}

TEST_F(WindowsTest, ThePauseTellsTheSkillsAndLetsThePlayerGoOnOrGiveUp) {
    StartBattle();
    BattleSkillServices& skills = BattleSkillServices::Instance();
    const SkillOffer offer = skills.GetCurSkills(2, 0, {}, true, false, true);
    // Chosen directly and in the order of the offer, so entry 1 of the pause list has to describe
    // offer[1].
    for (BattleSkillData* skill : offer) skills.SelectSkill(skill, &MyHero(), true, true, true);
    Player->Tap("Panel_Battle/Btn_Pause");
    EXPECT_TRUE(Define::GamePause());
    Player->Tap("Panel_Pause/List_Skill/1");
    EXPECT_EQ(Player->Text("Panel_Tips/TextMeg"), LanguageHelper::GetLanguage(offer[1]->Config->Describe));
    Player->Tap("Panel_Pause/Btn_Sound");
    EXPECT_TRUE(AudioServices::Instance().IsBGMMute());
    Player->Tap("Panel_Pause/Btn_Home");
    Player->Advance(0.5f);
    // Saying no leads back to the pause and not into the game, which stays still until
    // Btn_Continue.
    Player->Tap("Panel_PopWindow/Btn_NO");
    EXPECT_TRUE(Define::GamePause());
    Player->Tap("Panel_Pause/Btn_Continue");
    EXPECT_TRUE(Bot().PlayRound());

    Player->Tap("Panel_Battle/Btn_Pause");
    Player->Tap("Panel_Pause/Btn_Home");
    PressOk();
    Player->UntilShown("Panel_Home");
    Player->Until("the end of the battle", [] { return !BattleServices::Instance().InBattle(); });
}

TEST_F(WindowsTest, ARevivalIsBoughtOrWatchedOrMissed) {
    StartBattle();
    const double whole = MyHero().CurHP();
    // All gems go first, so the count is 199 whatever he had. A revival takes 100 and leaves 99,
    // which is one too few for the next battle's.
    ServerHelper::consumeResources(static_cast<int>(GoodsId::Gem), Owned(GoodsId::Gem));
    ServerHelper::TestAddItem({{GoodsId::Gem, 199}});
    Fall();
    Player->Tap("Panel_Revive/Btn_Revive", 20);
    Player->UntilGone("Panel_Revive");
    EXPECT_EQ(Owned(GoodsId::Gem), 99);
    EXPECT_EQ(MyHero().CurHP(), whole);
    EXPECT_TRUE(MyHero().MyBuffState().HaveBuff(4001));
    EXPECT_TRUE(UntilAim());
    LeaveBattle();

    StartBattle();
    Fall();
    Player->Tap("Panel_Revive/Btn_Revive", 20);
    Player->Advance(6); // too few gems: it waits
    Player->Tap("Panel_Revive/Btn_AdRevive");
    Player->UntilGone("Panel_Revive");
    EXPECT_EQ(MyHero().CurHP(), whole / 2);
    UntilAim();
    LeaveBattle();

    StartBattle();
    Fall();
    Player->UntilShown("Panel_Revive");
    Player->Advance(2.5f);
    EXPECT_EQ(Player->Text("Panel_Revive/Txt_Time"), "3");
    Player->UntilShown("Panel_Settle", 10);
    EXPECT_EQ(Battle().GameStatus, GameStatus::Failure);
    Bot().LeaveResult(); // also without any reward
    EXPECT_TRUE(Player->Find("Panel_Map"));
}

TEST_F(WindowsTest, TheWheelStopsAtThePrizeThatIsPaid) {
    LogIn();
    Morvell::Player().HighTalentIndex = 1002;
    for (int battle = 0; battle < 4; ++battle) {
        StartChapter(*Player, 1);
        const int gold = Owned(GoodsId::Gold), gems = Owned(GoodsId::Gem);
        Player->UntilShown("Panel_TurnplateAward");
        Player->Advance(2.6f);
        // A copy, as it is still needed after the restart below.
        const auto prize = *ConfigService::Get<TurnplateAwardConfig>(Morvell::Player().TurnplateAwardID);
        const int value = BattleServices::Instance().GetTurnplateValue(prize);
        // Slots are counted from FirstId: with a FirstId of 101, the prize 105 stands in Slot_4.
        const Ref<UiObject> slot = Player->Find(fmt::format("Com_Turnplate/Slot_{}", prize.Id - prize.FirstId));
        const Vec2 way = slot->LocalToRoot(slot->Size() / 2.f) - UiRoot::Instance().Size() / 2.f;
        // The angle from straight above the screen's middle, to either side. A way of (60, -200)
        // lies 16.7 degrees off and passes.
        EXPECT_LT(std::abs(std::atan2(way.x, -way.y)) * 57.3f, 23) << "degrees from the pointer";
        UntilAim();
        RestartAndResume();
        // Set once more, because the first assignment was made in memory only and the restart has
        // dropped it.
        Morvell::Player().HighTalentIndex = 1002;
        EXPECT_EQ(Player->Text("Panel_Battle/Btn_Gold"), std::to_string(prize.IsGold() ? value : 0));
        MyHero().HurtToDie(1e9, ElementType::None);
        while (Bot().PlayRound()) {}
        EXPECT_EQ(Owned(GoodsId::Gem) - gems, prize.IsGold() ? 0 : value);
        // Gold may also come from the battle itself, so only a lower bound is checked; gems must
        // match exactly.
        EXPECT_GE(Owned(GoodsId::Gold) - gold, prize.IsGold() ? value : 0);
        Bot().LeaveResult();
    }
}

TEST_F(WindowsTest, TheLessonCanBeGivenUpAndTheResultLeftForTheLogin) {
    PressStart();
    Player->UntilShown("Panel_Operat/Mask", 30);
    Player->Tap("Panel_Operat/Mask");
    Player->Tap("Panel_Operat/Mask");
    Player->Tap("Panel_Battle/Btn_Pause");
    Player->Tap("Panel_Pause/Btn_Home");
    PressOk();
    Player->UntilShown("Panel_Home");
    // The lesson was still going on when the battle was given up, and its window must not stay
    // over the home window.
    EXPECT_FALSE(UIServices::Instance().IsWindowOpen(UiEnum::Panel_Operat));
    Player->UntilGone("Panel_Loading");

    StartBattle();
    MyHero().SetGameOver();
    Player->UntilShown("Panel_Settle");
    GameController::BackToLogin();
    // Leaves time for anything the abandoned result might still start; none of it may open the
    // main window behind the login.
    Player->Advance(3);
    EXPECT_FALSE(Player->Find("Panel_Main"));
    LogIn();
}

} // namespace Morvell
