#pragma once
// UI that belongs to an object of the scene and is sorted with it: health bars, labels of pets.

#include "engine/ui/UiScenePanel.h"
#include "game/Engine.h"
#include "game/ui/UiPackageEnum.h"

#include <string>

namespace Morvell {

class SceneUIBase : public RefTarget {
public:
    /// Shows a component of a package that is loaded. It stands on a new object, named like it, under `parent`.
    SceneUIBase(const Ref<SceneObject>& parent, const std::string& componentName, UiPackageEnum package);
    Ref<SceneObject> RoleRoot, UIRoot;
    Ref<UiComponent> Root;
    Ref<UiScenePanel> Panel;

    void SetSortingLayer(const std::string& layerName) { SetSortingLayer(SortingLayers::Id(layerName)); }
    void SetSortingLayer(int sortingLayerID) { Panel->SortingLayer = sortingLayerID; }
};

} // namespace Morvell
