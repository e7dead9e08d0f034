/*
 * These are the requests and replies for changes to pets, which name a pet by its 64-bit id. A
 * request puts the account's fields before its own, and a reply brings changed resources, items or
 * pets for the caller to apply. Levelling, reducing and resetting share one request type, and the
 * last two share a reply as well.
 */
#pragma once
// Placing, levelling, merging and reducing pets.

#include "game/net/records/ItemRecords.h"

namespace Morvell::ServerHelper {

struct WearPet_SendData : Account_SendData {
    // Unscoped, so that a value converts to the int `operate` without a cast: PutIn is sent as 0,
    // TakeOut as 1. Reordering the names would change the request.
    enum Operation { PutIn, TakeOut };
    int index = 0; ///< the battle slot
    int operate = PutIn;
    std::int64_t petId = 0;
    template <class F> void Fields(F&& f) {
        // The base must be named: a plain Fields(f) would call this same function without end. `f`
        // is passed on as an lvalue because it is used again afterwards.
        Account_SendData::Fields(f), f("index", index), f("operate", operate), f("petId", petId);
    }
};

struct WearPet_RecvData {
    std::vector<std::int64_t> wearPets;
    template <class F> void Fields(F&& f) { f("wearPets", wearPets); }
};

// DecomposePet_SendData and ResetPet_SendData are aliases of this type, so a field added here
// enters all three requests, and overloads cannot tell them apart.
struct GradePet_SendData : Account_SendData {
    std::int64_t petId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("petId", petId); }
};

struct GradePet_RecvData {
    std::int64_t petId = 0;
    int petLevel = 0;
    std::vector<Item2> changeResources, changeItems;
    template <class F> void Fields(F&& f) {
        f("petId", petId), f("petLevel", petLevel), f("changeResources", changeResources),
            f("changeItems", changeItems);
    }
};

struct CompoundPet_SendData : Account_SendData {
    std::int64_t compoundPet = 0; ///< the one that advances
    std::vector<std::int64_t> consumePetIds;
    std::vector<Item2> needitems; ///< what stands in for further pets
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("compoundPet", compoundPet), f("consumePetIds", consumePetIds),
            f("needitems", needitems);
    }
};

// Names only the pet that advanced. The ones used up are known from `consumePetIds` of the
// request, whereas OneKeyCompoundPet_RecvData lists them in `delIds`.
struct CompoundPet_RecvData {
    std::vector<Item2> changeResources, changeItems;
    Equip4 changePet;
    template <class F> void Fields(F&& f) {
        f("changeResources", changeResources), f("changeItems", changeItems), f("changePet", changePet);
    }
};

struct OneKeyCompoundPet_RecvData {
    std::vector<Item2> changeResources, changeItems;
    std::vector<Equip4> changePets;   ///< those that have advanced
    std::vector<std::int64_t> delIds; ///< those that were used up
    template <class F> void Fields(F&& f) {
        f("changeResources", changeResources), f("changeItems", changeItems), f("changePets", changePets),
            f("delIds", delIds);
    }
};

using DecomposePet_SendData = GradePet_SendData;
using ResetPet_SendData = GradePet_SendData;

struct DecomposePet_RecvData {
    std::vector<Item2> changeResources, changeItems;
    std::vector<Equip4> changePets; ///< pets that come back
    std::int64_t petId = 0;
    int petLevel = 0;
    int petQuality = 0;
    template <class F> void Fields(F&& f) {
        f("changeResources", changeResources), f("changeItems", changeItems), f("changePets", changePets),
            f("petId", petId), f("petLevel", petLevel), f("petQuality", petQuality);
    }
};

using ResetPet_RecvData = DecomposePet_RecvData;

} // namespace Morvell::ServerHelper
