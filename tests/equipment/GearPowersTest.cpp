// Every power of gear and every step of the suit does in a battle what its text says.

#include "game/app/texts/LanguageHelper.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/EquipRules.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/net/requests/EquipRequests.h"
#include "tests/equipment/GearFixture.h"

namespace Morvell {
namespace {

// Finds the measures for a power by words in its English text, takes them in one battle without
// the power and in one with it, and compares the difference with the number in the text. A new
// power whose text matches no entry of Measures fails until it gets one.
class GearPowersTest : public GearTest {
protected:
    /// A number that a battle shows, in the unit of the text: a power raises it by the text's number, or by 1.
    using Measure = std::function<double()>;
    static constexpr int Slime = 100;
    // Life enough to outlast the blows of a test, so that monsters placed with it stay on the
    // board and lose the full damage.
    static constexpr double Tough = 1e6;

    static PropertityData& Mine() { return MyHero().Propertity(); }
    // The stored value is ten times the text's: 50 is read as 5.
    static double Chance(PropertityType type) { return Mine().GetBaseData(type).MaxVal / 10; }
    // `each` is how many balls the power adds, so two more balls divided by 2 read as 1, which is
    // what a text without a number promises.
    static Measure Balls(int id, double each = 1) {
        return [=] { return static_cast<double>(std::ranges::count(MyHero().ShotBallAttack->CurHaveBall, id)) / each; };
    }
    // The damage of a hit with factor 1 as a percentage of the attack. Without any bonus this is
    // 100, and with a fifth more it is 120, so the two battles differ by 20.
    static Measure Element(ElementType element) {
        return [=] { return 100 * PropertityServices::CalculateDamage(Mine(), element, 1) / MyHero().CurATK(); };
    }
    static bool IsAnyMonster(bool (*holds)(Monster*)) {
        return std::ranges::any_of(MonsterServices::Instance().CurMonsters, holds);
    }
    // Waiting for PickUp first makes sure that the shot's round has got that far before the wait
    // for the next aim begins.
    void ShootAtNothing() {
        Shoot(0);
        UntilFlow(FlowType::PickUp);
        UntilAim();
    }

    /// From a monster that no ball reaches, and that leaves the board with it.
    void TakeABlow() {
        Place(Slime, {1, 1}, Tough);
        // Without dodge the blow can't miss by chance. The "After a blow" measure also relies on
        // this: what it reads afterwards was brought by the blow.
        Mine().GetBaseData(PropertityType::Dodge).SetNewValue(0, true);
        const double life = MyHero().CurHP();
        // Compares for any change, not for a loss, since a hero who falls and stands up again ends
        // with more life than the 1 he had. Three rounds are the limit for the blow to come.
        for (int round = 0; round < 3 && MyHero().CurHP() == life; ++round) ShootAtNothing();
        EXPECT_NE(MyHero().CurHP(), life);
    }

