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
    void OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) override;
    void EndFight_WebBack(const std::vector<ItemData>& award) override;

    /// Once a day at most: shows the rewards for paying to whoever can still get some.
    static void NewPlayerGiftCheck();
    int _highestChapter = 0; ///< that was open before the battle's end
};

} // namespace Morvell
