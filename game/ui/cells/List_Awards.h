#pragma once
// A row of cells: rewards, costs, what a chest may hold.
//
//     _awards = std::make_unique<List_Awards>(ContentPane());   // its child "List_Awards"
//     _awards->SetData(items);

#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/UiListItemEffects.h"

#include <array>
#include <functional>
#include <memory>
#include <vector>

namespace Morvell {

class List_Awards : public RefTarget {
public:
    using Action = std::function<void()>;
    /// `size`: of the cells, and of their counts' font; 0: as the layout has them. With `onShown` the cells pop in one
    /// after another, and it runs when the last one is there.
    explicit List_Awards(const Ref<UiComponent>& component, Vec2 size = Vec2(0), Action onShown = {});
    explicit List_Awards(const Ref<UiList>& list, Vec2 size = Vec2(0), Action onShown = {});

    Ref<UiList> List;
    bool NoClick = false; ///< the cells open nothing
    /// Runs for each cell after it was filled.
    std::function<void(Btn_ItemContainer&)> RenderAward;

    /// `resize` makes the list as wide as its cells.
    void SetData(std::vector<ItemData> awards, bool resize = false);
    void SetData(std::vector<const ItemConfig*> rows, bool resize = false);
    void SetData(std::vector<std::shared_ptr<Equip>> equips, bool resize = false);
    void SetData(std::vector<std::shared_ptr<PetData>> pets, bool resize = false);
    void Clear();

private:
    using Fill = std::function<void(Btn_ItemContainer& cell, std::size_t index)>;
    void Show(std::size_t count, Fill fill, bool resize);
    void RenderList_Awards(int index, const Ref<UiObject>& item);

    Vec2 _size;
    std::unique_ptr<UiListDoScale> _doScale;
    Fill _fill;
};

/// Up to four cells that stand as their number wants it.
class Com_ItemGroup : public RefTarget {
public:
    explicit Com_ItemGroup(const Ref<UiComponent>& component);
    Ref<UiComponent> Com;
    Ref<UiController> layoutType;
    std::array<std::shared_ptr<Btn_ItemContainer>, 4> AwardItems;
    void SetData(const std::vector<ItemData>& awards);

private:
    void OnTouchBegin(UiTouch& touch) { touch.StopPropagation(); }
};

/// The materials that upgrade a part, "ui://Main/UIEquipPartGradeMat".
class UIEquipPartGradeMat : public UiComponent {
public:
    void OnConstructed() override;
    void SetItemRenderer(const std::vector<ItemData>& items);

private:
    Ref<UiText> Text_Title;
    std::unique_ptr<List_Awards> _awards;
};

} // namespace Morvell