    /// By a part of the English text.
    std::vector<std::pair<std::string, Measure>> Measures() {
        // Reads the bare values through `this` when it is called, not when the list is built:
        // CheckPower calls Measures before it has set them.
        const Measure attack = [this] { return 100 * MyHero().CurATK() / _bareAttack; };
        const Measure life = [this] { return 100 * Mine().HP().MaxVal / _bareLife; };
        // Starts from a life of 1, which leaves room for the heal to count in full, and returns
        // what was gained.
        const auto healed = [](auto heal) {
            MyHero().SetCurHP(1);
            heal();
            return MyHero().CurHP() - 1;
        };
        // Several entries may match one text, and each match is checked. "Base attack and life"
        // also contains "Base attack", so both attack and life are measured, and the double entry
        // for "Dark and poison" covers both elements. Measures that answer yes or no count as 1 or
        // 0, which fits a text without a number.
        return {
            {"Base attack", attack},
            {"Base attack and life", life},
            {"Base life", life},
            {"One more ball", Balls(1000)},
            {"Two more balls", Balls(1000, 2)},
            {"a fire ball", Balls(1001)},
            {"an ice ball", Balls(1002)},
            {"a thunder ball", Balls(1003)},
            {"a poison ball", Balls(1014)},
            {"Fire damage", Element(ElementType::Fire)},
            {"Ice damage", Element(ElementType::Ice)},
            {"Thunder damage", Element(ElementType::Thunder)},
            {"Dark and poison", Element(ElementType::Dark)},
            {"Dark and poison", Element(ElementType::Poison)},
            {"Critical hits", [] { return Chance(PropertityType::Crit); }},
            {"Dodge", [] { return Chance(PropertityType::Dodge); }},
            {"Defence", [] { return 100 - PropertityServices::CalculDEF(Mine(), 1000, RoleType::NearBoss) / 10; }},
            {"Damage to bosses",
             [] { return PropertityServices::CalculateTargetATKAddition(Mine(), RoleType::NearBoss, 100); }},
            {"A shield",
             [] { return 100 * Mine().GetBaseData(PropertityType::Shield).CurrentVal() / Mine().HP().MaxVal; }},
            {"Healing", [=] { return healed([] { MyHero().Recover(100); }); }},
            {"after every round",
             [=, this] { return 100 * healed([this] { ClearBoard(), ShootAtNothing(); }) / Mine().HP().MaxVal; }},
            {"set others on fire", [this] { return KillsKindleNeighbours(); }},
            {"stay frozen",
             [this] {
                 constexpr int freeze = 1107;
                 ClearBoard();
                 BuffState& buffs = Place(Slime, {1, 7}, Tough)->MyBuffState();
                 buffs.AddBuff(freeze, &MyHero());
                 // Takes the first entry, so the freeze must be the one debuff on this monster.
                 // That is why the board is cleared and a new monster placed.
                 return buffs.DeBuffState.DeBuffs.begin()->second;
             }},
            {"Lightning strikes",
             [this] {
                 Player->Advance(2);
                 // A kill counts as well, because a monster that died is no longer there to be
                 // found hurt.
                 return MyHero().KillCount > 0 ||
                        IsAnyMonster([](Monster* one) { return one->CurHP() < one->Propertity().HP().MaxVal; });
             }},
            {"Strikes back",
             [this] {
                 ClearBoard();
                 // Stands apart from the monster that deals the blow. Its life is compared with
                 // what it was given, so whatever it loses counts as the strike back.
                 const Ref<Monster> nearest = Place(Slime, {1, 9}, Tough);
                 TakeABlow();
                 return nearest->CurHP() < Tough;
             }},
            {"when a boss arrives", [] { return MyHero().MyBuffState().HaveBuff(70101); }},
            {"a special ball",
             [] { return std::ranges::count_if(MyHero().ShotBallAttack->CurHaveBall, [](int id) { return id != 1000; }); }},
            {"can be called twice", [] { return CallsOfTheFirstSoul(); }},
            {"After a blow",
             [this] {
                 ClearBoard();
                 for (const int x : {3, 5, 7}) Place(Slime, {x, 1}, Tough); // more blows add nothing
                 TakeABlow();
                 return Chance(PropertityType::Dodge);
             }},
            {"With a boss there", [this] { return ExtraFromTheSide(); }},
        };
    }

    // Kills a weak monster between two tough ones and looks for a debuff on any of those left. It
    // tries up to 20 times, as one kill need not set anything alight; without the power all 20
    // tries are used up and the answer is no.
    bool KillsKindleNeighbours() {
        ClearBoard();
        for (const int x : {3, 7}) Place(Slime, {x, 7}, Tough);
        for (int kill = 0; kill < 20; ++kill) {
            const Ref<Monster> victim = Place(Slime, {5, 7}, 1);
            // The flow is swapped just for the blow and put back before time moves on, so the
            // battle goes on from the state it was in.
            const FlowType flow = std::exchange(Battle().CurrentFlow, FlowType::WaitBall); // as during a volley
            victim->Hurt(&MyHero(), ElementType::Normal, 1, HitDir::None);
            Battle().CurrentFlow = flow;
            Player->Advance(1.2f);
            if (IsAnyMonster([](Monster* one) { return !one->MyBuffState().DeBuffState.DeBuffs.empty(); })) return true;
        }
        return false;
    }

