/*
 * Turns a buff's `type` and `value` into changes to a hero's attributes, health, shields and
 * protection. Counted calls from the buff end in TriggerEffect or TriggerFailure, which write to
 * the PropertityData; the effects that change a plain attribute then call AfterChange with the
 * same id. A few effects keep a flag or a reference between calls, which tells them later whether
 * there is something to take back.
 */
#include "game/battle/effects/AttributeEffects.h"

#include "engine/base/Log.h"
#include "game/app/settings/GameSettings.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/EquipServices.h"

#include <utility>

namespace Morvell::Effects {

void AddElementPropertity::TriggerEffect(int type, int value) {
    if (!_hero) return;
    PropertityServices::AddData(_hero->Propertity(), type, value, true);
    AfterChange(type);
}

void AddPropertityMul::TriggerEffect(int type, int value) {
    if (!_hero) return;
    PropertityServices::AddDataMul(_hero->Propertity(), type, value);
    AfterChange(type);
}

void AddPropertityWithServer::TriggerEffect(int type, int value) {
    constexpr int SuitAttack = 1, SuitCrit = 2;
    const EquipSuitConfig* suit = EquipServices::Instance().EquipSuitInfo.EquipSuitConfig;
    if (!_hero || !suit) return;
    // `value` is a selector first and an amount second: 1 and 2 pick a bonus of the suit, while 30
    // is added as 30. Without a suit nothing is added, not even a plain amount.
    const int amount = value == SuitAttack ? suit->AdditionATKValue : value == SuitCrit ? suit->AdditionsCrit : value;
    PropertityServices::AddData(_hero->Propertity(), type, amount, true);
    AfterChange(type);
}

void RecoverEffect::TriggerEffect(int, int value) {
    // With a maximum of 500, a `value` of -20 heals 500 * 20 / 100 = 100.
    if (_hero && _hero->IsActive) _hero->Recover(value >= 0 ? value : _hero->Propertity().HP().MaxVal * -value / 100);
}

void AddPropertityRefund::Switch(bool isOn, int type, int change) {
    // Only a change of state gets through: two passes in a row add once, and a failure before the
    // first pass takes nothing. The hero is checked first, so a call without one leaves _isTri as
    // it was.
    if (!_hero || std::exchange(_isTri, isOn) == isOn) return;
    PropertityServices::AddData(_hero->Propertity(), type, change, true);
    AfterChange(type);
}

void SubPropertityRefund::TriggerFailureActon(int count, int type, int value) {
    _curTriggerCount -= count;
    if (_curTriggerCount < 0) {
        LogError("减到0以后了");
        count -= _curTriggerCount;
    }
    if (count != 0) Change(type, value * count);
}

void SubPropertityRefund::Change(int type, int value) {
    IPropertity* role = _hero ? _hero.Get() : TargetAs<IPropertity>();
    if (!role) return;
    SubValueData(role->Propertity(), type, value);
    AfterChange(type);
}

void SubPropertityRefund::SubValueData(PropertityData& data, int type, int value) {
    PropertityServices::AddData(data, type, value, true);
}

// SubPropertityRefund hands over -value when it fires and a positive amount when stacks run out.
// Turning the sign here makes 10 arrive as -10 and be added as +10, and the refund take it off
// again.
void AddAddValuePropertity::SubValueData(PropertityData& data, int type, int value) {
    PropertityServices::AddAddValueData(data, type, -value, true);
}

void LockHp::TriggerEffect(int, int) {
    if (!_hero || _hero->ForceDie) return;
    _hasLocked = true;
    _hero->Propertity().HP().SetCurrentVal(1);
    _hero->RefreshHp();
    _hero->IsActive = true;
    _hero->Propertity().IsInvincible = true;
    _hero->ShowState(DamageState::免疫);
}

void LockHp::ResetData() {
    ChangePropertity::ResetData();
    // The flag is cleared even when the hero is gone, and a buff that ended without firing leaves
    // his protection alone.
    if (std::exchange(_hasLocked, false) && _hero) _hero->Propertity().IsInvincible = false;
}

void AddShield::TriggerEffect(int type, int value) {
    if (!_hero) return;
    const double amount = _hero->Propertity().HP().MaxVal * value / 100;
    PropertityServices::AddSheild(*_hero, static_cast<PropertityType>(type), amount);
}

void AddShield::TriggerFailure(int type, int) {
    const auto shield = static_cast<PropertityType>(type);
    if (_hero && shield != PropertityType::Shield) _hero->Propertity().ChangePropertityEffect(shield, 0);
}

void Invincible::TriggerEffect(int, int) {
    // Remembers who was protected, so that ResetData lifts it from this hero even if _source has
    // been set anew since.
    _protected = _source;
    if (_protected) SetData(_protected->Propertity(), true);
}

void Invincible::ResetData() {
    if (const Ref<Hero> hero = std::exchange(_protected, nullptr)) SetData(hero->Propertity(), false);
}

void Invincible::SetData(PropertityData& data, bool isOn) { data.IsInvincible = isOn; }

void ForceInvincible::SetData(PropertityData& data, bool isOn) { data.ForceIsInvincible = isOn; }

void ResurgenceHero::TriggerEffect(int, int value) {
    if (!_source || _source->ForceDie) return;
    HeroServices::Instance().ResurgenceHero(_source.Get(), value);
    // Written after the call above, so this share has the last word: 30 per cent of 1000 is 300.
    Propertity& life = _source->Propertity().HP();
    life.SetCurrentVal(life.MaxVal * value / 100); // without his healing bonus
    _source->RefreshHp();
}

} // namespace Morvell::Effects
