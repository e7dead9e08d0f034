#pragma once
// The farm, the mini-games and the jigsaw.

#include "game/config/Row.h"

namespace Morvell {

/// One farm plot.
struct FarmConfig : IConfig {
    int ConditionTypes = 0; ///< the one condition that opens the plot (ConditionType)
    int ConditionArgs = 0; ///< the value of that condition; the plot's locked text is the condition's text
    int UnlockType = 0; ///< 0: free; else it costs UnlockUse
    std::string UnlockUse; ///< "item_count"
    ROW_COLUMNS(ConditionTypes, ConditionArgs, UnlockType, UnlockUse)
};

/// What a plot of this farm level can grow.
struct FarmPlantConfig : IConfig {
    std::vector<int> ItemId; ///< crops offered
    int Exp = 0; ///< experience up to the next level; 0: the highest
    std::vector<int> Time; ///< seconds of each growth choice, for any crop
    std::vector<int> Amount; ///< harvest of each growth choice; as long as Time
    ROW_COLUMNS(ItemId, Exp, Time, Amount)
};

/// One jigsaw fragment event.
struct JigsawConfig : IConfig {
    std::int64_t OpeningTime = 0; ///< unused (the server's begin time is used)
    std::int64_t EndTime = 0; ///< unused (the server's end time is used)
    int Title = 0; ///< text id of the event window's title
    std::vector<std::string> Icon; ///< picture of each fragment, package Jigsaw
    int MaxPosition = 0; ///< number of fragments
    int JigsawItemId = 0; ///< the item spent to light a fragment
    int DayMax = 0; ///< most pieces that drop in a day
    int JigsawMax = 0; ///< and while it runs
    int DropProbability = 0; ///< percent, for each level of a chapter that is passed
    ROW_COLUMNS(OpeningTime, EndTime, Title, Icon, MaxPosition, JigsawItemId, DayMax, JigsawMax, DropProbability)
};

/// One mini-game of the mini-game list.
struct MiniGameConfig : IConfig {
    int Name = 0; ///< text id of the name
    int AwardID = 0; ///< the award row whose items the list shows as the game's rewards
    int JoinCount = 0; ///< plays per day; the plays left are JoinCount less the plays made
    int HelpMeg = 0; ///< text id of the help text
    std::string BlockData; ///< award whose first item is the gold that the game adds
    int OpenChapter = 0; ///< highest unlocked chapter index from which the game is open
    ROW_COLUMNS(Name, AwardID, JoinCount, HelpMeg, BlockData, OpenChapter)
};

} // namespace Morvell
