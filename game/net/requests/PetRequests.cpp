/*
 * Sends the pets' requests and books the replies in PetServices and the player's totals. Nothing
 * changes here before the reply, and the new levels and qualities are read from it, not worked
 * out. Raising and lowering each have one shared helper that differs only in the method name sent;
 * the merges update the pets that remain and remove those that were used up.
 */
#include "game/net/requests/PetRequests.h"

#include "game/app/framework/EventServices.h"
#include "game/net/Request.h"
#include "game/net/records/PetRecords.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"

namespace Morvell::ServerHelper::Pet {

namespace {
// The reply carries the level reached, so one step and many are booked alike: a pet at level 4
// with 9 in the reply is simply set to 9.
void RaisePet(const char* method, std::int64_t petId, Action onComplete) {
    Request<GradePet_RecvData>(method, GradePet_SendData{.petId = petId}, [=](const GradePet_RecvData& reply) {
        PetServices::Instance().ChangePetLevel(reply.petId, reply.petLevel);
        ChangeProps({reply.changeResources, reply.changeItems, {}});
        Run(onComplete);
    });
}

// Sets quality and level together, because decomposing lowers both. Pets that the server gives
// back are added as new objects.
void ReducePet(const char* method, std::int64_t petId, Action onComplete) {
    Request<ResetPet_RecvData>(method, ResetPet_SendData{.petId = petId}, [=](const ResetPet_RecvData& reply) {
        PetServices::Instance().ChangePet(reply.petId, reply.petQuality, reply.petLevel);
        ChangeProps({reply.changeResources, reply.changeItems, {}});
        for (const Equip4& pet : reply.changePets)
            PetServices::Instance().AddPet(std::make_shared<PetData>(pet.ToData<PetSaveData>()), true);
        Run(onComplete);
        // Sent last, so listeners find the pet, the totals and the returned pets already in place.
        EventServices::Broadcast(CustomEventType::GradePet, reply.petId);
    });
}
} // namespace

void wearPet(int index, int operate, std::int64_t petId, Action onComplete) {
    // The reply's content is not used; whatever should change when a pet is put on or taken off
    // belongs in `onComplete`.
    Request<WearPet_RecvData>("wearPet", WearPet_SendData{.index = index, .operate = operate, .petId = petId},
                              [=](const WearPet_RecvData&) { Run(onComplete); });
}

void gradePet(std::int64_t petId, Action onComplete) { RaisePet("gradePet", petId, std::move(onComplete)); }
void oneKeyGradePet(std::int64_t petId, Action onComplete) { RaisePet("oneKeyGradePet", petId, std::move(onComplete)); }

void compoundPet(std::int64_t compoundPetId, std::vector<std::int64_t> consumePetIds,
                 const std::map<int, int>& needitems, OnPet onComplete) {
    // The ids are copied into the record, not moved, because the reply handler needs the same list
    // to remove the consumed pets.
    const CompoundPet_SendData send{.compoundPet = compoundPetId,
                                    .consumePetIds = consumePetIds,
                                    .needitems = ToItems({needitems.begin(), needitems.end()})};
    Request<CompoundPet_RecvData>("compoundPet", send, [=](const CompoundPet_RecvData& reply) {
        PetServices& pets = PetServices::Instance();
        const PetPtr advanced = pets.ChangePet(reply.changePet);
        ChangeProps({reply.changeResources, reply.changeItems, {}});
        for (const std::int64_t id : consumePetIds) pets.RemovePet(id);
        // ChangePet can yield null. The totals and removals are booked even then, but the callback
        // is not run.
        if (advanced) Run(onComplete, advanced);
    });
}

void oneKeyCompoundPet(OnPets onComplete) {
    const auto take = [=](const OneKeyCompoundPet_RecvData& reply) {
        PetServices& pets = PetServices::Instance();
        ChangeProps({reply.changeResources, reply.changeItems, {}});
        PetList advanced;
        // Entries for which ChangePet yields null are left out: 3 entries with one such give a
        // list of 2. The callback runs even with an empty list.
        for (const Equip4& entry : reply.changePets)
            if (PetPtr pet = pets.ChangePet(entry)) advanced.push_back(std::move(pet));
        // The server picks the pets to merge, so only its reply knows which ones are gone.
        for (const std::int64_t id : reply.delIds) pets.RemovePet(id);
        Run(onComplete, advanced);
    };
    Request<OneKeyCompoundPet_RecvData>("oneKeyCompoundPet", Account_SendData(), take);
}

void decomposePet(std::int64_t id, Action onComplete) { ReducePet("decomposePet", id, std::move(onComplete)); }
void resetPet(std::int64_t id, Action onComplete) { ReducePet("resetPet", id, std::move(onComplete)); }

} // namespace Morvell::ServerHelper::Pet
