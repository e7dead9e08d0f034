#pragma once

#include "game/config/ConfigService.h"
#include "game/config/rows/ShopRows.h"

namespace Morvell {

struct ShopIdCategory {
    /// The product that a store's payment names, by CNID or GPID, or none.
    static const ShopId* GetConfigByPayId(std::string_view payId) {
        for (const ShopId* product : ConfigService::GetAll<ShopId>())
            if (std::to_string(product->CNID) == payId || product->GPID == payId) return product;
        return nullptr;
    }
};

} // namespace Morvell
