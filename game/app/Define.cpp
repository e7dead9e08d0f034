/*
 * Creates the named scene roots on demand and sorts the device into a drawing tier.
 */
#include "game/app/Define.h"

#include "engine/scene/Device.h"

#include <map>
#include <string_view>

namespace Morvell {

Ref<SceneObject> Define::RootNamed(const char* name) {
    // The keys only point at the names' characters, so a name must live as long as the map, as
    // literals do.
    static std::map<std::string_view, Ref<SceneObject>> roots;
    Ref<SceneObject>& root = roots[name];
    if (!root) {
        root = SceneObject::Create(name);
        root->KeepAcrossScenes();
    }
    return root;
}

int Define::performance() {
    static const int tier = [] {
        const int megahertz = Device::ProcessorMegahertz(), megabytes = Device::MemoryMegabytes();
        // 2600 MHz with exactly 4000 MB gives 2, since tier 3 needs more than 4000.
        if (megahertz > 2500 && megabytes > 4000) return 3;
        return megahertz > 2200 && megabytes >= 4000 ? 2 : 1;
    }();
    return tier;
}

} // namespace Morvell
