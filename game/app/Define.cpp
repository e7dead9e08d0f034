#include "game/app/Define.h"

#include "engine/scene/Device.h"

#include <map>

namespace Morvell {

Ref<SceneObject> Define::RootNamed(const char* name) {
    static std::map<const char*, Ref<SceneObject>> roots;
    Ref<SceneObject>& root = roots[name];
    if (!root) {
        root = SceneObject::Create(name);
        root->KeepAcrossScenes();
    }
    return root;
}

int Define::performance() {
    static const int tier = Device::MemoryMegabytes() < 3000 ? 2 : 3;
    return tier;
}

} // namespace Morvell
