#pragma once
// The jigsaw, as far as the town asks. NotBuilt: the answers are those for a player without it.

#include "game/app/framework/Singleton.h"

#include <string>

namespace Morvell {

class FragmentCollectServices : public Singleton<FragmentCollectServices> {
public:
    bool IsOpen() const { return false; }
    std::string GetCloseTime() const { return ""; }
    /// Opens its window, or says that it is closed.
    void TryOpenWarSoulPanel() {}
};

} // namespace Morvell
