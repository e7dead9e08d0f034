#pragma once
// The price of what a window does to a piece.

#include "engine/ui/UiList.h"
#include "game/app/items/ItemData.h"

#include <vector>

namespace Morvell::Costs {

/// Fills a list of "ui://Public/Btn_EquipCost"; what the player lacks is red.
void Show(const Ref<UiList>& list, const std::vector<ItemData>& costs);
/// False, with a toast that names it, when he lacks something.
bool Check(const std::vector<ItemData>& costs, Color toastColor = {1, 1, 1, 1});

} // namespace Morvell::Costs
