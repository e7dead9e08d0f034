#pragma once
// Texts, the levels of the chapters and the maps.

#include "game/config/Row.h"

namespace Morvell {

/// One text in all languages.
struct LanguageConfig : IConfig {
    std::string ChineseSimplified;
    std::string ChineseTraditional;
    std::string English; ///< also shown where another language has no text
    std::string Korean;
    std::string German;
    std::string Japanese;
    std::string Italian;
    std::string Spanish;
    std::string French;
    std::string Portuguese;
    std::string Dutch; ///< unused
    ROW_COLUMNS(ChineseSimplified, ChineseTraditional, English, Korean, German, Japanese, Italian, Spanish, French,
                Portuguese, Dutch)
};

/// One level of a chapter battle.
struct LevelConfig : IConfig {
    int NextId = 0; ///< unused
    int ChapterIndex = 0; ///< Index of its chapter
    int LevelType = 0; ///< unused
    int Level = 0; ///< number within the chapter
    int SpLevel = 0; ///< 1: brings its special boss instead of MonsterLst
    std::vector<int> BallType; ///< kinds of the skill boxes placed, one each
    int MonsterHpRatio = 0; ///< factor on the chapter's BaseHp
    std::string NumRange; ///< monsters in a row, "least,most"; empty: no rows
    std::vector<std::string> MonsterLst; ///< "monster:least,most", used up in this order
    std::vector<std::string> SkillGroup; ///< skill groups offered, "group:weight"; each group once
    std::vector<std::string> TaskSkillGroup; ///< unused
    ROW_COLUMNS(NextId, ChapterIndex, LevelType, Level, SpLevel, BallType, MonsterHpRatio, NumRange, MonsterLst,
                SkillGroup, TaskSkillGroup)
};

/// One battle map.
struct MapConfig : IConfig {
    std::string ABName; ///< bundle of the map
    std::string PrefabName; ///< the map object's key in that bundle
    ROW_COLUMNS(ABName, PrefabName)
};

} // namespace Morvell
