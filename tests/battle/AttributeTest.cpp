// Attributes and the formulas of a hit, without a game around them.

#include "engine/base/Random.h"
#include "game/app/settings/GameSettings.h"
#include "game/battle/BattleInterfaces.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/bars/HpSlider.h"
#include "game/battle/hero/DeBuffState.h"
#include "tests/WatchedTest.h"

namespace Morvell {
namespace {

using AttributeTest = WatchedTest;
using Rules = PropertityServices;
using IdValues = std::vector<std::pair<int, int>>;

/// A set as a battle begins with it, and what skills have added since.
template <class Set = HeroProData>
Set SetOf(const IdValues& start, const IdValues& later = {}) {
    Set data;
    // With false the entries are only gathered and worked out together by ReCalAllData. With true
    // each later one is applied at once, on top of the result so far.
    for (const auto& [id, value] : start) Rules::AddData(data, id, value, false);
    data.ReCalAllData();
    for (const auto& [id, value] : later) Rules::AddData(data, id, value, true);
    return data;
}

TEST_F(AttributeTest, TheCurrentValueKeepsItsDistanceFromTheMaximum) {
    Propertity life(50, 10, 0.5);
    // 50 raised by half is 75, and the 10 is added after that: 85.
    EXPECT_EQ(life.CurrentVal(), 85);
    life.SetNewValue(100, true);
    life.SetCurrentVal(40);
    life.AddMul(2, true);
    // The current value was 60 below the maximum of 100. Doubling the maximum to 200 keeps those
    // 60, which gives 140.
    EXPECT_EQ(std::pair(life.CurrentVal(), life.MaxVal), std::pair(140.0, 200.0));
    life.AddValue(10, false);
    // The 10 goes in before the factor, (100 + 10) * 2 = 220, and false leaves the current value
    // where it was.
    EXPECT_EQ(std::pair(life.CurrentVal(), life.MaxVal), std::pair(140.0, 220.0));
    life.AddCurInMax(1000);
    EXPECT_EQ(life.CurrentVal(), 220);

    Propertity clone = life.Clone(); // keeps its values until it is worked out without the multiplier
    EXPECT_EQ(clone.MaxVal, 220);
    clone.ReCalValue(true);
    // Worked out afresh without the factor of 2, the maximum is 100 + 10 = 110.
    EXPECT_EQ(clone.CurrentVal(), 110);
}

TEST_F(AttributeTest, IdsMakeTheAttack) {
    using enum ElementType;
    // A negative id carries per cents and a positive one a flat amount. Per cents in Start are
    // summed, 100 * (1 + 0.25 + 0.25) = 150, while a later one multiplies what is there, 150 * 1.5
    // = 225. An element's share follows the attack even when that grows later: (100 + 100) * 1.5 =
    // 300 for fire.
    const struct {
        const char* What;
        IdValues Start, Later;
        ElementType Element;
        RoleType Against;
        // For a factor of 1; the loop asks with 2 and so expects twice as much.
        double Damage;
    } cases[] = {
        {"flat", {{10200, 100}}, {}, Normal, RoleType::Near, 100},
        {"per cents add up", {{10200, 100}, {-10200, 25}, {-10200, 25}}, {}, Fire, RoleType::Near, 150},
        {"later ones build on them", {{10200, 100}, {-10200, 50}}, {{-10200, 50}}, Ice, RoleType::Near, 225},
        {"an element's own", {{10200, 100}, {-20201, 50}}, {}, Fire, RoleType::Near, 150},
        {"is no other's", {{10200, 100}, {-20201, 50}}, {}, Ice, RoleType::Near, 100},
        {"and follows the attack", {{10200, 100}, {-20201, 50}}, {{10200, 100}}, Fire, RoleType::Near, 300},
        {"all elements", {{10200, 100}}, {{-20299, 25}}, Poison, RoleType::Near, 125},
        {"but the normal ball", {{10200, 100}}, {{-20299, 25}}, Normal, RoleType::Near, 100},
        {"against near bosses", {{10200, 100}, {-30202, 50}}, {}, None, RoleType::NearBoss, 150},
        {"and remote ones", {{10200, 100}, {-30202, 50}}, {}, None, RoleType::RemoteBoss, 150},
        {"and nobody else", {{10200, 100}, {-30202, 50}}, {}, None, RoleType::Remote, 100},
        {"only per cents count against a kind", {{10200, 100}, {30203, 50}}, {}, None, RoleType::Near, 100},
        {"an unknown kind of id", {{10200, 100}, {40200, 50}}, {}, None, RoleType::Near, 100},
    };
    for (const auto& one : cases) {
        HeroProData hero = SetOf(one.Start, one.Later);
        const double damage = Rules::CalculateDamage(hero, one.Element, 2);
        // The element is settled in the first call and the kind of target in the second, which
        // builds on the damage of the first.
        EXPECT_EQ(Rules::CalculateTargetATKAddition(hero, one.Against, damage), 2 * one.Damage) << one.What;
    }

    HeroProData hero = SetOf({{10200, 100}});
    Rules::AddDataMul(hero, 10200, 150);
    Rules::AddDataMul(hero, 20201, 200);
    // Zero per cent is ignored and does not wipe out the attack: Normal stays at 100 * 1.5 = 150,
    // and Fire at 150 * 2 = 300.
    Rules::AddDataMul(hero, 10200, 0);
    EXPECT_EQ(Rules::CalculateDamage(hero, Normal, 1), 150);
    EXPECT_EQ(Rules::CalculateDamage(hero, Fire, 1), 300);
}

TEST_F(AttributeTest, DefenceTakesItsPart) {
    // For fire the flat part goes first, (100 - 50) * 0.75 = 37.5, yet without a fire entry the
    // damage passes unchanged, even with a flat defence of 10. For a near blow the per cents go
    // first, 100 * 0.75 - 10 = 65. They count up to 100, so 150 leaves 0 - 10 = -10.
    const struct {
        const char* What;
        IdValues Start, Later;
        double OfFire, OfANearBlow; ///< left of 100
    } cases[] = {
        {"none", {}, {}, 100, 100},
        {"weak against fire", {{-20301, 50}}, {}, 150, 100},
        {"the flat part first", {{10300, 50}, {-20301, -25}}, {}, 37.5, 50},
        {"immune", {{-20301, -100}}, {}, 0, 100},
        {"per cent against a kind", {{10300, 10}, {-30303, 25}}, {}, 100, 65},
        {"all of it, and never more", {{10300, 10}}, {{-10300, 150}}, 100, -10},
    };
    for (const auto& one : cases) {
        // Uses the plain set, where the attack tests use the hero's.
        auto monster = SetOf<PropertityData>(one.Start, one.Later);
        EXPECT_EQ(Rules::CalculateElementDef(100, monster, ElementType::Fire), one.OfFire) << one.What;
        EXPECT_EQ(Rules::CalculDEF(monster, 100, RoleType::Near), one.OfANearBlow) << one.What;
    }
}

TEST_F(AttributeTest, LuckIsSpacedOut) {
    Random::Seed(1);
    // Takes the set by reference, so a HeroProData is not cut down to its base. Returns the first
    // two critical hits, each number with its damage.
    const auto luckyHits = [](PropertityData&& attacker) {
        std::map<int, double> lucky;
        // Hits 0 to 102 just include the first super crit at 101.
        for (int hit = 0; hit < 103; ++hit) {
            DamageState state;
            const double damage = Rules::CalculateCrit(attacker, 1, state);
            if (state != DamageState::None && lucky.size() < 2) lucky[hit] = damage;
            // A set may come without a limit, so the pointer is checked.
            if (PropertityLimit* limit = attacker.TryGetLimit())
                limit->AddPower(PropertityType::Crit), limit->AddPower(PropertityType::SuperCrit);
        }
        return lucky;
    };
    using Lucky = std::map<int, double>;
    // The power grows after each hit, so hit 11 is the first with 11 steps behind it. The crit
    // uses them up, and the next comes at 22.
    EXPECT_EQ(luckyHits(SetOf({{10900, 1001}})), (Lucky{{11, 10}, {22, 10}}));
    // With both chances certain, the super crit is the one drawn. Until hit 101 it is refused, and
    // no ordinary crit takes its place.
    EXPECT_EQ(luckyHits(SetOf({{10900, 1001}, {11000, 1001}})), (Lucky{{101, 100}})) << "a refused one is no crit";
    EXPECT_EQ(luckyHits(SetOf<PropertityData>({{10900, 1001}})), Lucky{}) << "only the hero crits";

    const auto dodges = [](HeroProData&& hero, RoleType attacker) {
        std::string seen;
        for (int blow = 0; blow < 6; ++blow) {
            // Here the power is added before the blow, so the first blow already has one step.
            hero.TryGetLimit()->AddPower(PropertityType::Dodge);
            seen += Rules::CalculateDodge(hero, attacker) ? 'D' : '-';
        }
        return seen;
    };
    EXPECT_EQ(dodges(SetOf({}), RoleType::Near), "------");
    // At 999 a dodge needs two steps of power, hence every second blow. At 1000 the spacing no
    // longer applies.
    EXPECT_EQ(dodges(SetOf({{10400, 999}}), RoleType::Near), "-D-D-D");
    EXPECT_EQ(dodges(SetOf({{10400, 1000}}), RoleType::Near), "DDDDDD");
    EXPECT_EQ(dodges(SetOf({{30404, 1000}}), RoleType::Remote), "DDDDDD");
    EXPECT_EQ(dodges(SetOf({{30404, 1000}}), RoleType::Near), "------");
}

TEST_F(AttributeTest, ShieldsAbsorbInTheirOrder) {
    // The least a target needs for CalculateShield, which reads and lowers the shields through
    // this interface.
    struct Role : IPropertity {
        PropertityData Data;
        PropertityData& Propertity() override { return Data; }
    };
    using enum PropertityType;
    using Shields = std::map<PropertityType, double>;
    // In the first case 25 damage takes the 10 of ice and then 15 of the 30. With a war soul's
    // shield the order changes: its 20 go first, and the other 5 come from Shield although ice is
    // smaller. A shield below zero is set to zero and absorbs nothing. Negative damage, which
    // defence can produce, passes through and adds nothing.
    const struct {
        const char* What;
        Shields Before;
        double Damage, Through;
        Shields After;
    } cases[] = {
        {"the smallest first", {{Shield, 30}, {IceShield, 10}}, 25, 0, {{Shield, 15}, {IceShield, 0}}},
        {"all used up", {{Shield, 30}, {PetShield, 10}}, 45, 5, {{Shield, 0}, {PetShield, 0}}},
        {"the war soul's, then by kinds", {{Shield, 30}, {IceShield, 10}, {WarSoulShield, 20}}, 25, 0,
         {{Shield, 25}, {IceShield, 10}, {WarSoulShield, 0}}},
        {"below nothing", {{Shield, -4}}, 25, 25, {{Shield, 0}}},
        {"a blocked hit does not feed it", {{Shield, 30}}, -8, -8, {{Shield, 30}}},
    };
    for (const auto& one : cases) {
        // Made anew for each case, since the call uses up the shields.
        Role role;
        for (const auto& [type, value] : one.Before) role.Data.ChangePropertityEffect(type, value);
        EXPECT_EQ(Rules::CalculateShield(role, one.Damage), one.Through) << one.What;
        for (const auto& [type, value] : one.After)
            EXPECT_EQ(role.Data.GetBaseData(type).CurrentVal(), value) << one.What;
    }
}

TEST_F(AttributeTest, TextsOfAttributesAreSummedOrRefused) {
    // Both messages are announced before the parsing that logs them.
    ExpectError("相同的属性100 : 10100");
    ExpectError("不同的属性100 : 10105");
    AttrValues values;
    Rules::ParseProperty({"10100:5", "", " 10100 : 5", "-10100:7", "10105:1"}, values);
    // The repeated id is summed, 5 + 5 = 10, in spite of its message. 10105 falls on the same
    // attribute under another id and is left out. The negative id has a key of its own.
    EXPECT_EQ(values, (AttrValues{{PropertityType::Hp, {10100, 10}}, {PropertityType{-100}, {-10100, 7}}}));
    EXPECT_THROW(Rules::ParseProperty({"10100"}, values), Error);
    EXPECT_THROW(Rules::ParseProperty({"10100:much"}, values), Error);
}

TEST_F(AttributeTest, DebuffsRunOutRoundByRound) {
    DeBuffState state;
    // Filled by both callbacks: the number of a debuff when it starts, its negative when it ends.
    std::vector<int> heard; // negative: ended
    state.RegisterAction([&](DeBuffType type) { heard.push_back(static_cast<int>(type)); },
                         [&](DeBuffType type) { heard.push_back(-static_cast<int>(type)); });
    state.AddDebuff(DeBuffType::Burn, 2);
    // A second burn on a running one is not announced again.
    state.AddDebuff(DeBuffType::Burn, 1);
    state.AddDebuff(DeBuffType::Curse, 0);
    state.CheckAll();
    EXPECT_TRUE(state.CheckDebuff(1));
    EXPECT_FALSE(state.CheckDebuff(2));
    state.CheckAll();
    // Burn is over by the second CheckAll. Curse was given 0 rounds and does not run out, as the
    // last check confirms.
    EXPECT_EQ(heard, (std::vector{2, 6, -2}));
    EXPECT_TRUE(state.CheckSomeDeBuff(DeBuffType::Curse));
}

TEST_F(AttributeTest, HealthIsWrittenShort) {
    // Digits are cut off, not rounded: 23456789 gives 23.4M. A unit is kept up to four digits, so
    // 2345678 is still 2345K. One decimal is written after two digits, unless it is zero.
    const std::map<std::int64_t, std::string> cases = {{9999, "9999"},     {10000, "10K"},      {12345, "12.3K"},
                                                       {234567, "234K"},   {2345678, "2345K"},  {23456789, "23.4M"},
                                                       {234500000000000000, "234aa"}};
    for (const auto& [health, text] : cases) EXPECT_EQ(HpSlider::GetNumFormatText(health), text);
}

} // namespace
} // namespace Morvell
