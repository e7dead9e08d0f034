#pragma once
// Skins, as far as others ask for them.

#include "game/app/framework/Singleton.h"

namespace Morvell {

class SkinServices : public Singleton<SkinServices> {
public:
    bool IsSkinOpen() const { return false; } // NotBuilt
};

} // namespace Morvell
