#pragma once
// The panel at the top of the battle screen: the level or round, or, in the modes that ask for it, the damage done to
// the boss. It is made for one opening of the screen, and its handlers end with it.

#include "game/ui/WindowShortcuts.h"

#include <memory>

namespace Engine {
class UiComponent;
}

namespace Morvell {

class Com_BattleTipMegBase : public RefTarget {
public:
    /// For a page of the screen's controller "TipMegType".
    static std::unique_ptr<Com_BattleTipMegBase> Create(int page, const Ref<UiComponent>& com);

    /// Shows what it begins with.
    virtual void SetData(BattleTipDataType showType) = 0;
    /// Each fixed step.
    virtual void DoUpdate() {}
};

} // namespace Morvell
