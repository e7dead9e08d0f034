/*
 * Declares the registration functions of the features and runs them in turn on one Requests
 * object. They share one signature, which lets AddAllRequests hold them in a plain list. A
 * function can add handlers under the names the game sends, and also hooks that run at login, on a
 * visit, after a fight or for a snapshot. A feature takes effect only when it is both declared and
 * listed: the declaration alone compiles, but nothing would register its requests.
 */
#pragma once
// Every feature's requests. A new feature adds a line here and one in AddAllRequests.

#include "server/core/Requests.h"

namespace Morvell::Server {

// Besides its requests this adds a login hook that fills in the name, the picture and whether gift
// codes are offered.
void AddAccountRequests(Requests& requests);
void AddTextRequests(Requests& requests);
void AddLoginRequests(Requests& requests);
void AddFightRequests(Requests& requests);
void AddSideFightRequests(Requests& requests);
void AddDailyChallengeRequests(Requests& requests);
void AddTowerRequests(Requests& requests);
void AddProgressRequests(Requests& requests);
void AddShareRequests(Requests& requests);
void AddEnergyRequests(Requests& requests);
void AddEarningRequests(Requests& requests);
void AddSignInRequests(Requests& requests);
void AddHolidaySignInRequests(Requests& requests);
void AddSlotMachineRequests(Requests& requests);
void AddWishingWellRequests(Requests& requests);
void AddTaskRequests(Requests& requests);
// Also adds a snapshot hook, and showing the carnival there is what counts the player's days.
void AddCarnivalRequests(Requests& requests);
void AddJigsawRequests(Requests& requests);
void AddMailRequests(Requests& requests);
void AddPaymentRequests(Requests& requests);
void AddGiftRequests(Requests& requests);
void AddPopGiftRequests(Requests& requests);
void AddPetOfferRequests(Requests& requests);
void AddRechargeRequests(Requests& requests);
void AddMonthCardRequests(Requests& requests);
void AddSlotRequests(Requests& requests);
void AddFundRequests(Requests& requests);
void AddPayPlanRequests(Requests& requests);
void AddChosenGiftRequests(Requests& requests);
void AddSavingPotRequests(Requests& requests);
// Also adds hooks on each visit, fight end and snapshot, so the pass moves on without a request of
// its own.
void AddBattlePassRequests(Requests& requests);
void AddShopRequests(Requests& requests);
void AddTrialShopRequests(Requests& requests);
void AddEquipmentRequests(Requests& requests);
void AddSkinRequests(Requests& requests);
void AddRecyclingRequests(Requests& requests);
void AddPetRequests(Requests& requests);
void AddWarSoulRequests(Requests& requests);
void AddRankingRequests(Requests& requests);
void AddPlayerLevelRequests(Requests& requests);
void AddFriendRequests(Requests& requests);
void AddFarmRequests(Requests& requests);
void AddRankedSeasonRequests(Requests& requests);
void AddElementArenaRequests(Requests& requests);
void AddTurretRequests(Requests& requests);
void AddNoticeRequests(Requests& requests);
// Listed below like the others; this header does not look at the settings before calling it.
void AddTestRequests(Requests& requests);

// Inline because several source files include this header; otherwise each would bring its own
// definition and linking would fail.
inline void AddAllRequests(Requests& requests) {
    // The type is deduced as a list of function pointers, so an entry with another signature does
    // not compile. The order here is the order of registration: the account's login hook, for
    // example, is added before those of features further down.
    const auto features = {
        AddAccountRequests,
        AddTextRequests,
        AddLoginRequests,
        AddFightRequests,
        AddSideFightRequests,
        AddDailyChallengeRequests,
        AddTowerRequests,
        AddProgressRequests,
        AddShareRequests,
        AddEnergyRequests,
        AddEarningRequests,
        AddSignInRequests,
        AddHolidaySignInRequests,
        AddSlotMachineRequests,
        AddWishingWellRequests,
        AddTaskRequests,
        AddCarnivalRequests,
        AddJigsawRequests,
        AddMailRequests,
        AddPaymentRequests,
        AddGiftRequests,
        AddPopGiftRequests,
        AddPetOfferRequests,
        AddRechargeRequests,
        AddMonthCardRequests,
        AddSlotRequests,
        AddFundRequests,
        AddPayPlanRequests,
        AddChosenGiftRequests,
        AddSavingPotRequests,
        AddBattlePassRequests,
        AddShopRequests,
        AddTrialShopRequests,
        AddEquipmentRequests,
        AddSkinRequests,
        AddRecyclingRequests,
        AddPetRequests,
        AddWarSoulRequests,
        AddRankingRequests,
        AddPlayerLevelRequests,
        AddFriendRequests,
        AddFarmRequests,
        AddRankedSeasonRequests,
        AddElementArenaRequests,
        AddTurretRequests,
        AddNoticeRequests,
        AddTestRequests,
    };
    // An exception from one function leaves the rest unregistered.
    for (const auto add : features) add(requests);
}

} // namespace Morvell::Server
