/*
 * Gives bundle names one spelling each, as constants whose text equals their own name.
 * DownloadServices.cpp keys its table of what to do with an arriving bundle by some of them, and
 * asks by PublicUiAsset whether it can open the loading mask.
 */
#pragma once
// The names of the bundles that the code asks for. Others are named by tables. Letter case does not matter.

namespace Morvell::AssetsBundles {

// These are character pointers, so == between two of them compares addresses; make one a
// std::string or std::string_view to compare text. Each further name needs its own star, or it
// would be declared as a single character.
inline constexpr const char *Config = "Config", *Sound = "Sound", *Hero_1000 = "Hero_1000", *Indicate = "Indicate",
                            *Ball = "Ball", *ElementVFX = "ElementVFX", *CellObjects = "CellObjects", *Drop = "Drop",
                            *GameConfig = "GameConfig", *BuildingConfig = "BuildingConfig",
                            *BuildingSkinConfig = "BuildingSkinConfig", *ComEffect = "ComEffect",
                            *HomeEffect = "HomeEffect", *Video = "Video", *Buildings = "Buildings", *Guide = "Guide",
                            *MonsterEffects = "MonsterEffects", *UIEffect = "UIEffect", *Font = "Font",
                            *DefaultEquip = "DefaultEquip", *PublicUiAsset = "PublicUiAsset",
                            *MainUiAsset = "MainUiAsset", *BattleUiAsset = "BattleUiAsset",
                            *PagodaUiAsset = "PagodaUiAsset", *SeasonUiAsset = "SeasonUiAsset", *Shader = "Shader",
                            *PetUiAsset = "PetUiAsset", *FriendUiAsset = "FriendUiAsset",
                            *SlotMachineUiAsset = "SlotMachineUiAsset", *WarSoulUiAsset = "WarSoulUiAsset",
                            *JigsawUiAsset = "JigsawUiAsset", *SkinUiAsset = "SkinUiAsset",
                            *StoreUiAsset = "StoreUiAsset";

} // namespace Morvell::AssetsBundles
