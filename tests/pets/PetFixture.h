#pragma once
// A player who is given pets, and the ways into their windows.

#include "game/net/requests/PlayerRequests.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/pets/windows/UIPetController.h"
#include "tests/Readable.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

class PetTest : public GameTest {
protected:
    enum : int { Cat = 50001, Fox = 50002, Dragonling = 50003, Penguin = 50005, Squirrel = 50006, Otter = 50020 };
    enum : int { Coins = 1000, Gems = 1001, FireFruit = 2020, IceFruit = 2021, FireShard = 2030, AnyStone = 2040 };

    static PetServices& Pets() { return PetServices::Instance(); }
    static int Count(int id) { return PlayerDataServices::Instance().GetItemNum(id); }

    /// Answers with the pets among the things, in their order.
    PetList Give(const std::vector<ItemData>& things) {
        const auto before = std::ssize(Pets().AllPetList);
        bool isGiven = false;
        ServerHelper::TestAddItem(things, [&] { isGiven = true; });
        Player->Until("the gift", [&] { return isGiven; });
        return {Pets().AllPetList.begin() + before, Pets().AllPetList.end()};
    }
    void Place(const PetPtr& pet, int slot) {
        Pets().TakeOnPet(*pet, slot);
        Player->Until("the pet's place", [&] { return Pets().CurUsePetList[slot] == pet->Identify(); });
    }
    void OpenBag() {
        UIPetController::Open();
        Player->UntilShown("Panel_Pet");
    }
    /// All must be readable. With PICTURES in the environment it is also saved.
    void Picture(const std::string& name, float after = 0.5f) {
        Player->Advance(after);
        EXPECT_EQ(Unreadable(), "") << name;
        if (const char* folder = std::getenv("PICTURES")) Player->SavePicture(Path(folder) / (name + ".png"));
    }
};

} // namespace Morvell
