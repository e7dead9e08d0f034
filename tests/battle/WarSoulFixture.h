/*
 * Gives tests a logged-in player who has the chapters up to the war souls open and can obtain,
 * wake and wear a soul. Each step is a request to the test server, and Await runs the game until
 * its reply has come, so the steps take effect in the order they are written.
 */
#pragma once
// A player to whom the war souls are open.

#include "game/net/requests/PlayerRequests.h"
#include "game/net/requests/WarSoulRequests.h"
#include "game/pets/souls/WarSoulServices.h"
#include "tests/battle/BattleFixture.h"
#include "tests/player/Shortcuts.h"

namespace Morvell {

class WarSoulTest : public BattleTest {
protected:
    enum Soul : int { Bramble = 70001, Aurora, Finn, Mira, Twin, Oro, Dawn, Tala, Willow, Nyx };
    enum : int { Gold = 1000, Key = 1030, SoulStone = 2202, SpiritStone = 2203 };

    void SetUp() override {
        LogIn();
        OpenChapter(*Player, 11);
    }
    static WarSoulServices& Souls() { return WarSoulServices::Instance(); }
    static int Have(int id) { return PlayerDataServices::Instance().GetItemNum(id); }

    /// Sends a request that takes a completion, and waits for it.
    void Await(const std::function<void(ServerHelper::Action)>& send) {
        // The callback refers to this local, so the function must not return before the reply.
        bool isDone = false;
        send([&] { isDone = true; });
        Player->Until("the reply", [&] { return isDone; });
    }
    void Give(int id, int count) {
        Await([&](auto done) { ServerHelper::TestAddItem({ItemData(id, count, -1)}, done); });
        // Taps away the reward panels, which can follow one another.
        for (Player->Advance(0.3f); Player->Find("Panel_Receive"); Player->Advance(0.5f)) Player->TapAt({375, 1300});
    }
    void WakeAndPlace(int soul) {
        // A soul that the player already has is only worn.
        if (!Souls().GetWarSoul(soul)) {
            Give(soul, 1);
            Await([&](auto done) { ServerHelper::spiritGrade(soul, 0, done); });
        }
        Await([&](auto done) { ServerHelper::wearSpirit(soul, 0, 0, done); });
    }
};

} // namespace Morvell
