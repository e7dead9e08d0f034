#pragma once
// The rewards of a window that hands them over: they pop in one after another, and in the end those that the top bar
// counts fly there.

#include "game/app/items/ItemData.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/UiListItemEffects.h"

#include <functional>
#include <vector>

namespace Morvell {

class RewardReveal : public RefTarget {
public:
    /// `onShown` runs when the last one is there.
    RewardReveal(Ref<UiList> list, float cellSize, std::function<void()> onShown);

    UiListDoScale Effect;
    void Show(std::vector<ItemData> awards);
    void Fly();
    /// The window closes: nothing of the reveal goes on.
    void Clear();

private:
    void Render(int index, const Ref<UiObject>& item);
    std::vector<ItemData> _awards;
    Ref<UiList> _list;
    float _cellSize;
    std::vector<Ref<Btn_ItemContainer>> _needFlyItem;
};

} // namespace Morvell
