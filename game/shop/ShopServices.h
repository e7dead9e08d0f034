#pragma once
// Shops and what can still be bought in them.

#include "game/app/framework/Singleton.h"

namespace Morvell {

class ShopServices : public Singleton<ShopServices> {
public:
    /// How often energy can still be bought today: with gems, or for an ad.
    int HaveBuyEnergyCount(bool isAd) const { return buyEnergyMegs[isAd]; }
    void SyncWeb_BuyEnergy(bool isAd, int count) { buyEnergyMegs[isAd] = count; }

private:
    int buyEnergyMegs[2] = {}; ///< left today: with gems, for an ad
};

} // namespace Morvell
