#pragma once
// The drop rules of one battle mode: how much may drop in a whole battle, and from which lists. An agent counts
// nothing; it compares the counters that it is given with its table row and the mode's scales. The modes differ only
// in their table and in their pet items, so one class serves them all.

#include "game/battle/BattleTypes.h"

#include <string>
#include <vector>

namespace Morvell {

struct DropRow;
struct PetDropRow;

class DropAgentBase {
public:
    /// The rules of a mode over the row `id` of its table.
    DropAgentBase(DropSrcType source, int id);

    int DropId = 0;
    /// Set by the mode. While they are 0 nothing drops but health bags and the extra drops.
    float expScale = 0, goldScale = 0, equipScale = 0, propScale = 0, turnplateScale = 0;

    /// Whether the row exists; nothing else may be asked of an agent without one.
    bool IsValid() const { return dropConfig != nullptr; }

    bool CanDropExp(int dropExpNum) const;
    int GetDropExp(int dropExpNum) const;
    bool CanDropCoin(MonsterType monsterType, int dropCoinNum) const;
    int GetDropCoin(int dropCoinNum) const;
    int GetDropHpValue() const;

    /// How many may still drop.
    int CanDropItem(MonsterType monsterType, int dropItemNum) const;
    int CanDropPetItem(MonsterType monsterType, int dropItemNum) const;
    struct EquipRoom {
        int Count = 0, Weight = 0;
    };
    EquipRoom CanDropEquip(MonsterType monsterType, int dropEquipNum, int dropEquipWeight) const;

    /// Draws how many a boss drops; never less than none.
    int GetBossDropItemNum(int dropItemNum) const;
    int GetBossDropEquipNum(int dropEquipNum) const;
    /// Draws Equipment or Pet; without weights it is Equipment.
    DropType GetDropEquipmentType() const;

    /// Texts of "value:ratio": qualities for Equipment, items for the other kinds.
    const std::vector<std::string>& GetDropList(DropType kind, bool isBossDrop) const;
    /// The items that are shown as possible rewards.
    const std::vector<int>& GetDropIcons() const;

private:
    const DropRow* dropConfig = nullptr;
    const PetDropRow* _petItems = nullptr; ///< the same row, in modes that drop pet items
    bool _bossHasPetList = false;          ///< a boss's pet items come from the pet items' list, not from its own
};

} // namespace Morvell
