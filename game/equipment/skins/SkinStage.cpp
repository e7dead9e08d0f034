/*
 * Shows one skin's hero model on a window's graph, building its equipment data and its UIhero anew
 * for each Show.
 */
#include "game/equipment/skins/SkinStage.h"

#include "engine/ui/UiParts.h"
#include "game/battle/hero/HeroEquipServices.h"
#include "game/config/rows/TalentRows.h"

namespace Morvell {

SkinStage::SkinStage() = default;
SkinStage::~SkinStage() = default;

void SkinStage::Show(const SkinConfig& skin, const Ref<UiGraph>& graph) {
    constexpr float pixelsPerUnit = 195;
    graph->ClearSceneObject();
    Clear();
    _heroEquipData = std::make_unique<HeroEquipData>(skin.HeroId);
    HeroEquipServices::SetMyHeroModel(*_heroEquipData, skin.HeroId);
    _uIhero.emplace(*_heroEquipData);
    _uIhero->ShowOn(graph, pixelsPerUnit);
    _uIhero->PlayEquipChange();
}

// The UIhero was built from _heroEquipData, so it has to go first.
void SkinStage::Clear() {
    _uIhero.reset();
    _heroEquipData.reset();
}

} // namespace Morvell
