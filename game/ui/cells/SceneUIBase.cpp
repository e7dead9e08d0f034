/*
 * Builds a panel on a new child of the given scene object and, if the panel has content, makes
 * that ignore touches.
 */
#include "game/ui/cells/SceneUIBase.h"

namespace Morvell {

SceneUIBase::SceneUIBase(const Ref<SceneObject>& parent, const std::string& componentName, UiPackageEnum package)
    : RoleRoot(parent), UIRoot(SceneObject::Create(componentName)) {
    UIRoot->SetParent(parent, false);
    Panel = UIRoot->Add<UiScenePanel>("ui://" + std::string(NameOf(package)) + "/" + componentName);
    Root = Panel->Content();
    if (Root) Root->SetTouchable(false);
}

} // namespace Morvell
