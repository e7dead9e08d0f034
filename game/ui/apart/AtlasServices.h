#pragma once
// Pictures from bundles that are no UI packages, each looked up once.

#include "engine/draw/Picture.h"
#include "game/app/framework/Singleton.h"

#include <memory>
#include <string>
#include <unordered_map>

namespace Morvell {

class AtlasServices : public Singleton<AtlasServices> {
public:
    /// None when the bundle lacks it; logged when there is no such bundle. A picture that was found once is given for
    /// its name whatever the bundle.
    std::shared_ptr<const Picture> GetSprite(const std::string& textrueName, const std::string& bundleName);

private:
    std::unordered_map<std::string, std::shared_ptr<const Picture>> _sprites;
};

} // namespace Morvell
