#pragma once
// What the workshop's windows share.

#include "engine/ui/UiComponent.h"
#include "game/Engine.h"

#include <functional>
#include <string>

namespace Morvell {

struct LevelInfo;

/// Writes "Text_Likes" and "Text_PassRatio" of a row or a card; `isExact`: the ratio keeps its fraction.
void ShowLevelFigures(const Ref<UiComponent>& com, const LevelInfo& level, bool isExact = false);
/// Asks the server for the level whose number was typed; says so when there is none.
void FindLevelByNumber(const std::string& typed, std::function<void(const LevelInfo&)> onFound);
/// The name with its banned words covered.
std::string MaskedLevelName(const std::string& name);

} // namespace Morvell
