/*
 * Holds the state and rules of the layout board and turns it into its saved form and back. Squares
 * are stored once in Grids, and cells point to them; cells of different sizes overlap, so whether
 * a place is free is read from the squares, while who stands there is read from the cell.
 * FindCandidates joins both with a placement rule. GetSaveData collects the monsters from the
 * cells, and Load puts them back by point and size.
 */
#include "game/creation/layouteditor/LayoutBoard.h"

#include "engine/base/KeptFile.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Record.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/account/PlayerProgress.h"
#include "game/app/helpers/PathHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/MonsterRows.h"

#include <algorithm>

namespace Morvell::LayoutEditor {

// The fields are set in the order of their declaration: ChartId finds ChartConfig, which in turn
// finds MonsterConfig, so that order must stay. The fight type is drawn anew for each object and
// is not part of the record.
ChartData::ChartData(const LocalMonsterChartData& record)
    : ChartId(record.MonsterChartID), Level(record.Level), Star(record.Star), DebrisNumber(record.DebrisNumber),
      ChartConfig(ConfigService::Get<MonsterChartConfig>(ChartId)),
      MonsterConfig(ConfigService::Get<Morvell::MonsterConfig>(ChartConfig->MonsterID)),
      FightType(static_cast<ChartFightType>(Random::Range(0, static_cast<int>(ChartFightType::Count)))) {}

// The width alone counts, and it is used as z in a CellKey.
int ChartData::Size() const { return MonsterConfig->SizeX; }

// --- cells ---

void Cell::SetChartData(const LayoutEditor::ChartData* monster) {
    _monsterData = monster;
    // Marks the squares too, so that overlapping cells are taken as well: a monster on {2, 2, 2}
    // also blocks {1, 1, 1} and {2, 4, 2}, which share squares with it.
    for (Grid* grid : Grids) grid->MonsterData = monster;
}

bool Cell::isEmpty() const {
    return std::ranges::none_of(Grids, [](const Grid* grid) { return grid->MonsterData != nullptr; });
}

std::vector<GridPoint> Cell::GetCellGridKeys() const {
    std::vector<GridPoint> points;
    for (const Grid* grid : Grids) points.push_back(grid->xy);
    return points;
}

std::vector<CellKey> Cell::GetLineCellKeys() const {
    std::vector<CellKey> keys;
    for (int column = 0; column < Board::Columns; ++column) keys.push_back({2 * column + 1, key.y, key.z});
    return keys;
}

// May name cells beyond the edge, which GetCellGrids skips. For {5, 7, 1} these are {3, 7}, {7,
// 7}, {5, 9} and {5, 5}; corners do not count as neighbours.
std::vector<CellKey> Cell::GetSquareSideCellKeys() const {
    const auto [x, y, z] = key;
    return {{x - 2 * z, y, z}, {x + 2 * z, y, z}, {x, y + 2 * z, z}, {x, y - 2 * z, z}};
}

// --- the file ---

void SaveData::Sort() { std::ranges::stable_sort(Datas, {}, &MapData::storey); }

Path SaveData::File() {
    const std::string chosen = ApplicationSettings::Text("LayoutFile");
    return chosen.empty() ? PathHelper::PersistentDataPath() / "Level.txt" : Path(chosen);
}

SaveData SaveData::Read() {
    SaveData saved;
    const KeptText text = ReadKeptFile(File(), [&](const std::string& content) { return ReadRecord(content, saved); });
    // The check above fills `saved` while it reads. When no text comes back, a fresh object is
    // returned and not what an attempt may have left.
    return text.Text.empty() ? SaveData() : saved;
}

bool SaveData::Write() const {
    if (WriteKeptFile(File(), WriteRecord(*this))) return true;
    LogError("the layout cannot be written: {}", File().string());
    return false;
}

// --- the board ---

Board::Board() {
    // Squares have odd points, x from 1 to 11 and y from 1 to 79, where y / 2 + 1 gives storeys 1
    // to 40. A block's key is the even point where its four squares meet, so {2, 2, 2} covers 1
    // and 3 both ways. The cells' pointers into Grids stay valid because a std::map does not move
    // its elements.
    for (int y = 1; y < 2 * Rows; y += 2)
        for (int x = 1; x < 2 * Columns; x += 2) {
            Grids[{x, y}] = {.storey = y / 2 + 1, .xy = {x, y}};
            AllCells[{x, y, 1}].Grids = {GetGrid({x, y})};
        }
    for (int y = 2; y < 2 * Rows; y += 2)
        for (int x = 2; x < 2 * Columns; x += 2)
            AllCells[{x, y, 2}].Grids = {GetGrid({x - 1, y - 1}), GetGrid({x - 1, y + 1}), GetGrid({x + 1, y - 1}),
                                         GetGrid({x + 1, y + 1})};
    for (auto& [key, cell] : AllCells) cell.key = key;
}

Grid* Board::GetGrid(GridPoint point) {
    const auto found = Grids.find(point);
    return found == Grids.end() ? nullptr : &found->second;
}

Cell* Board::GetCell(CellKey key) {
    const auto found = AllCells.find(key);
    return found == AllCells.end() ? nullptr : &found->second;
}

// A set, so a square that several cells share is counted once.
std::set<GridPoint> Board::GetCellGrids(const std::vector<CellKey>& keys) {
    std::set<GridPoint> points;
    for (const CellKey& key : keys)
        if (const Cell* cell = GetCell(key))
            for (const Grid* grid : cell->Grids) points.insert(grid->xy);
    return points;
}

bool Board::CheckRule(PlacementRule rule, const Cell& cell) {
    constexpr int fullLine = 4;
    const auto taken = [this](const std::vector<CellKey>& keys) {
        return std::ranges::count_if(GetCellGrids(keys),
                                     [this](GridPoint point) { return GetGrid(point)->MonsterData != nullptr; });
    };
    // Three taken squares in the row still allow a fourth monster; with four the row is full.
    if (rule == PlacementRule::Line) return taken(cell.GetLineCellKeys()) < fullLine;
    return taken(cell.GetSquareSideCellKeys()) == 0;
}

std::vector<Cell*> Board::FindCandidates(int size) {
    // Drawn once for each call, so all cells of one search follow the same rule. Larger monsters
    // need only an empty cell.
    const PlacementRule rule = Random::Range(0, 2) == 0 ? PlacementRule::Line : PlacementRule::Side;
    std::vector<Cell*> cells;
    for (auto& [key, cell] : AllCells)
        if (key.z == size && cell.isEmpty() && (size > 1 || CheckRule(rule, cell))) cells.push_back(&cell);
    return cells;
}

int Board::Energy() const {
    int energy = 0;
    // Goes by cells and not by squares, so a monster on a block of four counts once.
    for (const auto& [key, cell] : AllCells)
        if (cell.ChartData()) energy += cell.ChartData()->Energy;
    return energy;
}

SaveData Board::GetSaveData() const {
    SaveData saved;
    for (const auto& [key, cell] : AllCells)
        if (cell.ChartData()) saved.Datas.push_back({cell.storey(), cell.xy(), cell.ChartData()->ChartId});
    // The map is ordered by x before y, so the storeys come out mixed until they are sorted.
    saved.Sort();
    return saved;
}

// The cells keep pointers into `monsters`, which must stay unchanged while the board uses them.
// The size comes from the monster and not from the file: if it no longer fits the saved point,
// there is no such cell and the entry is skipped.
void Board::Load(const SaveData& saved, const std::vector<ChartData>& monsters) {
    for (const MapData& placed : saved.Datas) {
        const auto monster = std::ranges::find(monsters, placed.chartId, &ChartData::ChartId);
        if (monster == monsters.end()) continue;
        Cell* cell = GetCell({placed.xy.x, placed.xy.y, monster->Size()});
        if (cell && cell->isEmpty()) cell->SetChartData(&*monster);
    }
}

} // namespace Morvell::LayoutEditor
