#pragma once
// The town on the home tab: hills that the player drags, with the buildings of his home skin and their bubbles.

#include "engine/base/Routine.h"
#include "engine/ui/UiList.h"
#include "game/screens/home/Building.h"

#include <memory>
#include <vector>

namespace Morvell {

class HomeScene : public RefTarget {
public:
    /// The town stands on the list's first child.
    explicit HomeScene(const Ref<UiList>& sceneContainer);
    ~HomeScene() override { Close(); }
    Signal<Building&> onClickBuilding;
    std::vector<std::unique_ptr<Building>> Buildings; ///< the farthest first

    /// Builds the town of a home skin.
    void Oepn(int skinId);
    void Close();
    /// Shows and hides the bubbles.
    void Update();
    /// Scrolls to a part of the range, from 0 to 1.
    void SetPos(float percX, float percY);
    /// The first building of this FuncType, or none.
    Ref<Building> GetBuildingByFunction(int value) const;
    /// Scrolls that building to the middle.
    Routine SetBuildInView(int value);
    /// The first bubble of this name, or none.
    Ref<UiComponent> GetHitCom(const std::string& name) const { return m_HintRoot->GetCom(name, true); }

private:
    void AddDecoration(const std::string& name);
    void OnClickBtn_Building(Building& building);

    Ref<UiList> m_SceneContainer;
    Ref<UiComponent> m_SceneRoot, m_SceneDecorateRoot, m_BuildingRoot, m_HintRoot;
    std::vector<std::pair<Ref<UiObject>, Ref<SceneObject>>> Decorates; ///< holders, and what they show
    std::vector<std::unique_ptr<BuildHint>> Hints;
};

} // namespace Morvell
