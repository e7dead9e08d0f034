#pragma once
// Everything that a player can own or receive (currencies, materials, equipment, pets, war souls, skins) has one id;
// the id's range tells what it is.

#include "game/Engine.h"
#include "game/config/Enums.h"
#include "game/net/records/ItemRecords.h"

#include <cstdint>
#include <string>

namespace Morvell {

struct ItemInfo;

/// A thing, how many, and of which quality.
struct ItemData {
    int Quality = 0; ///< -1: a plain countable item, without quality
    int Num = 0;
    int Id = 0;

    ItemData() = default;
    ItemData(int id, int num, int quality) : Quality(quality), Num(num), Id(id) {}
    ItemData(GoodsId id, int num) : ItemData(static_cast<int>(id), num, -1) {}
    ItemData(const ServerHelper::Item3& item) : ItemData(item.configId, item.count, item.qualityId) {}

    bool operator==(const ItemData&) const = default;

    bool IsEquip() const;
    ItemData_Web ToWebData() const;
    ItemInfo GetItemInfo() const;
    /// For logs: name and count.
    std::string ToString() const;
};

inline ItemData ItemData_Web::ToItemData() const { return {configId, count, quality}; }

/// A count under one number for id and quality: the rewards of a battle are summed up by it.
struct ItemInfo {
    std::int64_t Identify = 0; ///< the id above, the quality in the lower 32 bits
    int Num = 0;

    ItemInfo() = default;
    ItemInfo(int id, int quality, int num)
        : Identify((std::int64_t(id) << 32) | static_cast<std::uint32_t>(quality)), Num(num) {}
    int Id() const { return static_cast<int>(Identify >> 32); }
    int Quality() const { return static_cast<int>(Identify); }
    template <class F> void Fields(F&& f) { f("Identify", Identify), f("Num", Num); }
};

} // namespace Morvell
