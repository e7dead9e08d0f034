#pragma once
// What the publisher does when a player pays.

#include "tests/server/Client.h"

namespace Morvell::Server {

/// The code of a new order for a row of ShopId.
inline std::string UnpaidOrder(Client& game, int shopId) {
    return game.AskWith("readyToPay", {{"payId", std::to_string(shopId)}}).Data.at("code");
}

inline std::string PaidOrder(Client& game, int shopId) {
    const std::string order = UnpaidOrder(game, shopId);
    game.Http().Post("/accounts/orderPaid",
                     httplib::Params{{"order", order}, {"sign", LoginServer::Sign(order, Secret)}});
    return order;
}

} // namespace Morvell::Server
