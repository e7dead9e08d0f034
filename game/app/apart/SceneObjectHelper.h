#pragma once
// Reaches the assets that a scene object carries, and its children.

#include "engine/bundles/Bundle.h"
#include "engine/scene/SceneObject.h"
#include "game/Engine.h"

namespace Morvell {

/// Gives a scene object the contents of a bundle by name: the main object of every loaded bundle has one.
class ReferenceCollector : public SceneComponent {
public:
    explicit ReferenceCollector(std::shared_ptr<const Bundle> bundle) : _bundle(std::move(bundle)) {}
    /// None when there is no such key. The first entry of a key counts.
    template <class T> std::shared_ptr<T> Get(std::string_view key) const {
        return _bundle->Load<T>(key);
    }
    const std::vector<BundleEntry>& GetAll() const { return _bundle->Entries(); }

private:
    std::shared_ptr<const Bundle> _bundle;
};

class SceneObjectHelper {
public:
    /// Throws when the object carries no assets; none when it has no such key.
    template <class T> static std::shared_ptr<T> Get(const Ref<SceneObject>& object, std::string_view key) {
        return CollectorOf(object, key).template Get<T>(key);
    }
    /// Switches the object and all below it.
    static void SetChildrenActive(const Ref<SceneObject>& object, bool isActive);
    static void DestoryAllChild(const Ref<SceneObject>& object);

private:
    static const ReferenceCollector& CollectorOf(const Ref<SceneObject>& object, std::string_view key);
};

} // namespace Morvell
