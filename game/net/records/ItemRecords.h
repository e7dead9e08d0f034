#pragma once
// How the game server names things and amounts, and what all requests have in common. These records stand on the
// engine's base alone: the game and the local game server both include them.
//
// A record has its request's name. Where it is like a common one, the name stands for that:
//
//     using GetNewMail_SendData = OnlyRole_SendData;

#include <cstdint>
#include <vector>

namespace Morvell {

struct ItemData;

/// A thing, its quality and how many: how offers and awards are written.
struct ItemData_Web {
    int configId = 0;
    int quality = 0;
    int count = 0;
    ItemData ToItemData() const; ///< the game's own form; game/app/items/ItemData.h
    template <class F> void Fields(F&& f) { f("configId", configId), f("quality", quality), f("count", count); }
};

} // namespace Morvell

namespace Morvell::ServerHelper {

/// A thing and its count. In "changeResources" and "changeItems" the count is the player's new total, elsewhere an
/// amount.
struct Item2 {
    int configId = 0;
    int count = 0;
    template <class F> void Fields(F&& f) { f("configId", configId), f("count", count); }
};

/// An amount with a quality.
struct Item3 {
    int configId = 0;
    int count = 0;
    int qualityId = 0;
    template <class F> void Fields(F&& f) { f("configId", configId), f("count", count), f("qualityId", qualityId); }
};

/// An owned piece of equipment, or an owned pet.
struct Equip4 {
    int qualityId = 0;
    int configId = 0;
    std::int64_t id = 0; ///< the piece's own id
    int level = 0;
    /// The game's own form: EquipSaveData or PetSaveData.
    template <class T> T ToData() const { return T(id, configId, level, qualityId); }
    template <class F> void Fields(F&& f) {
        f("qualityId", qualityId), f("configId", configId), f("id", id), f("level", level);
    }
};

/// The worn equipment suit.
struct sEquipP {
    int configId = 0;
    int accomplish = 0;
    template <class F> void Fields(F&& f) { f("configId", configId), f("accomplish", accomplish); }
};

/// How every request begins: whose it is. Sending fills the two in.
struct Account_SendData {
    std::int64_t tokenId = 0;
    std::int64_t roleId = 0;
    template <class F> void Fields(F&& f) { f("tokenId", tokenId), f("roleId", roleId); }
};

/// Some requests have them the other way round.
struct RoleFirst_SendData {
    std::int64_t roleId = 0;
    std::int64_t tokenId = 0;
    template <class F> void Fields(F&& f) { f("roleId", roleId), f("tokenId", tokenId); }
};

using OnlyRole_SendData = Account_SendData;

/// How most replies begin: new totals, and the pieces and pets that were gained.
struct OnlyAward_RecvData {
    std::vector<Item2> changeResources;
    std::vector<Item2> changeItems;
    std::vector<Equip4> changeEquips;
    template <class F> void Fields(F&& f) {
        f("changeResources", changeResources), f("changeItems", changeItems), f("changeEquips", changeEquips);
    }
};

/// A reply without content.
struct Empty_RecvData {
    template <class F> void Fields(F&&) {}
};

} // namespace Morvell::ServerHelper
