/*
 * Joins the server's record of the tower with the floors and skills of the configuration tables.
 * InitData reads the tables once and takes over the whole record, while SetClimb replaces only the
 * state of the current climb. Most questions about floors are answered by comparing their numbers
 * with PassPagodaIndex, so nothing about passed or open floors is stored. Changes in progress are
 * broadcast to the rest of the game, and a battle begins only through the server's reply.
 */
#include "game/modes/tower/PagodaServices.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/root/BattleRoads.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/TowerRows.h"
#include "game/net/records/TowerRecords.h"
#include "game/net/requests/HallRequests.h"
#include "game/resources/DownLoadEntity.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/ui/UIServices.h"

#include <algorithm>
#include <ranges>
#include <set>

namespace Morvell {

namespace {
constexpr int FloorsAhead = 5; ///< that the window shows
} // namespace

PagodaServices::PagodaServices() = default;

// With floor 7 passed, floors 1 to 7 count as passed and only floor 8 is open.
bool Pagoda::IsPass() const { return Config->Chapter <= PagodaServices::Instance().PassPagodaIndex; }
bool Pagoda::IsOpen() const { return Config->Chapter - 1 == PagodaServices::Instance().PassPagodaIndex; }

void PagodaServices::ReadTables() {
    for (const TrialTowerConfig* row : ConfigService::GetAll<TrialTowerConfig>()) m_AllPagodas.push_back({row});
    for (const TowerSkillConfig* row : ConfigService::GetAll<TowerSkillConfig>())
        TowerSkillGroups[row->Type].push_back(row);
    // The table need not list a family in order of rank. The stable sort keeps rows of equal rank
    // in table order.
    for (auto& [type, family] : TowerSkillGroups) std::ranges::stable_sort(family, {}, &TowerSkillConfig::Rank);
}

void PagodaServices::InitData(const TrailTowerInfo& trailTowerInfo) {
    // Written directly and not through SetPassPagodaIndex_Max, so loading the record sends no
    // UpdateFunctionStatus.
    PassPagodaIndex_Max = trailTowerInfo.maxLevel;
    // The floors must exist before SetClimb, which writes the reward states into them. The check
    // keeps a second call from adding every floor twice.
    if (m_AllPagodas.empty()) ReadTables();
    SetClimb(trailTowerInfo);
}

void PagodaServices::SetClimb(const TrailTowerInfo& trailTowerInfo) {
    SetAwardStatus(trailTowerInfo.towerAward);
    UnLockSkills = trailTowerInfo.unLockSkills;
    EquipedSkills = trailTowerInfo.equipSkills;
    RandomSkills = trailTowerInfo.skillIds;
    // Comes last because it broadcasts TowerLevelChange: listeners then find the new skills and
    // rewards in place.
    SetPassLevel(trailTowerInfo.level);
}

void PagodaServices::SetPassPagodaIndex_Max(int value) {
    // The exchange stores the new value before the broadcast, so listeners read it already, and an
    // unchanged value stays silent.
    if (std::exchange(PassPagodaIndex_Max, value) != value)
        EventServices::Broadcast(CustomEventType::UpdateFunctionStatus, ConditionType::PagodaIndex);
}

void PagodaServices::SetPassLevel(int level) {
    PassPagodaIndex = level;
    EventServices::Broadcast(CustomEventType::TowerLevelChange);
}

void PagodaServices::SetAwardStatus(const std::vector<int>& awardStatus) {
    // States belong to floors by position, the first to the lowest floor. A short list leaves the
    // remaining floors at 0, still to be won.
    for (std::size_t i = 0; i < m_AllPagodas.size(); ++i)
        m_AllPagodas[i].FirstAwardStatus = i < awardStatus.size() ? awardStatus[i] : 0;
    // Surplus states are only logged, counted from 1: with ten floors and eleven states, the log
    // names 11.
    for (std::size_t i = m_AllPagodas.size(); i < awardStatus.size(); ++i) LogError("没有找到相关配置{}", i + 1);
}

int PagodaServices::FloorOfChapter(int chapterId) const {
    // A floor can list several chapters; the first floor from the foot that has this one is the
    // answer.
    for (const Pagoda& floor : m_AllPagodas)
        if (std::ranges::count(floor.Config->ChapterId, chapterId) > 0) return floor.Config->Chapter;
    return 0;
}

std::vector<const Pagoda*> PagodaServices::GetViewShowPagodas() const {
    std::vector<const Pagoda*> floors;
    for (const Pagoda& floor : m_AllPagodas)
        if (floor.Config->Chapter - FloorsAhead <= PassPagodaIndex) floors.push_back(&floor);
    return floors;
}

std::vector<int> PagodaServices::GetShowUIBossID() const {
    const std::vector<const Pagoda*> floors = GetViewShowPagodas();
    std::set<int> ids;
    // Takes the top six of the shown floors. With floor 10 passed in a tall tower these are 15
    // down to 10; if the tower ends at 12, they are 12 down to 7. The set drops bosses that
    // several floors share.
    for (const Pagoda* floor : floors | std::views::reverse | std::views::take(FloorsAhead + 1))
        ids.insert(floor->Config->BossID.begin(), floor->Config->BossID.end());
    return {ids.begin(), ids.end()};
}

bool PagodaServices::IsSweepOpen() const {
    constexpr int sweepFunction = 23;
    return FunctionServices::Instance().IsFunctionOpen(sweepFunction);
}

bool PagodaServices::IsSkillUnLock(int skillConfigId) const {
    return std::ranges::count(UnLockSkills, skillConfigId) > 0;
}

void PagodaServices::LoadWindowAssets(Action onLoaded) const {
    // The bosses follow from the present PassPagodaIndex, so the climb must be set before this
    // call.
    DownLoadEntity::Create({LoadAssetTypes::PagodaUiAsset})
        .SetMonster(GetShowUIBossID())
        .AddComplete(std::move(onLoaded))
        .Send();
}

void PagodaServices::ShowReplaceDialog(const TowerSkillConfig* oldSkillConfig, const TowerSkillConfig* newSkillConfig,
                                       Action onOK, Action onCancel) {
    UIServices::Instance().OpenWindow(UiEnum::Panel_DialogSkillReplace, UiLayer::High, UiPackageEnum::Pagoda, false,
                                      WindowAnimationType::None, {oldSkillConfig, newSkillConfig, onOK, onCancel});
}

void PagodaServices::StartPagoda(int pagodaIndex, int chapterId, Action onComplete) {
    const ActivityConfig& tower = *ActivityServices::Instance().GetActivity(ActivityType::Pagoda).Config;
    // Runs when the server answers, after this function has returned, so it holds copies of the
    // ids and no reference to `tower`. The battle is given the chapter's Index, not its id.
    const auto begin = [id = tower.Id, index = ConfigService::Get<ChapterConfig>(chapterId)->Index, onComplete](int) {
        BattleRoads::BeginActivity(id, BattleType::Activity_Gagoda, index, 0, 1, 1, onComplete);
    };
    ServerHelper::startChallengeDay(tower, WriteRecord(ServerHelper::TowerFightInfo{pagodaIndex, chapterId}), false,
                                    begin);
}

} // namespace Morvell
