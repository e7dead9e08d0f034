// The limits of what a fight can drop: those that the game's own rules (game/battle/drops/) keep, also across
// restarts. Powers of the hero raise chances, never a limit.

#include "game/config/DropTexts.h"
#include "game/config/rows/DropRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "server/requests/Fights.h"

#include <algorithm>
#include <limits>

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
using DropList = std::vector<std::string>;

bool Lists(const DropList& list, int value) {
    return std::ranges::any_of(list, [value](const std::string& text) { return ReadDropEntry(text).Value == value; });
}

/// How many these are; more than any limit when one of them can't drop.
std::int64_t CountDrops(const std::vector<Item2>& items, const std::function<bool(int id)>& canDrop) {
    std::int64_t sum = 0;
    for (const Item2& item : items) {
        if (item.count <= 0 || !canDrop(item.configId)) return std::numeric_limits<int>::max();
        sum += item.count;
    }
    return sum;
}

/// A boss rolls for pet items, too, while there is room for one. It draws them from its own plain list, as many as its
/// range says and the cap of the plain items allows.
int MostPetRolls(const PetDropRow& drops) {
    if (drops.PetItemMax < 1 || drops.BossItemList.empty()) return drops.PetItemMax;
    const int atOnce = ReadDropRange(drops.BossItemRange).value_or(DropRange{}).Most;
    return std::max(drops.PetItemMax, std::min(drops.ItemMax, drops.PetItemMax - 1 + atOnce));
}

bool CanHaveDroppedItems(const EndFightDataBase& report, const PetDropRow& drops) {
    const std::int64_t plain = CountDrops(report.dropItems, [&](int id) {
        return id == UsualDropItem || Lists(drops.ItemList, id) || Lists(drops.BossItemList, id);
    });
    const std::int64_t food = CountDrops(report.dropPetItems, [&](int id) { return Lists(drops.PetItemList, id); });
    return food <= drops.PetItemMax && plain + food <= drops.ItemMax + MostPetRolls(drops);
}

/// Only simple pieces and pets drop.
bool IsSimple(int id) {
    const EquipConfig* equip = ConfigService::Get<EquipConfig>(id);
    const PetConfig* pet = ConfigService::Get<PetConfig>(id);
    return (equip && equip->Grade == EquipGrade::Normal) || (pet && pet->Grade == PetGrade::A);
}

bool CanHaveDroppedGear(const std::vector<Equip4>& pieces, const PetDropRow& drops) {
    if (std::ssize(pieces) > drops.EquipMax) return false;
    int weight = 0;
    for (const Equip4& piece : pieces) {
        const int quality = piece.qualityId;
        if (!IsSimple(piece.configId)) return false;
        if (quality != UsualDropQuality && !Lists(drops.DropList, quality) && !Lists(drops.BossDropList, quality))
            return false;
        weight += DropWeightOf(quality);
    }
    return weight <= drops.Weight;
}
} // namespace

bool CanHaveDropped(const EndFightDataBase& report, const PetDropRow& drops) {
    return report.dropGold >= 0 && report.dropGold <= drops.CoinMax && report.dropExp >= 0 &&
           report.dropExp <= drops.ExpMax && CanHaveDroppedItems(report, drops) &&
           CanHaveDroppedGear(report.dropEquips, drops);
}

} // namespace Morvell::Server
