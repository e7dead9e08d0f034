// What the server refuses of recycling and skins.

#include "game/net/records/RecyclingRecords.h"
#include "tests/server/Client.h"

namespace Morvell::Server {

using namespace ServerHelper;

// Drives a running server with one logged-in player and checks refusals first, then the request
// that must succeed. Refused recycling requests may take nothing, since the two spare things named
// in them are recycled afterwards. Skins are refused until one arrives as an item.
TEST_F(ServerTest, RecyclesOnlyWhatIsSpareAndHis) {
    constexpr int redGem = 1031, staff = 5001, pet = 50001, staffPlan = 2000;
    Client game = Start();
    game.Login("anna");
    const auto give = [&](int id, int quality, int count = 1) {
        const Engine::Json item = {{"configId", id}, {"qualityId", quality}, {"count", count}};
        const auto reply =
            game.AskWith("test/addItem", {{"items", Engine::Json::array({item})}}).As<OnlyAward_RecvData>();
        // An empty list, as for gold and plans, gives 0; otherwise the newest piece is last.
        return reply.changeEquips.empty() ? 0 : reply.changeEquips.back().id;
    };
    give(Gold, -1, 10'000);
    give(staffPlan, -1, 100);
    const std::int64_t spare = give(staff, 5), sparePet = give(pet, 3), worn = give(staff, 5), placed = give(pet, 3),
                       levelled = give(staff, 5), low = give(staff, 2);
    ASSERT_EQ(game.AskWith("wearEquip", {{"equipId", worn}}).Code, 0);
    ASSERT_EQ(game.AskWith("gradeEquip", {{"equipId", levelled}}).Code, 0);
    ASSERT_EQ(game.AskWith("wearPet", {{"petId", placed}, {"index", 0}}).Code, 0);

    // Two good ids go with a third that spoils the request: in use, levelled, of quality 2, named
    // twice or unknown.
    for (const std::int64_t bad : {worn, placed, levelled, low, spare, sparePet, std::int64_t(999)})
        EXPECT_NE(game.Ask("recycling", Recycle_Send{.entityIds = {sparePet, spare, bad}}).Code, 0) << bad;
    const auto reply = game.Get<Recycle_Recv>("recycling", Recycle_Send{.entityIds = {sparePet, spare}});
    EXPECT_EQ(CountIn(reply.changeItems, redGem), 12);

    // Plenty of red gems, so that the count is what gets refused.
    give(redGem, -1, 5000);
    for (const int count : {-1, 0, 2})
        EXPECT_NE(game.Ask("exchangeRecyclingShop", RecycleExchange_Send{.configId = 1, .count = count}).Code, 0);
}

TEST_F(ServerTest, SkinsMustBeEarnedOrGiven) {
    Client game = Start();
    game.Login("anna");
    // 5 is no skin at all, and unlocking is refused like wearing.
    for (const int skin : {74001, 74002, 74003, 5})
        for (const char* request : {"unlockSkin", "wearSkin"})
            EXPECT_NE(game.AskWith(request, {{"configId", skin}}).Code, 0) << request << skin;
    const Engine::Json gift = {{"configId", 74001}, {"qualityId", -1}, {"count", 1}};
    ASSERT_EQ(game.AskWith("test/addItem", {{"items", Engine::Json::array({gift})}}).Code, 0);
    EXPECT_EQ(game.AskWith("wearSkin", {{"configId", 74001}}).Code, 0);
    EXPECT_EQ(game.Login("anna").heroId, 1001);
    // 74000 was there without a gift, and the list shows the gift once.
    EXPECT_EQ(game.Me.unlockSkin, (std::vector{74000, 74001}));
    EXPECT_EQ(game.AskWith("wearSkin", {{"configId", 74000}}).Code, 0);
}

} // namespace Morvell::Server
