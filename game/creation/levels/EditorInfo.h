#pragma once
// A player-made level as it is edited and kept on the device.

#include "game/battle/BattleTypes.h"
#include "game/battle/GridPoint.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Morvell {

struct LevelInfo;

/// The size of a piece: one cell, or two by two.
enum class EditorType { Monster, Boss };

/// A unit of a level; an obstacle has neither id nor level.
struct CellInfo {
    CellType type = CellType::Monster;
    GridPoint pos;
    int id = 0, level = 0;

    bool IsObstacle() const { return type == CellType::Obstacle; }
    EditorType Kind() const;
    std::string IconUrl() const;
    template <class F> void Fields(F&& f) { f("type", type), f("pos", pos), f("id", id), f("level", level); }
};

struct EditorInfo {
    std::int64_t levelId = 0;
    std::string name;
    std::vector<CellInfo> infos; ///< in the order in which they were placed

    bool IsDefault() const { return levelId == 0; }
    bool HasMonster() const;
    std::string ToData() const;
    /// Leaves out what does not fit the board.
    void ParseData(std::string_view text);
    template <class F> void Fields(F&& f) { f("levelId", levelId), f("name", name), f("infos", infos); }
};

/// As it was published; those of the computer-run mages are named in the player's language.
const std::string& NameOf(const LevelInfo& level);
EditorInfo ToEditorInfo(const LevelInfo& level);

} // namespace Morvell
