#pragma once
// The tags and layers of scene objects.

#include "engine/scene/SceneObject.h"
#include "game/Engine.h"

namespace Morvell {

class TagAndLayerHelper {
public:
    static constexpr const char *AttackTag = "Attack", *DefenceTag = "Defence", *NormalTag = "Normal";
    static constexpr int RoleLayer = 8, BuildLayer = 9, BarrierLayer = 12, GridPlaneLayer = 13;

    /// The mask that holds only this layer, and the one without it.
    static constexpr int OpenLayer(int name) { return 1 << (name & 31); }
    static constexpr int CloseLayer(int /*name*/) { return 0; }

    /// The object's, and that of all below it that are switched on.
    static void SetGObjLayer(const Ref<SceneObject>& target, int layer) {
        target->SetLayer(layer);
        for (int i = 0; i < target->ChildCount(); ++i)
            if (target->Child(i)->IsActive()) SetGObjLayer(target->Child(i), layer);
    }
};

} // namespace Morvell
