#pragma once
// The board of the developers' layout editor, without its looks: squares, the cells that monsters stand on, the rules
// of placing and the saved form. Points are the battle's: a square is two units wide, and y grows upwards.

#include "engine/base/Files.h"
#include "game/Engine.h"
#include "game/battle/GridPoint.h"

#include <map>
#include <set>
#include <vector>

namespace Morvell {
struct LocalMonsterChartData;
struct MonsterChartConfig;
struct MonsterConfig;
} // namespace Morvell

namespace Morvell::LayoutEditor {

enum class ChartFightType { General, Attack, Auxiliary, Count };

/// A monster of the player's encyclopedia that can be placed.
struct ChartData {
    /// The record must name a row of MonsterChartConfig.
    explicit ChartData(const LocalMonsterChartData& record);
    int ChartId, Level, Star, DebrisNumber;
    const MonsterChartConfig* ChartConfig;
    const Morvell::MonsterConfig* MonsterConfig;
    int Energy = 10;
    ChartFightType FightType; ///< by chance
    int Size() const;
};

/// A square.
struct Grid {
    const ChartData* MonsterData = nullptr;
    int storey = 0; ///< from 1
    GridPoint xy;
};

struct CellKey {
    int x = 0, y = 0, z = 1; ///< z: how many squares wide
    auto operator<=>(const CellKey&) const = default;
};

/// Where a monster can stand: a square, or a block of four.
class Cell {
public:
    CellKey key;
    std::vector<Grid*> Grids;

    int storey() const { return (key.y - 1) / 2 + 1; }
    GridPoint xy() const { return {key.x, key.y}; }
    const LayoutEditor::ChartData* ChartData() const { return _monsterData; }
    void SetChartData(const LayoutEditor::ChartData* monster);
    bool isEmpty() const;
    std::vector<GridPoint> GetCellGridKeys() const;
    std::vector<CellKey> GetLineCellKeys() const;
    std::vector<CellKey> GetSquareSideCellKeys() const;

private:
    const LayoutEditor::ChartData* _monsterData = nullptr;
};

struct MapData {
    int storey = 0;
    GridPoint xy;
    int chartId = 0;
    template <class F> void Fields(F&& f) { f("storey", storey), f("xy", xy), f("chartId", chartId); }
};

struct SaveData {
    std::vector<MapData> Datas;
    template <class F> void Fields(F&& f) { f("Datas", Datas); }
    void Sort();

    /// The setting "LayoutFile", or Level.txt in the data folder.
    static Path File();
    /// Empty without a file; logged when it cannot be read.
    static SaveData Read();
    /// False, logged, when the file is as it was.
    bool Write() const;
};

/// What a small monster must keep to, one of them at each drag.
enum class PlacementRule { Line = 1, Side = 2 };

class Board {
public:
    static constexpr int Rows = 40, Columns = 6;
    static constexpr int MaxChartEnergy = 200;

    Board();
    Board(const Board&) = delete;

    std::map<GridPoint, Grid> Grids;
    std::map<CellKey, Cell> AllCells;

    // None where there is none.
    Grid* GetGrid(GridPoint point);
    Cell* GetCell(CellKey key);
    std::set<GridPoint> GetCellGrids(const std::vector<CellKey>& keys);

    /// Line: its row holds fewer than four squares with monsters. Side: it has no neighbour.
    bool CheckRule(PlacementRule rule, const Cell& cell);
    /// Where a monster of this size may be put, by a rule that is drawn by chance.
    std::vector<Cell*> FindCandidates(int size);
    int Energy() const; ///< of all who stand on it

    SaveData GetSaveData() const;
    /// Leaves out monsters that are not among these, and places that are taken or none.
    void Load(const SaveData& saved, const std::vector<ChartData>& monsters);
};

} // namespace Morvell::LayoutEditor
