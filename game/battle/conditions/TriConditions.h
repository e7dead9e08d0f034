#pragma once
// What a buff tests when its moment has come. A test never throws: where an object is missing or of another kind than
// it needs, it fails.

#include "game/battle/BattleTypes.h"

#include <memory>

namespace Morvell::Conditions {

/// The base passes always.
class TriConditions {
public:
    virtual ~TriConditions() = default;

    /// In a firing the owner is the hero behind the buff's source, the target its carrier.
    virtual bool TriCondition(GobjBase* /*owner*/, GobjBase* /*target*/, int /*value*/) { return true; }
    /// How far a counting condition has come.
    virtual int GetCurValue() const { return 0; }
    /// At each round check.
    virtual void ResetCondition() {}
    /// When the buff ends.
    virtual void ClearConditionData() {}
};

/// A new condition of this kind.
std::unique_ptr<TriConditions> GetCondition(TriCondition type);

} // namespace Morvell::Conditions
