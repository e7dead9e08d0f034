/*
 * Holds the player's progress and the rules for changing it. A level change is stored first and
 * then announced to windows, tasks and listeners; a talent is counted only when the server's reply
 * arrives. Equipment lives in two places: the owned records in SaveEquips, and the ids of the worn
 * ones by part in PlayerEquipGear. Chapter ratios and monsters are changed in place through
 * Value(), so such a change has to be followed by Save().
 */
#include "game/app/account/PlayerProgress.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Record.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/RoutineHelper.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/TalentRows.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/requests/FightRequests.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

PlayerProgress::PlayerProgress()
    : ChapterPassRatioData(PlayerDataKey::ChapterPassData), ChapterMaxLevelIndex(PlayerDataKey::ChapterMaxLevelIndex),
      allMonsterChartData(PlayerDataKey::MonsterChart), MetMonsters(PlayerDataKey::MetMonsters) {}
PlayerProgress::~PlayerProgress() = default;

// --- level and talents ---

int PlayerProgress::SetRoleLevel(int level, bool updateUI) {
    // From level 4 to 6 this is 2, and a lower level gives a negative number. An unchanged level
    // returns before anything is announced.
    const int change = level - PlayerLevel;
    if (change == 0) return 0;
    // Has to precede the broadcasts, whose listeners may read the level from here.
    PlayerLevel = level;
    EventServices::Broadcast(CustomEventType::UpdateFunctionStatus, ConditionType::RoleLevel);
    if (updateUI) UIServices::Instance().UpdateWindow(UiEnum::Panel_Main);
    UIServices& windows = UIServices::Instance();
    windows.SetCheckPanel(false, WaitOpenUIType::GradeUp);
    // In this frame the rewards that have brought the level join the queue, too: they come first. What a battle's end has
    // queued waits for the town.
    RoutineHelper::DelayToDo(windows.WaitingHost(), DELAY::WaitForNextFrame, [] {
        UIServices& waiting = UIServices::Instance();
        // Asked in the next frame and not at the time of the call, since the player may have left
        // the main screen by then.
        if (waiting.InMainUI({MainMenuType::Home, MainMenuType::MainBattle})) waiting.UpdatePopupPanel();
    });
    TrackCustom::LevelUp();
    TaskService::Instance().CheckTaskMaxValue(TaskType::PlayerLevel, 0, level);
    EventServices::Broadcast(CustomEventType::UpLevel_Player);
    EventServices::Broadcast(CustomEventType::RefreshExp);
    return change;
}

void PlayerProgress::BuyTalent(const TalentConfig& config, std::function<void()> onBuyTalent) {
    const bool isAdvanced = config.TalentType == TalentType::Advanced;
    // Ids run on within a track, and the advanced one starts from 1000: with HighTalentIndex at
    // 1000 only the talent 1001 can be bought. The index moves with the reply, so until then the
    // same talent still counts as next.
    const int next = (isAdvanced ? HighTalentIndex : NormalTalentIndex) + 1;
    if (next != config.Id || !PlayerDataServices::Instance().HaveItemNum(config.ItemId, config.Comsume)) return;
    // The reply uses `config` by reference, so the row must live until then; a temporary copy
    // would not do.
    ServerHelper::talentLevelUp(config.Id, [&config, isAdvanced, onBuyTalent = std::move(onBuyTalent)] {
        constexpr int talentLearned = 11004;
        AudioServices::Instance().Play2DSound(talentLearned);
        // Looked up when the reply comes; the lambda holds no `this`, so it does not depend on the
        // object that sent the request.
        PlayerProgress& player = PlayerDataServices::Instance();
        HideInt& index = isAdvanced ? player.HighTalentIndex : player.NormalTalentIndex;
        // Raised before the task checks and the callback, so that they see the talent as learned.
        // For the advanced track the check gets the index less 1000: the first talent, 1001,
        // counts as 1.
        index = index + 1;
        if (isAdvanced)
            TaskService::Instance().CheckTaskMaxValue(TaskType::GetHighTalent, 0, index - 1000);
        else
            TaskService::Instance().CheckTaskMaxValue(TaskType::GetNormalTalent, 0, index);
        PropertityServices::Instance().SetChangeLabel(AddProType::Talent);
        if (onBuyTalent) onBuyTalent();
        TaskService::Instance().AddTaskValue(TaskType::GetTalent, 0, 1);
        TrackCustom::TrackTalent(config);
    });
}

// --- equipment ---

void PlayerProgress::AddEquip(EquipRecord saveData) { SaveEquips.push_back(std::move(saveData)); }
// Compares the pointers, not the contents: the caller must pass the record that is in the list, as
// GetEquip returns it. An equal copy removes nothing.
void PlayerProgress::RemoveEquip(const EquipRecord& saveData) { std::erase(SaveEquips, saveData); }

// The record is shared with SaveEquips, so a change made through the result changes the owned
// piece.
PlayerProgress::EquipRecord PlayerProgress::GetEquip(std::int64_t id) const {
    const auto found =
        std::ranges::find_if(SaveEquips, [&](const EquipRecord& equip) { return equip->Identify == id; });
    return found == SaveEquips.end() ? nullptr : *found;
}

// The position in the list is the part: {7, 0, 9} puts 7 on part 0, nothing on part 1 and 9 on
// part 2. Parts beyond the end of the list lose what they had, because the map is cleared first.
void PlayerProgress::SyncWeb_EquipGear(const std::vector<std::int64_t>& iden) {
    PlayerEquipGear.clear();
    for (std::size_t part = 0; part < iden.size(); ++part) PlayerEquipGear[static_cast<EquipPart>(part)] = iden[part];
}

