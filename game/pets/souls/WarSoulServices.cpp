/*
 * Holds the player's war souls, line-ups, box and shrine state, and answers the questions the
 * windows ask about them. InitData replaces everything from a snapshot, and the smaller setters
 * then change single parts of it. Souls and line-ups live in maps of their own, while box and
 * shrine numbers stay in WarSoulInfo and are joined with their config rows on each question. The
 * last functions open windows and pass on the values those windows read in SetValues.
 */
#include "game/pets/souls/WarSoulServices.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/config/ConfigService.h"
#include "game/config/WarSoulRules.h"
#include "game/config/rows/BoxRows.h"
#include "game/resources/DownLoadEntity.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

int WarSoul::GetFragmentNum() const { return Player().GetItemNum(Config->GradeItem); }

WarSoulServices::WarSoulServices() = default;

// --- snapshot and replies ---

void WarSoulServices::InitData(const WarSpiritInfo& info) {
    WarSoulInfo = info;
    MyWarSoulData.clear();
    // The list is moved out of WarSoulInfo, as is the one of worn souls below, so that each is
    // kept in one place and cannot go stale in the other.
    for (const WarSoulWebData& soul : std::exchange(WarSoulInfo.spirits, {})) Add2MyWarSoul(soul);
    const WearSpirits worn = std::exchange(WarSoulInfo.wearSpirits, {});
    using enum WarSoulGroupType;
    EquippedWarSoul = {{Normal, worn.Normal}, {Rank, worn.Rank}, {Element, worn.Element}};
    // Marks the shrine's attributes as changed, after the new state is in place.
    PropertityServices::Instance().SetChangeLabel(AddProType::Shrine);
}

void WarSoulServices::Add2MyWarSoul(const WarSoulWebData& data) {
    // A soul whose row is not in the config is left out, so each stored soul has a Config. A known
    // id is overwritten with the new level.
    if (const auto* row = ConfigService::Get<WarSpiritConfig>(data.configId)) MyWarSoulData[row->Id] = {row, data};
}

void WarSoulServices::RefreshWarSpiritInfo(int boxId, int small, int big, int count) {
    WarSoulInfo.boxId = boxId;
    WarSoulInfo.small = small;
    WarSoulInfo.big = big;
    WarSoulInfo.astrologyCount = count;
    // A box of type 0 has no end: -1 makes HaveAstrologyActivity false for it. The box is looked
    // up by the id set above, so that has to come first.
    if (const ShopWarBoxConfig* box = CurBoxConfig(); box && box->BoxType == 0) WarSoulInfo.endTime = -1;
}

void WarSoulServices::UnlockWarSoul(int id, int level) {
    // Level 1 may add a new soul; a higher level only updates one that is already there. Level 3
    // for an unknown id changes nothing.
    if (level == 1 || MyWarSoulData.contains(id)) Add2MyWarSoul({id, level});
}

void WarSoulServices::EquipWarSoul(int type, std::vector<int> ids) {
    EquippedWarSoul[static_cast<WarSoulGroupType>(type)] = std::move(ids);
}

// --- souls ---

const WarSoul* WarSoulServices::GetWarSoul(int id) const {
    const auto found = MyWarSoulData.find(id);
    return found == MyWarSoulData.end() ? nullptr : &found->second;
}

std::vector<int> WarSoulServices::LineUp(WarSoulGroupType type) const {
    const auto found = EquippedWarSoul.find(type);
    std::vector<int> ids = found == EquippedWarSoul.end() ? std::vector<int>() : found->second;
    // Callers can count on exactly Places entries: a short or missing line-up is filled up with 0
    // and a longer one is cut. The stored list stays as it was.
    ids.resize(WarSoulRules::Places);
    return ids;
}

const WarSpiritSkillConfig* WarSoulServices::GetSkillConfig(const WarSoul& warSoul) {
    // The soul needs a Config, which is read without a test.
    return GetSkillConfig(*warSoul.Config, warSoul.WarSoulWebData.level);
}

const WarSpiritSkillConfig* WarSoulServices::GetSkillConfig(const WarSpiritConfig& config, int level) {
    const int levels = static_cast<int>(config.PetSkills.size());
    // Has to come before the clamp, whose upper bound must not be below 1.
    if (levels == 0) return nullptr;
    // Level 1 is entry 0. With five skills, level 0 gives entry 0, level 3 entry 2 and level 9
    // entry 4.
    return ConfigService::Get<WarSpiritSkillConfig>(config.PetSkills[std::clamp(level, 1, levels) - 1]);
}

std::string WarSoulServices::GetWarSoulSkillDes(const WarSpiritSkillConfig* skill) {
    if (!skill) return "";
    const std::vector<FormatArg> values(skill->DescValue.begin(), skill->DescValue.end());
    return FormatText(LanguageHelper::GetLanguage(skill->WarSkillDesc), values);
}

