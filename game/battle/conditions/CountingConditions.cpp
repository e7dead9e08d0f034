/*
 * Conditions that carry a count or mark from one test to the next, so testing is itself a step:
 * asking twice can give two answers. Each object therefore belongs to one buff. A test compares a
 * running figure with the stored one and moves it; ResetCondition and ClearConditionData, where
 * overridden, set it back.
 */
#include "game/battle/conditions/CountingConditions.h"

#include "game/app/framework/Fsm.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/resume/RestoreGameService.h"

#include <utility>

namespace Morvell::Conditions {

bool ComboCount::TriCondition(GobjBase* owner, GobjBase*, int value) {
    const auto* hero = dynamic_cast<Hero*>(owner);
    const int needed = GetNeedComboCount(value);
    // With 5 needed, a combo of 12 passes once (12 / 5 = 2) and the next pass comes at 15. The
    // test for 0 guards the division: a small multiplier can truncate the need to 0.
    if (!hero || needed == 0 || hero->ComboCount / needed <= _curTriCount) return false;
    _curTriCount = hero->ComboCount / needed;
    return true;
}

int SubComboCount::GetNeedComboCount(int value) const {
    const Hero* hero = HeroServices::Instance().MyHero();
    return hero ? static_cast<int>(hero->ComboCountMul * static_cast<float>(value)) : value;
}

bool KillMonsterCount::TriCondition(GobjBase* owner, GobjBase*, int value) {
    const auto* hero = dynamic_cast<Hero*>(owner);
    if (!hero || hero->KillCount <= _allKillCount) return false;
    // The mark moves before the comparison, so with a value of 3 two kills and then two more fail
    // both times.
    return hero->KillCount - std::exchange(_allKillCount, hero->KillCount) >= value;
}

TriCount::TriCount() {
    const BattleBase* battle = BattleServices::Instance().CurrentBattle;
    _count = battle && battle->isRestore ? 0 : Due;
}

bool TriCount::TriCondition(GobjBase*, GobjBase*, int value) {
    _needValue = value;
    // After a pass with a value of 3, a reset lifts -1 to 0 and the third test passes; without it
    // the fourth does.
    if (++_count < value) return false;
    _count = JustPassed;
    return true;
}

void TriCount::ResetCondition() {
    if (_count == JustPassed) _count = 0;
}

bool RoundTriCount::TriCondition(GobjBase*, GobjBase*, int value) {
    if (_triCount >= value) return false;
    ++_triCount;
    return true;
}

bool CheckDieEnergy::TriCondition(GobjBase*, GobjBase*, int value) {
    const BattleServices& battle = BattleServices::Instance();
    const int round = battle.RollCount();
    if (!_battle) _isPaid = false, _lastRound = 0; // it was paid in an earlier one
    // In round 4 the first test pays, the second lands here and notes the round, and a third fails
    // until round 5.
    if (std::exchange(_isPaid, false)) {
        _lastRound = round;
        return true;
    }
    int& energy = RestoreGameService::Instance().HeroSaveData.Value().BuffOtherData.DieEnergy;
    if (energy < value || round == _lastRound) return false;
    energy -= value;
    _battle = battle.CurrentBattle->Fsm;
    return _isPaid = true;
}

} // namespace Morvell::Conditions
