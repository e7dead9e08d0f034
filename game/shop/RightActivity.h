#pragma once
// The paid offers at the right of the home screen, as far as a battle's result asks for them: the saving pot.

#include "game/app/framework/Singleton.h"

namespace Morvell {

struct SavingPotConfig;

class RightActivity : public Singleton<RightActivity> {
public:
    const SavingPotConfig* SavingPot = nullptr; ///< none: the player has no pot
    int SavingPotValue = 0;                     ///< its gems, with those of the last battle

    bool CanShow_SavingPot() const;
    bool IsMax_SavingPot() const;
};

} // namespace Morvell
