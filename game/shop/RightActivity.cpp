/*
 * Decides whether the saving pot is shown and whether it is full.
 */
#include "game/shop/RightActivity.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/config/rows/OfferRows.h"
#include "game/screens/functions/FunctionServices.h"

namespace Morvell {

bool RightActivity::CanShow_SavingPot() const {
    constexpr int savingPotFunction = 7;
    // SavingPot is tested first because later terms read through it; a NextID of 0 hides the pot.
    return SavingPot && FunctionServices::Instance().IsFunctionOpen(savingPotFunction) &&
           PlayerDataServices::Instance().PlayerLevel >= SavingPot->RoleLevelLock && SavingPot->NextID != 0;
}

bool RightActivity::IsMax_SavingPot() const { return SavingPot && SavingPotValue >= SavingPot->MaxValue; }

} // namespace Morvell
