#pragma once
// The conditions of a battle as a row of icons, each of which tells what it does when it is touched.

#include "engine/ui/UiList.h"
#include "game/Engine.h"

#include <vector>

namespace Morvell {

/// `list` holds "Com_Buff"; the ids are rows of BuffShowUiConfig.
void ShowBuffIcons(const Ref<UiList>& list, const std::vector<int>& ids);

} // namespace Morvell
