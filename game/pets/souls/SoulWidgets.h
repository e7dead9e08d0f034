#pragma once
// What several windows of the war souls share.

#include "engine/ui/UiParts.h"
#include "game/ui/TouchLock.h"
#include "game/ui/cells/Btn_Equip.h"

namespace Morvell {

/// A list's item with the cell "Btn_Item", whose clicks are the list's.
struct ListedSoul : RefTarget {
    explicit ListedSoul(const Ref<UiComponent>& item);
    Ref<UiComponent> View;
    Btn_Equip Cell;
};

/// Of the line-up that is being changed: the id in a place, and the place drawn on a "Com_SoulPlace".
int SoulInPlace(int index);
void ShowSoulPlace(int index, const Ref<UiObject>& item);

/// A price: white when it can be paid, red when not.
void ShowSoulCost(const Ref<UiText>& text, int amount, bool isPayable);
/// The keys for so many draws, on a button with "Text_Num".
void ShowDrawCost(const Ref<UiComponent>& button, int count);
/// The fragments towards the soul's next level, on a bar with the controller "isMax".
void ShowFragments(const Ref<UiComponent>& bar, const WarSpiritConfig& soul, int level);

} // namespace Morvell
