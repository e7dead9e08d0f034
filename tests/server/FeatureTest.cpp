// What the server does for any feature: its record, its hooks, its refusals.

#include "tests/server/Client.h"

#include "server/core/Requests.h"

namespace Morvell::Server {

namespace {
// Plays a feature without a running game: records kept under a name of their own, and hooks that
// fill them. Each visit reads the player from text, runs one request and writes him back, so what
// a later visit finds has gone through the stored form.
struct Garden {
    static constexpr Kept As{"garden"};
    int Trees = 0;
    std::vector<int> Skins;
    template <class F> void Fields(F&& f) { f("trees", Trees), f("skins", Skins); }
};

// One member is missing from Fields and would be lost on storing; asking for this record has to
// throw.
struct Forgetful {
    static constexpr Kept As{"forgetful"};
    std::string Stored;
    std::vector<int> NotStored;
    template <class F> void Fields(F&& f) { f("stored", Stored); }
};
} // namespace

TEST_F(ServerTest, AFeatureKeepsItsOwnRecordAndHearsOfNewDays) {
    constexpr int skin = 74001, gold = 1000;
    Start(); // for the tables
    Store store(Folder / "other");
    const Clock clock(0, 0);
    Hooks on;
    std::string text = "{}";
    // If the request throws, the text is not replaced, so a refused visit leaves the stored player
    // as he was.
    const auto visit = [&](const std::function<void(Visit&)>& request) {
        StoredPlayer player(text);
        Visit one(player, 1, 1, 1, {store, clock, Options, on});
        request(one);
        text = player.Text();
    };
    // This must stand before a handler for skins is set below.
    EXPECT_THROW(visit([](Visit& one) { one.Give({skin, 1}); }), Refusal) << "nobody keeps skins";
    EXPECT_THROW(visit([](Visit& one) { one.Pay({gold, -5}); }), Refusal);
    EXPECT_THROW(visit([](Visit& one) { one.Mine<Forgetful>(); }), Engine::Error);

    on.NewDay.Add([](Visit& one) { ++one.Mine<Garden>().Trees; });
    on.Give[ItemType::Skin] = [](Visit& one, const Amount& amount) { one.Mine<Garden>().Skins.push_back(amount.Id); };
    visit([](Visit& one) { one.Give({skin, 1}); });
    // A second visit on the same day must not count: the trees come from the visit before and from
    // the one a day later.
    visit([](Visit&) {});
    Pass(86400);
    visit([&](Visit& one) {
        EXPECT_EQ(one.Mine<Garden>().Trees, 2);
        EXPECT_EQ(one.Mine<Garden>().Skins, std::vector{skin});
    });
}

} // namespace Morvell::Server
