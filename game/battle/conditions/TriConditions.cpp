// The conditions that only look, a function each, and the table of all kinds.

#include "game/battle/conditions/TriConditions.h"

#include "game/app/helpers/RandomHelper.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/conditions/CountingConditions.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/PetRows.h"
#include "game/pets/battle/PetBase.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"

#include <algorithm>

namespace Morvell::Conditions {
namespace {

// --- the hero ---

double HpShare(Hero& hero) { return hero.CurHP() / hero.Propertity().HP().MaxVal; }

// A hero without this property counts as having no shield, the same as one whose shield is used
// up.
bool HasShield(Hero& hero, PropertityType kind) {
    const Propertity* shield = hero.Propertity().GetPropertity(kind);
    return shield && shield->CurrentVal() > 0;
}

// Exactly the value passes here and fails in HpLess: at half health, 50 meets this one only.
bool HpGreater(Hero& hero, int value) { return HpShare(hero) * 100 >= value; }
bool HpLess(Hero& hero, int value) { return HpShare(hero) < value / 100.0; }
bool HaveSheild(Hero& hero, int) { return HasShield(hero, PropertityType::Shield); }
bool HaveIceShield(Hero& hero, int) { return HasShield(hero, PropertityType::IceShield); }
bool ExcessiveTreatment(Hero& hero, int) { return hero.IsExcessiveTreatment; }
bool HasFirstBall(Hero& hero, int) { return hero.IsNotInFighting(); }

// Passes when the shot count is one short of the balls held, for example 4 shot out of 5.
bool HasLastBall(Hero& hero, int) {
    return std::ssize(hero.ShotBallAttack->CurHaveBall) == hero.ShotBallAttack->CurShotCount + 1;
}

// The hero may have no ball at the moment, so that is checked before its row is read.
bool CheckBallId(Hero& hero, int value) { return hero.OwnerBall() && hero.OwnerBall()->Config->Id == value; }

/// A negative value is per cent of his maximum.
bool LastRoundBeDamageGreater(Hero& hero, int value) {
    if (value >= 0) return hero.LastRoundBeDamage >= value;
    // With -20 and a maximum of 500, 120 damage passes (0.24 against 0.2) and 80 fails (0.16).
    return hero.LastRoundBeDamage / hero.Propertity().HP().MaxVal >= -value / 100.0;
}

// Adds up the blows recorded in BeDamage. With none recorded the sum is 0, which still meets a
// value of 0.
bool LastRoundBeDamageInSheild(Hero& hero, int value) {
    double sum = 0;
    for (const Hero::Blow& blow : hero.BeDamage) sum += blow.Damage;
    return sum >= value;
}

// --- the monster that the hero is hitting ---

bool HaveDeBuff(Hero& hero, int value) {
    // The carrier of the debuff is the hero's current target, not the target handed to the
    // condition. Without one the test fails, as in the two tests below.
    return hero.Target() && hero.Target()->MyBuffState().DeBuffState.CheckDebuff(value);
}

// The value is the number of a BattleState and is cast unchecked, so reordering that enum changes
// what existing buff rows ask for.
bool IsReady(Hero& hero, int value) { return hero.Target() && hero.Target()->State == static_cast<BattleState>(value); }

bool MonsterHpLess(Hero& hero, int value) {
    // Unlike HpLess this includes the limit: a monster at exactly 30 per cent passes with 30.
    return hero.Target() && hero.Target()->CurHP() / hero.Target()->MaxHP() <= value / 100.0;
}

// --- buffs ---

/// A negative value asks that the buff is not held.
bool Holds(IBuffState& carrier, int value) {
    // 12 asks that buff 12 is held, -12 that it is not. The sign carries the meaning, so 0 can
    // only ask for held.
    return value >= 0 ? carrier.MyBuffState().HaveBuff(value) : !carrier.MyBuffState().HaveBuff(-value);
}

// Narrows Holds to a Hero. The kinds that register Holds itself accept whatever carries buffs,
// monsters included if they are IBuffState.
bool HaveSomeBuff(Hero& hero, int value) { return Holds(hero, value); }
bool BuffIsMaxCount(IBuffState& carrier, int value) { return carrier.MyBuffState().IsMaxCount(value); }

// --- chances: the die has 99 sides and must fall below the value, so 26 is about a quarter and 100 is sure ---

bool RandomTri(int value) { return RandomHelper::RandomNumber(1, 100) < value; }
// Cuts the fraction off: 25 with a factor of 1.5 gives 37, with 0.5 it gives 12.
int Scaled(int value, float factor) { return static_cast<int>(static_cast<float>(value) * factor); }

// Passes for a monster that is not Unassailable; a target that is no Monster fails in OfTarget
// before this is called.
bool CanBeHit(Monster& monster, int) { return !monster.Unassailable(); }

// An unassailable monster resists whichever debuff is asked about, even one it is not immune to.
bool Resists(Monster& monster, DeBuffType debuff) {
    return monster.ActionHandler->CheckBuffImmune(debuff) || monster.Unassailable();
}

bool IceRandomTri(Monster& monster, int value) {
    const float factor = BattleServices::Instance().IceAddition;
    // A chance of 0 can never pass, since the lowest throw is 1. A resisting monster still costs a
    // throw of the die.
    return RandomTri(Resists(monster, DeBuffType::Frozen) ? 0 : Scaled(value, factor));
}

// Takes the plain value without IceAddition and halves it for a boss: 40 becomes 20, which passes
// on throws of 1 to 19.
bool IceRandomTriBossSub(Monster& monster, int value) {
    const float factor = monster.MonsterType == MonsterType::Boss ? 0.5f : 1;
    return RandomTri(Resists(monster, DeBuffType::Frozen) ? 0 : Scaled(value, factor));
}

// A class of its own because it must also work without a monster: OfTarget would fail there,
// whereas this one throws the die with the scaled value. Only a monster that resists Numbness
// brings the chance down to 0.
class ThunderRandomTri : public TriConditions {
    bool TriCondition(GobjBase*, GobjBase* target, int value) override {
        auto* monster = dynamic_cast<Monster*>(target);
        const float factor = BattleServices::Instance().ThunderAddition;
        return RandomTri(monster && Resists(*monster, DeBuffType::Numbness) ? 0 : Scaled(value, factor));
    }
};

// --- the board ---

MonsterServices& Monsters() { return MonsterServices::Instance(); }

// With three monsters on the board a value of 3 passes here and fails in HaveMonster, which wants
// more than the value; there 0 asks for any monster at all.
bool MonsterCount(int value) { return std::ssize(Monsters().CurMonsters) >= value; }
bool HaveMonster(int value) { return std::ssize(Monsters().CurMonsters) > value; }
bool BottomMonsterActive(int) { return Monsters().GetBottomMonster(); }
// The value is the row to look in, not a number of monsters.
bool CheckRaw(int value) { return !Monsters().FindRowMonsters(value).empty(); }
bool IsBossLevel(int) { return LevelService::Instance().IsEndLevel(); }

// An empty board fails, as does one that holds nothing but bosses.
bool HaveMonsterOutBoss(int) {
    return std::ranges::any_of(Monsters().CurMonsters,
                               [](const Monster* monster) { return monster->MonsterType != MonsterType::Boss; });
}

bool HaveBoss(int) { return Monsters().GetCurBattleBoss(); }

// A tie counts as left, so two empty corners pass as well.
bool LeftMoreMonster(int) {
    return Monsters().GetLeftTop3x3Monters<Monster>().size() >= Monsters().GetRightTop3x3Monters<Monster>().size();
}

// --- pets ---

PetBase* PetInBattle(int id) {
    const std::vector<PetBase*>& pets = PetServices::Instance().InBattlePets;
    // Compares ConfigId, the number of the pet's row, and takes the first match.
    const auto found = std::ranges::find(pets, id, &PetBase::ConfigId);
    return found == pets.end() ? nullptr : *found;
}

bool CheckCantFreeze(int) { return PetServices::Instance().CanFreeze; }
// Looks only among the pets in battle; one that the player owns but has not brought passes as
// absent.
bool NotPet(int value) { return !PetInBattle(value); }

/// That pet is good enough, and about to cast its skill.
bool InFireCatSkill(int value) {
    constexpr int LeastQualityLevel = 6;
    const PetBase* pet = PetInBattle(value);
    if (!pet || pet->PetData->QualityLevelConfig->Id < LeastQualityLevel) return false;
    // There may be no cooling skill to look at; then only the skill queue decides.
    const PetSkillData* cooling = pet->PetSkill->GetSkillCoolingTime();
    return (cooling && cooling->CurElapsedCount == 0) || PetServices::Instance().IsInSkillQueue(value);
}

// --- from a function to a condition ---

template <class Test> class Looking : public TriConditions {
public:
    // Wraps a callable that keeps nothing between tests, so that plain functions can stand beside
    // the counting classes behind one interface. The callable is stored by value: the lambdas
    // below capture just a function pointer, so nothing they need can go out of scope.
    explicit Looking(Test test) : _test(test) {}
    bool TriCondition(GobjBase* owner, GobjBase* target, int value) override { return _test(owner, target, value); }

private:
    Test _test;
};

template <class Test> std::unique_ptr<TriConditions> Look(Test test) { return std::make_unique<Looking<Test>>(test); }

std::unique_ptr<TriConditions> OfBattle(bool (*test)(int)) {
    return Look([test](GobjBase*, GobjBase*, int value) { return test(value); });
}

// T is deduced from the function's first parameter, so the signature of a test decides which
// owners it accepts: a bool(Hero&, int) fails for an owner that is not a Hero. The cast of a null
// owner gives null too, so the test functions can take a reference and need no check of their own.
template <class T> std::unique_ptr<TriConditions> OfOwner(bool (*test)(T&, int)) {
    return Look([test](GobjBase* owner, GobjBase*, int value) {
        T* subject = dynamic_cast<T*>(owner);
        return subject && test(*subject, value);
    });
}

// The same filter on the target. In a firing that is the buff's carrier, so a test that takes a
// Hero here passes only for buffs that lie on a hero.
template <class T> std::unique_ptr<TriConditions> OfTarget(bool (*test)(T&, int)) {
    return Look([test](GobjBase*, GobjBase* target, int value) {
        T* subject = dynamic_cast<T*>(target);
        return subject && test(*subject, value);
    });
}

} // namespace

// Makes a new object at each call, because the counting kinds keep their progress in it; one
// object shared by two buffs would mix their counts. The choice of OfOwner or OfTarget below is
// part of a kind's meaning: swapping them makes the test look at another object, or fail for good
// where the type does not fit.
std::unique_ptr<TriConditions> GetCondition(TriCondition type) {
    using Kind = Morvell::TriCondition;
    switch (type) {
    case Kind::HpGreater: return OfOwner(HpGreater);
    case Kind::HPLess: return OfOwner(HpLess);
    case Kind::ComboCount: return std::make_unique<ComboCount>();
    case Kind::MonsterCountGreater: return OfBattle(MonsterCount);
    case Kind::HaveDeBuff: return OfOwner(HaveDeBuff);
    case Kind::Random: return OfBattle(RandomTri);
    case Kind::SkillMonsterCount: return std::make_unique<KillMonsterCount>();
    case Kind::IsReady: return OfOwner(IsReady);
    case Kind::HaveSomeBuff: return OfOwner(HaveSomeBuff);
    case Kind::HasFirstBall: return OfOwner(HasFirstBall);
    case Kind::HasLastBall: return OfOwner(HasLastBall);
    case Kind::TriCount: return std::make_unique<TriCount>();
    case Kind::IsBossLevel: return OfBattle(IsBossLevel);
    case Kind::LastRoundBeDamageGreater: return OfOwner(LastRoundBeDamageGreater);
    // Asks the carrier, while most of the hero tests above ask the owner.
    case Kind::ExcessiveTreatment: return OfTarget(ExcessiveTreatment);
    case Kind::BottomMonsterActive: return OfBattle(BottomMonsterActive);
    case Kind::BuffIsMaxCount: return OfTarget(BuffIsMaxCount);
    case Kind::SubComboCount: return std::make_unique<SubComboCount>();
    case Kind::CheckBallId: return OfTarget(CheckBallId);
    case Kind::IceRandom: return OfTarget(IceRandomTri);
    case Kind::ThunderRandom: return std::make_unique<ThunderRandomTri>();
    case Kind::HaveSheild: return OfOwner(HaveSheild);
    case Kind::MonsterHpLess: return OfOwner(MonsterHpLess);
    case Kind::TriCountZero: return std::make_unique<TriCountZero>();
    case Kind::CheckDieEnergy: return std::make_unique<CheckDieEnergy>();
    case Kind::CheckRaw: return OfBattle(CheckRaw);
    case Kind::HaveIceShield: return OfOwner(HaveIceShield);
    case Kind::IsMonsterUnassailable: return OfTarget(CanBeHit);
    case Kind::RoundTriCount: return std::make_unique<RoundTriCount>();
    // Holds takes an IBuffState, so this and the next kind differ only in whose buffs they look
    // at.
    case Kind::TargetHaveSomeBuff: return OfTarget(Holds);
    case Kind::OwnerHaveSomeBuff: return OfOwner(Holds);
    case Kind::LeftMoreMonster: return OfBattle(LeftMoreMonster);
    case Kind::LastRoundBeDamageInSheild: return OfOwner(LastRoundBeDamageInSheild);
    case Kind::CheckCantFreeze: return OfBattle(CheckCantFreeze);
    case Kind::NotPet: return OfBattle(NotPet);
    case Kind::HaveMonster: return OfBattle(HaveMonster);
    case Kind::HaveMonsterOutBoss: return OfBattle(HaveMonsterOutBoss);
    case Kind::HaveBoss: return OfBattle(HaveBoss);
    case Kind::IceRandomTriBossSub: return OfTarget(IceRandomTriBossSub);
    case Kind::InFireCatSkill: return OfBattle(InFireCatSkill);
    // There is no default label, so a compiler that checks switches over enums can report a kind
    // that has not been given a line here.
    case Kind::Direct:
    case Kind::BuffAddition:
    case Kind::ThunderRandomBossSub: break;
    }
    // The base object passes each test, so a kind that gets this far leaves its buff
    // unconditional. The caller never receives null.
    return std::make_unique<TriConditions>();
}

} // namespace Morvell::Conditions
