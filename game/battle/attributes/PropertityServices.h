#pragma once
// The rules of attributes: what an attribute id means, the formulas of a hit, and the sets of the hero and the monsters.
//
// An attribute id is kind x 10000 + PropertityType + element or kind of monster. A positive id adds a flat value, a
// negative one per cent: 10200 is attack, -20301 per cent of damage taken from fire, 30202 the attack against bosses.

#include "game/app/framework/Singleton.h"
#include "game/battle/attributes/PropertityData.h"

#include <memory>
#include <string>
#include <vector>

namespace Morvell {

class BasePropertity;
class IPropertity;
enum class DamageState;

/// Where the hero's attributes come from.
enum class AddProType { Hero, Equip, Talent, Pet, Shrine, EquipSuit };
/// The first digit of an attribute id.
enum class AdditionType { Normal = 1, Element, AssignRole };

struct AttrId {
    enum : int { Hp = 10100, Atk = 10200 };
    /// The id that adds to the base of an attribute.
    static constexpr int Flat(PropertityType type) { return 10000 + static_cast<int>(type); }
};

struct DecodedAttrId {
    PropertityType Type;
    AdditionType Kind;
    int Sub; ///< an ElementType or a RoleType
};

/// For each attribute an id and its value.
using AttrValues = std::map<PropertityType, std::pair<int, int>>;

class PropertityServices : public Singleton<PropertityServices> {
public:
    PropertityServices();
    ~PropertityServices() override;

    // Attribute ids (AttributeIds.cpp).

    static DecodedAttrId GetAdditionType(int id);
    /// Negative for a negative id.
    static PropertityType AttrIdToPropertyType(int attrId);
    /// Adds to the base, or per cent. `isRecal` spreads the change to the elements and the kinds of monsters.
    static void AddData(PropertityData& data, int id, std::int64_t value, bool isRecal);
    static void SetRoleTypePropertity(PropertityData& data, PropertityType type, int valueType, RoleType role,
                                      std::int64_t value, bool isRecal);
    /// Adds to the flat addition of a plain attribute.
    static void AddAddValueData(PropertityData& data, int id, std::int64_t value, bool isRecal);
    /// Multiplies by `value` per cent; nothing for 0 or less.
    static void AddDataMul(PropertityData& data, int id, int value);
    /// Reads texts such as "10100:500". Throws when one is malformed.
    static void ParseProperty(const std::vector<std::string>& propertys, AttrValues& addition);
    static void ParseProperty(AttrValues& dir, int type, int value);
    /// The share of the maximum that is left; 0 without a maximum.
    static float GetPropertityRatio(const Propertity& propertity);
    static float GetPropertityLossRatio(const Propertity& propertity);
    static float GetAdditionValue(float value); ///< |value| per cent more, as a factor
    /// Whether this is the effect by which a power of equipment adds to an attribute directly.
    static bool IsPropertityAddition(int effectConfigId);
    static PropertityData GetTestPropertity();

    // The steps of a hit (DamageFormulas.cpp). Chances are per mille.

    /// The attacker's attack, or that of the element, times `mul`.
    static double CalculateDamage(PropertityData& attacker, ElementType elementType, float mul);
    /// May be 0 or less.
    static double CalculateElementDef(double damage, PropertityData& target, ElementType elementType);
    static double CalculateTargetATKAddition(PropertityData& attacker, RoleType type, double damage);
    /// `state` tells whether it was a crit, a super crit or None.
    static double CalculateCrit(PropertityData& attacker, double damage, DamageState& state);
    static bool CalculateDodge(PropertityData& target, RoleType attackType);
    /// 0 or less: blocked.
    static double CalculDEF(PropertityData& target, double damage, RoleType roleType);
    /// What the role's shields let through; they are used up by it.
    static double CalculateShield(IPropertity& role, double damage);
    static int GetShieldEffectId(PropertityType type); ///< a row of EffectVFXConfig
    /// Sets a shield to `value` and shows it on the hero.
    static void AddSheild(Hero& hero, PropertityType type, double value);

    // Monsters (MonsterAttributes.cpp).

    static std::unique_ptr<PropertityData> GetMonsterPropertity(Monster& monster);
    /// From the chapter and the level of its birth, before its own ratios.
    static std::unique_ptr<PropertityData> GetMonsterBasePropertity(Monster& monster);
    static std::unique_ptr<PropertityData> GetBossPropertity(Monster& monster);
    static void AddMonsterProData(PropertityData& monsterProData, Monster& monster);

    // The hero (PropertityServices.cpp).

    void InitData() { RefreshData(); }
    /// At each login: new sources and a new set.
    void RefreshData();
    /// The merged set; a new one when a source has changed. The hero fights with the one that he took at the start, so
    /// that nothing that changes during a battle wipes what it has given him.
    HeroProData& MyHeroBaseData() { return *ShareHeroBaseData(); }
    std::shared_ptr<HeroProData> ShareHeroBaseData();
    /// None before the first login. With `isRecal` a changed source reads its inputs first.
    BasePropertity* GetBasePropertity(AddProType type, bool isRecal);
    /// Whoever changes what a source reads says so here.
    void SetChangeLabel(AddProType type);
    void ClearAllPropertity() { SetChangeLabel(AddProType::Hero); }

private:
    void RegisterHeroData();
    bool CheckBaseProIsCalculated() const;
    void ReCalculateMyHeroData();
    void AddHeroOtherBaseData();

    std::shared_ptr<HeroProData> _myHeroBaseData;
    std::map<AddProType, std::unique_ptr<BasePropertity>> _myHeroBasePropertitys;
};

} // namespace Morvell
