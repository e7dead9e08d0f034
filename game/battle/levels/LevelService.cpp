/*
 * Leads a chapter from its first level to its last. InitChapterData reads the chapter's row,
 * parses its special levels and boss health, collects its levels, and then starts anew or takes up
 * the stored position. OnLevelUp moves on by one level id at a time and stores the position, and
 * EndGame settles the result once. Level ids must therefore be consecutive within a chapter, since
 * the next level is looked up as CurLevelID + 1.
 */
#include "game/battle/levels/LevelService.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/helpers/StringHelper.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/ObstacleService.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/ChapterMeg.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/LevelRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/ui/UIServices.h"

#include <algorithm>
#include <chrono>

namespace Morvell {

namespace {
/// "7-201,202": a level and the monsters of which the day chooses one.
std::pair<int, std::vector<int>> ReadSpecialLevel(const std::string& text) {
    const std::vector<std::string> parts = StringHelper::ToStrList(text, '-');
    // A text that does not split into exactly two parts stops the loading by an exception.
    if (parts.size() != 2) throw Error("\"" + text + "\" is no special level");
    return {StringHelper::ToInt(parts[0]), StringHelper::ToIntList(parts[1], ',')};
}
} // namespace

LevelService::LevelService() = default;

// True only when the player's record rises. UnlockChapter follows the given chapter even if it is
// an older one, and the status event is sent only when it changes.
bool LevelService::UpdateUnlockChapterData(int chapterID) {
    const Morvell::ChapterConfig* chapter = ConfigService::Get<Morvell::ChapterConfig>(chapterID);
    if (!chapter) {
        LogError("there is no chapter {}", chapterID);
        return false;
    }
    if (chapterID != UnlockChapter) {
        UnlockChapter = chapterID;
        EventServices::Broadcast(CustomEventType::UpdateFunctionStatus, ConditionType::Chpater);
    }
    // An equal or lower index leaves the record alone, so it never falls here.
    if (chapter->Index <= Player().UnlockMaxChapterIndex) return false;
    Player().UnlockMaxChapterIndex.SetValue(chapter->Index);
    return true;
}

bool LevelService::IsChapterUnlocked(int chapterIndex) { return Player().UnlockMaxChapterIndex >= chapterIndex; }

// ChapterConfig must be set first, as the parsing steps and the level range read from it.
// InitLevelData comes last because it needs the collected levels and _startLevelID.
void LevelService::InitChapterData(int index, bool isNew) {
    ChapterConfig = &Player().SetLocalChapter_Index(index);
    InitSpLevelData();
    InitChapterBossHpLst();
    LevelCfgLst.clear();
    for (const LevelConfig* level : ConfigService::GetAll<LevelConfig>())
        if (level->ChapterIndex == index) LevelCfgLst.push_back(level);
    // This check keeps front() and the index below within the list. LevelNum may be smaller than
    // the number of rows: 20 of 30 makes the twentieth row the end level.
    if (ChapterConfig->LevelNum < 1 || ChapterConfig->LevelNum > std::ssize(LevelCfgLst))
        throw Error(fmt::format("chapter {} lacks levels", ChapterConfig->Id));
    _startLevelID = LevelCfgLst.front()->Id;
    _endLevelID = LevelCfgLst[ChapterConfig->LevelNum - 1]->Id;
    GameWin = GameStatus::Playing;
    _roundsToBossEscort = ChapterConfig->CreateInterval;
    _nextSkillBoxes.clear();
    InitLevelData(isNew);
}

// The day changes at local midnight, because the offset is added before rounding down to days. The
// first of February is day 32, so of three ids it takes index 2, the third.
int LevelService::OfTheDay(const std::vector<int>& ids) {
    using namespace std::chrono;
    if (ids.empty()) throw Error("a chapter lacks its boss");
    const sys_days today = floor<days>(Time::UtcNow() + seconds(Time::LocalOffsetSeconds()));
    const auto dayOfYear = (today - sys_days(year_month_day(today).year() / January / 1)).count() + 1;
    return ids[dayOfYear % ids.size()];
}

void LevelService::InitSpLevelData() {
    _specialLevels.clear();
    for (std::size_t i = 0; i < ChapterConfig->SLMonster.size(); ++i) {
        const auto [level, monsters] = ReadSpecialLevel(ChapterConfig->SLMonster[i]);
        // SMHasChild runs parallel to SLMonster and may be shorter; entries beyond its end count
        // as false.
        const bool hasChild = i < ChapterConfig->SMHasChild.size() && ChapterConfig->SMHasChild[i];
        _specialLevels[level] = {OfTheDay(monsters), hasChild};
    }
}

// "10:50" stores 50 for level 10. "10" alone, or a second part that is no number, logs a warning
// and stores 100. Without a readable level nothing is stored.
void LevelService::InitChapterBossHpLst() {
    constexpr int whole = 100;
    _bossHpRatios.clear();
    for (const std::string& text : ChapterConfig->BossHp) {
        const std::vector<std::string> parts = SplitText(text, ':');
        const auto level = ToInteger(parts.front()), perCent = ToInteger(parts.back());
        const bool isWhole = parts.size() > 1 && perCent;
        if (!isWhole) LogWarning("BOSS血量解析错误！");
        if (level) _bossHpRatios[int(*level)] = isWhole ? int(*perCent) : whole;
    }
}

// An empty answer means that the chapter names no ratio for this level, which is different from a
// stored 100.
std::optional<int> LevelService::TryGetBossHpRatio(int level) const {
    const auto found = _bossHpRatios.find(level);
    return found == _bossHpRatios.end() ? std::nullopt : std::optional(found->second);
}

// A new game stores its starting position at once, so that the one of an earlier run cannot be
// taken up by mistake. Level counts from 1, while CurLevelID is the id of a row.
void LevelService::InitLevelData(bool newGame) {
    _existBoss = false; // a restored boss says that it is there
    CurLevelID = newGame ? _startLevelID : Player().CurLevelID.Value();
    Level = newGame ? 1 : Player().LevelIndex.Value();
    if (newGame) StoreLevel();
    InitCurLevelConfig();
    BattleSkillServices::Instance().InitChapterSkillGroup(ChapterConfig->SkillGroupLimit);
}

void LevelService::StoreLevel() const {
    Player().CurLevelID.SetValue(CurLevelID);
    Player().LevelIndex.SetValue(Level);
}

// Searches only the levels of the current chapter; null when the id is not among them.
const LevelConfig* LevelService::FindLevel(int id) const {
    const auto found = std::ranges::find(LevelCfgLst, id, &LevelConfig::Id);
    return found == LevelCfgLst.end() ? nullptr : *found;
}

// A missing row is logged and leaves LvConfig null, so its users have to reckon with that.
void LevelService::InitCurLevelConfig() {
    LvConfig = FindLevel(CurLevelID);
    if (!LvConfig) LogError("获取关卡数据失败!关卡id:{}", CurLevelID);
    ShowBossComing();
}

// Warns one level ahead: the window opens when the next level is marked with SpLevel 1 or is the
// chapter's end. In the battle types listed it stays closed.
void LevelService::ShowBossComing() {
    constexpr int bossIsComing = 130165;
    const LevelConfig* next = FindLevel(CurLevelID + 1);
    if (!next || (next->SpLevel != 1 && next->Id != _endLevelID)) return;
    using enum BattleType;
    const BattleType battle = BattleServices::Instance().NowBattleType();
    if (battle == N || battle == Activity_Reel || battle == Activity_Cavern || battle == Rank || battle == Creation) return;
    UIServices::Instance().OpenWindow(UiEnum::Panel_BossComeFuture, UiLayer::Middle, UiPackageEnum::Battle, false,
                                      WindowAnimationType::None, {bossIsComing});
}

// Matters only on the level just before the last. A boss still on the board, or one in DieMsterLst
// whose state is Dead, keeps the end level from starting.
bool LevelService::IsHeldBySmallBoss() const {
    if (CurLevelID + 1 != _endLevelID) return false;
    const MonsterServices& monsters = MonsterServices::Instance();
    return !monsters.CurBossLst.empty() || std::ranges::any_of(monsters.DieMsterLst, [](const Monster* falling) {
        return falling->MonsterType == MonsterType::Boss && falling->State == BattleState::Dead;
    });
}

// The roll count rises on each call, also when the level stays. To advance, the caller must ask
// for it, the row where monsters appear must be free and no boss may hold the level.
void LevelService::OnLevelUp(bool isLevelUp) {
    BattleServices& battle = BattleServices::Instance();
    battle.SetRollCount(battle.RollCount() + 1);
    const bool advances = isLevelUp && !MapServices::Instance().IsBronRowHaveMonster() && !IsHeldBySmallBoss();
    if (advances && CurLevelID != _endLevelID) {
        // Id and number move together, and both are stored after the new row has been looked up.
        ++Level, ++CurLevelID;
        InitCurLevelConfig();
        StoreLevel();
        TrackCustom::ReportGameProgressTrack();
    }
    const auto show = [](BattleTipDataType tip) { EventServices::Broadcast(CustomEventType::RefreshLevel, tip); };
    // At most one tip is sent. The battle type is asked first, so a cavern battle shows its rolls
    // even on a round that advances.
    if (battle.NowBattleType() == BattleType::Activity_Cavern) show(BattleTipDataType::Roll);
    else if (battle.NowBattleType() == BattleType::Activity_Reel || IsEndLevel()) show(BattleTipDataType::Boss);
    else if (advances) show(BattleTipDataType::Level);
}

void LevelService::SetBoosExist(bool exist) {
    _existBoss = exist;
    if (IsEndLevel()) MonsterBuffData.IsAnyPos = true;
}

// The first result stands: once GameWin has left Playing, later calls do nothing, so victory and
// defeat cannot both be tracked. InitChapterData sets it back to Playing.
void LevelService::EndGame(GameStatus result) {
    if (GameWin != GameStatus::Playing) return;
    BattleServices::Instance().PauseFlow();
    GameWin = result;
    SlotMachineServices::Instance().SetSlotInfoChanged(); // a lost battle may have brought lucky coins, too
    if (result == GameStatus::Success) TrackCustom::GameCompleteTrack();
    else TrackCustom::GameFailTrack();
}

void LevelService::ChapterVictory() { EndGame(GameStatus::Success); }
void LevelService::ChapterFailed() { EndGame(GameStatus::Failure); }

// Old obstacles go before the new ones are loaded, and the starting positions are worked out last,
// when the obstacles are in place.
void LevelService::InitMapObstacle(int mapId) {
    ObstacleService& obstacles = ObstacleService::Instance();
    obstacles.ClearObstacles();
    for (const std::string& text : ChapterConfig->ObsLst) {
        const auto [x, y] = StringHelper::ToIntTuple(text, ',');
        const Obstacle* obstacle = obstacles.LoadObstacle(mapId, {x, y}, "obstacle");
        if (!obstacle || !obstacle->GObj) LogError("障碍物加载失败！");
        if (obstacle && !obstacle->GObj) LogError("障碍物的GObj已被删除！");
    }
    MapServices::Instance().InitBronPosLst();
}

const std::vector<int>& LevelService::GetPreviewMsterLst() const { return ChapterConfig->Monster; }

// Collects the bundles for all monsters that the chapter could bring, so special levels add each
// of their candidates and not just the one of the day. The list may name a bundle twice, as ids
// are not compared with each other.
std::vector<std::string> LevelService::GetChapterMonsterBundles(const Morvell::ChapterConfig* chapterConfig) {
    if (!chapterConfig) return {};
    std::vector<int> ids = chapterConfig->Monster;
    ids.insert(ids.end(), chapterConfig->Boss.begin(), chapterConfig->Boss.end());
    for (const std::string& text : chapterConfig->SLMonster)
        std::ranges::copy(ReadSpecialLevel(text).second, std::back_inserter(ids));
    std::vector<std::string> bundles;
    for (int id : ids) {
        // One that brings forth its own kind ends the line.
        for (std::vector<int> line; id > 0 && std::ranges::find(line, id) == line.end();) {
            // Follows DerivantId from monster to monster: if 5 leads to 6 and 6 back to 5, the
            // line ends after two bundles. An id without a row still gives its bundle, but nothing
            // after it.
            line.push_back(id);
            bundles.push_back(fmt::format("Monstr_{}", id));
            const MonsterConfig* monster = ConfigService::TryGet<MonsterConfig>(id);
            id = monster ? monster->DerivantId : 0;
        }
    }
    return bundles;
}

// Unlike UpdateUnlockChapterData, an unknown chapter throws here. Either earning may be absent:
// with one number there is only gold.
ChapterMeg LevelService::GetChapterMeg(int chapterID) {
    const Morvell::ChapterConfig* chapter = ConfigService::Get<Morvell::ChapterConfig>(chapterID);
    if (!chapter) throw Error(fmt::format("there is no chapter {}", chapterID));
    ChapterMeg meg;
    const std::vector<int>& earnings = chapter->earningsAwards1;
    if (earnings.size() > 0) meg.OffLine.emplace_back(GoodsId::Gold, earnings[0]);
    if (earnings.size() > 1) meg.OffLine.emplace_back(GoodsId::EXP, earnings[1]);
    // The position in BattleDayAward is the difficulty, and a colon separates the boxes within one
    // entry, so an entry of two parts gives that difficulty two boxes in the same order.
    for (std::size_t i = 0; i < chapter->BattleDayAward.size(); ++i)
        for (const std::string& box : StringHelper::ToStrList(chapter->BattleDayAward[i], ':'))
            meg.ChallengeBoxMeg[static_cast<DifficultyType>(i)].push_back(ReadChallengeBox(box).value());
    return meg;
}

} // namespace Morvell
