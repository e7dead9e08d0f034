// The battles of all seasons, from their windows and back.

#include "game/app/helpers/MathHelper.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/bosses/IcePiton.h"
#include "game/battle/bosses/IceServer.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/rows/ArenaRows.h"
#include "game/config/rows/RankRows.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/pets/PetServices.h"
#include "tests/modes/SeasonsFixture.h"

#include <fmt/format.h>

namespace Morvell {

namespace {
// Plays ranked and arena battles through the game's windows and compares what the battle holds
// with what the windows show afterwards. The helpers work on the one running battle, so they need
// StartRanked or StartArena first. A full run makes the hero tough, plays some plain rounds, jumps
// to the deadly ones and reads the damage before the result window is left.
class SeasonBattle : public SeasonsTest {
protected:
    static MonsterServices& Monsters() { return MonsterServices::Instance(); }
    static void Heal() { MyHero().SetCurHP(MyHero().Propertity().HP().MaxVal); }
    /// Not even a hero of this health outlives the deadly rounds.
    static void MakeHeroTough() { MyHero().Propertity().HP().AddValue(1e9, true); }

    /// From the round before `deathTurn` to the result window.
    void PlayDeadlyRounds(int deathTurn) {
        constexpr int patience = 8; // a boss does not strike in each round
        SetRound(deathTurn - 1);
        // PlayRound returns false once the battle is over, which ends the loop. Eight survived
        // rounds are allowed and a ninth fails. A failed assert leaves only this helper, not the
        // test that called it.
        for (int round = 0; Bot().PlayRound(); ++round) ASSERT_LT(round, patience) << "the boss's blow does not kill";
        EXPECT_GE(BattleServices::Instance().RollCount(), deathTurn);
        Player->UntilShown("Panel_SettleRank/Btn_Close");
        EXPECT_EQ(Player->Text("Panel_SettleRank/Text_Harmvalue"), MathHelper::ToKMB(Damage()));
    }

    // The pause window has to be open already; its button asks for a confirmation before the
    // battle ends.
    void GiveUpInThePause() {
        Player->Tap("Panel_Pause/Btn_Home");
        PressOk();
        Player->Until("the end of the battle", [] { return !BattleServices::Instance().InBattle(); });
    }

