// What the tables say about equipment, whoever owns it.

#include "engine/base/Log.h"
#include "game/equipment/EquipServices.h"

#include "game/app/settings/GameConfigService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/EquipRules.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/EquipRows.h"

#include <algorithm>
#include <array>

namespace Morvell {

// The row id is worked out from grade, part and quality together, so a combination that the table
// lacks shows up here as a missing row. It is logged with its id and returned as null, so callers
// must check.
const EquipQualityConfig* EquipServices::GetEquipQuality(EquipGrade grade, int quality, EquipPart part) {
    const int id = EquipRules::QualityRowId(grade, part, quality);
    const EquipQualityConfig* row = ConfigService::Get<EquipQualityConfig>(id);
    if (!row) LogError("EquipQualityConfig配置为空:\n{}", id);
    return row;
}

const EquipQualityLevelConfig* EquipServices::GetEquipQualityLevelConfig(int equipQuality) {
    return ConfigService::Get<EquipQualityLevelConfig>(equipQuality);
}

std::vector<const EquipConfig*> EquipServices::GetallEquip_Grade(EquipGrade equipGrade) {
    std::vector<const EquipConfig*> rows;
    for (const EquipConfig* row : ConfigService::GetAll<EquipConfig>())
        if (row->Grade == equipGrade) rows.push_back(row);
    return rows;
}

std::vector<const EquipConfig*> EquipServices::GetallEquip_Grade(EquipGrade equipGrade, EquipPart equipPart) {
    // Narrows the list of the grade, so the rows keep the order in which GetAll gave them.
    std::vector<const EquipConfig*> rows = GetallEquip_Grade(equipGrade);
    std::erase_if(rows, [&](const EquipConfig* row) { return row->Part != equipPart; });
    return rows;
}

// An unknown id is logged and then answered from row 1000, so the caller still gets additions to
// show. If that row is missing too, the list of additions stays empty.
EquipAdditionData EquipServices::GetEquipAdditionData(int id) {
    constexpr int standIn = 1000;
    const EquipConfig* row = ConfigService::Get<EquipConfig>(id);
    if (!row) {
        LogError("没有找到这个装备的加成信息{}", id);
        row = ConfigService::Get<EquipConfig>(standIn);
    }
    EquipAdditionData data;
    if (row)
        for (const int buffId : row->Additions) data.Additions.push_back(ConfigService::Get<BuffConfig>(buffId));
    return data;
}

// A level without a row gives the Quality whose value is 0, and nothing is logged.
Quality EquipServices::EquipQualityToQuality(int equipQuality) {
    const EquipQualityLevelConfig* row = GetEquipQualityLevelConfig(equipQuality);
    return static_cast<Quality>(row ? row->ShowQuality : 0);
}

// The way back from EquipQualityToQuality. It needs the level too, since rows of one colour are
// told apart by ShowQualityLevel. The first row that matches both wins; no match is logged and
// gives 0.
int EquipServices::QualityToEquipQuality(Quality quality, int level) {
    for (const auto* row : ConfigService::GetAll<EquipQualityLevelConfig>())
        if (static_cast<Quality>(row->ShowQuality) == quality && row->ShowQualityLevel == level) return row->Id;
    static constexpr std::array Names = {"Brown", "Gray", "Green", "Blue", "Purple", "Orange", "Red", "Colour"};
    // Counts from Brown, the first name. A quality below Brown gives a negative difference, which
    // the cast turns into a huge index, so the single bound check covers both ends and logs "?".
    const auto index = static_cast<std::size_t>(static_cast<int>(quality) - static_cast<int>(Quality::Brown));
    LogError("没有匹配的装备品质\nquality:{}   level{}", index < Names.size() ? Names[index] : "?", level);
    return 0;
}

std::map<Quality, std::pair<int, int>> EquipServices::QualilityLimitDatas() {
    std::map<Quality, std::pair<int, int>> limits;
    for (const auto* row : ConfigService::GetAll<EquipQualityLevelConfig>()) {
        const auto colour = static_cast<Quality>(row->ShowQuality);
        // The first row of a colour sets both ends to its own Id, and later rows can only widen
        // them: Ids 4, 6 and 5 give (4,4), (4,6) and again (4,6).
        auto& [lowest, highest] = limits.try_emplace(colour, row->Id, row->Id).first->second;
        lowest = std::min(lowest, row->Id);
        highest = std::max(highest, row->Id);
    }
    return limits;
}

std::string EquipServices::GetEquipQualityLanguage(int equipQualtiy, bool showQualityLevel) {
    const EquipQualityLevelConfig* row = GetEquipQualityLevelConfig(equipQualtiy);
    if (!row) return "";
    const std::string& name = LanguageHelper::GetLanguage(row->QualityDescribe);
    // Level 0 gets no suffix even when the level is asked for: a name "X" is "X+2" at level 2 and
    // plain "X" at level 0.
    return showQualityLevel && row->ShowQualityLevel >= 1 ? name + "+" + std::to_string(row->ShowQualityLevel) : name;
}

Color EquipServices::GetColorByQuality(int quality) {
    return GameConfigService::Instance().GetQualityColor(static_cast<Quality>(quality));
}

std::string EquipServices::GetDefaultPartIcon(EquipPart part) {
    static constexpr std::array Icons = {"fazhang", "jiezhi", "huwan", "maozi", "yifu", "xiezi"}; // by part
    // The part's value is the index, so Icons must keep the order of the enum. A value of 6 or
    // more gives an empty string instead of a path.
    const auto index = static_cast<std::size_t>(part);
    return index < Icons.size() ? std::string("ui://Public/") + Icons[index] : "";
}

std::string EquipServices::GetPropertyName(PropertityType propertyType) {
    constexpr int textAttack = 110065, textLife = 110066;
    if (propertyType == PropertityType::Hp) return LanguageHelper::GetLanguage(textLife);
    return propertyType == PropertityType::ATK ? LanguageHelper::GetLanguage(textAttack) : "";
}

std::string EquipServices::GetEquipAdditionName(const Morvell::Equip& equip) {
    return GetPropertyName(equip.PropertityValue.Type);
}

} // namespace Morvell