    // Calls two souls in turn, twice over, and counts the calls that were allowed. With one call
    // for each soul the count is 2; if the first may be called again it is 3, and the difference
    // is the promised 1.
    static int CallsOfTheFirstSoul() {
        constexpr int first = 70001, second = 70002;
        WarSoulSaveData& used = RestoreGameService::Instance().WarSoulSaveData.Value();
        int calls = 0;
        for (const int soul : {first, second, first, second}) {
            if (!used.CanUse(soul)) continue;
            used.AddUseData(soul);
            // Told to the buffs after the use has been noted, so that a power reacting to the call
            // can change what CanUse says in the next turn of the loop.
            MyHero().MyBuffState().TriBuffEffect(EffectTriType::UseWarSoulSkill);
            ++calls;
        }
        return calls;
    }

    // Compares a hit from the left with one from no side. Hits of 130 and 100 give 130, equal hits
    // give 100, so the two battles differ by 30. Neither hit can be critical, which keeps chance
    // out of the ratio.
    double ExtraFromTheSide() {
        constexpr int ogre = 201;
        ClearBoard();
        const Ref<Monster> boss = Place(ogre, {4, 8}, Tough);
        // The event is raised by hand, so that powers that wait for a boss to be on the board take
        // notice of this one.
        MyHero().MyBuffState().TriBuffEffect(EffectTriType::MonsterCreateComplte);
        const auto hurt = [&](HitDir side) {
            const double life = boss->CurHP();
            boss->HurtNoneCrit(&MyHero(), ElementType::Normal, 1, side);
            return life - boss->CurHP();
        };
        return 100 * hurt(HitDir::Left) / hurt(HitDir::None);
    }

    // Sets how many of the piece's powers count, from the first on, and has the worn gear worked
    // out anew.
    void Wake(const EquipPtr& piece, int powers) {
        piece->CurAdditionCount = powers;
        Gear().RefreshIfWorn(*piece);
    }
    // All measures of one call share a battle and run in order, so each has to set up for itself
    // the board or life it needs.
    std::vector<double> InBattle(const std::vector<Measure>& measures) {
        StartBattle();
        std::vector<double> values;
        for (const Measure& measure : measures) values.push_back(measure());
        LeaveBattle();
        return values;
    }

    void CheckPower(const EquipConfig& kind, int index) {
        const std::string text = LanguageHelper::GetLanguage(kind.AdditionsDes.at(static_cast<std::size_t>(index)));
        SCOPED_TRACE(text);
        std::vector<Measure> measures;
        // Measures returns its list by value, and the loop keeps it alive until the end.
        for (const auto& [words, measure] : Measures())
            if (text.find(words) != std::string::npos) measures.push_back(measure);
        ASSERT_FALSE(measures.empty()) << "a new power needs its measure";
        const std::size_t digit = text.find_first_of("0123456789");
        // The first number in the text counts: "Fire damage +15%" promises 15. A text without
        // digits promises 1.
        const double promised = digit == std::string::npos ? 1 : std::stod(text.substr(digit));

        const EquipPtr piece = GivePiece(kind.Id, 8);
        // The piece must come with enough powers by itself, or the test would wake one that no
        // player could have.
        ASSERT_GT(piece->CurAdditionCount, index);
        Wear(piece);
        // The bare values are taken with the piece worn but all its powers asleep, so that
        // percentages refer to the hero with this piece and not to the hero without it.
        Wake(piece, 0);
        _bareAttack = PropertityServices::Instance().MyHeroBaseData().ATK().MaxVal;
        _bareLife = PropertityServices::Instance().MyHeroBaseData().HP().MaxVal;
        // The powers before this one are awake in both battles and drop out of the difference. For
        // index 2 the first battle has two powers and the second has three; 110 percent of the
        // bare attack against 115 leaves the 5 of the third.
        Wake(piece, index);
        const std::vector<double> without = InBattle(measures);
        Wake(piece, index + 1);
        const std::vector<double> with = InBattle(measures);
        for (std::size_t i = 0; i < with.size(); ++i) EXPECT_NEAR(with[i] - without[i], promised, 0.25);
        // Otherwise the piece would still be worn, and change the numbers, when a power of another
        // part is checked.
        Await([&](auto done) { Gear().Unload(kind.Part, done); });
    }

