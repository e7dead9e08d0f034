/*
 * Looks up an object's asset component and walks its children to switch or destroy them.
 */
#include "game/app/apart/SceneObjectHelper.h"

#include "engine/base/Error.h"

#include <fmt/format.h>

namespace Morvell {

// The reference points into the component, so use it only while the object keeps that component.
const ReferenceCollector& SceneObjectHelper::CollectorOf(const Ref<SceneObject>& object, std::string_view key) {
    const Ref<ReferenceCollector> collector = object->Get<ReferenceCollector>();
    if (!collector) throw Error(fmt::format("获取{}的ReferenceCollector key失败, key: {}", object->Name(), key));
    return *collector;
}

void SceneObjectHelper::SetChildrenActive(const Ref<SceneObject>& object, bool isActive) {
    for (int i = 0; i < object->ChildCount(); ++i) SetChildrenActive(object->Child(i), isActive);
    object->SetActive(isActive);
}

void SceneObjectHelper::DestoryAllChild(const Ref<SceneObject>& object) {
    while (object->ChildCount() > 0) {
        const Ref<SceneObject> child = object->Child(0);
        // Detaching first is what lowers ChildCount, so the loop ends and Child(0) is the next
        // one.
        child->SetParent(nullptr);
        child->Destroy();
    }
}

} // namespace Morvell
