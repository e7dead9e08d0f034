#pragma once
// The numbers and words that float over units.

#include "game/app/framework/Singleton.h"

namespace Morvell {

class DgeUiService : public Singleton<DgeUiService> {
public:
    /// Ends all texts and frees them.
    void Clear();
};

} // namespace Morvell