    static std::vector<const EquipConfig*> AllKinds() {
        std::vector<const EquipConfig*> kinds = EquipServices::GetallEquip_Grade(EquipGrade::Normal);
        std::ranges::copy(EquipServices::GetallEquip_Grade(EquipGrade::Deity), std::back_inserter(kinds));
        return kinds;
    }

private:
    double _bareAttack = 0, _bareLife = 0;
};

TEST_F(GearPowersTest, EachPowerDoesWhatItsTextSays) {
    LogIn();
    std::map<int, EquipPart> seen;
    for (const EquipConfig* kind : AllKinds())
        for (int index = 0; const int id : kind->Additions) {
            const BuffConfig* power = ConfigService::Get<BuffConfig>(id);
            // Remembers the part on which a power was first met. A power shared by several pieces
            // is measured once, on the first of them.
            const auto [first, isNew] = seen.try_emplace(power->Id, kind->Part);
            if (isNew) CheckPower(*kind, index);
            // Powers that are plain properties may appear on several parts. Any other must stay on
            // one part, of which a single piece can be worn.
            if (!PropertityServices::IsPropertityAddition(power->TriEffectId.front())) {
                EXPECT_EQ(first->second, kind->Part) << power->Id << " would count once on two worn pieces";
            }
            ++index;
        }
}

TEST_F(GearPowersTest, EachStepOfTheSuitGivesItsBonus) {
    LogIn();
    // Runs until there is no row for the next step, so new steps in the table are tested without a
    // change here.
    for (int step = 1; ConfigService::Get<EquipSuitConfig>(step); ++step) {
        SCOPED_TRACE(step);
        // The first steps add one piece each: step 3 wears 5055 + 3 - 1 = 5057 beside the two
        // before it. Later steps replace the whole set by one of quality step + 1.
        if (step <= EquipRules::PartCount) Wear(GivePiece(DawnStaff + step - 1, 5));
        else
            for (int part = 0; part < EquipRules::PartCount; ++part) Wear(GivePiece(DawnStaff + part, step + 1));
        const EquipSuitConfig row = *ConfigService::Get<EquipSuitConfig>(step);
        ASSERT_EQ(Gear().EquipSuitInfo.configId, step);
        HeroProData& shown = PropertityServices::Instance().MyHeroBaseData();
        const double attack = shown.ATK().MaxVal, crit = shown.GetBaseData(PropertityType::Crit).MaxVal;
        StartBattle();
        // Done once, with the full set, to see that the bonuses outlive a restart in the middle of
        // a battle.
        if (step == EquipRules::PartCount) RestartAndResume();
        // An attack of 200 outside and 210 in the battle gives 5 percent. For the critical hits
        // below, the factor 10 undoes the division in Chance, as the row holds the stored unit.
        EXPECT_NEAR(100 * MyHero().CurATK() / attack - 100, row.AdditionATKValue, 0.01);
        EXPECT_NEAR(10 * Chance(PropertityType::Crit) - crit, row.AdditionsCrit, 0.01);
        if (step == EquipRules::PartCount) {
            ClearBoard();
            // With a life of 1 the next blow is deadly, and the full suit must bring him back with
            // 30 percent of his life.
            MyHero().SetCurHP(1);
            TakeABlow();
            EXPECT_NEAR(MyHero().CurHP() / Mine().HP().MaxVal, 0.3, 0.01) << "he has stood up again";
        }
        LeaveBattle();
    }
    // Lowers a piece while it is worn. The suit has to follow at once, without the piece being put
    // on again.
    Await([&](auto done) { ServerHelper::decomposeEquip(Gear().HaveEquipped(EquipPart::Cap)->Identify(), done); });
    EXPECT_EQ(Gear().EquipSuitInfo.configId, 9) << "a worn piece was lowered";
}

TEST_F(GearPowersTest, TheChaptersGiveEveryDivinePiece) { // all others drop
    // A reward's text begins with the id, and stoi stops at the first character that is no digit.
    // The set keeps each id once, however many chapters give it.
    std::set<int> given;
    for (const auto* box : ConfigService::GetAll<ChapterAwardsConfig>())
        for (const std::string& reward : box->Rewards) given.insert(std::stoi(reward));
    for (const EquipConfig* kind : EquipServices::GetallEquip_Grade(EquipGrade::Deity))
        EXPECT_TRUE(given.contains(kind->Id)) << kind->Id;
    EXPECT_TRUE(given.contains(DivineStone));
}

} // namespace
} // namespace Morvell
