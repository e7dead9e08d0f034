#pragma once
// A logged-in player, and short ways to what he owns and wears. All of it goes through the server.

#include "game/config/rows/EquipRows.h"
#include "game/equipment/EquipServices.h"
#include "game/net/requests/PlayerRequests.h"
#include "tests/battle/BattleFixture.h"

namespace Morvell {

class GearTest : public BattleTest {
protected:
    static constexpr int Gold = 1000, Gem = 1001, StaffPlan = 2000, Stone = 2010, FineStone = 2011, DivineStone = 2012;
    static constexpr int PlainStaff = 5001, PlainRing = 5002, ForestStaff = 5007, EmberStaff = 5013, DawnStaff = 5055;

    static EquipServices& Gear() { return EquipServices::Instance(); }
    static int Have(int item) { return Morvell::Player().GetItemNum(item); }

    /// Sends a request, which hands its answer to the argument of `send`.
    template <class Send> void Await(Send send) {
        const auto isAnswered = std::make_shared<bool>(false);
        send([isAnswered](const auto&...) { *isAnswered = true; });
        Player->Until("the answer", [&] { return *isAnswered; });
    }
    void Give(const std::vector<ItemData>& things) {
        Await([&](auto done) { ServerHelper::TestAddItem(things, done); });
    }
    EquipPtr GivePiece(int id, int quality) {
        Give({{id, 1, quality}});
        return Gear().AllEquips.back();
    }
    void Wear(const EquipPtr& piece) {
        Await([&](auto done) { Gear().Equip(piece, done); });
    }
};

} // namespace Morvell
