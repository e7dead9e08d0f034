#pragma once
// The running game in rough hands. What they find fails the test.

#include "game/net/NetworkServices.h"
#include "tests/net/GameFixture.h"
#include "tests/player/Belongings.h"
#include "tests/player/RoughHand.h"

namespace Morvell {

class RoughTest : public GameTest {
protected:
    RoughHand MakeHand(unsigned seed) {
        RoughHand hand(seed, [this] { EndGame(), StartGame(); });
        hand.DelayServer = [this](double late) { Server.Disturb({.What = Server::Fault::Slow, .Seconds = late}); };
        return hand;
    }
    /// Ends the game and logs in anew: the game must have shown what the server keeps.
    void ExpectALoginChangesNothing() {
        constexpr int secondsOfDay = 86400, aroundMidnight = 30; // he must not come back on another day
        if (!Morvell::Player().IsLoggedIn()) return;
        if ((Time::UtcSeconds() + aroundMidnight) % secondsOfDay < 2 * aroundMidnight)
            Player->Advance(2 * aroundMidnight);
        Player->Advance(3);
        Player->Until("all answers", [] {
            const NetworkServices& network = NetworkServices::Instance();
            return network.HasEnded(network.LastNetId());
        });
        const auto before = Belongings();
        EndGame();
        StartGame();
        PressStart();
        Player->UntilGone("Panel_Login");
        Player->Advance(1);
        auto after = Belongings();
        EXPECT_EQ(before.size(), after.size());
        for (const auto& [name, value] : before) EXPECT_EQ(after[name], value) << name;
    }
    static void ExpectNoFindings(const RoughHand& hand) {
        for (const auto& [finding, story] : hand.Findings()) ADD_FAILURE() << finding << "\n" << story;
    }
};

} // namespace Morvell
