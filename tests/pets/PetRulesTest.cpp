// The rules of pets, asked of the game and of the server alike.

#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/net/records/PetRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "game/net/requests/FightRequests.h"
#include "tests/pets/PetFixture.h"
#include "tests/player/Shortcuts.h"
#include "tests/server/Client.h"

#include <set>

namespace Morvell {

using namespace ServerHelper;

// Two sides are asked here: Owner and Belongings speak to the server directly through a Client,
// while LogIn, Give and Pets() work on the running game. A test may use both and compare what they
// say of the same pets.
class PetRulesTest : public PetTest {
protected:
    /// A new account that has these things.
    Server::Client Owner(const std::vector<ItemData>& things) {
        // Counting up before use makes the first account owner1, so _accounts always names the
        // newest one, which Belongings relies on.
        Server::Client client(Server.Address(), ApplicationSettings::Text("RequestSalt"));
        const std::string account = "owner" + std::to_string(++_accounts);
        client.Login(account);
        TestAddItem_SendData gift;
        for (const ItemData& thing : things) gift.items.push_back({thing.Id, thing.Num, thing.Quality});
        EXPECT_EQ(client.Ask("test/addItem", gift).Code, 0);
        // The second login fetches the account again, so that client.Me holds the gift and IdOf
        // can find the new pets.
        client.Login(account);
        return client;
    }
    /// What the server has of the newest account.
    std::string Belongings(Server::Client& client) {
        // Logging in anew compares what the server has stored, not what the client remembers. It
        // also refreshes client.Me. The name comes from _accounts, so a client made before the
        // newest one would get another account's data here.
        const Login_RecvData& me = client.Login("owner" + std::to_string(_accounts));
        return WriteRecord(*me.petInfo) + WriteRecord(OnlyAward_RecvData{me.resources, me.items, {}});
    }
    static std::int64_t IdOf(const Server::Client& client, int index) { return client.Me.petInfo->pets.at(index).id; }

private:
    int _accounts = 0;
};

// Each case is put to both sides: the game's CanAdvancePets must hold the first pet exactly when
// the server accepts the same merge. A refusal must also leave the account as it was.
TEST_F(PetRulesTest, GameAndServerAgreeOnEachMerge) {
    struct Case {
        const char* What;
        std::vector<ItemData> Things; ///< the first pet advances, all else is its material
        bool Merges;
        // Index of the pet that is worn before the merge, -1 for none. With three cats, 0 wears
        // the one that advances and 2 wears one of its two materials.
        int Placed = -1;
    };
    const Case cases[] = {
        {"three of a kind", {{Cat, 3, 0}}, true},
        {"one too few", {{Cat, 2, 0}}, false},
        {"another kind", {{Cat, 2, 0}, {Penguin, 1, 0}}, false},
        {"another quality", {{Cat, 2, 0}, {Cat, 1, 1}}, false},
        {"a placed pet advances", {{Cat, 3, 0}}, true, 0},
        {"a placed pet is no material", {{Cat, 3, 0}}, false, 2},
        {"no stone at a low quality", {{Cat, 2, 0}, {AnyStone, 1, -1}}, false},
        {"the same element", {{Fox, 1, 3}, {Cat, 1, 3}}, true},
        {"another element", {{Fox, 1, 3}, {Penguin, 1, 3}}, false},
        {"a higher grade", {{Cat, 1, 3}, {Fox, 1, 3}}, false},
        {"two kinds of stones", {{Cat, 1, 4}, {FireShard, 1, -1}, {AnyStone, 1, -1}}, true},
        {"a pet and a stone", {{Cat, 1, 4}, {Cat, 1, 3}, {FireShard, 1, -1}}, true},
        {"one stone too few", {{Cat, 1, 4}, {FireShard, 1, -1}}, false},
        {"another element's stone", {{Penguin, 1, 3}, {FireShard, 1, -1}}, false},
        {"any pets", {{Dragonling, 1, 8}, {Penguin, 1, 5}, {Otter, 1, 5}}, true},
        {"the highest quality", {{Cat, 1, 9}}, false},
    };
    LogIn();
    for (const Case& merge : cases) {
        SCOPED_TRACE(merge.What);
        Server::Client client = Owner(merge.Things);
        std::vector<std::int64_t> slots;
        // The slots that the server answers with are handed to InitAllPets below, so both sides
        // know of the same worn pet.
        if (merge.Placed >= 0)
            slots = client.Get<WearPet_RecvData>("wearPet", WearPet_SendData{.petId = IdOf(client, merge.Placed)})
                        .wearPets;

        CompoundPet_SendData send{.compoundPet = IdOf(client, 0)};
        PetList pets;
        for (const Equip4& pet : client.Me.petInfo->pets) {
            // The list is still empty for the first pet alone, so this must come before the push:
            // of three cats, the first stays the main pet and the other two become material.
            if (!pets.empty()) send.consumePetIds.push_back(pet.id);
            pets.push_back(std::make_shared<PetData>(pet.ToData<PetSaveData>()));
        }
        for (const int stone : {FireShard, AnyStone}) {
            const int count = std::max(0, Server::CountIn(client.Me.items, stone));
            // The game stays logged in to one account for all cases, so the count is set even when
            // it is 0; otherwise stones of an earlier case would still count.
            PlayerDataServices::Instance().ForceSetItemNum(stone, count, RefreshUIEffectType::N);
            if (count > 0) send.needitems.push_back({stone, count});
        }
        Pets().InitAllPets(pets, slots);
        EXPECT_EQ(Pets().CanAdvancePets.contains(send.compoundPet), merge.Merges);

        // Taken after wearPet, so that the wearing is not mistaken for an effect of the merge.
        const std::string before = Belongings(client);
        EXPECT_EQ(client.Ask("compoundPet", send).Code == 0, merge.Merges);
        EXPECT_EQ(Belongings(client) != before, merge.Merges);
        if (merge.Merges) {
            // Belongings has just logged in again, so client.Me shows the result: all materials
            // are gone and the first pet is one quality higher, for example 4 becomes 5 in "two
            // kinds of stones".
            ASSERT_EQ(client.Me.petInfo->pets.size(), 1u);
            EXPECT_EQ(client.Me.petInfo->pets[0].qualityId, merge.Things[0].Quality + 1);
        }
    }
}

TEST_F(PetRulesTest, TheServerRefusesBadRequestsAndTakesNothing) {
    // This owner must be made before the client, since Belongings looks at the newest account. The
    // twentieth pet is taken while the client has just six, so the id would not match one of the
    // client's even if accounts counted their pets separately.
    const std::int64_t foreign = IdOf(Owner({{Cat, 20, 0}}), 19);
    Server::Client client = Owner({{Cat, 4, 0}, {Fox, 1, 4}, {FireShard, 3, -1}, {Coins, 9000, -1}, {Penguin, 1, 0}});
    const std::int64_t a = IdOf(client, 0), b = IdOf(client, 1), c = IdOf(client, 2), d = IdOf(client, 3);
    const std::int64_t fox = IdOf(client, 4);
    ASSERT_EQ(client.Ask("wearPet", WearPet_SendData{.petId = d}).Code, 0);
    // The three helpers return the same type, a name with its JSON text, so that their requests
    // fit into one list.
    const auto merge = [](std::int64_t main, std::vector<std::int64_t> pets, std::vector<Item2> items = {}) {
        return std::pair("compoundPet", ToJson(CompoundPet_SendData{{}, main, pets, items}));
    };
    const auto wear = [](int slot, int operation, std::int64_t pet) {
        return std::pair("wearPet", ToJson(WearPet_SendData{{}, slot, operation, pet}));
    };
    const auto ask = [](const char* name, std::int64_t pet) {
        return std::pair(name, ToJson(GradePet_SendData{{}, pet}));
    };
    const std::string before = Belongings(client);
    // Many requests are one detail away from a valid one. Two cats would do for a, but {b, b}
    // names one cat twice and d is worn. Two stones would do for the fox, but 3 and -1 only add up
    // to two, and he owns no AnyStone.
    for (const auto& [name, record] :
         {merge(a, {b, b}), merge(a, {a, b}), merge(a, {b, d}), merge(a, {b, foreign}), merge(foreign, {b, c}),
          merge(fox, {}, {{FireShard, 3}}), merge(fox, {}, {{FireShard, 3}, {AnyStone, -1}}),
          merge(fox, {}, {{FireShard, 1}, {AnyStone, 1}}), merge(fox, {}, {{Coins, 2}}), wear(3, 0, fox),
          wear(-1, 0, fox), wear(1, 0, a), wear(1, 0, d), wear(1, 0, foreign), wear(1, 1, d), wear(1, 2, fox),
          ask("gradePet", a), ask("oneKeyGradePet", a), ask("resetPet", a), ask("decomposePet", a),
          ask("resetPet", foreign)}) {
        EXPECT_NE(client.AskWith(name, record).Code, 0) << name << record;
        // One snapshot serves the whole loop, because no request may change anything; if one did,
        // the later comparisons would fail as well.
        EXPECT_EQ(Belongings(client), before) << name << record;
    }
}

// QuickAdvance has to choose among four equal cats: one is worn, one has the highest level and one
// has a single level that was paid for.
TEST_F(PetRulesTest, MergingAllKeepsTheBestPetsAndGivesLevelsBack) {
    LogIn();
    const PetList pets = Give({{Cat, 4, 0}, {Fox, 2, 3}, {Coins, 100000, -1}, {FireFruit, 1000, -1}});
    Place(pets[0], 0);
    Pets().GradePetFast(*pets[3]);
    Player->Until("the highest level", [&] { return pets[3]->Level() == PetServices::GetPetMaxLevel(*pets[3]); });
    // Counted after the levels of pets[3] are paid and before the one of pets[1], so the last
    // check holds only if exactly the price of that one level comes back.
    const int coins = Count(Coins), fruit = Count(FireFruit);
    Pets().GradePet(*pets[1]);
    Player->Until("a level", [&] { return pets[1]->Level() == 2; });

    Pets().QuickAdvance();
    Player->Until("the merge", [&] { return pets[3]->Quality() == 1; });
    // The cats 1 and 2 went into the cat 3, which keeps its level. The worn cat 0 is not used up,
    // and the two foxes stay apart.
    EXPECT_EQ(Pets().AllPetList, (PetList{pets[0], pets[3], pets[4], pets[5]}));
    EXPECT_EQ(pets[3]->Level(), 10);
    EXPECT_EQ(std::pair(Count(Coins), Count(FireFruit)), std::pair(coins, fruit));
}

// The table made for display repeats numbers of the rules. Building a real pet from a row's
// BasePet and Quality finds the rule that applies to it, and the four numbers must be the same.
TEST_F(PetRulesTest, TheShownRulesAreTheRealOnes) {
    for (const PetQualityRuleConfig* shown : ConfigService::GetAll<PetQualityRuleConfig>()) {
        const PetData pet(PetSaveData(shown->BasePet, shown->Quality));
        const PetQualityConfig& rule = *pet.QualityConfig;
        EXPECT_EQ((std::array{shown->Grade, shown->ComposePetType, shown->ComposePetQuality, shown->ComposePetNum}),
                  (std::array{static_cast<int>(pet.Config->Grade), rule.ComposePetType, rule.ComposePetQuality,
                              rule.ComposePetNum}))
            << shown->Id;
    }
}

TEST_F(PetRulesTest, TheSecondLevelAndTheChaptersBoxesBringPets) {
    constexpr int experience = 1006, boxWithEgg = 22, boxWithOtter = 43;
    LogIn();
    OpenChapter(*Player, 5);
    Give({{experience, 80, -1}});
    receiveLevelAward([](const std::vector<ItemData>&) {});
    Player->Until("the cat", [] { return !Pets().AllPetList.empty(); });
    for (const int box : {boxWithEgg, boxWithOtter}) {
        // Counted anew for each box, so that the wait ends with this box's pet and not with an
        // earlier one.
        const std::size_t before = Pets().AllPetList.size();
        chapterAward(box);
        Player->Until("a pet", [&] { return Pets().AllPetList.size() > before; });
    }
    // Depends on new pets being added at the end of the list: the cat came first and the last box
    // brought the otter.
    EXPECT_EQ(Pets().AllPetList.front()->Config->Id, Cat);
    EXPECT_EQ(Pets().AllPetList.back()->Config->Id, Otter);
}

TEST_F(PetRulesTest, EveryPetComesFromTheChaptersBoxesOrHatchesFromTheirEggs) {
    LogIn();
    // Holds ids of rewards and of pets together, since a box may name a pet directly or an egg
    // that it hatches from.
    std::set<int> found;
    for (const ChapterAwardsConfig* box : ConfigService::GetAll<ChapterAwardsConfig>())
        for (const auto& reward : box->Rewards) found.insert(std::stoi(reward));
    // An egg must itself be a reward of some box before its pets count as reachable.
    for (const int egg : {2050, 2051, 2052, 2053}) {
        EXPECT_TRUE(found.contains(egg)) << egg;
        Give({{egg, 400, -1}});
    }
    for (const PetPtr& pet : Pets().AllPetList) found.insert(pet->Config->Id);
    for (const PetConfig* pet : ConfigService::GetAll<PetConfig>()) EXPECT_TRUE(found.contains(pet->Id)) << pet->Id;
}

} // namespace Morvell
