/*
 * Fills a list with one button per item id and keeps the amounts current. SetShowRes stores the
 * ids and sets the list's length; the renderer then calls ShowResource, which shows the amount and
 * registers a listener with PlayerDataServices under this window.
 */
#include "game/ui/UIResBarController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/MathHelper.h"
#include "game/ui/UiKitHelper.h"

#include <algorithm>

namespace Morvell {

void UIResBarController::GetAllComponent() {
    List_Res = ContentPane()->GetList("List_Res");
    if (List_Res) List_Res->SetItemRenderer([this](int index, Ref<UiObject> item) { ShowResource(index, item); });
}

void UIResBarController::SetShowRes(const std::vector<int>& showTopRes) {
    // Has to come before _shown is replaced, since it reads the old ids to remove their listeners.
    StopListening();
    if (!List_Res) return;
    _shown = showTopRes;
    List_Res->SetNumItems(static_cast<int>(_shown.size()));
    List_Res->ResizeToFit();
}

Ref<UiObject> UIResBarController::CounterOf(GoodsId item) const {
    const auto place = std::ranges::find(_shown, static_cast<int>(item));
    // Entries stand in the order of _shown, so the place of an id is also its child index.
    return place == _shown.end() ? nullptr : List_Res->GetChildAt(static_cast<int>(place - _shown.begin()));
}

void UIResBarController::ShowResource(int index, const Ref<UiObject>& item) {
    const Ref<UiButton> button = item.As<UiButton>();
    const int id = _shown[static_cast<std::size_t>(index)];
    constexpr std::size_t mostWideOnes = 3;
    constexpr float wide = 200, narrow = 176;
    // Three entries take 3 x 200 = 600; from four on each is narrower, 4 x 176 = 704.
    button->SetWidth(_shown.size() > mostWideOnes ? narrow : wide);
    button->SetIcon(UiKitHelper::GetItemIcon(id));
    const auto showAmount = [button, id] {
        if (button) button->SetTitle(MathHelper::ToKMB(PlayerDataServices::Instance().GetItemNum(id)));
    };
    showAmount();
    PlayerDataServices::Instance().SetItemChangeAction(static_cast<GoodsId>(id), this, showAmount);
}

void UIResBarController::StopListening() {
    for (const int id : _shown) PlayerDataServices::Instance().RemoveItemChangeAction(static_cast<GoodsId>(id), this);
    _shown.clear();
}

} // namespace Morvell