int WarSoulServices::FragmentsNeeded(const WarSpiritConfig& config, int level) {
    // The price is that of the level to be reached: level 0 asks for level 1, and level 3 for
    // level 4. At the highest level the soul's own level is priced instead, so there is still a
    // number to show.
    const int priced = WarSoulRules::HasNextLevel(config, level) ? level + 1 : level;
    const WarSpiritLevelConfig* price = WarSoulRules::PriceOfLevel(config.Grade, priced);
    return price ? price->NeedMat : 0;
}

// --- the box ---

const ShopWarBoxConfig* WarSoulServices::CurBoxConfig() const {
    return ConfigService::Get<ShopWarBoxConfig>(WarSoulInfo.boxId);
}

int WarSoulServices::FeaturedWarSoul() const {
    const ShopWarBoxConfig* box = CurBoxConfig();
    const auto* group = box ? ConfigService::Get<ShopWarGroupConfig>(box->UpWarSpiritGroup) : nullptr;
    // The first item shown stands for the group; 0 means that there is no box, no group or nothing
    // in it.
    return group && !group->ShowItem.empty() ? group->ShowItem.front() : 0;
}

bool WarSoulServices::CanAstrology(int count) const {
    const auto size = static_cast<AstrologyCount>(count);
    // Any other count is refused before the keys are looked at, and so is a draw without a known
    // box.
    return (size == AstrologyCount::Once || size == AstrologyCount::Tentimes) && CurBoxConfig() &&
           Player().HaveItemNum(GoodsId::AstrologyKey, count);
}

bool WarSoulServices::HaveAstrologyActivity() const { return TimeHelper::ClientNowSeconds() < WarSoulInfo.endTime; }

std::pair<int, int> WarSoulServices::GetAstrologySmall() const {
    const int most = CurBoxConfig() ? CurBoxConfig()->GuaranteesBegin : 0;
    // Gives what is left, not what is counted: with a guarantee at 10 and small at 3 the pair is 7
    // and 10. GetAstrologyBig hands out its number as it stands.
    return {most - WarSoulInfo.small, most};
}

std::pair<int, int> WarSoulServices::GetAstrologyBig() const {
    return {WarSoulInfo.big, CurBoxConfig() ? CurBoxConfig()->BigGuaranteesBegin : 0};
}

// --- the shrine ---

const ShrineConfig* WarSoulServices::CurShrineConfig() const {
    return ConfigService::Get<ShrineConfig>(WarSoulInfo.shrineLevel);
}

const ShrineConfig* WarSoulServices::NextShrineConfig() const {
    return ConfigService::Get<ShrineConfig>(WarSoulInfo.shrineLevel + 1);
}

const ShrineConfig* WarSoulServices::CurShrineGradeConfig() const {
    // Grades and levels of the shrine are rows of the same config table, looked up by different
    // numbers.
    return ConfigService::Get<ShrineConfig>(WarSoulInfo.shrineGrade);
}

const ShrineConfig* WarSoulServices::NextShrineGradeConfig() const {
    return ConfigService::Get<ShrineConfig>(WarSoulInfo.shrineGrade + 1);
}

// The grade starts again at 0 after each full set of rows: with ten rows, grade 23 gives 3.
int WarSoulServices::ShrineGrade() const { return WarSoulInfo.shrineGrade % WarSoulRules::GradeRows; }

// --- windows ---

bool WarSoulServices::IsFuncOpen() const { return Player().UnlockMaxChapterIndex > WarSoulRules::OpenLevel; }

void WarSoulServices::ShowHint() const {
    UIServices::Instance().ShowToast(LanguageHelper::GetLanguageFormat(302473, {WarSoulRules::OpenLevel}));
}

void WarSoulServices::TryOpenWarSoulPanel(std::function<void()> onDownLoadComplete) const {
    // Opens no window itself; that is up to the callback, which is handed to the download of the
    // war souls' assets.
    DownLoadEntity::Create({LoadAssetTypes::WarSoulUiAsset}).AddComplete(std::move(onDownLoadComplete)).Send();
}

void WarSoulServices::OpenWarSoulPanel() const {
    UIServices::Instance().OpenWindow(UiEnum::Panel_WarSoul, UiLayer::WarSoul, UiPackageEnum::WarSoul);
}

void WarSoulServices::OpenHintPanel(WarSoulHintType type) const {
    UIServices::Instance().OpenWindow(UiEnum::Panel_WarSoulBoxDetail, UiLayer::Middle, UiPackageEnum::WarSoul, false,
                                      WindowAnimationType::None, {type});
}

void WarSoulServices::ShowWarSoulSkillPanle(int index) const {
    // The index is a position in InBattleWarSoulData, from which the window copies its soul.
    UIServices::Instance().OpenWindow(UiEnum::Panel_WarSoulSkill, UiLayer::Low, UiPackageEnum::Battle, false,
                                      WindowAnimationType::None, {index});
}

} // namespace Morvell
