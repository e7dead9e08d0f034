/*
 * Turns a pet's stored record into table rows and attributes. The constructor and UpdateQuality go
 * through Refresh, which looks up the rows, parses base and growth attributes and ends in
 * UpdateLevel. A change of level alone starts at UpdateLevel and keeps the rows of the quality.
 * Both paths finish in RefreshProperty, which works out CurrentAttrs, so code that writes SaveData
 * directly has to call one of the updates afterwards.
 */
#include "game/pets/PetData.h"

#include "engine/base/Log.h"
#include "game/app/helpers/IdGenerate.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/config/ConfigService.h"
#include "game/config/PetRules.h"
#include "game/config/RecycleRules.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/equipment/Equip.h"

#include <algorithm>

namespace Morvell {

PetSaveData::PetSaveData(int configId, int qualityId)
    : EquipSaveData(IdGenerate::GenerateId(), configId, 1, qualityId) {}

PetSaveData PetSaveData::Copy(bool isCopyIdentify) const {
    PetSaveData copy = *this;
    if (!isCopyIdentify) copy.Identify = NoIdentify;
    return copy;
}

PetData::PetData(const PetSaveData& saveData) : SaveData(saveData) { Refresh(); }

std::shared_ptr<PetData> PetData::Copy(bool isCopyIdentify) const {
    return std::make_shared<PetData>(SaveData.Copy(isCopyIdentify));
}

int PetData::Attr(PropertityType type) const {
    const auto found = CurrentAttrs.find(type);
    return found == CurrentAttrs.end() ? 0 : found->second.second;
}

void PetData::Refresh() {
    const auto* kind = ConfigService::Get<PetConfig>(SaveData.EquipId);
    const auto* quality =
        kind ? ConfigService::Get<PetQualityConfig>(PetRules::QualityRowId(*kind, Quality())) : nullptr;
    const auto* qualityLevel = ConfigService::Get<PetQualityLevelConfig>(Quality());
    // Checked before the row pointers are assigned, so a throw leaves the earlier rows and
    // attributes as they were.
    if (!quality || !qualityLevel)
        throw Error(fmt::format("no such pet: {} of quality {}", SaveData.EquipId.Value(), Quality()));
    Config = kind;
    QualityConfig = quality;
    QualityLevelConfig = qualityLevel;

    BaseAttrs.clear();
    GrowAttrs.clear();
    PropertityServices::ParseProperty(QualityConfig->BaseProper, BaseAttrs);
    PropertityServices::ParseProperty(QualityConfig->GrowProper, GrowAttrs);
    UpdateLevel(Level());
}

void PetData::RefreshProperty() {
    // Starts from the level 1 values and adds growth for each level above it: base 100 and growth
    // 10 give 140 at level 5. Growth of an attribute that the base lacks is left out.
    CurrentAttrs = BaseAttrs;
    for (auto& [type, attribute] : CurrentAttrs)
        if (const auto growth = GrowAttrs.find(type); growth != GrowAttrs.end())
            attribute.second += growth->second.second * (Level() - 1);
}

void PetData::UpdateLevel(int level) {
    SaveData.Level = level;
    GradeConfig = ConfigService::Get<PetGradeConfig>(level);
    RefreshProperty();
}

void PetData::UpdateQuality(int quality) {
    SaveData.EquipQuality = quality;
    Refresh();
}

std::vector<PetSkillInfo> PetData::GetSkillInfos() const {
    std::vector<PetSkillInfo> infos;
    const std::vector<int>& unlockAt = Config->UnlockSkillQuality;
    // Stops at the shorter list, so a skill without an unlock quality is not reported. With unlock
    // qualities 1, 4 and 7, a pet of quality 4 gets true, true, false, and UnlockedSkillCount
    // answers 2.
    for (std::size_t i = 0; i < std::min(Config->PetSkills.size(), unlockAt.size()); ++i)
        infos.push_back({Config->PetSkills[i], Quality() >= unlockAt[i], unlockAt[i]});
    return infos;
}

int PetData::UnlockedSkillCount() const {
    return static_cast<int>(std::ranges::count(GetSkillInfos(), true, &PetSkillInfo::LockStatus));
}

int PetData::GetRecycleConfigId() const { return RecycleRules::YieldRowId(*QualityConfig); }

std::string PetData::ToString() const {
    return fmt::format("[id={} config={} name={} quality={} level={}", Identify(), Config->Id,
                       LanguageHelper::GetLanguage(Config->Name), Quality(), Level());
}

} // namespace Morvell
