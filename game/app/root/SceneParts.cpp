/*
 * Fills the engine's registries with the sorting layers, object layers and component kinds of the
 * game; this has to happen before a template that names one of them is built.
 */
#include "game/app/root/SceneParts.h"

#include "engine/draw/SceneRenderer.h"
#include "engine/draw/SceneTemplate.h"
#include "game/app/scene/Layers.h"
#include "game/app/scene/SmallComponents.h"
#include "game/battle/board/Collider2D.h"
#include "game/creation/turret/Solids.h"

namespace Morvell {

void DefineSceneParts() {
    SortingLayers::Define(Constant::SortLayer::Names());
    SceneTemplate::DefineObjectLayers(Constant::Layer::Names());
    Collider2D::RegisterKind();
    RegisterSolidKinds();
    SceneTemplate::RegisterKind("Rotate", Rotate::Make);
}

} // namespace Morvell
