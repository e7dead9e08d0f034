#pragma once
// The town on the home tab: hills that the player drags, with the buildings of his home skin. A tap lets a building
// play and tells `onClickBuilding`.

#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "game/app/scene/SkeletonAnimator.h"

#include <memory>
#include <vector>

namespace Engine {
class SceneObject;
}

namespace Morvell {

struct BuildingConfig;

/// A building: a row of BuildingConfig.
class Building : public RefTarget {
public:
    explicit Building(const Ref<UiButton>& button);
    ~Building() override { Leave(); }
    Ref<UiButton> Build;
    const BuildingConfig* Config = nullptr;
    SkeletonAnimator Animation;
    Signal<Building&> onClick;

    void Init(const BuildingConfig& config);
    void Leave();

private:
    void AddClickArea();
    void OnClick();
    Ref<SceneObject> _model;
};

class HomeScene : public RefTarget {
public:
    /// The town stands on the list's first child.
    explicit HomeScene(const Ref<UiList>& sceneContainer);
    Signal<Building&> onClickBuilding;

    /// Builds the town of a home skin.
    void Oepn(int skinId);
    void Close();
    /// Scrolls to a part of the range, from 0 to 1.
    void SetPos(float percX, float percY);
    /// The first building of this FuncType, or none.
    Ref<Building> GetBuildingByFunction(int value) const;

private:
    void OnClickBtn_Building(Building& building);
    Ref<UiList> m_SceneContainer;
    Ref<UiComponent> m_SceneRoot, m_BuildingRoot;
    std::vector<std::unique_ptr<Building>> Buildings;
};

} // namespace Morvell
