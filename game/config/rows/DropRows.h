#pragma once
// What monsters drop, a table a battle mode.

#include "game/config/Row.h"

namespace Morvell {

/// What the drops of all modes have.
struct DropRow : IConfig {
    int CoinNum = 0; ///< coins of one drop
    int CoinMax = 0; ///< cap of the coins of one battle
    int DropExp = 0; ///< experience of one drop
    int ExpMax = 0; ///< cap of the experience of one battle
    int HpValue = 0; ///< health that a health bag gives back
    std::vector<std::string> DropList; ///< weighted equipment qualities of ordinary monsters, "quality:chance"
    std::vector<int> DropIcons; ///< items shown as rewards before the battle
    int Weight = 0; ///< equipment weight that one battle may drop: qualities 0 to 3 weigh 1, 3, 9, 27
    int EquipMax = 0; ///< equipment pieces at most
    int ItemMax = 0; ///< items at most
    std::vector<std::string> ItemList; ///< weighted items of ordinary monsters, "item:chance"
    std::string BossDropRange; ///< equipment pieces of a boss, "least_most"
    std::vector<std::string> BossDropList; ///< weighted equipment qualities of bosses
    std::string BossItemRange; ///< items of a boss, "least_most"
    std::vector<std::string> BossItemList; ///< weighted items of bosses
    std::vector<int> DropWeight; ///< weights of the two kinds of equipment drop
    ROW_COLUMNS(CoinNum, CoinMax, DropExp, ExpMax, HpValue, DropList, DropIcons, Weight, EquipMax, ItemMax, ItemList,
                BossDropRange, BossDropList, BossItemRange, BossItemList, DropWeight)
};

/// Those of modes that drop things for pets, too.
struct PetDropRow : DropRow {
    int PetItemMax = 0; ///< pet items at most
    int AotuPetItemMax = 0; ///< unused
    std::vector<std::string> PetItemList; ///< weighted pet items, "item:chance"
    ROW_COLUMNS(CoinNum, CoinMax, DropExp, ExpMax, HpValue, DropList, DropIcons, Weight, EquipMax, ItemMax, ItemList,
                BossDropRange, BossDropList, BossItemRange, BossItemList, DropWeight, PetItemMax, AotuPetItemMax,
                PetItemList)
};

struct ActivityGoldDropConfig : DropRow {}; ///< the cavern activity
struct ActivityScrollDropConfig : DropRow {}; ///< the reel activity
struct TrialTowerDropConfig : DropRow {}; ///< the tower
struct ActivityElementDropConfig : PetDropRow {}; ///< the element arena
struct ActivityQualifyingDropConfig : PetDropRow {}; ///< the ranked battle

/// Drops of a main chapter, a daily challenge or a player-made level; the id is the chapter's or difficulty's.
struct DropConfig : PetDropRow {
    int MonsterNumber = 0; ///< unused
    int AotuEquipMax = 0; ///< unused
    int AotuItemMax = 0; ///< unused
    ROW_COLUMNS(CoinNum, CoinMax, DropExp, ExpMax, MonsterNumber, HpValue, DropList, DropIcons, Weight, EquipMax,
                AotuEquipMax, ItemMax, AotuItemMax, ItemList, PetItemMax, AotuPetItemMax, PetItemList, BossDropRange,
                BossDropList, BossItemRange, BossItemList, DropWeight)
};

} // namespace Morvell
