#pragma once
// What things cost in gems, by the lowest price that a shop asks. Where other money is taken, it is worth the most that
// it buys. Gear of a quality costs what the shop asks for any of it; pets have no price.

#include "game/config/ThingTexts.h"

#include <map>
#include <string>
#include <vector>

namespace Morvell {

class GemPrices {
public:
    GemPrices();

    /// 0 when nobody sells it.
    double Of(const ThingText& thing) const;
    double Of(const std::vector<std::string>& things) const; ///< of all, "thing:quality:count"
    double OfAward(int awardId) const;
    double OfAwards(const std::vector<int>& awardIds) const;

private:
    void AddGoods(int currency);
    template <class Shop> void AddTokenShop(char separator);
    void AddWishes();
    void Add(int awardId, double gems);

    std::map<int, double> _things;
    std::map<int, double> _gear; ///< by quality
};

} // namespace Morvell
