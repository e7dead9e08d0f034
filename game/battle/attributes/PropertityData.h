#pragma once
// The attributes of one role: hero, pet or monster.

#include "engine/base/Ref.h"
#include "game/battle/attributes/MultipleValues.h"
#include "game/battle/attributes/PropertityLimit.h"

#include <optional>

namespace Engine {
class SceneObject;
}

namespace Morvell {

class IBuffState;
class IEffectOwner;

class PropertityData {
public:
    std::map<PropertityType, Propertity> PropertityValue;
    /// Under ATK the attack of each element, under DEF the defence against it.
    std::map<PropertityType, ElementValues> ElementPropertities;
    /// Under ATK the bonus against a kind of monster, under DEF and Dodge what holds when that kind attacks.
    std::map<PropertityType, AssignValues> TagetPropertity;
    std::map<int, int> Passives; ///< buff id, and how many sources gave it
    std::optional<Morvell::PropertityLimit> PropertityLimit;
    bool IsInvincible = false;
    bool ForceIsInvincible = false; ///< the hero dodges everything

    PropertityData();
    PropertityData(PropertityData&&);
    PropertityData& operator=(PropertityData&&);
    virtual ~PropertityData();

    // These make what is missing.
    Propertity& GetBaseData(PropertityType type);
    Propertity& HP() { return GetBaseData(PropertityType::Hp); }
    Propertity& ATK() { return GetBaseData(PropertityType::ATK); }
    Propertity& DEF() { return GetBaseData(PropertityType::DEF); }
    ElementValues& GetElementValue(PropertityType type);
    AssignValues& GetAssignValue(PropertityType type);
    // These give none for what is missing.
    Propertity* GetPropertity(PropertityType type);
    Propertity* GetPropertity(PropertityType type, ElementType element);
    Propertity* GetPropertity(PropertityType type, RoleType role);

    /// Multiplies an attribute, when it is there.
    void SetScale(PropertityType type, float ratio);
    float GetScale(PropertityType type);

    /// Only the hero has limits.
    Morvell::PropertityLimit* TryGetLimit() { return PropertityLimit ? &*PropertityLimit : nullptr; }
    void SetLimitData(const Morvell::PropertityLimit::Counts& data) { PropertityLimit.value().SetData(data); }
    void OutData(Morvell::PropertityLimit::Counts& data) const { PropertityLimit.value().ChangeOtherData(data); }
    void ResetLimit() { PropertityLimit.value().ResetData(); }

    /// Folds all additions into the bases and fills every attribute; the elements follow.
    void ReCalAllData();
    void NorAllData();
    /// Spreads a changed attribute into its values by element and by kind of monster.
    void ReCalMulValues(PropertityType type);
    virtual void CalculateData(PropertityType type);
    void CalculateAllData();
    /// Gives `owner` each passive buff once.
    void AddPassives(IBuffState& owner, IEffectOwner* effectOwner) const;

    /// Hangs the picture of a shield under `parent`, unless it has one. Only the hero's shields have pictures.
    void AddChangeAction(PropertityType type, const Ref<SceneObject>& parent);
    /// Sets the current value of a shield, and shows or hides its picture.
    void ChangePropertityEffect(PropertityType type, double value);
    void ChangeShield(PropertityType type, double value);
    void ClearChangeAction();

    /// The values alone: no passives, limits, flags or pictures.
    PropertityData Copy() const;

protected:
    virtual bool ShowsShields() const { return false; }

private:
    std::map<PropertityType, Ref<CustomEffect>> _changeAction;
    double _spreadDodge = 0; ///< the part of the general dodge that the values by kind of monster hold
};

/// The hero's set, merged from all that he owns.
class HeroProData : public PropertityData {
public:
    HeroProData();
    /// Only spreads the attribute's current value.
    void CalculateData(PropertityType type) override;

protected:
    bool ShowsShields() const override { return true; }
};

} // namespace Morvell
