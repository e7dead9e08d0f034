/*
 * Shows rows of item cells from several kinds of data. Each SetData of List_Awards packs its
 * vector into a _fill closure, and Show stores it and sets the number of items. The list then
 * calls RenderList_Awards for an item, which gets the cell and lets _fill write into it.
 * Com_ItemGroup does without a list and fills up to four fixed cells, while UIEquipPartGradeMat
 * puts a title above a List_Awards of its own.
 */
#include "game/ui/cells/List_Awards.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ItemRows.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

List_Awards::List_Awards(const Ref<UiComponent>& component, Vec2 size, Action onShown)
    : List_Awards(component->GetList("List_Awards"), size, std::move(onShown)) {}

List_Awards::List_Awards(const Ref<UiList>& list, Vec2 size, Action onShown) : List(list), _size(size) {
    // Without a list the object stays usable: Show and Clear then do nothing.
    if (!List) return;
    // The renderer holds this, so the object must stay at its address for as long as the list
    // draws.
    auto render = [this](int index, const Ref<UiObject>& item) { RenderList_Awards(index, item); };
    if (onShown)
        _doScale = std::make_unique<UiListDoScale>(List, std::move(render), std::move(onShown));
    else
        List->SetItemRenderer(std::move(render));
}

void List_Awards::SetData(std::vector<ItemData> awards, bool resize) {
    // Read before the call, because the closure moves the vector away and the order in which
    // arguments are evaluated is not fixed.
    const std::size_t count = awards.size();
    Show(
        count, [awards = std::move(awards)](auto& cell, std::size_t i) { cell.SetData(awards[i]); }, resize);
}
void List_Awards::SetData(std::vector<const ItemConfig*> rows, bool resize) {
    const std::size_t count = rows.size();
    Show(
        count, [rows = std::move(rows)](auto& cell, std::size_t i) { cell.SetData(*rows[i]); }, resize);
}
void List_Awards::SetData(std::vector<std::shared_ptr<Equip>> equips, bool resize) {
    const std::size_t count = equips.size();
    Show(
        count, [equips = std::move(equips)](auto& cell, std::size_t i) { cell.SetData(equips[i]); }, resize);
}
void List_Awards::SetData(std::vector<std::shared_ptr<PetData>> pets, bool resize) {
    const std::size_t count = pets.size();
    Show(
        count, [pets = std::move(pets)](auto& cell, std::size_t i) { cell.SetData(pets[i]); }, resize);
}

void List_Awards::Clear() {
    if (List) List->SetNumItems(0);
}

void List_Awards::Show(std::size_t count, Fill fill, bool resize) {
    if (!List) return;
    // Must be in place before the count is set, since that may already render cells. It is kept
    // afterwards because it owns the data for later renderings.
    _fill = std::move(fill);
    if (_doScale)
        _doScale->SetData(static_cast<int>(count));
    else
        List->SetNumItems(static_cast<int>(count));
    if (resize) UiKitHelper::HorListAutoResize(List);
}

void List_Awards::RenderList_Awards(int index, const Ref<UiObject>& item) {
    auto& cell = UiKitHelper::GetUiListChild<Btn_ItemContainer>(item, [this](Btn_ItemContainer& made) {
        // x is the size of the cell and y that of its font, so Vec2(140, 20) gives cells of 140
        // with a font of 20.
        if (_size == Vec2(0)) return;
        made.SetSize(_size.x);
        made.SetFontSize(static_cast<int>(_size.y));
    });
    _fill(cell, static_cast<std::size_t>(index));
    // Copied at each rendering, so a change of NoClick reaches a cell only when it is drawn again.
    // RenderAward comes last and can override both this and the filling.
    cell.NoClick = NoClick;
    if (RenderAward) RenderAward(cell);
}

// Up to four cells.

Com_ItemGroup::Com_ItemGroup(const Ref<UiComponent>& component)
    : Com(component), layoutType(component->GetController("layoutType")) {
    for (std::size_t i = 0; i < AwardItems.size(); ++i) {
        const Ref<UiComponent> child = Com->GetCom("Item" + std::to_string(i));
        // A layout may have fewer than four children; the missing places stay null and SetData
        // skips them.
        if (!child) continue;
        AwardItems[i] = std::make_shared<Btn_ItemContainer>(child);
        // A touch that begins on a cell is stopped there and does not go on to what lies around
        // the group.
        child->OnTouchBegin.Add<&Com_ItemGroup::OnTouchBegin>(this);
        child->Data = std::shared_ptr<RefTarget>(AwardItems[i]);
    }
}

void Com_ItemGroup::SetData(const std::vector<ItemData>& awards) {
    const std::size_t count = std::min(awards.size(), AwardItems.size());
    Com->SetVisible(count > 0);
    // Pages count from 0, so three awards choose page 2. With no awards the group is hidden and
    // the page stays, as -1 would be none. Awards after the fourth are dropped.
    if (count > 0) SetPart(layoutType, static_cast<int>(count) - 1);
    for (std::size_t i = 0; i < count; ++i)
        if (AwardItems[i]) AwardItems[i]->SetData(awards[i]);
}

// Materials of a part.

void UIEquipPartGradeMat::OnConstructed() {
    Text_Title = GetText("Text_Title");
    _awards = std::make_unique<List_Awards>(Ref<UiComponent>(this), Vec2(140, 20));
}

// Needs OnConstructed to have run, which makes _awards.
void UIEquipPartGradeMat::SetItemRenderer(const std::vector<ItemData>& items) {
    SetPart(Text_Title, LanguageHelper::GetLanguage(110058));
    _awards->SetData(items);
    if (_awards->List) UiKitHelper::HorListResize(_awards->List);
}

} // namespace Morvell
