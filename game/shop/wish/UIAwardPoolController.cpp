/*
 * Lists the award pools of the wishing well, an entry for each level with a list of its awards
 * inside. GetAllComponent fetches the pools once and leaves them with the renderer, and
 * UpdatePanel only sets the count that makes it draw.
 */
#include "game/shop/wish/UIAwardPoolController.h"

#include "engine/ui/UiList.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/shop/slots/Com_SelectAwardSlot.h"
#include "game/shop/wish/WishService.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
void ShowAwardPool(const Ref<UiComponent>& entry, const std::vector<GiftSelectSlotMeg>& slots, int level) {
    constexpr int levelText = 302379;
    SetPart(entry->GetText("TextMeg"), LanguageHelper::GetLanguageFormat(levelText, {level}));
    const Ref<UiList> list = entry->GetList("List_Awards");
    // Keeps its own copy of the slots, because the list can draw again after this function has
    // returned.
    list->SetItemRenderer([slots](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_GiftItemSlot>(item).SetSlotData(
            index, std::make_shared<GiftSelectSlotMeg>(slots.at(index)), true);
    });
    list->SetNumItems(static_cast<int>(slots.size()));
}
} // namespace

void UIAwardPoolController::GetAllComponent() {
    auto awardsLst = WishService::GetAwardPools();
    // Counted before the pools are moved into the renderer below; afterwards the vector here can
    // no longer tell.
    _levels = static_cast<int>(awardsLst.size());
    List_Pool = ContentPane()->GetList("List_Pool");
    List_Pool->SetItemRenderer([awardsLst = std::move(awardsLst)](int index, const Ref<UiObject>& item) {
        // Entries count from 0 and levels from 1, so entry 0 is titled as level 1.
        ShowAwardPool(item.As<UiComponent>(), awardsLst.at(index), index + 1);
    });
}

void UIAwardPoolController::UpdatePanel(bool) { List_Pool->SetNumItems(_levels); }

} // namespace Morvell
