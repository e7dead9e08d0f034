/*
 * Poses a hero's model for display on a UI graph. SetData must bind the animation to the Puppet
 * inside the new model before a pose is played on it.
 */
#include "game/equipment/UIhero.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiParts.h"
#include "game/battle/hero/HeroEquipServices.h"

namespace Morvell {

void UIhero::SetData(const HeroEquipData& heroEquipData) {
    Model = heroEquipData.Model;
    _animation.Init<HeroAnimationEvent>(Model->GetInChildren<Puppet>());
    _animation.ForcePlay(_animation.EquipShow);
}

void UIhero::ShowOn(const Ref<UiGraph>& graph, float pixelsPerUnit) { graph->SetSceneObject(Model, pixelsPerUnit); }

void UIhero::PlayEquipChange() { _animation.ForcePlay(_animation.EquipChange); }

} // namespace Morvell
