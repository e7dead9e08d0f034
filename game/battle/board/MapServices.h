#pragma once
// The board: its place in the world, who stands on which cell, where a unit may appear, and the maps under it.
//
// Points are in half cells (GridPoint). MapServices.cpp measures and keeps the cells, MapPlaces.cpp picks places,
// MapObjects.cpp loads the maps.

#include "game/app/framework/Singleton.h"
#include "game/app/scene/Layers.h"
#include "game/battle/board/MapCell.h"

#include <algorithm>
#include <array>
#include <map>
#include <optional>
#include <vector>

namespace Morvell {

/// One point of the board. Occupied without an object, it is reserved for a unit that is to come.
struct Cell {
    GridPoint Pos;
    bool Occupy = false;
    Ref<MapCell> CellObj;

    Vec3 GetPosition() const;
    /// The unit when it is active and a T.
    template <class T> T* TryGetCellObject() const {
        MapCell* unit = CellObj.Get();
        return unit && unit->IsActive ? dynamic_cast<T*>(unit) : nullptr;
    }
};

class MapServices : public Singleton<MapServices> {
public:
    using Points = std::vector<GridPoint>;

    static constexpr int Col = 6, Row = 8;
    static constexpr int BornRow = 13, AtkRow = 1;
    static constexpr int LeftCol = 1, MiddleCol = 6, RightCol = 11;
    static constexpr int CellStep = 2; ///< grid units from a cell to the next
    static constexpr std::array MonColLst{1, 3, 5, 7, 9, 11};
    static constexpr std::array MonRowLst{1, 3, 5, 7, 9, 11, 13};
    static constexpr int DefaultMapId = 1000; ///< the board is measured on it
    static constexpr int WallLayer = Constant::Layer::Wall;
    static constexpr std::uint32_t WallCastLayer = 1u << WallLayer;

    MapServices();
    /// Measures the board; once, after the first login.
    void InitData();

    // ---- The board in the world

    float CellSize = 1, HalfSize = 0.5f;
    Vec3 LeftBottom{0}, RightUp{0}, Center{0}; ///< the corners and the middle of the battle's view
    float ScreenDown = 0, ScreenUp = 0;
    Vec3 RoleDefaultCenter{0};               ///< where the hero starts
    float FloorBommost = 0;                  ///< no aim meets a side wall below this
    std::array<float, 2> FloorBommostSide{}; ///< x of the left and the right wall
    Vec2 HeroInSideXPos{0};                  ///< the least and the greatest x of the hero

    /// For x from 0 to 12 and y from 0 to 16; any other point is logged and gives zero.
    Vec3 GetPosition(GridPoint point) const;
    /// For any point.
    Vec3 GetPos(GridPoint point) const;
    float GetSideX(bool isRight) const { return FloorBommostSide[isRight]; }
    /// The nearest x at which the hero may stand; none when he may stand at `x`.
    std::optional<float> CheckSide(float x) const;

    // ---- Cells

    /// The 42 cells row by row from the bottom, then the points that units have added. Written by SetMapInfo.
    std::vector<Cell> MapInfos;

    void SetMapInfo(Cell cell);
    /// None when the board has no such point.
    const Cell* FindCell(GridPoint point) const;
    bool IsPosInMap(GridPoint point) const { return FindCell(point); }
    /// A point off the board counts as free.
    bool IsPosHasBeenOccupy(GridPoint point) const;
    /// The cells that a unit at `point` covers.
    static Points GetChildsPos(BaseCellType type, GridPoint point);
    bool IsUsablePosOccupied(BaseCellType type, GridPoint point) const;
    bool IsUsablePosInMap(BaseCellType type, GridPoint point) const;
    /// Reserves the free cells of a footprint.
    void SetPosOcupied(BaseCellType type, GridPoint point);
    bool IsPosHasObstacle(GridPoint point) const;
    bool IsPosHasBossOccupy(GridPoint point) const;
    bool IsColHaveNullPos(int col) const;
    bool IsBronRowHaveMonster() const;
    /// Recycles what still stands on the board and frees all cells.
    void ClearMapInfos();

