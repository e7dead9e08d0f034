/*
 * Shows a price as list rows and tests whether the player can pay it. Both functions ask
 * HaveItemNum with the same id and amount, so a row's colour and the verdict of Check agree as
 * long as the player's items don't change in between. Neither takes anything from the player.
 */
#include "game/equipment/windows/Costs.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/PriceColor.h"

namespace Morvell::Costs {

void Show(const Ref<UiList>& list, const std::vector<ItemData>& costs) {
    list->SetNumItems(static_cast<int>(costs.size()));
    // The count is set first so that a row exists for each cost; index then walks the rows in step
    // with the costs.
    for (int index = 0; const ItemData& cost : costs) {
        const Ref<UiButton> row = list->GetChildAt(index++).As<UiButton>();
        row->SetTitle(MathHelper::ToKMB(cost.Num));
        row->SetIcon(UiKitHelper::GetItemIcon(cost.Id));
        SetPriceColor(row->GetText("title"), Player().HaveItemNum(cost.Id, cost.Num));
    }
}

// Stops at the first cost that is lacking, so one call shows at most one toast. An empty price
// passes.
bool Check(const std::vector<ItemData>& costs, Color toastColor) {
    constexpr int textNotEnough = 110116;
    for (const ItemData& cost : costs) {
        if (Player().HaveItemNum(cost.Id, cost.Num)) continue;
        const ItemConfig* item = ConfigService::Get<ItemConfig>(cost.Id);
        const std::string name = item ? LanguageHelper::GetLanguage(item->Name) : "";
        UIServices::Instance().ShowToast(LanguageHelper::GetLanguageFormat(textNotEnough, {name}), toastColor);
        return false;
    }
    return true;
}

} // namespace Morvell::Costs
