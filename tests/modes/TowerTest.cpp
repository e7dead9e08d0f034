/*
 * Plays the tower through its own windows: from the activity hall to the open floor, into a
 * battle, and back to the choice of a skill card. EnterTower comes first, because the other
 * helpers look for their buttons in its panel. A floor then goes from EnterFloor through
 * BackInTower to PickSkill, and WinFloor shortens the way by ending the battle at once. Progress
 * and held skills are read from PagodaServices, whose count of passed floors also decides which
 * list entry is tapped next. One test calls the rules for taking and replacing skills directly,
 * without a battle.
 */
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/config/TowerSkills.h"
#include "game/config/rows/TowerRows.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/modes/tower/SkillCards.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/shop/pass/BattlePassServices.h"
#include "tests/modes/SideBattleFixture.h"

namespace Morvell {

class TowerTest : public SideBattleTest {
protected:
    static PagodaServices& Tower() { return PagodaServices::Instance(); }
    // The list counts the other way round from the climb: with 10 floors shown and none passed the
    // open one is entry 9, and after one win it is entry 8. The path goes stale with each win, so
    // ask for it anew.
    static std::string OpenFloor() {
        const auto floors = std::ssize(Tower().GetViewShowPagodas());
        return "Panel_Pagoda/List/" + std::to_string(floors - 1 - Tower().PassPagodaIndex);
    }
    void EnterTower() {
        EnterHall();
        Player->Tap(Entry(ActivityType::Pagoda) + "/Btn_Start");
        Player->UntilShown("Panel_Pagoda");
    }
    // Leaves the battle at the first aim. The boss is an index into the floor's list of monsters,
    // from 0.
    AutoPlayer EnterFloor(int boss) {
        Player->Tap(OpenFloor() + "/List_Monsters/" + std::to_string(boss));
        SettledPicture("tower-" + std::to_string(Tower().PassPagodaIndex));
        Player->Tap(OpenFloor() + "/Btn_Enter");
        return UntilFirstAim();
    }
    // The rewards are closed only after the tower's panel is back, so that the next tap on a floor
    // does not land on their windows.
    void BackInTower(AutoPlayer& player) {
        player.LeaveResult();
        Player->UntilShown("Panel_Pagoda");
        CloseRewards();
    }
    /// Without playing it; the skills' window follows.
    void WinFloor() {
        // A won floor costs a torch. The player starts with five and the longest climb here has
        // seven floors, so each one brings its own.
        ServerHelper::TestAddItem({{GoodsId::Torch, 1}});
        AutoPlayer player = EnterFloor(0);
        Battle().EndWith(GameStatus::Success);
        BackInTower(player);
    }
    /// The first card: into an empty slot, or else into the first one that it can have.
    void PickSkill() {
        const std::string card = "Panel_PagodaSkillSelect/List_SelectSkills/0";
        Player->Tap(card);
        SettledPicture("pick");
        // Btn_Select is there only when the card can go into an empty slot; otherwise the way
        // leads through Btn_Replace and a slot.
        if (Player->Find(card + "/Btn_Select")) return Player->Tap(card + "/Btn_Select");
        Player->Tap(card + "/Btn_Replace");
        SettledPicture("replace");
        // A slot that cannot give way opens no dialog, so the next one is tapped. The loop has no
        // upper end: it needs at least one slot that the card may replace.
        for (int slot = 0; !Player->Find("Panel_DialogSkillReplace"); ++slot)
            Player->Tap("Panel_PagodaSkillSelect/List_Skills/" + std::to_string(slot));
        SettledPicture("replace-dialog");
        Player->Tap("Panel_DialogSkillReplace/Btn_OK");
    }
};

// Skill 13 is offered to four sets of held skills. Beside 11, 21, 12 and 11 it is refused, and it
// may replace slots 0, 2 and 3 but not the 21 in slot 1. With six different ones held it is
// refused too, yet each of them can give way.
TEST_F(TowerTest, SkillsAreTakenOrReplacedAsSlotsAndFamiliesAllow) {
    const struct {
        std::vector<int> Held;
        bool CanTake;
        std::vector<int> Replaces;
    } cases[] = {{{}, true, {}},
                 {{11, 21, 12}, true, {0, 1, 2}},
                 {{11, 21, 12, 11}, false, {0, 2, 3}},
                 {{21, 31, 41, 51, 61, 11}, false, {0, 1, 2, 3, 4, 5}}};
    for (const auto& [held, canTake, replaces] : cases) {
        EXPECT_EQ(CanTakeTowerSkill(held, TowerSkillOf(13)), canTake);
        // Runs one step past both ends: slot -1, the slots behind the last held skill and
        // TowerSkillSlots itself must all be refused.
        for (int slot = -1; slot <= TowerSkillSlots; ++slot)
            EXPECT_EQ(CanReplaceTowerSkill(held, slot, TowerSkillOf(13)), std::ranges::count(replaces, slot) > 0);
    }
}

TEST_F(TowerTest, AFloorIsWonAndItsSkillFightsOnAcrossARestart) {
    EnterTower();
    EXPECT_EQ(Owned(GoodsId::Torch), 5);
    const int medals = Owned(GoodsId::TrialMedal);
    const BattlePassServices& pass = BattlePassServices::Instance();
    const int passExperience = pass.CurBPExp;
    AutoPlayer player = EnterFloor(1);
    EXPECT_EQ(Player->Text("Panel_Battle/Text_Level"), "1") << "its boss comes later";
    // Measured before any skill is held, as the base for the comparison in the second fight.
    const double plainAttack = HeroServices::Instance().MyHero()->CurATK();
    EXPECT_EQ(player.PlayToTheEnd(), GameStatus::Success);
    Player->Advance(2);
    SettledPicture("tower-won");
    BackInTower(player);
    EXPECT_EQ(Owned(GoodsId::Torch), 4);
    EXPECT_EQ(Owned(GoodsId::TrialMedal), medals + 6 + 25);
    EXPECT_EQ(pass.CurBPExp, passExperience + 100);
    PickSkill();
    Player->UntilGone("Panel_PagodaSkillSelect");
    ASSERT_EQ(Tower().EquipedSkills.size(), 1u);

    Tower().EquipedSkills = {13, 13, 13}; // each adds 16 per cent
    EnterFloor(0);
    const double attack = HeroServices::Instance().MyHero()->CurATK();
    // Three times 16 is 48 per cent, so a bound of 30 shows the skills at work without depending
    // on the exact sum.
    EXPECT_GT(attack, plainAttack * 1.3);
    // The restart replaces Player, so from here on only the AutoPlayer returned by Resume belongs
    // to the running game.
    AutoPlayer resumed = Resume();
    EXPECT_NEAR(HeroServices::Instance().MyHero()->CurATK(), attack, 1);
    Battle().EndWith(GameStatus::Failure);
    Player->Advance(4);
    SettledPicture("tower-lost");
    BackInTower(resumed);
    // The lost floor does not count, and no skill is offered for it.
    EXPECT_EQ(Tower().PassPagodaIndex, 1);
    EXPECT_FALSE(Player->Find("Panel_PagodaSkillSelect"));
}

// Going back to the login does not end the process, so whatever PagodaServices still held would be
// shown to the next account.
TEST_F(TowerTest, AnotherAccountIsNotShownTheFirstRewards) {
    EnterTower();
    EnterFloor(0);
    Battle().EndWith(GameStatus::Success);
    Player->Until("the first rewards", [] { return !Tower().FirstAwards.empty(); });
    GameController::BackToLogin();
    LogIn("another-device");
    EXPECT_TRUE(Tower().FirstAwards.empty());
}

TEST_F(TowerTest, AClimbIsResetAndSweptWithItsSkills) {
    EnterTower();
    for (int floor = 1; floor <= 7; ++floor) {
        WinFloor();
        PickSkill();
        Player->UntilGone("Panel_PagodaSkillSelect");
    }
    // A copy, because the reset and the sweep change the services' own list.
    const std::vector<int> held = Tower().EquipedSkills;
    // Seven picks need not give seven skills, since some only replace one.
    ASSERT_GE(held.size(), 4u);
    Player->Tap("Panel_Pagoda/Btn_SkillGroup");
    SettledPicture("held");
    Player->Tap("Panel_PagodaSkillGroup/Btn_Close");

    Player->Tap("Panel_Pagoda/Btn_Reset");
    PressOk();
    Player->Tap("Panel_Pagoda/Btn_Sweep");
    const std::string window = "Panel_ClearanceSkillSelect";
    Player->Tap(window + "/List_Skills/0");
    SettledPicture("sweep-slot");
    // Taking off slot 0 moves the others up, and the skill chosen from the pool fills the gap at
    // the end. Hence the size stays the same and the old second skill comes first.
    Player->Tap(window + "/List_Skills/0/Btn_TakeOff");
    Player->Tap(window + "/List_AllSkills/0");
    SettledPicture("sweep-pool");
    Player->Tap(window + "/List_AllSkills/0/Btn_Select");
    // Counted after the climb, so that only the medals of the sweep are compared.
    const int medals = Owned(GoodsId::TrialMedal), torches = Owned(GoodsId::Torch);
    PlayerDataServices::Instance().ForceSetItemNum(GoodsId::Torch, 0);
    Player->Tap(window + "/Btn_Enter");
    Player->Advance(1);
    EXPECT_FALSE(Player->Find("Panel_PopWindow")) << "he has no torch";
    PlayerDataServices::Instance().ForceSetItemNum(GoodsId::Torch, torches);
    Player->Tap(window + "/Btn_Enter");
    PressOk();
    Player->UntilShown("Panel_SettlePagoda/Btn_Close");
    SettledPicture("swept");
    Player->Tap("Panel_SettlePagoda/Btn_Close");
    Player->UntilShown("Panel_Pagoda/Btn_Reset");
    EXPECT_EQ(Tower().PassPagodaIndex, 7);
    EXPECT_EQ(Tower().EquipedSkills.size(), held.size());
    EXPECT_EQ(Tower().EquipedSkills[0], held[1]);
    EXPECT_EQ(Owned(GoodsId::TrialMedal), medals + 21);
}

TEST_F(TowerTest, ARefusedPickLeavesTheWayOut) {
    EnterTower();
    // The window is opened by hand, without a won floor, so the server refuses the pick.
    // Btn_GiveUp vanishes while the request is under way and has to return, with the slot still
    // empty.
    UIServices::Instance().SetCheckPanel(true, WaitOpenUIType::PagodaSkillSelect, {std::vector{11, 21}});
    PickSkill();
    Player->UntilGone("Panel_PagodaSkillSelect/Btn_GiveUp");
    ExpectError("chooseTowerSkill");
    Player->UntilShown("Panel_PagodaSkillSelect/Btn_GiveUp");
    EXPECT_FALSE(Player->Find("Panel_PagodaSkillSelect/List_Skills/0/Skill"));
}

TEST_F(TowerTest, ItsShopOpensFromItsButton) {
    EnterTower();
    Player->Tap("Panel_Pagoda/Btn_Shop");
    Player->UntilShown("Panel_TrialShop/ListContent/0/Com_Expend");
    Player->Advance(0.5f);
    SettledPicture("tower-shop");
    Player->Tap("Panel_TrialShop/Btn_Close");
    Player->UntilGone("Panel_TrialShop");
}

} // namespace Morvell
