#pragma once
// What a chapter pays apart from its battles.

#include "game/app/items/ItemData.h"
#include "game/config/DayTexts.h"

#include <map>
#include <vector>

namespace Morvell {

struct ChapterMeg {
    std::vector<ItemData> OffLine; ///< offline earnings: gold, then experience
    std::map<DifficultyType, std::vector<ChallengeBox>> ChallengeBoxMeg;
};

} // namespace Morvell
