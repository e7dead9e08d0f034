#pragma once
// A chapter of the map.

#include "game/battle/core/BattleBase.h"

namespace Morvell {

class CommonBattle : public BattleBase {
public:
    CommonBattle() : BattleBase(Morvell::BattleType::Main) {}

private:
    std::vector<std::unique_ptr<BattleFsmState>> GetAllStatus() override;
    void OnPreStartBattle() override;
};

} // namespace Morvell
