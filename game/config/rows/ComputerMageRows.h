#pragma once
// The computer-run mages, who take the places that people leave free in rooms and lists.

#include "game/config/Row.h"

#include <string>
#include <vector>

namespace Morvell {

/// The id is his role id, far below those of people.
struct ComputerMageConfig : IConfig {
    std::string Name; ///< says that he is no person
    std::string Head; ///< picture in the UI package Public
    int Level = 0;
    int HeroId = 0;
    std::vector<int> Equips; ///< what he wears
    std::vector<int> Pets;
    int Quality = 0;                      ///< of all these
    int PieceLevel = 0;                   ///< of all these
    int Talent = 0, HighTalent = 0;       ///< the last ones that he has learned
    int ShrineLevel = 0, ShrineGrade = 0; ///< rows of ShrineConfig
    ROW_COLUMNS(Name, Head, Level, HeroId, Equips, Pets, Quality, PieceLevel, Talent, HighTalent, ShrineLevel,
                ShrineGrade)
};

/// A level that one of them has published. The id is its number, from 1000 to 10000.
struct ComputerLevelConfig : IConfig {
    int Mage = 0;
    int Name = 0;     ///< a text: the game shows it in the player's language
    std::string Data; ///< game/config/LevelText.h
    ROW_COLUMNS(Mage, Name, Data)
};

} // namespace Morvell
