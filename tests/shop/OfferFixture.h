/*
 * Gives the tests of offers and payments a player whose gems they can wait for, whose award window
 * they can take, and who can pay without getting the goods.
 */
#pragma once
// A player who buys.

#include "game/app/root/AdvancedAccount.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/PlayerRequests.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

class OfferTest : public GameTest {
protected:
    static int Gems() { return static_cast<int>(Morvell::Player().GetItemNum(GoodsId::Gem)); }
    static bool IsOpen(UiEnum window) { return UIServices::Instance().IsWindowOpen(window); }
    void UntilGems(int count) {
        Player->Until(std::to_string(count) + " gems", [&] { return Gems() == count; });
    }
    void TakeAwards() {
        Player->UntilShown("Panel_Receive");
        Player->Advance(1);
        SettledPicture("awards");
        CloseReward();
    }
    /// Pays, and nobody asks for the goods.
    void LoseOrder(int shopId) {
        // With an empty callback no request for goods follows, so the paid order stays open for
        // the game to find later.
        SDKHelper::Pay(shopId, {});
        PressOk();
        Player->Until("the payment", [] { return !SDKHelper::IsInPur(); });
        Player->UntilGone("Panel_PopWindow");
    }
};

} // namespace Morvell
