#pragma once
// Darkens a cell in its own shape.

#include "engine/ui/UiComponent.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiParts.h"
#include "game/Engine.h"

#include <string>

namespace Morvell {

class Com_CommonItemMask : public RefTarget {
public:
    explicit Com_CommonItemMask(const Ref<UiComponent>& component);
    Ref<UiController> IsEquip;
    Ref<UiLoader> Loader_QualityBg, BG;
    void SetData(int equip, const std::string& bgUrl);
};

} // namespace Morvell
