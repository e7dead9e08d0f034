#pragma once
// Recycling, as far as others ask for it.

#include "game/app/framework/Singleton.h"
#include "game/net/records/RecyclingRecords.h"

namespace Morvell {

class RecycleServer : public Singleton<RecycleServer> {
public:
    std::vector<RecycleShopInfo> ShopInfos; ///< what red gems can buy
};

} // namespace Morvell
