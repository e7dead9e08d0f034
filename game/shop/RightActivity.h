#pragma once
// The paid offers at the right of the home screen, as far as the town and a battle's result ask for them.

#include "game/app/framework/Singleton.h"

namespace Morvell {

struct SavingPotConfig;

class RightActivity : public Singleton<RightActivity> {
public:
    const SavingPotConfig* SavingPot = nullptr; ///< none: the player has no pot
    int SavingPotValue = 0;                     ///< its gems, with those of the last battle

    bool CanShow_SavingPot() const;
    bool IsMax_SavingPot() const;

    // NotBuilt: nothing is on offer.
    bool SavingPot_HaveDouble() const { return false; }
    bool CanShow_PayPlan() const { return false; }
    bool CanShow_GradeChapterAward() const { return false; }
    bool CanShow_GradeLevelAward() const { return false; }
    bool CanShow_OptionalGift() const { return false; }
    bool CanShow_OperationGift() const { return false; }
};

} // namespace Morvell
