#pragma once
// The war souls, as far as a battle asks for them. Nobody owns one yet: every line-up is empty.

#include "game/app/framework/Singleton.h"
#include "game/config/Enums.h"
#include "game/pets/WarSoul.h"

#include <vector>

namespace Morvell {

/// Each kind of battle has a line-up; None: no war souls take part.
enum class WarSoulGroupType { None = -1, Normal, Rank, Element };

class WarSoulServices : public Singleton<WarSoulServices> {
public:
    /// What the server knows of the player's souls and of his shrine.
    WarSpiritInfo WarSoulInfo;
    /// At the login and when the day changes.
    void InitData(const WarSpiritInfo& info);

    WarSoulGroupType CurUseGroupType = WarSoulGroupType::Normal;
    std::vector<WarSoul> InBattleWarSoulData;

    /// The bundle groups of those in use.
    std::vector<int> GetWarsoulAssets() const { return {}; }
    /// Takes the line-up of this kind of battle into it.
    void InitWarSoulData(BattleType /*battleType*/) { InBattleWarSoulData.clear(); }
    /// Whether its skill is still unused in this battle.
    bool CanUseWarSoulSkill(const WarSoul& warSoul) const;
    void ShowWarSoulSkillPanle(int index);
    /// The volley for which a skill was used is over.
    void ClearCurUseWarSoulData();
};

} // namespace Morvell