void PlayerProgress::Equipment(EquipPart part, std::int64_t identify) { PlayerEquipGear[part] = identify; }
// Removes the entry, whereas SyncWeb_EquipGear may store a 0 for an empty part. Code that reads
// the map has to take both for nothing worn.
void PlayerProgress::Unload(EquipPart part) { PlayerEquipGear.erase(part); }

bool PlayerProgress::IsEquipedEquip(EquipPart part, std::int64_t identify) const {
    const auto found = PlayerEquipGear.find(part);
    return found != PlayerEquipGear.end() && found->second == identify;
}

// --- chapters ---

namespace {

const ChapterConfig& ChapterOf(int index) {
    const ChapterConfig* chapter = BattleServices::Instance().GetChapterConfig(index);
    if (!chapter) throw Error(fmt::format("no chapter with the index {}", index));
    return *chapter;
}

// Gives 0 for a missing key without adding an entry, which operator[] would do.
template <class T> T ValueOf(const std::map<int, T>& values, int key) {
    const auto found = values.find(key);
    return found == values.end() ? T() : found->second;
}

} // namespace

const ChapterConfig& PlayerProgress::SetLocalChapter_Index(int chapterIndex) {
    // Looked up before anything is stored: when it throws, index and id still belong to the same
    // chapter.
    const ChapterConfig& chapter = ChapterOf(chapterIndex);
    ChapterIndex.SetValue(chapterIndex);
    CurChapterID.SetValue(chapter.Id);
    return chapter;
}

bool PlayerProgress::UpdateChapterPassRatio(int index, float ratio) {
    const auto [entry, isNew] = ChapterPassRatioData.Value().try_emplace(index, ratio);
    // The first ratio of a chapter counts as a best one even when it is 0. Later ones must be
    // higher: after 0.4, another 0.4 returns false and saves nothing.
    if (!isNew && ratio <= entry->second) return false;
    entry->second = ratio;
    ChapterPassRatioData.Save();
    return true;
}

float PlayerProgress::GetChapterPassRatio(int index) const { return ValueOf(ChapterPassRatioData.Value(), index); }

float PlayerProgress::GetRandomChaterConfigRatio(int index) const {
    const std::vector<int>& progress = ChapterOf(index).Progress;
    // front() and back() need at least one element.
    if (progress.empty()) return 0;
    // The row gives hundredths, so a drawn 35 becomes 0.35.
    return static_cast<float>(LooksRandom::Range(progress.front(), progress.back() + 1)) / 100;
}

int PlayerProgress::GetMaxLevelIndex(int levelId) const { return ValueOf(ChapterMaxLevelIndex.Value(), levelId); }

void PlayerProgress::InitChapterBox(const std::vector<ChapterAward>& chapterAwards) {
    ChapterBoxData.clear();
    // Every row starts as not reached, and then the server's awards overwrite theirs. In the other
    // order the claimed states would be lost.
    for (const ChapterAwardsConfig* row : ConfigService::GetAll<ChapterAwardsConfig>()) ChapterBoxData[row->Id] = -1;
    for (const ChapterAward& award : chapterAwards) ChapterBoxData[award.awardId] = award.state ? 1 : 0;
}

// --- the encyclopedia of monsters ---

const LocalMonsterChartData* PlayerProgress::GetMonsterChartData(int id) const {
    const auto& monsters = allMonsterChartData.Value();
    const auto found = monsters.find(id);
    return found == monsters.end() ? nullptr : &found->second;
}

// Returns copies in the order of the ids; changing them does not touch the stored monsters.
std::vector<LocalMonsterChartData> PlayerProgress::GetAllMonsterChartData() const {
    std::vector<LocalMonsterChartData> all;
    for (const auto& [id, monster] : allMonsterChartData.Value()) all.push_back(monster);
    return all;
}

// The pointer leads into the stored map, so the caller has to call Save() after a change.
LocalMonsterChartData* PlayerProgress::FindMonster(int id) {
    const auto found = allMonsterChartData.Value().find(id);
    if (found != allMonsterChartData.Value().end()) return &found->second;
    LogWarning("没有找到图鉴");
    return nullptr;
}

void PlayerProgress::AddMonsterChartLevel(int id, int addValue) {
    LocalMonsterChartData* monster = FindMonster(id);
    if (!monster) return;
    monster->Level += addValue;
    allMonsterChartData.Save();
}

void PlayerProgress::AddMonsterChartStar(int id, int addValue) {
    LocalMonsterChartData* monster = FindMonster(id);
    if (!monster) return;
    monster->Star += addValue;
    allMonsterChartData.Save();
}

void PlayerProgress::AddMonsterChartNumber(int id, int addValue) {
    // A new entry already contains the fragments, hence the check of isNew below: 5 for an unknown
    // monster make 5, and 3 more make 8.
    const auto [entry, isNew] = allMonsterChartData.Value().try_emplace(id, LocalMonsterChartData{id, 1, 1, addValue});
    if (!isNew) entry->second.DebrisNumber += addValue;
    allMonsterChartData.Save();
}

// Takes useValue fragments for exactly one star, whatever their number: 12 held and 10 used leave
// 2. An unknown monster also returns false and, unlike in FindMonster, is not logged.
bool PlayerProgress::UseMonsterChartNumber(int id, int useValue) {
    const auto found = allMonsterChartData.Value().find(id);
    if (found == allMonsterChartData.Value().end() || found->second.DebrisNumber < useValue) return false;
    found->second.DebrisNumber -= useValue;
    ++found->second.Star;
    allMonsterChartData.Save();
    return true;
}

} // namespace Morvell
