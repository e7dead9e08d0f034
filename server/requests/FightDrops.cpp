// The limits of what a chapter fight can drop.

#include "game/config/rows/DropRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "server/requests/Features.h"

#include <cstdlib>
#include <limits>

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
/// Whether one of these lists of "value:chance" texts has a value. The game takes `usual` when it draws nothing.
bool CanDraw(int value, int usual, std::initializer_list<const std::vector<std::string>*> lists) {
    const auto isValue = [value](const std::string& text) { return std::atoi(text.c_str()) == value; };
    return value == usual ||
           std::ranges::any_of(lists, [&](const auto* list) { return std::ranges::any_of(*list, isValue); });
}

/// Only simple pieces and pets drop.
bool IsSimple(int id) {
    const EquipConfig* equip = ConfigService::Get<EquipConfig>(id);
    const PetConfig* pet = ConfigService::Get<PetConfig>(id);
    return (equip && equip->Grade == EquipGrade::Normal) || (pet && pet->Grade == PetGrade::A);
}
} // namespace

bool CanHaveDropped(const EndFight_Common& report, const DropConfig& drops) {
    constexpr int usualItem = 2000, usualQuality = 0;
    const auto count = [&](const std::vector<Item2>& items) {
        std::int64_t sum = 0;
        for (const Item2& item : items) {
            const bool isDrop =
                CanDraw(item.configId, usualItem, {&drops.ItemList, &drops.PetItemList, &drops.BossItemList});
            if (!isDrop || item.count <= 0) return std::numeric_limits<std::int64_t>::max();
            sum += item.count;
        }
        return sum;
    };
    const bool isGear = std::ranges::all_of(report.dropEquips, [&](const Equip4& piece) {
        return IsSimple(piece.configId) &&
               CanDraw(piece.qualityId, usualQuality, {&drops.DropList, &drops.BossDropList});
    });
    constexpr int scale = 2; // powers of the hero may raise what drops
    return report.dropGold >= 0 && report.dropGold <= scale * drops.CoinMax && report.dropExp >= 0 &&
           report.dropExp <= scale * drops.ExpMax && count(report.dropItems) <= scale * drops.ItemMax &&
           count(report.dropPetItems) <= scale * drops.PetItemMax && isGear &&
           std::ssize(report.dropEquips) <= scale * drops.EquipMax;
}

} // namespace Morvell::Server
