#pragma once
// What a screen or a battle has to load: the bundle groups that it names, and those of the pets and war souls that it
// shows. Ids may repeat.

#include <vector>

namespace Morvell {

class LoadIds {
public:
    using Ids = std::vector<int>;

    /// With the pets and war souls in use.
    static Ids GetPetLoadAndOther(const Ids& load);
    /// With the pets of the element arena's line-up.
    static Ids GetPetLoadAndOther_Element(const Ids& load);
    /// With the pets that the offers hold; the last two also with those in use.
    static Ids GetPetLoadAndOther_LimitSale(const Ids& load);
    static Ids GetPetLoadAndOther_LimitExchange(const Ids& load);
    static Ids GetPetLoadAndOther_RecycleShop(const Ids& load);
};

} // namespace Morvell
