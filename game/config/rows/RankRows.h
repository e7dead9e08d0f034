#pragma once
// Ranked seasons and their grades.

#include "game/config/Row.h"

namespace Morvell {

/// One rank grade; 101 is the first.
struct QualifyingConfig : IConfig {
    int NextId = 0; ///< next grade id
    int Name = 0; ///< text id of the grade name
    std::string CnName; ///< unused
    std::string Icon; ///< icon name in the UI package Activity
    int FirstAward = 0; ///< award id of first reaching the grade
    int TotalNumber = 0; ///< players in a room
    int PeopleNumber = 0; ///< unused
    std::vector<int> AwardId; ///< award ids of the grade's season reward
    std::int64_t RobotHurtMin = 0; ///< lowest damage of a robot opponent
    std::int64_t RobotHurtMax = 0; ///< highest damage of a robot opponent
    ROW_COLUMNS(NextId, Name, CnName, Icon, FirstAward, TotalNumber, PeopleNumber, AwardId, RobotHurtMin,
                RobotHurtMax)
};

/// One place of a leaderboard.
struct RankingConfig : IConfig {
    std::string RankingIcon; ///< unused
    std::string AwardIcon; ///< unused
    int Up = 0; ///< up count
    ROW_COLUMNS(RankingIcon, AwardIcon, Up)
};

/// One ranked season.
struct SeasonConfig : IConfig {
    int Name = 0; ///< text id of the season name
    int Circle = 0; ///< unused: the calendar has the days
    int ChapterId = 0; ///< chapter (ChapterConfig id) played
    int BuffId = 0; ///< buff row id of the season
    int DpsTurn = 0; ///< battle turn from which extra damage starts
    int DpsPercentage = 0; ///< extra damage ratio in percent
    int DpsFix = 0; ///< extra damage: the turn squared times this
    int DeathTurn = 0; ///< death turn of the ranked battle
    int BornMonsterType = 0; ///< monster spawn rule; 1 selects the season's own spawn
    bool ResetHp = false; ///< reset the hero's HP
    int MapId = 0; ///< map of the battle
    std::string RankBG; ///< background of the rank window in the UI package Activity
    std::string BattleTipBG; ///< picture beside the damage in its battle, package Battle
    ROW_COLUMNS(Name, Circle, ChapterId, BuffId, DpsTurn, DpsPercentage, DpsFix, DeathTurn, BornMonsterType, ResetHp,
                MapId, RankBG, BattleTipBG)
};

/// The fixed life of a kind of monster in the seasons that reset it: an entry of row 42 of Dictconfig.
struct RankBornProperty {
    static constexpr int Setting = 42;
    int MonsterID = 0;
    int Hp = 0;         ///< in the first wave
    int HpAddValue = 0; ///< with each further one
    template <class F> void Fields(F&& f) { f("MonsterID", MonsterID), f("Hp", Hp), f("HpAddValue", HpAddValue); }
};

} // namespace Morvell
