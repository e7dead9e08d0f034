/*
 * Answers from a map keyed by the picture's name alone, and turns to the bundle only for names not
 * yet in it.
 */
#include "game/ui/apart/AtlasServices.h"

#include "engine/base/Log.h"
#include "game/resources/ResourcesService.h"

namespace Morvell {

std::shared_ptr<const Picture> AtlasServices::GetSprite(const std::string& textrueName, const std::string& bundleName) {
    if (const auto known = _sprites.find(textrueName); known != _sprites.end()) return known->second;
    const std::shared_ptr<Bundle> bundle = ResourcesService::Instance().FindBundle(bundleName);
    if (!bundle) {
        LogError("图集中没有{}精灵", textrueName);
        return nullptr;
    }
    std::shared_ptr<const Picture> sprite = Pictures::TryFindNear(*bundle, textrueName);
    // Misses are not kept, so the next request for that name searches again.
    if (sprite) _sprites.emplace(textrueName, sprite);
    return sprite;
}

} // namespace Morvell
