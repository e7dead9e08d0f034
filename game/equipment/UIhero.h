#pragma once
// The hero as windows show him: he poses on a graph, and is pleased with what he puts on.
//
//     _uIhero.emplace(HeroEquipServices::Instance().GetUIHeroModel());
//     _uIhero->ShowOn(Graph_Hero);

#include "game/battle/hero/RoleAnimation.h"

namespace Engine {
class UiGraph;
}

namespace Morvell {

class HeroEquipData;

class UIhero {
public:
    explicit UIhero(const HeroEquipData& heroEquipData) { SetData(heroEquipData); }
    /// Another model; it stays its owner's.
    void SetData(const HeroEquipData& heroEquipData);
    /// With his feet at the graph's middle.
    void ShowOn(const Ref<UiGraph>& graph, float pixelsPerUnit = 180);
    /// Then he poses again.
    void PlayEquipChange();

    Ref<SceneObject> Model;

private:
    HeroAnimation _animation;
};

} // namespace Morvell
