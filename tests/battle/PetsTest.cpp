// Pets in a running battle: every skill row against its text, the shooting pet, the ice wall, leaving and resuming.

#include "game/app/Define.h"
#include "game/app/framework/EventServices.h"
#include "game/app/framework/TimerService.h"
#include "game/app/root/BattleRoads.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/attributes/PropertitySources.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/Collider2D.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/bosses/IceAbsorb.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/buffs/LifeCycles.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/effects/PetEffects.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Boss.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/config/rows/SkillRows.h"
#include "game/config/rows/WarSoulRows.h"
#include "game/creation/levels/CreationServer.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/pets/battle/IceWall.h"
#include "game/pets/battle/PetBase.h"
#include "game/pets/battle/PetCollingUI.h"
#include "game/pets/souls/WarSoulServices.h"
#include "tests/battle/BattleFixture.h"
#include "tests/player/Shortcuts.h"

#include <fmt/ranges.h>

namespace Morvell {

// Checks pets in a battle: their skills, counters, freezing, shooting, and what remains after
// leaving or resuming. LineUp has the server give pets and fill the slots, and must come before
// the battle starts, since the tests then reach the pets through InBattlePets. PetsRound runs the
// pets' part of a round directly, and MakeReady skips the waiting; other tests play whole rounds
// through the fixture. Services are shared, so what one step leaves behind, such as buffs,
// counters or energy, is seen by the next step in the same battle.
class PetsTest : public BattleTest {
protected:
    // The values count up from Cat, so Parrot is 50013; a name put in the middle would shift the
    // ids of those after it.
    enum : int {
        Cat = 50001, Fox, Dragon, Bear, Penguin, Squirrel, Chick, Bunny, Pony, Fairy, Monkey, Owl, Parrot, Shooter = 50020
    };
    // Tough is a life so large that monsters outlast the blows measured here, and any loss can be
    // read as Tough minus the current life.
    static constexpr int AllSkillsAwake = 6, Slime = 100, FrozenPet = 89100;
    static constexpr double Tough = 1e6;

    static PetServices& Pets() { return PetServices::Instance(); }
    static PetBase& Pet(int slot = 0) { return *Pets().InBattlePets.at(slot); }
    // This is a reference into the hero's saved data, so tests can preset the energy and the extra
    // balls as well as read them.
    static BuffOtherData& Gathered() { return RestoreGameService::Instance().HeroSaveData.Value().BuffOtherData; }
    static double FullLife() { return MyHero().Propertity().HP().MaxVal; }
    static double PetShield() { return MyHero().Propertity().GetBaseData(PropertityType::PetShield).CurrentVal(); }

    /// The server gives these pets and puts them into the slots, in place of others.
    void LineUp(const std::vector<int>& ids, int quality = AllSkillsAwake) {
        if (!Morvell::Player().IsLoggedIn()) LogIn();
        for (const PetPtr& pet : Pets().GetCurPets()) {
            Pets().TakeOffPet(*pet);
            // Each slot is seen to be empty before the filling starts, because the loop below
            // takes a nonzero slot as proof that the new pet is in it.
            Player->Until("an empty slot", [&] { return !Pets().IsEquipedPet(pet->Identify()); });
        }
        for (int slot = 0; slot < std::ssize(ids); ++slot) {
            // The new pet is recognised only by the list having grown, and is then taken from its
            // end. Without the wait, back() would still be the pet owned before.
            const std::size_t owned = Pets().AllPetList.size();
            ServerHelper::TestAddItem({{ids[slot], 1, quality}});
            Player->Until("the pet", [&] { return Pets().AllPetList.size() > owned; });
            Pets().TakeOnPet(*Pets().AllPetList.back(), slot);
            Player->Until("its slot", [&] { return Pets().CurUsePetList[slot] != 0; });
        }
    }

    /// What a round's start does for the pets, without the round.
    void PetsRound(const std::string& strip = "", EffectTriType moment = EffectTriType::WeaopnEffect) {
        // The order is that of a round: buffs first, so that freezing is settled, then the
        // counters, then the casts of the pets that are ready.
        for (PetBase* pet : Pets().InBattlePets) pet->MyBuffState().CheckAllBuffs();
        Pets().CheckAllPetCollingTime();
        Pets().CheckPetsSomeTypeBuff(Pets().InBattlePets, moment);
        // The completion check is asked once per frame until the casts are over. At 60 frames a
        // second the limit of 600 is ten seconds; a failed ASSERT leaves only this helper, and the
        // calling test goes on.
        for (int frame = 0; !Pets().CheckAllPetSkillComplet(); Player->Advance(1 / 60.f)) {
            ASSERT_LT(++frame, 600) << "the round hangs";
            // With a strip name, pictures are taken from frame 24 on, at every eighth frame: 24,
            // 32, 40 and so on.
            if (!strip.empty() && frame % 8 == 0 && frame >= 24) Picture(fmt::format("{}-{:03}", strip, frame));
        }
    }

    static void MakeReady(PetBase& pet) {
        // The elapsed count is set level with the cooling time, so the skill is due at the next
        // check instead of after several rounds.
        for (CoolingSkill& skill : pet.PetSkill->Skills) skill.CurElapsedCount = skill.CoolingTime;
    }

