/*
 * Checks levels and chapters against each other, since a chapter's row repeats facts that its
 * levels' rows hold too. CheckChapters first judges each level by itself, then each chapter
 * together with the levels that carry its Index. The small Is... functions test the form of one
 * piece of text, and ReadSpecialLevels both reports bad entries and returns the levels it read,
 * for comparison with the levels' own flags. Faults don't stop the run.
 */
#include "game/config/CheckChapters.h"

#include "engine/base/Text.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/LevelRows.h"
#include "game/config/rows/MonsterRows.h"

#include <algorithm>
#include <set>

namespace Morvell {
namespace {

/// "2,4"
bool IsRange(std::string_view text) {
    // Front and back are read before the number of parts is tested. "2" would give the same number
    // for both ends and "1,2,3" would hide its middle, so the size has to be exactly 2. Equal ends
    // such as "2,2" are a range.
    const std::vector<std::string> ends = Engine::SplitText(text, ',');
    const auto least = Engine::ToInteger(ends.front()), most = Engine::ToInteger(ends.back());
    return ends.size() == 2 && least && most && *least >= 0 && *least <= *most;
}

void CheckLevel(const LevelConfig& level, const TableReport& report) {
    const auto require = [&](bool isRight, const char* column, const std::string& reason) {
        if (!isRight) report({"LevelConfig", level.Line, column, reason});
    };
    require(level.NumRange.empty() || IsRange(level.NumRange), "NumRange", "is no least,most");
    // Only the part after the colon is the range: "15:2,4" gives "2,4". Without a colon find
    // returns npos, and npos + 1 wraps to 0, so the whole entry is tested.
    for (const std::string& entry : level.MonsterLst)
        require(IsRange(entry.substr(entry.find(':') + 1)), "MonsterLst", entry + " has no least,most");
    // The text before the colon names the group. "3:1" and "3:5" both insert "3", and the second
    // insert fails, which is the fault.
    std::set<std::string> groups;
    for (const std::string& entry : level.SkillGroup)
        require(groups.insert(entry.substr(0, entry.find(':'))).second, "SkillGroup", entry + " names its group again");
}

/// The levels that the chapter's SLMonster names, "7-201,202": the game announces a boss there.
std::set<long long> ReadSpecialLevels(const ChapterConfig& chapter, const TableReport& report) {
    constexpr int boss = 2;
    std::set<long long> levels;
    for (const std::string& entry : chapter.SLMonster) {
        // "7-201,202" splits into level 7 and the monsters 201 and 202, each of which must be a
        // row of the boss type.
        const std::vector<std::string> parts = Engine::SplitText(entry, '-');
        const std::vector<std::string> monsters = Engine::SplitText(parts.back(), ',');
        const bool isRight = parts.size() == 2 && std::ranges::all_of(monsters, [](const std::string& monster) {
            // Text that is no number becomes id 0 and is then looked up like any other.
            const int id = static_cast<int>(Engine::ToInteger(monster).value_or(0));
            const MonsterConfig* row = ConfigService::TryGet<MonsterConfig>(id);
            return row && row->MonsterType == boss;
        });
        if (!isRight) report({"ChapterConfig", chapter.Line, "SLMonster", entry + " is no level-boss,boss"});
        // The level is kept even if its bosses are wrong, so that one bad monster doesn't also
        // make the comparison of levels fail. An unreadable level counts as 0.
        levels.insert(Engine::ToInteger(parts.front()).value_or(0));
    }
    return levels;
}

/// "4:60": one of its levels, and the boss's life there in per cent.
bool IsBossHp(const std::string& text, int levels) {
    const std::vector<std::string> parts = Engine::SplitText(text, ':');
    const auto level = Engine::ToInteger(parts.front()), perCent = Engine::ToInteger(parts.back());
    return parts.size() == 2 && level && perCent && *level >= 1 && *level <= levels && *perCent > 0;
}

/// "5,7": the middle of a cell.
bool IsCell(const std::string& text) {
    // Coordinates count half cells, so the middle of a cell is odd: x runs from 1 to 11 and y from
    // 1 to 13. "5,7" is column 2 and row 3, counted from 0. Negative odd numbers fail too, because
    // -1 % 2 is -1 in C++.
    constexpr int columns = 6, rows = 7;
    const std::vector<std::string> parts = Engine::SplitText(text, ',');
    const auto x = Engine::ToInteger(parts.front()), y = Engine::ToInteger(parts.back());
    return parts.size() == 2 && x && y && *x % 2 == 1 && *y % 2 == 1 && *x < columns * 2 && *y < rows * 2;
}

void CheckChapter(const ChapterConfig& chapter, const TableReport& report) {
    const auto require = [&](bool isRight, const char* column, const std::string& reason) {
        if (!isRight) report({"ChapterConfig", chapter.Line, column, reason});
    };
    require(!chapter.Boss.empty(), "Boss", "is missing");
    require(chapter.SMHasChild.size() == chapter.SLMonster.size(), "SMHasChild", "needs a flag for each SLMonster");
    require(chapter.TurntableReward.size() == 2, "TurntableReward", "is no gold|gems");
    require(!chapter.SkillGroupLimit.empty(), "SkillGroupLimit", "is missing");
    for (const std::string& text : chapter.BossHp)
        require(IsBossHp(text, chapter.LevelNum), "BossHp", text + " is no level:percent");
    for (const std::string& text : chapter.ObsLst) require(IsCell(text), "ObsLst", text + " is no cell");

    // The levels are judged in the order in which the table returns them, so their rows must
    // already stand in the order of play.
    const auto levels = ConfigService::Get<LevelConfig>(
        [&](const LevelConfig& level) { return level.ChapterIndex == chapter.Index; });
    // LevelNum may be smaller than the number of rows, but a chapter without levels fails.
    require(chapter.LevelNum >= 1 && chapter.LevelNum <= std::ssize(levels), "LevelNum", "is not among its levels");
    std::set<long long> special;
    for (std::size_t i = 0; i < levels.size(); ++i) {
        const LevelConfig& level = *levels[i];
        if (level.SpLevel == 1) special.insert(level.Level);
        // If the first level has id 301, the third must have Level 3 and Id 303. The front element
        // exists here, since the loop doesn't run for an empty list.
        if (level.Level != static_cast<int>(i) + 1 || level.Id != levels.front()->Id + static_cast<int>(i))
            report({"LevelConfig", level.Line, "Level", "the levels of a chapter and their ids count up by one"});
    }
    // The sets must be equal, so a level that is only in SLMonster is reported as well as one that
    // only has SpLevel 1.
    require(ReadSpecialLevels(chapter, report) == special, "SLMonster", "names other levels than SpLevel does");
}

} // namespace

// Needs both tables; with only one of them each comparison would fail for want of the other.
void CheckChapters(const TableReport& report) {
    if (!ConfigService::GetCategory<ChapterConfig>() || !ConfigService::GetCategory<LevelConfig>()) return;
    for (const LevelConfig* level : ConfigService::GetAll<LevelConfig>()) CheckLevel(*level, report);
    for (const ChapterConfig* chapter : ConfigService::GetAll<ChapterConfig>()) CheckChapter(*chapter, report);
}

} // namespace Morvell
