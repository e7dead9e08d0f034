#pragma once
// A feature of the game that opens when the player has come far enough: a row of FunctionConfig.

#include "engine/base/Routine.h"
#include "game/Engine.h"
#include "game/screens/functions/Condition.h"
#include "game/ui/UiEnum.h"

#include <functional>
#include <string>
#include <vector>

namespace Morvell {

struct FunctionConfig;

class Function : public RefTarget {
public:
    explicit Function(const FunctionConfig& config);

    const FunctionConfig& Config;
    std::vector<Condition> Conditions;
    std::vector<UiEnum> blockPanels; ///< the opening waits until these windows are closed

    /// Whether all its conditions hold.
    bool ChackOpen() const;
    /// Waits until the player is idle on the main screen, then locks touches and shows the opening. `onComplete` runs
    /// when that has closed, or when it could not be shown.
    Routine PlayFunctionOpen(std::function<void()> onComplete);
};

/// The windows that a table column names; a name that is none is logged and left out.
std::vector<UiEnum> ReadPanels(const std::vector<std::string>& names);
bool IsAnyOpen(const std::vector<UiEnum>& panels);

} // namespace Morvell