    static std::vector<Ref<PetIceWall>> StandingWalls() {
        std::vector<Ref<PetIceWall>> walls;
        Define::Effect()->CollectInChildren(walls);
        // A wall object can still be found under the effect root when it no longer stands, so the
        // running collider decides.
        std::erase_if(walls, [](const auto& wall) { return !wall->Object().template Get<Collider2D>()->IsRunning(); });
        return walls;
    }

    /// The effect of this kind, as a buff from `source` would hold it.
    static std::unique_ptr<Effects::BuffEffect> Effect(EffectFuncType kind, auto& source) {
        auto effect = Effects::GetBuffEffect(10000 + static_cast<int>(kind));
        // The same object fills both arguments; it may be the hero or a pet, which is why the
        // parameter is generic.
        effect->SetTarget(&source, &source);
        return effect;
    }

    void Fall() {
        ClearBoard();
        Place(Slime, {1, 13}, Tough);
        // Twice his full life leaves no doubt about the blow. It comes before the shot, and the
        // round is then played until his state is Dead.
        MyHero().Hurt(FullLife() * 2, ElementType::Normal, nullptr);
        Shoot(0);
        Player->Until("his fall", [] { return MyHero().CurState == BattleState::Dead; }, 60);
    }
};

TEST_F(PetsTest, EverySkillRowDoesWhatItsTextSays) {
    // Five in the lowest three rows, and two at the top.
    std::vector<Ref<Monster>> board;
    const auto setBoard = [&] {
        // The order of the points matters: board[0] is the monster in the lowest row, and the
        // first skill row expects that one to be hit.
        ClearBoard();
        board.clear();
        for (const GridPoint pos : {GridPoint{5, 1}, {1, 3}, {3, 3}, {5, 5}, {7, 5}, {1, 13}, {3, 13}})
            board.emplace_back(Place(Slime, pos, Tough));
    };
    constexpr int None = 0, Burning = 1103, Frozen = 1101, weakForTwoRounds = 5008171;
    /// In its round, not before, it hits that many with this multiple of the hero's attack.
    const auto strikes = [&](int round, int least, int most, double times, int debuff,
                             EffectTriType moment = EffectTriType::WeaopnEffect) {
        setBoard();
        // The start of the battle counts as round 1. For round 4 this loop runs twice without a
        // cast, and the call after the check is the round that strikes; for round 2 it does not
        // run at all.
        for (int next = 2; next < round; ++next) PetsRound("", moment);
        for (const auto& monster : board) EXPECT_EQ(monster->CurHP(), Tough) << "too early";
        PetsRound(fmt::format("pet-{}", Pet().ConfigId()), moment);
        int hit = 0;
        for (const auto& monster : board) {
            // Exact comparison is right here: a monster that was not hit still has the very value
            // it was given.
            if (monster->CurHP() == Tough) continue;
            ++hit;
            // The loss is expressed as a part of the expected damage. With an attack of 100 and a
            // multiple of 6, 600 is a share of 1, and losses between 540 and 1500 pass.
            const double share = (Tough - monster->CurHP()) / MyHero().CurATK() / times;
            EXPECT_TRUE(share > 0.9 && share < 2.5) << share; // elements and critical hits add to it
            EXPECT_TRUE(debuff == None || monster->MyBuffState().HaveBuff(debuff));
        }
        EXPECT_TRUE(hit >= least && hit <= most) << hit;
    };
    const auto damageOf = [](ElementType element) {
        return PropertityServices::CalculateDamage(MyHero().Propertity(), element, 1000);
    };
    const auto masters = [&](ElementType element) {
        // Both damages start from the same 1000 and the same attributes, so their ratio shows the
        // mastery alone: 15 per cent more than normal damage.
        EXPECT_NEAR(damageOf(element) / damageOf(ElementType::Normal), 1.15, 0.02);
    };
    /// The hero's attribute in the battle, against what he came with.
    const auto raises = [](PropertityType type, double perCent) {
        const Propertity& attribute = *MyHero().Propertity().GetPropertity(type);
        // The base value is what he brought along. For 6 per cent and a base of 200, 212 is
        // expected, give or take 1.
        EXPECT_NEAR(attribute.CurrentVal(), attribute.BaseVal * (1 + perCent / 100), 1);
    };
    const auto lineUpBonus = [](double perCent) {
        // The result is itself a function, so it can stand in the table as a row. The percentage
        // is copied into it, because the parameter is gone by the time the row runs.
        return [perCent] {
            PetPropertityData share;
            // Only this pet goes into the sum, so each total must be its own attribute with the
            // bonus: 50 becomes 56 at 12 per cent.
            share.ChangePetsData({Pet().PetData});
            for (const auto& [type, attribute] : Pet().PetData->CurrentAttrs)
                EXPECT_NEAR(share.TryGetCurAttrValue(type), attribute.second * (1 + perCent / 100), 1);
        };
    };
    const auto kill = [&](int count) {
        for (int i = 0; i < count; ++i) {
            // One point of life and the hero as attacker make it his kill; the two seconds let the
            // death take its course before the next one.
            Place(Slime, {11, 9}, 1)->Hurt(&MyHero(), ElementType::Normal, 1, HitDir::None);
            Player->Advance(2);
        }
    };

    // The last skill of a pet is asked first: the first ones change the board.
    const std::map<int, std::function<void()>> rows = {
        {11, [&] { strikes(3, 1, 1, 6, Burning); EXPECT_LT(board[0]->CurHP(), Tough); }},
        {12, lineUpBonus(10)},
        {13, [&] { masters(ElementType::Fire); }},
        {21, [&] { strikes(4, 1, 2, 4, Burning); }},
        {22, lineUpBonus(12)},
        {23, [&] { raises(PropertityType::ATK, 6); }},
        {31, [&] { strikes(4, 5, 5, 5, Burning); }},
        {32, lineUpBonus(15)},
        {33, [&] { EXPECT_EQ(std::ranges::count(MyHero().ShotBallAttack->CurHaveBall, 1001), 2); }},
        {41, [&] { strikes(5, 5, 5, 2, Frozen); EXPECT_EQ(StandingWalls().size(), 3u); }},
        {42, lineUpBonus(12)},
        {43, [&] {
             // At 10 life there is room for the healing: with a full life of 1000, 3 per cent
             // brings him to 40.
             MyHero().SetCurHP(10);
             MyHero().MyBuffState().TriBuffEffect(EffectTriType::RoundEnd);
             EXPECT_NEAR(MyHero().CurHP(), 10 + FullLife() * 0.03, 1);
         }},
        {51, [&] { strikes(4, 1, 2, 3, Frozen); }},
        {52, lineUpBonus(10)},
        {53, [&] { masters(ElementType::Ice); }},
        {61, [&] { strikes(3, 4, 4, 4, None); }}, // three, and the one of its last skill
        {62, lineUpBonus(10)},
        {63, [&] { masters(ElementType::Thunder); }},
        {71, [&] {
             // The two deaths come from the pet's last skill, which was checked before in the same
             // battle. One more kill on top of 14 fills the counter to 15, and the cast empties
             // it.
             EXPECT_EQ(Pet().CollingUI->Text(), "2/15");
             Gathered().DieEnergy = 14;
             kill(1);
             strikes(2, 7, 7, 5, None);
             EXPECT_EQ(Pet().CollingUI->Text(), "0/15");
         }},
        {72, lineUpBonus(12)},
        {73, [&] { ClearBoard(), kill(2), raises(PropertityType::ATK, 2); }},
        {81, [&] {
             for (int round = 2; round <= 5; ++round) PetsRound();
             EXPECT_EQ(Pet().CollingUI->Text(), "") << "it keeps its skill until he is hurt";
             // The skill has been ready through the rounds above; only now is there something to
             // heal, so the next round must cast it.
             MyHero().SetCurHP(10);
             PetsRound("pet-heals");
             EXPECT_NEAR(MyHero().CurHP(), 10 + FullLife() * 0.12, 1);
         }},
        {82, lineUpBonus(10)},
        {83, [&] { // in thousandths, on top of his own 30
             EXPECT_EQ(MyHero().Propertity().GetPropertity(PropertityType::Dodge)->CurrentVal(), 30 + 40);
         }},
        {91, [&] {
             for (int round = 2; round <= 4; ++round) PetsRound("pet-shields");
             EXPECT_NEAR(PetShield(), FullLife() * 0.15, 1);
         }},
        {92, lineUpBonus(12)},
        {93, [&] { raises(PropertityType::Hp, 8); }},
        {101, [&] {
             // The last skill's check has played rounds in this battle already, so the count is
             // set back before strikes counts from the beginning.
             for (CoolingSkill& skill : Pet().PetSkill->Skills) skill.CurElapsedCount = 1;
             strikes(5, 7, 7, 4, None);
         }},
        {102, lineUpBonus(15)},
        {103, [&] {
             Fall();
             Strip("pet-revives", 8, 0.3f);
             ASSERT_TRUE(UntilAim());
             EXPECT_NEAR(MyHero().CurHP(), FullLife() * 0.4, 1);
             // He was revived at the pet's expense: it lies down through two buff checks, and
             // after the second it gets up, which the time below leaves room for.
             for (int round = 0; round < 2; ++round) {
                 EXPECT_EQ(Pet().Animation().Animation->CurrentClip(), "Die");
                 MyHero().MyBuffState().CheckAllBuffs();
             }
             Player->Advance(1.5f);
             EXPECT_EQ(Pet().Animation().Animation->CurrentClip(), "Idle");
         }},
        {111, [&] {
             setBoard();
             MakeReady(Pet());
             PetsRound("pet-monkey");
             double most = 0;
             for (const auto& monster : board) {
                 const double times = (Tough - monster->CurHP()) / MyHero().CurATK();
                 // Burning and damage must go together: whoever was hurt burns, and whoever was
                 // spared does not.
                 EXPECT_EQ(monster->MyBuffState().HaveBuff(Burning), times > 0);
                 most = std::max(most, times);
             }
             EXPECT_GT(most, 4 * 0.9);
         }},
        {112, lineUpBonus(12)},
        {113, [&] {
             setBoard();
             MakeReady(Pet());
             PetsRound();
             // The monsters go but the fires stay on the board. A new monster is put on one of
             // them, and the moment after a move is triggered by hand, so its loss can only come
             // from the fire.
             ClearBoard();
             const std::vector<SceneBuff*> fires = BallBuffServices::Instance().SceneBuffs();
             ASSERT_FALSE(fires.empty());
             const Ref<Monster> late = Place(Slime, fires.front()->ScenePos, Tough);
             MyHero().MyBuffState().TriBuffEffect(EffectTriType::MonsterMoveAfter);
             EXPECT_LT(late->CurHP(), Tough) << "it steps into the fire";
         }},
        {121, [&] {
             strikes(4, 7, 7, 1, None);
             for (const auto& monster : board) EXPECT_TRUE(monster->MyBuffState().HaveBuff(weakForTwoRounds));
         }},
        {122, lineUpBonus(12)},
        {123, [&] {
             Pet().MyBuffState().AddBuff(FrozenPet, &Pet());
             // The buff is added, yet the pet must not be frozen, as its last skill protects it.
             EXPECT_FALSE(Pet().PetSkill->IsFreeze);
         }},
        {131, [&] { strikes(2, 2, 2, 3, None, EffectTriType::MoveBefore); }}, // a round sooner: its last skill
        {132, lineUpBonus(12)},
        {133, [&] {
             // The cooling time is already down to 2 here, which is why the pet's first skill is
             // expected in round 2.
             EXPECT_EQ(Pet().PetSkill->Skills.front().CoolingTime, 2);
             setBoard();
             MyHero().MyBuffState().TriBuffEffect(EffectTriType::MonsterCreateComplte);
             Player->Until("the grapeshot", [&] {
                 return std::ranges::any_of(board, [](const auto& monster) { return monster->CurHP() < Tough; });
             });
         }},
        {201, [&] {
             // The last skill was checked first and showed six balls. Two rounds bring one more,
             // so seven are expected.
             PetsRound(), PetsRound();
             EXPECT_EQ(Gathered().PetShotBall, 3 + 3 + 1);
         }},
        {202, lineUpBonus(12)},
        {203, [&] { EXPECT_EQ(Pet().CollingUI->Text(), "x6"); }}};

    LogIn();
    // A skill added to the configuration without a row here fails at this count, before the lookup
    // below can throw for it.
    EXPECT_EQ(rows.size(), ConfigService::GetAll<PetSkillConfig>().size());
    for (const PetConfig* pet : ConfigService::GetAll<PetConfig>()) {
        LineUp({pet->Id});
        StartBattle();
        for (auto skill = pet->PetSkills.rbegin(); skill != pet->PetSkills.rend(); ++skill) {
            SCOPED_TRACE(*skill);
            rows.at(*skill)();
        }
        LeaveBattle();
    }
}

TEST_F(PetsTest, TheyCountDownAndCastOneAfterTheOtherBeforeHeAims) {
    LineUp({Cat, Squirrel, Fox}, 0);
    StartChapter(*Player, 1);
    Player->Until("the pets", [] { return !Pets().InBattlePets.empty(); });
    Strip("pets-born", 6, 0.15f);
    const auto counters = [] { return Pet(0).CollingUI->Text() + Pet(1).CollingUI->Text() + Pet(2).CollingUI->Text(); };
    UntilAim();
    Picture("pets");
    EXPECT_EQ(counters(), "223");
    // Only the third pet is frozen: in the next round the others go from 2 to 1 while it stays at
    // 3.
    Pet(2).MyBuffState().AddBuff(FrozenPet, &Pet(2));
    Picture("pets-frozen");
    Bot().PlayRound();
    EXPECT_EQ(counters(), "113") << "who is frozen loses a round";
    ClearBoard();
    Place(Slime, {1, 11}, Tough);
    Shoot(0);
    std::string casters;
    Player->Until("the third round", [&] {
        std::string now;
        for (int slot = 0; slot < 3; ++slot)
            if (Pet(slot).Animation().IsInSkill()) now += std::to_string(slot);
        // Slots in mid-cast are noted at each change. An empty `now` adds nothing, since every
        // string ends with the empty one, so the gap between casts is skipped; two pets casting at
        // once would give ",01".
        if (!casters.ends_with(now)) casters += "," + now;
        // He may still be able to aim right after the shot, so aiming counts only once a cast was
        // seen.
        return !casters.empty() && AutoPlayer::CanAim();
    }, 60);
    EXPECT_EQ(casters, ",0,1");
    // The two that cast start again at 3, and the thawed one has moved on from 3 to 2.
    EXPECT_EQ(counters(), "332");
}

TEST_F(PetsTest, TheShooterFiresItsOwnVolleyBesideHim) {
    LineUp({Cat, Bunny, Shooter}, 0);
    StartBattle();
    Player->Advance(0.5f);
    PetBase& pet = Pet(2);
    const Vec3 home = Pets().PetDefaultPos[2];
    // While it waits to shoot, it stands one cell to the right of the hero; its own place is where
    // it must be again after the volley.
    EXPECT_EQ(pet.Position(), MyHero().Position() + Vec3(MapServices::Instance().CellSize, 0, 0));
    EXPECT_EQ(pet.CollingUI->Text(), "x3");
    ClearBoard();
    Place(Slime, {11, 13}, Tough);
    const auto aimLines = [] {
        int shown = 0;
        for (int line = 0; line < Define::Indicator()->ChildCount(); ++line)
            shown += Define::Indicator()->Child(line)->IsActive();
        return shown;
    };
    int whileAiming = 0;
    // The callback runs 0.4 seconds into a drag of 0.6, while the finger is still down: one line
    // for him and one for the pet.
    TimerService::Instance().Decrease(&pet, 0.4f, [&] { whileAiming = aimLines(), Picture("shooter-aims"); });
    Player->Drag({300, 900}, {200, 900}, 0.6f);
    EXPECT_EQ(whileAiming, 2);
    EXPECT_EQ(aimLines(), 0);
    Player->Until("the volley's end", [] { return MyHero().ShotBallAttack->IsComplete; });
    Picture("shooter-volley");
    // The pet's three balls come on top of his own and do not replace any.
    EXPECT_EQ(BallServices::Instance().CurBattleBall.size(), MyHero().ShotBallAttack->CurHaveBall.size() + 3);
    EXPECT_EQ(pet.CollingUI->Text(), "");
    EXPECT_EQ(pet.Position(), home);

    // A recall ends a volley that is longer than his.
    Gathered().PetShotBall = 200;
    ASSERT_TRUE(UntilAim());
    Shoot(20);
    // The recall comes 1.5 seconds into a volley with 200 balls from the pet; the flow must then
    // move on instead of waiting for the rest.
    Player->Advance(1.5f);
    BallServices::Instance().ForceRecycleAllBall();
    UntilFlow(FlowType::WaitMonsterDie, 4);
    EXPECT_EQ(pet.Position(), home);

    // Frozen, it sits a round out.
    pet.MyBuffState().AddBuff(FrozenPet, &pet);
    ASSERT_TRUE(UntilAim());
    Shoot(20);
    Player->Until("the volley's end", [] { return MyHero().ShotBallAttack->IsComplete; });
    EXPECT_EQ(pet.Position(), home);
    EXPECT_FALSE(pet.OwnerBall() || pet.PetSkill->IsFreeze);
}

TEST_F(PetsTest, TheIceWallLetsBallsUpAndThrowsThemBackUntilItBreaks) {
    LineUp({Bear});
    StartBattle();
    ClearBoard();
    const auto effect = Effect(EffectFuncType::CreateIceWall, Pet());
    effect->TriggerEffects(1, 3, 2);
    ASSERT_EQ(StandingWalls().size(), 3u);
    const Vec3 wall = StandingWalls()[1]->Object().Position();
    const auto passes = [&](float from, float dir) {
        BallBase* ball = BallServices::Instance().ShotBall(&MyHero(), wall + Vec3(0, from, 0), 1000, {0.05f, dir});
        Player->Advance(0.15f);
        // Multiplying by the direction makes one test serve both ways: a ball sent down that ends
        // 0.3 above the wall gives -0.3 and has not passed.
        const bool hasPassed = (ball->Position().y - wall.y) * dir > 0;
        // The ball is taken away at once, or it could bounce back and spend another of the wall's
        // hits.
        ball->ForceRecycle();
        return hasPassed;
    };
    EXPECT_TRUE(passes(-0.6f, 1));
    // The ball from below cost the wall nothing: it still stands before each of the three bounces
    // and is gone after the third.
    for (int hit = 1; hit <= 3; ++hit) {
        EXPECT_EQ(StandingWalls().size(), 3u);
        EXPECT_FALSE(passes(0.6f, -1)) << hit;
    }
    EXPECT_TRUE(StandingWalls().empty());
    EXPECT_TRUE(passes(0.6f, -1));
    effect->RefreshEffect(3, 2);
    EXPECT_EQ(StandingWalls().size(), 3u);
    effect->ResetData();
    EXPECT_TRUE(StandingWalls().empty());
}

TEST_F(PetsTest, TheMonkeyBurnsACrowdBesideAGrownCat) {
    const auto burnt = [&](const std::vector<int>& pets, int quality) {
        LineUp(pets, quality);
        StartBattle();
        ClearBoard();
        std::vector<Ref<Monster>> crowd;
        // The crowd is three columns by three rows, nine monsters, so 9 means that everyone was
        // hit.
        for (int x = 7; x <= 11; x += 2)
            for (int y = 9; y <= 13; y += 2) crowd.emplace_back(Place(Slime, {x, y}, Tough));
        for (PetBase* pet : Pets().InBattlePets) MakeReady(*pet);
        PetsRound(fmt::format("crowd-{}-{}", pets.size(), quality));
        const auto count = std::ranges::count_if(crowd, [](const auto& monster) { return monster->CurHP() < Tough; });
        LeaveBattle();
        return count;
    };
    EXPECT_EQ(burnt({Cat, Monkey}, AllSkillsAwake), 9);
    EXPECT_EQ(burnt({Monkey, Cat}, AllSkillsAwake), 9) << "she casts after it";
    // One quality step lower the limit is 3 monsters of a column plus 1 from the cat's fireball;
    // the monkey alone at quality 0 reaches two columns, 6 at most.
    EXPECT_LE(burnt({Cat, Monkey}, AllSkillsAwake - 1), 4) << "a column, and her fireball";
    EXPECT_LE(burnt({Monkey}, 0), 6) << "two columns at most";
}

TEST_F(PetsTest, TheOwlCountsOnInTheIceAndThawsTheOthers) {
    constexpr int thaws = 3;
    for (const int quality : {0, thaws}) {
        LineUp({Owl, Cat}, quality);
        StartBattle();
        for (PetBase* pet : Pets().InBattlePets) pet->MyBuffState().AddBuff(FrozenPet, pet);
        EXPECT_TRUE(Pet(0).PetSkill->IsFreeze && Pet(1).PetSkill->IsFreeze);
        Picture(fmt::format("owl-frozen-{}", quality));
        // The end of the round is triggered through the hero's buffs; at the higher quality it
        // frees the cat, at quality 0 it does not.
        MyHero().MyBuffState().TriBuffEffect(EffectTriType::RoundEnd);
        EXPECT_EQ(Pet(1).PetSkill->IsFreeze, quality != thaws);
        PetsRound();
        // The owl goes on counting in either case and shows 2. The cat reaches 1 only if it was
        // thawed, otherwise it stays at 2.
        EXPECT_EQ(Pet(0).CollingUI->Text() + Pet(1).CollingUI->Text(), quality == thaws ? "21" : "22");
        LeaveBattle();
    }
}

TEST_F(PetsTest, TheEffectsByThemselves) {
    using enum EffectFuncType;
    LineUp({Cat, Fairy});
    StartBattle();
    PetBase& cat = Pet(0);
    const CoolingSkill& skill = cat.PetSkill->Skills.front();

    // He lacks 50, so a healing of 80 fills his life and leaves 30 as shield; the failure action
    // then takes the shield away.
    MyHero().SetCurHP(FullLife() - 50);
    const auto heal = Effect(PetRecoverSheild, cat);
    heal->TriggerEffects(1, 1, 80);
    EXPECT_NEAR(PetShield(), 30, 0.01);
    heal->TriggerFailureActon(1, 1, 80);
    EXPECT_EQ(PetShield(), 0);

    Effect(ChangeSkillCollingTime, MyHero())->TriggerEffects(1, 0, 2);
    EXPECT_EQ(skill.CoolingTime, 3) << "only a pet can";
    // Taking 2 away once would leave 1. The expected 0 shows that the first argument counts as
    // well, and that the time does not fall below zero.
    Effect(ChangeSkillCollingTime, cat)->TriggerEffects(2, 0, 2);
    EXPECT_EQ(skill.CoolingTime, 0);

    const BuffTransferConfig& swap = *ConfigService::Get<BuffTransferConfig>(1);
    Effect(AddPetBuff, cat)->TriggerEffects(1, 0, swap.Origin[0]);
    Effect(PetBuffTransfer, cat)->TriggerEffects(1, 0, swap.Id);
    EXPECT_FALSE(cat.MyBuffState().HaveBuff(swap.Origin[0]));
    // The same call with 3 as the second argument leaves the buff in place, and with 1 it removes
    // it.
    Effect(RemoveBuff, cat)->TriggerFailureActon(1, 3, swap.Transfer[0]);
    EXPECT_TRUE(cat.MyBuffState().HaveBuff(swap.Transfer[0]));
    Effect(RemoveBuff, cat)->TriggerFailureActon(1, 1, swap.Transfer[0]);
    EXPECT_FALSE(cat.MyBuffState().HaveBuff(swap.Transfer[0]));

    Effect(RepeatPetSKill, cat)->TriggerEffects(1, 0, skill.BuffId);
    EXPECT_FALSE(VFXServices::Instance().CheckVfxComplet()) << "a fireball flies";
    Effect(CheckAllPetBuff, MyHero())->TriggerEffects(1, 0, skill.BuffId);
    EXPECT_FALSE(cat.MyBuffState().HaveBuff(skill.BuffId));

    const auto drops = Effect(AddPetEvent, cat);
    // With 1 as the second argument only the left drop gets an action; the event sent below then
    // calls for it by name.
    drops->TriggerEffects(1, 1, 0);
    EXPECT_TRUE(cat.GetAnimationEvent()->LeftDropAction && !cat.GetAnimationEvent()->RightDropAction);
    cat.GetAnimationEvent()->OnEvent("LeftDropEvent");

    const int card = ConfigService::GetAll<SkillConfig>().front()->Id;
    Effect(AddSkill, cat)->TriggerEffects(1, 0, card);
    EXPECT_EQ(std::ranges::count(BattleSkillServices::Instance().SelectedSkill, card, &SkillConfig::Id), 1);

    Effect(ChangeOtehrData, cat)->TriggerEffects(1, 1, 0);
    EXPECT_FALSE(Pets().CanFreeze);

    PetCollingUI counter(cat.GObj, RefreshPetUIType::PetBuffCount);
    MyHero().MyBuffState().AddBuff(Effects::RemoveBuff::CountDownBuffId, &MyHero());
    counter.RefreshUI(0, 0);
    EXPECT_EQ(counter.Text(), "3");

    const auto frost = Effect(FreezePet, Pet(1));
    frost->TriggerEffects(2, 0, 0);
    // His guardian is the second pet. While the frost holds her, the effect must not bring him
    // back, and after the reset the same effect must.
    MyHero().IsActive = false;
    Effect(ChangeHeroState, cat)->TriggerEffects(1, 0, 1);
    EXPECT_FALSE(MyHero().IsActive) << "his guardian is frozen";
    frost->ResetData();
    Effect(ChangeHeroState, cat)->TriggerEffects(1, 0, 1);
    EXPECT_TRUE(MyHero().IsActive);
}

TEST_F(PetsTest, TheMonstersWaitForASkillThatComesBeforeTheirMove) {
    LineUp({Parrot}, 0);
    StartBattle();
    // The skill is due before the shot, but this kind is cast only at the moment before the
    // monsters move, so the round has to be played.
    MakeReady(Pet());
    Pets().CheckAllPetCollingTime();
    ClearBoard();
    const Ref<Monster> slime = Place(Slime, {1, 11}, Tough);
    Shoot(0);
    Player->Until("its cast", [] { return Pet().Animation().IsInSkill(); }, 60);
    // The life is read as the cast begins. The flow may reach the monsters' move only after the
    // skill has struck, so the loss must show by then.
    const double before = slime->CurHP();
    Strip("pet-broadside", 6, 0.2f);
    UntilFlow(FlowType::MonsterMove);
    EXPECT_LT(slime->CurHP(), before);
    EXPECT_EQ(Pet().CollingUI->Text(), "3");
}

TEST_F(PetsTest, AResumedBattleKeepsWhatTheyHave) {
    // Everything a restart must keep is put into one string, so a single comparison covers it and
    // a failure shows both states whole.
    const auto line = [] {
        std::vector<std::string> pets;
        for (PetBase* pet : Pets().InBattlePets)
            pets.push_back(pet->CollingUI->Text() +
                           (pet->Animation().Animation->CurrentClip() == "Die" ? " asleep" : ""));
        return fmt::format("{} attack {} life {}/{} balls {} shield {} skills {}", pets, MyHero().CurATK(),
                           MyHero().CurHP(), FullLife(), MyHero().ShotBallAttack->CurHaveBall, PetShield(),
                           BattleSkillServices::Instance().SelectedSkill.size());
    };
    for (const std::vector<int>& pets :
         {std::vector<int>{Fairy, Shooter, Chick}, {Dragon, Pony, Fox}, {Parrot, Owl, Monkey}}) {
        LineUp(pets);
        StartBattle();
        // The pony's shield has to exist before the restart to be compared; the other line-ups are
        // expected to have none.
        if (pets[1] == Pony) MakeReady(Pet(1)), PetsRound();
        Bot().PlayRound();
        EXPECT_EQ(PetShield() > 0, pets[1] == Pony);
        // The fairy's saving is used up before the restart, so that her sleep, too, is part of
        // what must be restored.
        if (pets[0] == Fairy) Fall(), UntilAim();
        // The second pass restarts a battle that was itself resumed and played on, so restored
        // values must also be saved again.
        for (int round = 0; round < 2; ++round) {
            Player->Advance(1);
            const std::string before = line();
            RestartAndResume();
            Player->Advance(1);
            EXPECT_EQ(line(), before);
            Bot().PlayRound();
        }
        if (pets[0] == Fairy) {
            Fall();
            EXPECT_FALSE(UntilAim()) << "she saves him once";
            Bot().LeaveResult();
        } else {
            LeaveBattle();
        }
    }
}

TEST_F(PetsTest, DeathEnergyIsSpentEachRoundInALevelThatIsNotSaved) {
    constexpr int enough = 15;
    LineUp({Chick});
    CreationServer::Instance().SetEquipedPets({Pets().CurUsePetList[0]});
    CreationServer::Instance().CurEditorInfo.ParseData("0-5,9-100-1");
    BattleRoads::BeginActivity(1, BattleType::Creation, 1, 10001, 1, 1);
    UntilAim();
    // The tough monster survives both rounds, so the level does not end and its death cannot add
    // energy.
    Place(Slime, {1, 13}, Tough);
    for (int round = 0; round < 2; ++round) {
        // Energy is filled up before each round; anything below 15 afterwards shows that the skill
        // was paid for, in the second round as in the first.
        Gathered().DieEnergy = enough;
        ASSERT_TRUE(Bot().PlayRound());
        EXPECT_LT(Gathered().DieEnergy, enough) << round;
    }
}

TEST_F(PetsTest, LeavingInMidSkillLeavesNothingBehind) {
    LineUp({Bear, Cat, Shooter});
    for (const float seconds : {0.2f, 0.7f, 1.5f}) {
        StartBattle();
        // These checks matter from the second pass on: counters, poses and the number of pet
        // objects must be fresh although the battle before was left in mid-skill.
        EXPECT_EQ(Pet(0).CollingUI->Text() + Pet(1).CollingUI->Text() + Pet(2).CollingUI->Text(), "42x6");
        EXPECT_EQ(Pet(0).Animation().Animation->CurrentClip(), "Idle");
        EXPECT_EQ(Define::PetRoot()->ChildCount(), 3);
        MakeReady(Pet(0)), MakeReady(Pet(1));
        Pets().CheckAllPetCollingTime();
        Pets().CheckPetsSomeTypeBuff(Pets().InBattlePets, EffectTriType::WeaopnEffect);
        // The casts are driven by hand in steps of 0.02 seconds, so 0.2, 0.7 and 1.5 seconds break
        // them off at different stages.
        for (float time = 0; time < seconds; time += 0.02f) Pets().CheckAllPetSkillComplet(), Player->Advance(0.02f);
        LeaveBattle();
        Player->Advance(1);
        EXPECT_TRUE(Pets().InBattlePets.empty() && Pets().CheckAllPetSkillComplet());
        EXPECT_TRUE(VFXServices::Instance().CheckVfxComplet());
        EXPECT_TRUE(StandingWalls().empty());
        // The pet objects remain under their root but are switched off, and the next battle must
        // again count three of them, not six.
        for (int pet = 0; pet < 3; ++pet) EXPECT_FALSE(Define::PetRoot()->Child(pet)->IsActive());
    }
}

TEST_F(PetsTest, AWarSoulStrengthensTheNextCastWhichWaitsInThePause) {
    constexpr int boostingSoul = 70008, boost = 942001;
    EndGame();
    StartGame(750, 1334);
    LineUp({Cat, Bunny, Dragon});
    StartBattle();
    WarSoulServices& souls = WarSoulServices::Instance();
    for (const int id : {70001, 70002, boostingSoul}) {
        WarSoul& soul = souls.InBattleWarSoulData.emplace_back(ConfigService::Get<WarSpiritConfig>(id));
        // The entry is filled through a reference into the list, so this has to be done before the
        // next one is appended.
        soul.WarSoulWebData.configId = id, soul.WarSoulWebData.level = 1;
    }
    EventServices::Broadcast(CustomEventType::RefreshWarSoulSkill);
    Picture("pets-short-screen");
    MyHero().MyBuffState().AddBuff(boost, &MyHero());
    MakeReady(Pet());
    Pets().CheckAllPetCollingTime();
    Pets().CheckPetsSomeTypeBuff(Pets().InBattlePets, EffectTriType::WeaopnEffect);
    // One check starts the cast, and the pause follows at once. Two seconds in the pause must not
    // use up the boost; the finished cast must.
    Pets().CheckAllPetSkillComplet();
    GameController::GamePause();
    Player->Advance(2);
    EXPECT_TRUE(MyHero().MyBuffState().HaveBuff(boost));
    GameController::GameResume();
    Player->Until("the cast", [] { return Pets().CheckAllPetSkillComplet(); });
    EXPECT_FALSE(MyHero().MyBuffState().HaveBuff(boost));
    // The soul's value is in per cent: 50 would make the multiplier 1.5.
    EXPECT_FLOAT_EQ(Pet().AtkMul, 1 + souls.GetInBattleWarSoulSkillConfig(boostingSoul)->Values.at(0) / 100.f);
}

TEST_F(PetsTest, APetThatFellsTheBossWinsTheBattle) {
    LineUp({Fairy, Shooter, Cat});
    StartBattle();
    MakeHeroFitForChapter();
    while (MonsterServices::Instance().CurBossLst.empty()) ASSERT_TRUE(Bot().PlayRound());
    const Ref<Monster> boss = MonsterServices::Instance().CurBossLst.front();
    // He must outlast the volley. Only when the balls are done is his life set to 1, so that the
    // pets' skills strike the last blow.
    boss->ResetHp(Tough);
    Shoot(60);
    UntilFlow(FlowType::PickUp);
    boss->ResetHp(1);
    MakeReady(Pet(0)), MakeReady(Pet(2));
    EXPECT_FALSE(UntilAim()) << "he does not aim while the boss falls";
    EXPECT_EQ(Battle().GameStatus, GameStatus::Success);
}

TEST_F(PetsTest, WholeBattlesWithEveryPet) {
    const std::vector<int> lineUps[] = {{Cat, Bear, Shooter}, {Chick, Dragon, Fairy}, {Fox, Penguin, Pony},
                                        {Shooter, Squirrel, Bunny}, {Monkey, Owl, Parrot}};
    int chapter = 0;
    // Between them the five line-ups contain each pet of the enum, the shooter twice, and each
    // plays a different chapter, 1 to 5.
    for (const std::vector<int>& pets : lineUps) {
        LineUp(pets);
        StartBattle(++chapter);
        MakeHeroFitForChapter();
        AutoPlayer player(*Player, Temper::Careful, chapter);
        EXPECT_EQ(player.PlayToTheEnd(), GameStatus::Success) << chapter;
        player.LeaveResult();
    }
}

TEST_F(PetsTest, TheFirstIcicleFreezesOneAndLaterOnesTheOtherByChance) {
    LineUp({Cat, Fox});
    StartBattle();
    const auto frozen = [] {
        return std::ranges::count_if(Pets().InBattlePets,
                                     [](PetBase* pet) { return pet->MyBuffState().HaveBuff(FrozenPet); });
    };
    int both = 0;
    for (int fight = 0; fight < 200; ++fight) {
        // The first call must freeze exactly one pet; the second may or may not reach the other,
        // and `both` counts the times it did.
        MonsterSkill::IceAbsorb::PetFreeze(1);
        ASSERT_EQ(frozen(), 1);
        MonsterSkill::IceAbsorb::PetFreeze(1);
        both += frozen() == 2;
        // Both pets are thawed, or the next fight would not start from zero and the count of one
        // would fail.
        for (PetBase* pet : Pets().InBattlePets) pet->MyBuffState().RemoveBuff(pet->MyBuffState().GetBuff(FrozenPet));
    }
    // 40 of 200 is a chance of one in five. Anything from 15 to 65 passes, more than four standard
    // deviations either way, so chance alone hardly fails it.
    EXPECT_NEAR(both, 40, 25);
}

} // namespace Morvell
