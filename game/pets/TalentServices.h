#pragma once
// The talents, as far as a battle asks for them.

#include "game/app/framework/Singleton.h"

namespace Morvell {

/// Advanced talents that change how a battle begins: rows of TalentConfig.
enum class TalentFunc { SelectSkill = 1001, Turntable = 1002 };

class TalentServices : public Singleton<TalentServices> {
public:
    /// Whether the player has learned it. The round's states do what it gives.
    bool HasTalentFunc(TalentFunc talentFunc) const;
};

} // namespace Morvell
