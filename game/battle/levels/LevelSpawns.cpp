// What each round brings onto the board.

#include "engine/base/Log.h"
#include "game/app/helpers/RandomHelper.h"
#include "game/app/helpers/StringHelper.h"
#include "game/battle/board/CellObjService.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/ConfigService.h"
#include "game/config/ThingTexts.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/LevelRows.h"
#include "game/config/rows/MonsterRows.h"

namespace Morvell {

namespace {
/// Both ends can come.
int DrawCount(std::pair<int, int> range) { return RandomHelper::RandomNumber(range.first, range.second + 1); }

// Draws a point at random and takes it out of the caller's list, so that no later draw gives the
// same cell. The list must not be empty; the callers test for that first.
GridPoint TakeAny(std::vector<GridPoint>& points) {
    const auto chosen = points.begin() + RandomHelper::RandomNumber(0, static_cast<int>(points.size()));
    const GridPoint point = *chosen;
    points.erase(chosen);
    return point;
}

// An id without a row gets the Base footprint.
BaseCellType FootprintOf(int monsterId) {
    const MonsterConfig* monster = ConfigService::Get<MonsterConfig>(monsterId);
    return monster ? monster->BaseType : BaseCellType::Base;
}

void Append(std::vector<MonsterData>& orders, const std::vector<MonsterData>& more) {
    orders.insert(orders.end(), more.begin(), more.end());
}
} // namespace

// LvConfig is tested first because the next term reads through it.
bool LevelService::CanRowCreateMonster() const {
    return LvConfig && !LvConfig->NumRange.empty() && !MapServices::Instance().IsBronRowHaveMonster();
}

// The order of the cases matters: a special level goes before all else, then a last level whose
// boss stands. Both leave before InitQuotas, as GetBossExistSpawnData draws the quotas itself.
std::vector<MonsterData> LevelService::GetLevelMonsterData() {
    _nextSkillBoxes.clear();
    if (LvConfig->SpLevel == 1) return GetSpLevelMonsterData();
    if (IsEndLevel() && _existBoss) return GetBossExistSpawnData();
    InitQuotas();
    if (!IsEndLevel()) return GetNormalLevelMonsterData();
    // On the last level nothing comes while a boss is still listed, so the level's own boss waits
    // too.
    if (!MonsterServices::Instance().CurBossLst.empty()) return {};
    std::vector<MonsterData> orders = EnterBoss();
    // Set only after the boss has been ordered: the boss is placed by the earlier setting, its
    // escort below by the new one.
    MonsterBuffData.IsAnyPos = true;
    if (ChapterConfig->HasChild) Append(orders, GetNormalLevelMonsterData());
    return orders;
}

// Asks neither _existBoss nor CurBossLst, unlike GetLevelMonsterData, so each call on the last
// level orders the boss anew.
std::vector<MonsterData> LevelService::GetBossNotExistMonsterData() {
    InitQuotas();
    if (!IsEndLevel()) return LvConfig->SpLevel == 1 ? GetSpLevelMonsterData() : GetNormalLevelMonsterData();
    std::vector<MonsterData> orders = EnterBoss();
    if (ChapterConfig->HasChild) Append(orders, GetNormalLevelMonsterData());
    return orders;
}

// _existBoss is set before the callers order the escort, so DoubleMonster already counts for the
// monsters that come with the boss.
std::vector<MonsterData> LevelService::EnterBoss() {
    CurBossID = OfTheDay(ChapterConfig->Boss);
    std::vector<MonsterData> orders = OrderBoss(CurBossID);
    _existBoss = !orders.empty(); // one that found no place is ordered again in the next round
    return orders;
}

std::vector<MonsterData> LevelService::OrderBoss(int id) {
    MapServices& map = MapServices::Instance();
    std::optional<GridPoint> pos = map.TryGetUsablePos(FootprintOf(id), MonsterBuffData.IsAnyPos);
    // On a crowded board it makes room at its birth point: a last level without its boss would count as won.
    if (!pos && MonsterBuffData.IsAnyPos) pos = map.TryGetUsablePos(FootprintOf(id), false);
    if (pos) return {Order(id, *pos)};
    LogError("怪物:{}没有找到位置！", id);
    return {};
}

// HasChild adds companions at the escort's interval, while the special monster itself is ordered
// on each call.
std::vector<MonsterData> LevelService::GetSpLevelMonsterData() {
    const auto special = _specialLevels.find(LvConfig->Level);
    if (special == _specialLevels.end()) throw Error(fmt::format("the special level {} has no monster", LvConfig->Id));
    std::vector<MonsterData> orders = OrderBoss(special->second.monsterId);
    if (special->second.HasChild) Append(orders, GetBossExistSpawnData());
    return orders;
}

// The counter is compared before it drops. With CreateInterval 2, the calls after a spawn find 2
// and 1 and bring nothing; the next finds 0, spawns and sets it to 2 again, so every third call
// spawns.
std::vector<MonsterData> LevelService::GetBossExistSpawnData() {
    InitQuotas();
    if (_roundsToBossEscort-- > 0) return {};
    _roundsToBossEscort = ChapterConfig->CreateInterval;
    return GetNormalLevelMonsterData();
}

// Only the first round of level 1 brings several rows; other rounds bring one set. With BeginRow 2
// the cells are those of the top row and those one CellStep less in y. Each row draws its own
// count, but all rows share the quotas.
std::vector<MonsterData> LevelService::GetNormalLevelMonsterData() {
    if (BattleServices::Instance().RollCount() != 1 || LvConfig->Level != 1) return GetOnceMonsterDatas();
    MapServices& board = MapServices::Instance();
    const std::vector<GridPoint> topRow = board.GetCurBronPosLst(BaseCellType::Base);
    std::vector<MonsterData> orders;
    for (int row = 0; row < ChapterConfig->BeginRow; ++row) {
        std::vector<GridPoint> cells;
        for (const GridPoint top : topRow) {
            const GridPoint cell{top.x, top.y - row * MapServices::CellStep};
            if (board.IsPosInMap(cell) && !board.IsPosHasBeenOccupy(cell)) cells.push_back(cell);
        }
        // With IsAnyPos the row's cells are not used, and each pass is simply one more set.
        Append(orders, MonsterBuffData.IsAnyPos ? GetOnceMonsterDatas() : GetMonsterDataByGivePosLst(cells));
    }
    return orders;
}

// The id is drawn before its place is sought, since the footprint depends on it. A monster that
// finds no place is dropped, yet its quota is spent. Pick-ups come last and get what the monsters
// leave.
std::vector<MonsterData> LevelService::GetOnceMonsterDatas() {
    int count = GetCreateMonsterNum();
    if (MonsterBuffData.DoubleMonster && _existBoss && IsEndLevel()) count *= 2;
    std::vector<MonsterData> orders;
    for (; count > 0; --count) {
        const int id = NextMonsterID();
        if (const auto pos = MapServices::Instance().TryGetUsablePos(FootprintOf(id), MonsterBuffData.IsAnyPos))
            orders.push_back(Order(id, *pos));
    }
    GetNextLevelSkillBoxPos();
    return orders;
}

// Works on its own copy of the cells. With 5 cells and a count of 6, five monsters are ordered,
// the sixth only uses up quota, and no pick-up gets a cell.
std::vector<MonsterData> LevelService::GetMonsterDataByGivePosLst(std::vector<GridPoint> positions) {
    std::vector<MonsterData> orders;
    for (int count = GetCreateMonsterNum(); count > 0; --count) {
        const int id = NextMonsterID();
        if (!positions.empty()) orders.push_back(Order(id, TakeAny(positions)));
    }
    for (const int kind : LvConfig->BallType)
        if (!positions.empty()) _nextSkillBoxes.emplace_back(TakeAny(positions), static_cast<CellObjType>(kind));
    return orders;
}

void LevelService::GetNextLevelSkillBoxPos() {
    for (const int kind : LvConfig->BallType)
        if (const auto pos = MapServices::Instance().TryGetUsablePos(BaseCellType::Base, MonsterBuffData.IsAnyPos))
            _nextSkillBoxes.emplace_back(*pos, static_cast<CellObjType>(kind));
}

// The list is emptied before anything is made, so a second call makes nothing twice.
std::vector<CellObject*> LevelService::TryGetNextLevelSkillBox() {
    std::vector<CellObject*> made;
    for (const auto& [pos, kind] : std::exchange(_nextSkillBoxes, {}))
        if (CellObject* box = CellObjService::Instance().GetCellObject(kind, pos, true, LvConfig->Id)) made.push_back(box);
    return made;
}

// Starts afresh on each call, so what was left of the last quotas is lost. An entry without a
// monster is skipped; one without a range throws.
void LevelService::InitQuotas() {
    _quotas.clear();
    for (const std::string& text : LvConfig->MonsterLst) {
        const auto [monster, range] = ReadPlacement(text);
        if (!monster) continue;
        if (!range) throw Error("\"" + text + "\" says not how many monsters come");
        _quotas.push_back({*monster, DrawCount(*range)});
    }
}

// Quotas are used up in list order: 2 of monster 7 and 1 of monster 8 give 7, 7, 8 and from then
// on baseID.
int LevelService::NextMonsterID() {
    for (Quota& quota : _quotas)
        if (quota.Left > 0) return --quota.Left, quota.Id;
    return baseID;
}

// Drawn apart from the quotas, so it may be more or less than their sum. "2,4" gives 2, 3 or 4.
int LevelService::GetCreateMonsterNum() const {
    return LvConfig->NumRange.empty() ? 0 : DrawCount(StringHelper::ToIntTuple(LvConfig->NumRange, ','));
}

MonsterData LevelService::Order(int id, GridPoint pos) const {
    return {id, pos, Level, BattleServices::Instance().RollCount()};
}

} // namespace Morvell