    /// Place, kind, attack and health of each monster.
    static std::vector<std::string> Strengths() {
        std::vector<std::string> all;
        // Split monsters are left out, and attack and health are compared as text with one
        // decimal.
        for (Monster* m : Monsters().CurMonsters)
            if (!m->IsSplit)
                all.push_back(
                    fmt::format("{},{} {} {:.1f} {:.1f}", m->Pos.x, m->Pos.y, m->BronData.ID, m->CurATK(), m->MaxHP()));
        // Sorting makes two lists comparable whatever order CurMonsters has.
        std::ranges::sort(all);
        return all;
    }
};

/// Each of four weeks has another boss and another element.
class EachSeason : public SeasonBattle, public testing::WithParamInterface<int> {};
// The end is not included: the weeks skipped are 0, 1, 2 and 3.
INSTANTIATE_TEST_SUITE_P(Weeks, EachSeason, testing::Range(0, 4));

TEST_P(EachSeason, TheRankedBossIsFoughtAndTheDamageStandsInTheRoom) {
    // The clock moves before the season is read, as the date decides the season. Parameter 2 moves
    // it by 1,209,600 seconds.
    ComeBackAfter(GetParam() * Week);
    EnterRoom();
    const SeasonConfig& season = *Morvell::Player().NowSeasonConfig;
    Picture(fmt::format("room-{}", season.Id));
    StartRanked();
    MakeHeroTough();
    EXPECT_TRUE(MyHero().MyBuffState().HaveBuff(season.BuffId));
    for (int round = 1; round <= 6; ++round) {
        if (season.BornMonsterType == 1) {
            // The lowest Roll allowed for a monster other than the boss goes 1, 1, 3, 3, 5, 5 over
            // the six rounds. In round 4 it is 4 - 1 + 0 = 3, so a monster of Roll 2 still on the
            // board fails.
            for (const Monster* monster : Monsters().CurMonsters)
                EXPECT_TRUE(monster->MonsterType == MonsterType::Boss ||
                            monster->BronData.Roll >= round - 1 + round % 2);
        }
        if (round == 5) Picture(fmt::format("ranked-{}", season.Id));
        ASSERT_TRUE(Bot().PlayRound());
    }
    PlayDeadlyRounds(season.DeathTurn);
    const std::int64_t damage = Damage();
    EXPECT_GT(damage, 0);
    Picture(fmt::format("ranked-result-{}", season.Id));
    Bot().LeaveResult();
    Player->UntilShown("Panel_RankRoom");
    // The rank counts from one and the lookup from zero, hence the minus one.
    const auto* own = Morvell::Player().GetRankRoomRole(0, Morvell::Player().NowRankLevel - 1);
    EXPECT_EQ(own->score, damage);
    EXPECT_EQ(Player->Text("Panel_RankRoom/Text_HaveCount"), "Left today: 2");
    Player->Advance(1);
    Picture(fmt::format("room-after-{}", season.Id));
}

TEST_P(EachSeason, TheArenaIsFoughtUnderItsFeatureWithItsOwnPets) {
    constexpr int boulder = 170;
    ComeBackAfter(GetParam() * Week);
    // Noted before the arena has its own line-up, to be compared once the battle is left.
    const auto ownPets = PetServices::Instance().CurUsePetList;
    const ElementSeasonConfig& season = *ElementArenaServices::Instance().CurSeasonConfig;
    EnterArena();
    StartArena();
    MakeHeroTough();
    EXPECT_EQ(MyHero().OwnerPet.size(), 1u);
    EXPECT_TRUE(MyHero().MyBuffState().HaveBuff(90009));
    for (int round = 1; round <= 4; ++round) {
        const auto count = [](auto isOne) { return std::ranges::count_if(Monsters().CurMonsters, isOne); };
        const SkillBuffs& held = Monsters().CurBossLst.at(0)->ActionHandler->skillBuffs;
        EXPECT_EQ(count([](Monster* m) { return m->BronData.ID == boulder; }),
                  season.Element == PetElement::Hikari ? 2 : 0);
        EXPECT_EQ(held.Has(fmt::format("Feature_Fog_{}", round)), season.Element == PetElement::Thunder);
        // A fog must be gone two rounds later: round 3 looks for Feature_Fog_1. Rounds 1 and 2 ask
        // for the numbers -1 and 0. Whether the fog of the round just before still holds is not
        // checked.
        EXPECT_FALSE(held.Has(fmt::format("Feature_Fog_{}", round - 2)));
        if (season.Element == PetElement::Ice && round == 1) {
            EXPECT_EQ(count([](Monster* m) { return m->Pos.y == MapServices::AtkRow; }), 1);
        }
        if (round == 3) Player->Advance(1), Picture(fmt::format("arena-{}", season.Id));
        ASSERT_TRUE(Bot().PlayRound());
    }
    PlayDeadlyRounds(season.DeathTurn);
    const std::int64_t damage = Damage();
    // The item number is 1025 plus the element's value, and the 20 are there before the result
    // window is left.
    EXPECT_EQ(Morvell::Player().GetItemNum(1025 + static_cast<int>(season.Element)), 20);
    Bot().LeaveResult();
    EXPECT_EQ(PetServices::Instance().CurUsePetList, ownPets);
    Player->UntilShown("Panel_ElementArena/Self");
    EXPECT_EQ(Player->Text("Panel_ElementArena/Self/Txt_Score"), MathHelper::ToKMB(damage));
    Player->Advance(1);
    Picture(fmt::format("arena-after-{}", season.Id));
}

TEST_F(SeasonBattle, AResumedArenaHasTheSameStrengthAndBeginsWithTheMonsters) {
    ComeBackAfter(0);
    while (ElementArenaServices::Instance().CurSeasonConfig->Element != PetElement::Thunder) ComeBackAfter(Week);
    EnterArena();
    StartArena();
    for (int round = 1; round < 4; ++round) {
        // Refilling carries him through the rounds without MakeHeroTough, which would add to his
        // health.
        Heal();
        ASSERT_TRUE(Bot().PlayRound());
    }
    const std::vector<std::string> before = Strengths();
    const double attack = MyHero().Propertity().ATK().MaxVal;
    const std::int64_t damage = Damage();

    // The game is left in the middle of the battle and started again with StartTime unchanged; the
    // OK after the login takes the battle up again.
    EndGame();
    StartGame();
    LogIn();
    PressOk();
    Player->Until("the battle", [] { return BattleServices::Instance().InBattle(); });
    MakeHeroTough();
    UntilFlow(FlowType::MonsterAttack); // without a shot
    EXPECT_EQ(Strengths(), before);
    EXPECT_NEAR(MyHero().Propertity().ATK().MaxVal, attack, 0.01);
    EXPECT_EQ(Damage(), damage);
    EXPECT_EQ(MyHero().OwnerPet.size(), 1u);
    ASSERT_TRUE(UntilAim());
    // Three rounds were played and the fourth passed with the monsters' turn alone, so he next
    // aims in round 5.
    EXPECT_EQ(Battle().RollCount, 5);
}

TEST_F(SeasonBattle, ARestartDoesNotEscapeTheDeadlyBoss) {
    ComeBackAfter(0);
    EnterRoom();
    StartRanked();
    SetRound(Morvell::Player().NowSeasonConfig->DeathTurn + 1);
    // Invincibility lets him live past the deadly turn here. After the restart only his health is
    // raised, so the blow can kill.
    MyHero().Propertity().ForceIsInvincible = true;
    Bot().Shoot(30);
    // Waiting for BornMonster first makes the second wait end in the next round and not in that of
    // the shot.
    UntilFlow(FlowType::BornMonster);
    UntilFlow(FlowType::PlayerReadyAttack);

    EndGame();
    StartGame();
    LogIn();
    PressOk();
    Player->Until("the battle", [] { return BattleServices::Instance().InBattle(); });
    MakeHeroTough();
    UntilFlow(FlowType::MonsterAttack);
    EXPECT_FALSE(Player->Find("Panel_BossComeFuture"));
    // UntilAim returns false when the battle ends without another aim. He may shoot eight times; a
    // ninth aim fails.
    for (int round = 0; UntilAim(); ++round) {
        ASSERT_LT(round, 8);
        Bot().Shoot(30);
    }
}

TEST_F(SeasonBattle, APitonThatWasPickedUpStrikesTheBossWhenTheBallsAreBack) {
    constexpr int winter = 4, curse = 88888;
    ComeBackAfter(0);
    while (Morvell::Player().NowSeasonConfig->Id != winter) ComeBackAfter(Week);
    EnterRoom();
    StartRanked();
    MakeHeroTough();
    Monster& boss = *Monsters().CurBossLst.at(0);
    // IsIcesAttackCompleted turns false while a piton still has its hit to deliver, and that ends
    // the loop.
    for (int round = 0; IceServer::Instance().IsIcesAttackCompleted(); ++round) {
        ASSERT_LT(round, 20) << "no ball has met a piton";
        ASSERT_TRUE(UntilAim());
        // The angle stays between -70 and 69 and does not repeat within 20 rounds; the first five
        // are -70, -33, 4, 41 and -62.
        Shoot(static_cast<float>(round * 37 % 140 - 70));
        Player->Until("a piton or the round's end", [] {
            return !IceServer::Instance().IsIcesAttackCompleted() || Battle().CurrentFlow == FlowType::WaitMonsterDie;
        }, 60);
    }
    EXPECT_FALSE(boss.MyBuffState().HaveBuff(curse));
    // Taken while the hit is still to come, which must add at least 20 times the hero's attack.
    const auto before = static_cast<double>(Damage());
    Player->Until("the hit", [] { return IceServer::Instance().IsIcesAttackCompleted(); }, 60);
    EXPECT_TRUE(boss.MyBuffState().HaveBuff(curse));
    Player->UntilShown("Panel_Battle/ListBuff/0/Text_Value");
    EXPECT_TRUE(Player->Find("Panel_Battle/ListBuff/0/Text_Value").As<UiText>()->Text().starts_with("Curse +"));
    Picture("piton");
    EXPECT_GE(static_cast<double>(Damage()) - before, 20 * MyHero().Propertity().ATK().CurrentVal());
    EXPECT_TRUE(UntilAim());
}

TEST_F(SeasonBattle, BothArePausedAndGivenUp) {
    ComeBackAfter(0);
    EnterRoom();
    StartRanked();
    ASSERT_TRUE(Bot().PlayRound());
    const std::int64_t damage = Damage();
    Player->Tap("Panel_Battle/Btn_Pause");
    Player->Advance(1);
    Picture("ranked-pause");
    GiveUpInThePause();
    // A ranked battle that is given up leads home, an arena battle back to its own window.
    Player->UntilShown("Panel_Home");
    EnterRoom();
    EXPECT_EQ(Morvell::Player().GetRankRoomRole(0, Morvell::Player().NowRankLevel - 1)->score, damage);

    const auto ownPets = PetServices::Instance().CurUsePetList;
    EnterArena();
    StartArena();
    Player->Tap("Panel_Battle/Btn_Pause");
    Player->Advance(1);
    Picture("arena-pause");
    EXPECT_TRUE(Player->Find("Panel_Pause/Com_BattleBuffs"));
    Player->Tap("Panel_Pause/Btn_Continue");
    ASSERT_TRUE(Bot().PlayRound());
    Player->Tap("Panel_Battle/Btn_Pause");
    GiveUpInThePause();
    Player->UntilShown("Panel_ElementArena/Self");
    Player->Advance(1);
    Picture("arena-given-up");
    EXPECT_EQ(PetServices::Instance().CurUsePetList, ownPets);
    Player->Tap("Panel_ElementArena/Btn_Close");
    Player->UntilShown("Panel_Activity");
    Player->Advance(1);
    Picture("hall-after-giving-up");
    EXPECT_FALSE(Player->Find("Panel_Home"));
}

TEST_F(SeasonBattle, ARankedBattleOutlastsItsSeason) {
    ComeBackAfter(0);
    EnterRoom();
    StartRanked();
    MakeHeroTough();
    // Read while the old season is in force; after the three days NowSeasonConfig may name
    // another.
    const int deathTurn = Morvell::Player().NowSeasonConfig->DeathTurn;
    for (int round = 0; round < 2; ++round) ASSERT_TRUE(Bot().PlayRound());
    Time::PassPaused(3 * 24 * 3600); // from Friday to Monday
    Player->Advance(3);
    PlayDeadlyRounds(deathTurn);
    Bot().LeaveResult();
    Player->Advance(2);
    // The season of this battle is over, so leaving the result does not open the room. Entering it
    // from the hall then brings the award.
    EXPECT_FALSE(Player->Find("Panel_RankRoom"));
    EnterRoom();
    Player->UntilShown("Panel_RankGradeAward");
}
} // namespace

} // namespace Morvell
