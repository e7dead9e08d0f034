#pragma once
// Hears, as long as it lives, the events that raise one kind of offer.

#include "engine/base/Ref.h"
#include "game/battle/BattleTypes.h"
#include "game/config/Enums.h"
#include "game/ui/UiEnum.h"

#include <optional>
#include <vector>

namespace Morvell {

class PopGiftSignal : public RefTarget {
public:
    PopGiftSignal(PopGiftType popGiftType, int functionId);

    bool CanShow = false;     ///< an offer is ready to be shown
    bool WaitWebBack = false; ///< the server is being asked for one

    void SetSignal_Data();

private:
    void OnBattleOver(GameStatus status, BattleType battleType);
    void SetSignal();
    void GetPopGift();
    void GetPopGiftOver();

    PopGiftType _type;
    int _functionId;
    std::vector<BattleType> _battles; ///< whose end raises it, won or lost
    std::optional<UiEnum> _window;    ///< over which it is shown at once
};

} // namespace Morvell
