/*
 * Reads a level's line into units and writes units back in the same form. Reading goes piece by
 * piece: ReadUnit checks the form and the numbers, then TakeCells checks the place against the
 * cells taken so far. A piece that fails either is left out and clears IsWhole, while the rest
 * still count. The awards for plays come from a setting that is read anew at each call.
 */
#include "game/config/LevelText.h"

#include "engine/base/Text.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/HomeRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/config/rows/SettingRows.h"

#include <algorithm>
#include <optional>
#include <set>
#include <utility>

namespace Morvell::LevelText {

namespace {
constexpr int MonsterKind = 0, ObstacleKind = 2;
constexpr int RightmostCell = 11, TopCell = 15;
constexpr std::size_t LongestLevelText = 2048; // a full board needs less than half

using Cells = std::set<std::pair<int, int>>;

/// -1 for what is no number of this text.
int NumberOf(const std::string& text) {
    // The range check comes before the cast, so a huge number becomes -1 instead of wrapping into
    // a valid one.
    const std::optional<long long> number = Engine::ToInteger(text);
    return number && *number >= 0 && std::in_range<int>(*number) ? static_cast<int>(*number) : -1;
}

std::optional<Unit> ReadUnit(const std::string& text) {
    const std::vector<std::string> parts = Engine::SplitText(text, '-');
    if (parts.size() < 4) return {};
    const std::vector<std::string> point = Engine::SplitText(parts[1], ',');
    if (point.size() != 2) return {};
    const int kind = NumberOf(parts[0]), x = NumberOf(point[0]), y = NumberOf(point[1]);
    const int id = NumberOf(parts[2]), level = NumberOf(parts[3]);
    // An obstacle has neither id nor level, so both must be written as 0. Parts after the fourth
    // are ignored.
    if (kind == ObstacleKind && id == 0 && level == 0) return Unit{true, x, y};
    const bool isMonster = kind == MonsterKind && ConfigService::Get<CreationMonsterConfig>(id);
    if (isMonster && level >= LowestLevel && level <= HighestLevel) return Unit{false, x, y, id, level};
    return {};
}

/// False when the unit's cells are not all on the board and free.
bool TakeCells(const Unit& unit, Cells& taken) {
    if (unit.X > RightmostCell || unit.Y > TopCell) return false;
    const bool isLarge = !unit.IsObstacle && ConfigService::Get<MonsterConfig>(unit.Id)->BaseType != BaseCellType::Base;
    const int reach = isLarge ? 1 : 0;
    Cells own;
    // With no reach both loops visit the same cell twice. That is harmless because `own` joins
    // `taken` only at the end, which also means that a refused unit occupies nothing.
    for (const int x : {unit.X - reach, unit.X + reach})
        for (const int y : {unit.Y - reach, unit.Y + reach}) {
            // Cells lie on odd points. A large unit at (4, 6) takes x 3 and 5 with y 5 and 7; at
            // an odd centre its cells would be even and it is refused. Negative numbers fail too,
            // since -1 % 2 is -1.
            if (x % 2 != 1 || y % 2 != 1 || taken.contains({x, y})) return false;
            own.emplace(x, y);
        }
    taken.merge(own);
    return true;
}

std::vector<int> AwardsOfPlays() {
    constexpr int awardsSetting = 118;
    std::vector<int> awards;
    if (const auto* setting = ConfigService::Get<Dictconfig>(awardsSetting))
        for (const std::string& piece : Engine::SplitText(setting->value, '|'))
            if (const int id = NumberOf(piece); id >= 0) awards.push_back(id);
    return awards;
}
} // namespace

Reading Read(std::string_view text) {
    if (text.empty()) return {};
    // Refused before splitting, so that an overlong line costs no work.
    if (text.size() > LongestLevelText) return {.IsWhole = false};
    Reading reading;
    Cells taken;
    for (const std::string& piece : Engine::SplitText(text, '|')) {
        const std::optional<Unit> unit = ReadUnit(piece);
        // Order matters: where two units overlap, the earlier one keeps the cells.
        if (unit && TakeCells(*unit, taken))
            reading.Units.push_back(*unit);
        else
            reading.IsWhole = false;
    }
    return reading;
}

std::string Write(const std::vector<Unit>& units) {
    std::vector<std::string> pieces;
    for (const Unit& unit : units)
        pieces.push_back(Engine::FormatText("{0}-{1},{2}-{3}-{4}", {unit.IsObstacle ? ObstacleKind : MonsterKind,
                                                                    unit.X, unit.Y, unit.Id, unit.Level}));
    return Engine::JoinText(pieces, "|");
}

int RewardedPlaysADay() { return static_cast<int>(AwardsOfPlays().size()); }

int AwardOfPlay(int playsLeft) {
    const std::vector<int> awards = AwardsOfPlays();
    // The list is walked from its end: of three awards, the day's first play (3 left) gets the
    // third and the last play (1 left) the first. Numbers outside 1 to 3 are clamped, which needs
    // a list that isn't empty.
    return awards.empty() ? 0 : awards[std::clamp(playsLeft, 1, static_cast<int>(awards.size())) - 1];
}

} // namespace Morvell::LevelText
