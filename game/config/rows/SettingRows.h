#pragma once
// Ads, groups of bundles that load together, and single settings.

#include "game/config/Enums.h"
#include "game/config/Row.h"

namespace Morvell {

/// One group of ad units.
struct AdGroup : IConfig {
    std::vector<int> Units; ///< the group's ad units (AdUnit rows)
    int Price = 0; ///< price level; the first group at or above the asked level serves
    int GroupType = 0; ///< kind of the group, named by placements
    GroupLoadType LoadType = {}; ///< unused
    Morvell::AdUsePlatform AdUsePlatform = {}; ///< IOS 0 or ANDROID 1; only groups marked ANDROID are used
    ROW_COLUMNS(Units, Price, GroupType, LoadType, AdUsePlatform)
};

/// One ad placement of the game.
struct AdScene : IConfig {
    std::string Name; ///< the placement's name, by which the game asks for an ad; the first row of a name wins
    std::string CNName; ///< unused
    int GroupType = 0; ///< the kind of ad group that serves the placement
    std::string GDTID; ///< unused
    ROW_COLUMNS(Name, CNName, GroupType, GDTID)
};

/// One ad unit of an ad network.
struct AdUnit : IConfig {
    std::string Note; ///< unused
    std::string Name; ///< unused
    AdPrice Price = {}; ///< Top 1, High 2, Middle 3, Low 4, Auto 5; unused
    AdPlatform Platform = {}; ///< the ad network; reported with ad clicks
    AdType Type = {}; ///< Video 1, Screen 2, Native 3, Other 4; handed to the network when the unit loads
    int LoadCount = 0; ///< unused
    int LimitMinutes = 0; ///< unused
    std::string AppId; ///< unused
    std::string PlacementId; ///< the network's placement id, handed over when the unit loads
    int NoFillWait = 0; ///< has no effect on the system's behaviour
    ROW_COLUMNS(Note, Name, Price, Platform, Type, LoadCount, LimitMinutes, AppId, PlacementId, NoFillWait)
};

/// Bundles that load together.
struct AssetNeedConfig : IConfig {
    std::vector<std::string> NeedAssets; ///< names of the group's bundles
    int IsLoadInBack = 0; ///< 1: fetched in the background after start-up
    ROW_COLUMNS(NeedAssets, IsLoadInBack)
};

/// One single setting; each reader knows its form.
struct Dictconfig : IConfig {
    std::string value; ///< the setting, as text
    std::string describe; ///< a description for the table's editors; unused
    ROW_COLUMNS(value, describe)
};

} // namespace Morvell
