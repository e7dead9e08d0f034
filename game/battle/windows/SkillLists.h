#pragma once
// The lists that the pause and the choice of a skill share. Whoever has filled one need not keep it: what a tap needs
// lies with the items.

#include "engine/ui/UiComponent.h"
#include "game/Engine.h"

#include <string>
#include <vector>

namespace Morvell {

struct BuffShowUiConfig;

/// Icons of skills under a title; a tap on one tells what it does.
class Com_PauseShowSkill {
public:
    explicit Com_PauseShowSkill(const Ref<UiComponent>& com) : Com(com) {}
    /// Those taken in this battle. `itemSize` 0: as large as the layout has them.
    void ShowTaken(int titleId, float itemSize = 0) const;
    /// Those that the player has brought into the tower.
    void ShowTowerSkills() const;

private:
    template <class Row> void Show(int titleId, const std::vector<const Row*>& rows, float itemSize) const;
    Ref<UiComponent> Com;
};

/// The conditions under which a battle is fought.
class Com_BattleBuffs {
public:
    explicit Com_BattleBuffs(const Ref<UiComponent>& com) : Com(com) {}
    Ref<UiComponent> Com;
    void SetData(const std::string& title, const std::vector<const BuffShowUiConfig*>& buffs) const;
    /// Those of the running battle; false when it has none.
    bool ShowCurrent() const;
};

} // namespace Morvell