    /// The active T on this cell; none when there is none.
    template <class T> T* TryGetCellObj(GridPoint point) const {
        const Cell* cell = FindCell(point);
        return cell && cell->Occupy ? cell->TryGetCellObject<T>() : nullptr;
    }
    /// From the bottom; hidden units too.
    template <class T> std::vector<T*> GetColCells(GridPoint point) const { return Only<T>(UnitsOfCol(point.x)); }
    /// From the left; no hidden units.
    template <class T> std::vector<T*> GetRowCells(GridPoint point) const { return Only<T>(UnitsOfRow(point.y)); }
    /// The units on the ring of cells round `unit`, no hidden ones, and then itself.
    template <class T> std::vector<T*> GetRoundMonster(MapCell* unit) const { return Only<T>(UnitsAround(*unit)); }

    // ---- Places

    Points BasePosLst, SuperMonsterPosLst, BossPosLst, SuperBossPosLst; ///< where each footprint may stand
    Points BaseBronPosLst, SuperMonsterBronPosLst;                      ///< where units appear
    Points Cell4x4CenterPosLst, Cell5x5CenterPosLst;

    /// After the obstacles are placed: each column spawns in its highest free cell.
    void InitBronPosLst();
    std::optional<GridPoint> TryGetBronPos(int col) const;
    static Points GetMonsterPosLst(); ///< all odd points up to row 15
    static Points GetBossPosLst();    ///< all even points up to row 14

    Points GetCurUsablePosLst(BaseCellType type) const;
    /// A boss has one place, and kills what stands there.
    Points GetCurBronPosLst(BaseCellType type);
    void KillChildsMonster(BaseCellType type, GridPoint point);
    /// Any free place above the attack row when `random`, else a spawn place. It is reserved.
    std::optional<GridPoint> TryGetUsablePos(BaseCellType type, bool random);
    /// Another free place above the attack row.
    std::optional<GridPoint> TrtGetRandomPos(BaseCellType type, GridPoint oldPos) const;
    /// Another free place in any row.
    std::optional<GridPoint> TrtGetRandomNullPos(BaseCellType type, GridPoint oldPos) const;
    /// A free cell between the attack row and the spawn row. It is reserved.
    std::optional<GridPoint> TryGetNullPos();
    std::optional<GridPoint> TryGetAtkRowRandomNullPos() const;
    /// Up to four neighbouring cells of the attack row.
    static Points GetRandomCountMapData(int count);

    struct Area {
        GridPoint Center;
        Points Cells;
    };
    /// A square of cells round another centre than `oldCenter`.
    Area Get4x4CellPosLst(GridPoint oldCenter) const;
    Area Get5x5CellPosLst(GridPoint oldCenter) const;

    // ---- Maps

    std::map<int, Ref<SceneObject>> LoadedMaps;

    Ref<SceneObject> TryGetMap(int id);
    /// A new, hidden map object; the default map's when this one has none.
    Ref<SceneObject> LoadMap(int id);
    /// Hides the current map and makes this one the current.
    Ref<SceneObject> GetCurUseMap(int mapId);
    void SetCurUseMapToBattle(int mapId);
    void ShowMap(bool show);
    /// None, logged, when the map's bundle has no such object.
    Ref<SceneObject> LoadObstacle(int mapId, const std::string& name);
    void RecycleWhenEndGame();

private:
    using Units = std::vector<MapCell*>;
    template <class T> static std::vector<T*> Only(const Units& units) {
        std::vector<T*> found;
        for (MapCell* unit : units)
            if (T* match = dynamic_cast<T*>(unit)) found.push_back(match);
        return found;
    }
    /// Every second point from one corner to the other, column by column.
    static Points ByColumns(GridPoint from, GridPoint to);
    static Area PickArea(Points centers, GridPoint oldCenter, int cells);
    void AddUnitAt(GridPoint point, bool withHidden, Units& units) const;
    Units UnitsOfCol(int x) const;
    Units UnitsOfRow(int y) const;
    Units UnitsAround(MapCell& unit) const;
    const Points& UsablePosLst(BaseCellType type) const;
    void MeasureView();
    void CalculateMapData();
    void InitSideData();

    Vec3 _originPos{0}; ///< the inner top left corner of the walls
    Ref<SceneObject> _curUseMapObj;
};

} // namespace Morvell
