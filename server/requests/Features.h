#pragma once
// What requests of one feature ask of another, above all the login's snapshot: each is in its feature's file.

#include "game/config/rows/TaskRows.h"
#include "game/net/records/OfferRecords.h"
#include "server/core/Visit.h"

namespace Morvell::Server {

/// Energy.cpp: how often energy can still be bought today, with gems or through an ad.
int EnergyPurchasesLeft(const Player& me, bool isAd);
/// Progress.cpp
int SharesLeft(const Player& me, const ShareConfig& share);
/// SignIn.cpp
SignInMeg SignIn(const Visit& visit);
SpringSignInData Festival(const Visit& visit);
/// Mail.cpp: takes mails to everybody into the player's box and throws expired ones away.
void TakeMails(Visit& visit);
/// Payment.cpp
ServerHelper::getWarInfo_RecvData BattlePass(const Visit& visit);
std::vector<MonthCardMeg> MonthCards(const Player& me);
/// Uses up a paid order for the goods that belong to a row of ShopId; refuses any other order.
void Deliver(Visit& visit, const std::string& order, int shopId);

} // namespace Morvell::Server
