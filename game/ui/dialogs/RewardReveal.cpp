/*
 * Fills a list with rewards through an effect and remembers which cells may fly. Show stores the
 * awards, the effect calls Render for an index, and Fly later sends off the cells that Render
 * collected.
 */
#include "game/ui/dialogs/RewardReveal.h"

#include "game/app/items/ItemServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

RewardReveal::RewardReveal(Ref<UiList> list, float cellSize, std::function<void()> onShown)
    : Effect(
          list, [this](int index, const Ref<UiObject>& item) { Render(index, item); }, std::move(onShown)),
      _list(list), _cellSize(cellSize) {}

void RewardReveal::Render(int index, const Ref<UiObject>& item) {
    const ItemData& award = _awards[static_cast<std::size_t>(index)];
    auto& cell = UiKitHelper::GetUiListChild<Btn_ItemContainer>(item);
    cell.SetData(award);
    cell.SetSize(_cellSize);
    // Only cells of the standard container qualify; one made from another resource stays in the
    // list.
    if (item->ResourceUrl() == Btn_ItemContainer::URL && ItemServices::Instance().CanFlyItem(award.Id, award.Quality))
        _needFlyItem.push_back(&cell);
}

void RewardReveal::Show(std::vector<ItemData> awards) {
    // Stored first, because Render reads _awards by index.
    _awards = std::move(awards);
    Effect.SetData(static_cast<int>(_awards.size()));
}

void RewardReveal::Fly() {
    // Empties the member before the loop, so a second Fly sends nothing twice.
    for (const Ref<Btn_ItemContainer>& cell : std::exchange(_needFlyItem, {}))
        if (cell && cell->Btn)
            UIServices::Instance().OpenFlyItem(cell->ItemConfig, cell->Btn->LocalToRoot(cell->Btn->Size() * 0.5f),
                                               cell->Number);
}

void RewardReveal::Clear() {
    // The effect is stopped before _awards is emptied; a later Render would index an empty vector.
    if (Effect.IsRunning()) Effect.SetIsReturn();
    if (_list) _list->SetNumItems(0);
    _needFlyItem.clear();
    _awards.clear();
}

} // namespace Morvell
