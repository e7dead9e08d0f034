#pragma once
// The running game in rough hands. What they find fails the test.

#include "tests/net/GameFixture.h"
#include "tests/player/RoughHand.h"

namespace Morvell {

class RoughTest : public GameTest {
protected:
    RoughHand MakeHand(unsigned seed) {
        RoughHand hand(seed, [this] { EndGame(), StartGame(); });
        hand.DelayServer = [this](double late) { Server.Disturb({.What = Server::Fault::Slow, .Seconds = late}); };
        return hand;
    }
    static void ExpectNoFindings(const RoughHand& hand) {
        for (const auto& [finding, story] : hand.Findings()) ADD_FAILURE() << finding << "\n" << story;
    }
};

} // namespace Morvell
