// What the ids and values of tables do to a set of attributes.

#include "engine/base/Log.h"
#include "game/battle/attributes/PropertityServices.h"

#include "game/config/HeroRules.h"
#include "game/config/ThingTexts.h"

#include <cmath>

namespace Morvell {
namespace {

// Percentages in the tables are whole numbers: 25 becomes 0.25, the fraction that AddProVal and
// the multipliers work with.
float PerCent(std::int64_t value) { return static_cast<float>(value) / 100; }

} // namespace

// Takes an id apart by its decimal digits: 20302 is kind 2, attribute 300 and sub-key 2. The sign
// is dropped here, so callers that tell a flat amount (positive) from a percentage (negative) must
// test the id itself.
DecodedAttrId PropertityServices::GetAdditionType(int id) {
    const int digits = std::abs(id);
    return {AttrIdToPropertyType(digits), static_cast<AdditionType>(digits / 10000), digits % 100};
}

// Dividing and multiplying as integers clears the last two digits: 20302 gives 302, then 3, then
// 300. A negative id keeps its sign and gives -300, which is why GetAdditionType passes the
// absolute value.
PropertityType PropertityServices::AttrIdToPropertyType(int attrId) {
    return static_cast<PropertityType>(attrId % 10000 / 100 * 100);
}

void PropertityServices::AddData(PropertityData& data, int id, std::int64_t value, bool isRecal) {
    const auto [type, kind, sub] = GetAdditionType(id);
    if (kind == AdditionType::AssignRole) {
        // The sets by kind of monster have no entry for Boss, so a bonus against bosses is written
        // to both boss kinds.
        if (const auto role = static_cast<RoleType>(sub); role != RoleType::Boss)
            return SetRoleTypePropertity(data, type, id, role, value, isRecal);
        for (RoleType boss : {RoleType::NearBoss, RoleType::RemoteBoss})
            SetRoleTypePropertity(data, type, id, boss, value, isRecal);
    } else if (kind == AdditionType::Element) {
        ElementValues& elements = data.GetElementValue(type);
        // A flat amount lands in the base without a recomputation, whatever isRecal says; the
        // entry shows it after the next one.
        if (id > 0) elements.AddNew(static_cast<ElementType>(sub), static_cast<double>(value));
        else elements.AddNewProToAddition(static_cast<ElementType>(sub), PerCent(value), isRecal);
    } else if (kind == AdditionType::Normal) {
        Propertity& attribute = data.GetBaseData(type);
        if (id > 0) attribute.BaseVal += static_cast<double>(value);
        else attribute.AddProVal += PerCent(value);
        // This must come before the spreading below, which for most attributes hands on the
        // current value.
        attribute.ReCalValue(true);
        if (isRecal) data.ReCalMulValues(type);
    }
}

void PropertityServices::SetRoleTypePropertity(PropertityData& data, PropertityType type, int valueType, RoleType role,
                                               std::int64_t value, bool isRecal) {
    if (valueType > 0) data.GetAssignValue(type).AddNew(role, static_cast<double>(value));
    else data.GetAssignValue(type).AddNewProToAddition(role, PerCent(value), isRecal);
}

void PropertityServices::AddAddValueData(PropertityData& data, int id, std::int64_t value, bool isRecal) {
    const auto [type, kind, sub] = GetAdditionType(id);
    if (kind != AdditionType::Normal) return;
    // The amount goes into AddVal, which the percentage additions do not scale.
    data.GetBaseData(type).AddValue(static_cast<double>(value), true);
    // Dodge is left out because its spreading follows BaseVal alone, and CalculateDodge reads the
    // general AddVal directly.
    if (isRecal && type != PropertityType::Dodge) data.ReCalMulValues(type);
}

void PropertityServices::AddDataMul(PropertityData& data, int id, int value) {
    // A factor of 0 would wipe out the multiplier for good, since later factors are multiplied
    // onto it.
    if (value <= 0) return;
    const auto [type, kind, sub] = GetAdditionType(id);
    if (kind == AdditionType::Element) {
        data.GetElementValue(type).AddMul(static_cast<ElementType>(sub), PerCent(value));
    } else if (kind == AdditionType::Normal) {
        data.GetBaseData(type).AddMul(PerCent(value), true);
        data.ReCalMulValues(type);
    }
}

void PropertityServices::ParseProperty(const std::vector<std::string>& propertys, AttrValues& addition) {
    for (const std::string& text : propertys) {
        if (text.empty()) continue;
        const auto [id, value] = ReadAttribute(text);
        ParseProperty(addition, id, value);
    }
}

// Keeps one id per attribute. A repeat of the same id is summed, so 20301 with 5 and then with 3
// ends as 8; another id of the same attribute, such as 20302, is logged and dropped, because both
// share the key 300.
void PropertityServices::ParseProperty(AttrValues& dir, int type, int value) {
    const auto [entry, isNew] = dir.try_emplace(AttrIdToPropertyType(type), type, value);
    if (isNew) return;
    const int key = static_cast<int>(entry->first);
    auto& [id, sum] = entry->second;
    if (id != type) return LogError("目标列表出现了不同的属性{} : {}  不予处理", key, type);
    sum += value;
    LogError("目标列表出现了相同的属性{} : {}", key, type);
}

// A maximum of 0, as before the first recomputation, gives 0 in place of a division by zero. The
// loss ratio does the same, so the two need not add up to 1.
float PropertityServices::GetPropertityRatio(const Propertity& propertity) {
    return propertity.MaxVal == 0 ? 0 : static_cast<float>(propertity.CurrentVal() / propertity.MaxVal);
}

float PropertityServices::GetPropertityLossRatio(const Propertity& propertity) {
    return propertity.MaxVal == 0 ? 0 : static_cast<float>(1 - propertity.CurrentVal() / propertity.MaxVal);
}

// The sign does not matter: 25 and -25 both give the factor 1.25.
float PropertityServices::GetAdditionValue(float value) { return std::abs(value) / 100 + 1; }

bool PropertityServices::IsPropertityAddition(int effectConfigId) {
    return effectConfigId == HeroRules::DirectAddition;
}

PropertityData PropertityServices::GetTestPropertity() {
    PropertityData data;
    data.HP().BaseVal = 900;
    data.ATK().BaseVal = 10;
    data.GetElementValue(PropertityType::ATK).AddNew(ElementType::Normal, 1);
    return data;
}

} // namespace Morvell
