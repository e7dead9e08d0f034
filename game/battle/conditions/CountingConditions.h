#pragma once
// The conditions that remember something between their tests.

#include "engine/base/Ref.h"
#include "game/battle/conditions/TriConditions.h"

namespace Morvell::Conditions {

/// The hero's combo has reached a new multiple of the value in this round.
class ComboCount : public TriConditions {
public:
    bool TriCondition(GobjBase* owner, GobjBase* target, int value) override;
    void ResetCondition() override { _curTriCount = 0; }
    void ClearConditionData() override { _curTriCount = 0; }

private:
    virtual int GetNeedComboCount(int value) const { return value; }
    int _curTriCount = 0;
};

/// The same, but the hero's skills can lower the value.
class SubComboCount : public ComboCount {
    int GetNeedComboCount(int value) const override;
};

/// The hero has killed at least so many since the last test. Fewer are used up all the same.
class KillMonsterCount : public TriConditions {
public:
    bool TriCondition(GobjBase* owner, GobjBase* target, int value) override;
    void ClearConditionData() override { _allKillCount = 0; }

private:
    int _allKillCount = 0;
};

/// Every so many tests; one more when no round check comes after a pass. The very first passes, unless the battle was
/// resumed.
class TriCount : public TriConditions {
public:
    TriCount();
    bool TriCondition(GobjBase* owner, GobjBase* target, int value) override;
    int GetCurValue() const override { return _count == JustPassed ? _needValue : _count; }
    void ResetCondition() override;
    void ClearConditionData() override { _count = Due; }

protected:
    static constexpr int JustPassed = -1, Due = 100;
    int _count = 0;

private:
    int _needValue = 0;
};

/// The same, counting from 0.
class TriCountZero : public TriCount {
public:
    TriCountZero() { _count = 0; }
    void ClearConditionData() override { _count = 0; }
};

/// The first so many tests of a round.
class RoundTriCount : public TriConditions {
public:
    bool TriCondition(GobjBase* owner, GobjBase* target, int value) override;
    void ResetCondition() override { _triCount = 0; }
    void ClearConditionData() override { _triCount = 0; }

private:
    int _triCount = 0;
};

/// Spends so much death energy, once a round, and then passes twice: for a pet's trial test and for its firing. A buff
/// that ends and comes again in the same round does not spend anew.
class CheckDieEnergy : public TriConditions {
public:
    bool TriCondition(GobjBase* owner, GobjBase* target, int value) override;

private:
    Ref<RefTarget> _battle; ///< where it was paid: its states, which end with it
    bool _isPaid = false;
    int _lastRound = 0;
};

} // namespace Morvell::Conditions
