// The steps of a hit. Monsters and the hero chain them in their own order; none of them allocates.

#include "game/battle/attributes/PropertityServices.h"

#include "game/app/helpers/RandomHelper.h"
#include "game/app/settings/GameSettings.h"
#include "game/battle/hero/Hero.h"

#include <algorithm>
#include <array>

namespace Morvell {
namespace {

constexpr int Certain = 1000; ///< per mille
constexpr double CritFactor = 10, SuperCritFactor = 100;

struct ShieldKind {
    PropertityType Type;
    int EffectId;
};
// The order counts: NextShield goes through it by kind, and the first row supplies the effect for
// types that are not listed.
constexpr std::array<ShieldKind, 4> ShieldKinds = {{{PropertityType::Shield, 7000},
                                                    {PropertityType::IceShield, 500205},
                                                    {PropertityType::PetShield, 500205},
                                                    {PropertityType::WarSoulShield, 80002}}};

/// The shield that takes the next blow: the war soul's, and after it the others by their kinds; otherwise the smallest.
const ShieldKind* NextShield(PropertityData& data, bool byKind) {
    const ShieldKind* next = nullptr;
    double least = 0;
    for (const ShieldKind& kind : ShieldKinds) {
        const Propertity* shield = data.GetPropertity(kind.Type);
        if (!shield || shield->CurrentVal() <= 0) continue;
        // This row stands last, so returning here overrides whatever the loop had picked before.
        if (kind.Type == PropertityType::WarSoulShield) return &kind;
        // With shields of 50 and 30 the one of 30 is picked; by kind, the first standing one in
        // the table stays. Equal values leave the earlier row chosen.
        if (!next || (!byKind && shield->CurrentVal() < least)) next = &kind, least = shield->CurrentVal();
    }
    return next;
}

} // namespace

double PropertityServices::CalculateDamage(PropertityData& attacker, ElementType elementType, float mul) {
    // Without an element the general attack counts. With one, its own entry is used, and a missing
    // entry means no damage.
    if (elementType == ElementType::None) return attacker.ATK().CurrentVal() * mul;
    const Propertity* attack = attacker.GetPropertity(PropertityType::ATK, elementType);
    return attack ? attack->CurrentVal() * mul : 0;
}

double PropertityServices::CalculateElementDef(double damage, PropertityData& target, ElementType elementType) {
    const Propertity* defence = target.GetPropertity(PropertityType::DEF, elementType);
    if (!defence) return damage;
    if (defence->BaseVal > 0) damage -= defence->BaseVal;
    // Here a positive share raises the damage, the reverse of CalculDEF: 100 against a base of 20
    // and a share of 0.25 is 80 + 20 = 100. The result may fall below 0.
    return damage + defence->AddProVal * damage;
}

double PropertityServices::CalculateTargetATKAddition(PropertityData& attacker, RoleType type, double damage) {
    const Propertity* bonus = attacker.GetPropertity(PropertityType::ATK, type);
    return bonus ? damage * (1 + bonus->AddProVal) : damage;
}

double PropertityServices::CalculateCrit(PropertityData& attacker, double damage, DamageState& state) {
    state = DamageState::None;
    const int roll = RandomHelper::RandomNumber(0, Certain + 1);
    // One roll serves both chances, and the greater crit is tested first. A chance of 30 succeeds
    // on rolls below 30.
    const bool isSuper = attacker.GetBaseData(PropertityType::SuperCrit).BaseVal > roll;
    if (!isSuper && attacker.GetBaseData(PropertityType::Crit).BaseVal <= roll) return damage;
    PropertityLimit* limit = attacker.TryGetLimit();
    // An attacker without a limit deals no crits at all. A greater crit that the limit refuses
    // becomes a plain hit and does not fall back to the smaller one.
    if (!limit || !limit->GetPower(isSuper ? PropertityType::SuperCrit : PropertityType::Crit)) return damage;
    state = isSuper ? DamageState::大暴击 : DamageState::暴击;
    return damage * (isSuper ? SuperCritFactor : CritFactor);
}

bool PropertityServices::CalculateDodge(PropertityData& target, RoleType attackType) {
    const Propertity& dodge = target.GetBaseData(PropertityType::Dodge);
    double chance = dodge.AddVal;
    if (const Propertity* against = target.GetPropertity(PropertityType::Dodge, attackType))
        chance += against->BaseVal + against->AddVal;
    // The entries by kind already hold the general base, which ReCalMulValues spreads to them, so
    // that base counts only when the sum comes to less than 1.
    if (chance < 1) chance = dodge.BaseVal;
    if (chance <= 0 || chance <= RandomHelper::RandomNumber(0, Certain)) return false;
    PropertityLimit* limit = target.TryGetLimit();
    // A certain dodge does not ask the limit, and a target without a limit may always dodge once
    // the roll succeeds, unlike with crits.
    return chance >= Certain || !limit || limit->GetPower(PropertityType::Dodge);
}

// The general defence and the one against the attacker's kind are summed first. Shares of 0.25 and
// 0.25 with a flat 20 turn 100 into 50 - 20 = 30. From a share of 1 on just the negative flat part
// is left, so callers must expect results below 0.
double PropertityServices::CalculDEF(PropertityData& target, double damage, RoleType roleType) {
    const Propertity& defence = target.DEF();
    double flat = defence.BaseVal, share = defence.AddProVal;
    if (const Propertity* against = target.GetPropertity(PropertityType::DEF, roleType)) {
        flat += against->BaseVal;
        share += against->AddProVal;
    }
    return (share < 1 ? (1 - share) * damage : 0) - flat;
}

double PropertityServices::CalculateShield(IPropertity& role, double damage) {
    PropertityData& data = role.Propertity();
    // Shields that are used up have their effects switched off first, even when the hit itself was
    // blocked.
    for (const ShieldKind& kind : ShieldKinds)
        if (const Propertity* shield = data.GetPropertity(kind.Type); shield && shield->CurrentVal() <= 0)
            data.ChangePropertityEffect(kind.Type, 0);
    // A blocked hit comes as less than nothing, which would feed the shield.
    if (damage <= 0) return damage;

    bool byKind = false;
    // Each turn either absorbs the blow or empties one shield, which NextShield then passes over,
    // so the loop ends. A hit of 100 on shields of 30 and 50 leaves 70, then 20, which is
    // returned.
    while (const ShieldKind* kind = NextShield(data, byKind)) {
        // Once the war soul's shield has taken part, the rest of this hit goes through the others
        // in table order instead of smallest first.
        byKind |= kind->Type == PropertityType::WarSoulShield;
        const double rest = data.GetBaseData(kind->Type).CurrentVal() - damage;
        data.ChangePropertityEffect(kind->Type, std::max(rest, 0.0));
        // A shield that is used up exactly still absorbs the whole hit.
        if (rest >= 0) {
            if (auto* hero = dynamic_cast<Hero*>(&role)) hero->ShowState(DamageState::吸收);
            return 0;
        }
        damage = -rest;
    }
    return damage;
}

int PropertityServices::GetShieldEffectId(PropertityType type) {
    const auto kind = std::ranges::find(ShieldKinds, type, &ShieldKind::Type);
    return (kind == ShieldKinds.end() ? ShieldKinds.front() : *kind).EffectId;
}

void PropertityServices::AddSheild(Hero& hero, PropertityType type, double value) {
    // The effect has to exist before the value is set, since setting it switches the effect on or
    // off. The value replaces what was left of the shield and does not add to it.
    hero.Propertity().AddChangeAction(type, hero.GetVFXRoot());
    hero.Propertity().ChangePropertityEffect(type, value);
}

} // namespace Morvell
