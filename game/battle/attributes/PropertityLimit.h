#pragma once
// Spaces out luck: a crit, a super crit or a dodge is granted only when enough hits have passed since the last one.

#include "game/config/BattleEnums.h"

#include <map>

namespace Morvell {

class PropertityLimit {
public:
    using Counts = std::map<PropertityType, int>;
    Counts Limit; ///< hits since the last outcome of each kind

    PropertityLimit() { ResetData(); }
    void AddPower(PropertityType type);
    /// Whether the outcome is granted; then its count starts again.
    bool GetPower(PropertityType type);
    void PowerSucces(PropertityType type);
    void ResetData();
    void ChangeOtherData(Counts& other) const;
    void SetData(const Counts& data);
};

} // namespace Morvell
