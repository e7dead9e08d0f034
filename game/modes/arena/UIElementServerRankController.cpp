/*
 * Shows a ranking that is handed in complete: three places at the top, the full list below and the
 * player's own row. SetValues must come before OpenPanel_Derive, which sets the counts from
 * RankInfo and so sets off the renderers. Both lists read the same sorted rows, so the first three
 * players appear twice.
 */
#include "game/modes/arena/UIElementServerRankController.h"

#include "game/app/items/ItemData.h"
#include "game/config/rows/ArenaRows.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

std::vector<int> UIElementServerRankController::ShowTopRes() const {
    return {static_cast<int>(GoodsId::Gold), static_cast<int>(GoodsId::Gem)};
}

void UIElementServerRankController::SetValues(const Values& values) {
    RankInfo = Arg<Morvell::RankInfo>(values, 0);
    // The top places take rows 0 to 2 as the best three, so the order must be right here. Players
    // with an equal ord keep the order of the reply.
    std::ranges::stable_sort(RankInfo.rankData, {}, &RankData::ord);
}

void UIElementServerRankController::GetAllComponent() {
    RoleRankItem.emplace(ContentPane()->GetCom("Self"));
    RoleRankItem->SetCurrentStatus(true);
    List_RankTop = ContentPane()->GetList("List_RankTop");
    List_RankTop->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        constexpr std::size_t rowOfPlace[] = {1, 0, 2}; // the winner stands in the middle
        // Index 0 shows row 1, index 1 row 0 and index 2 row 2. With two players the last place is
        // hidden; with one, just the middle is seen. Places must not exceed the three entries of
        // this table.
        const std::size_t row = rowOfPlace[index];
        item->SetVisible(row < RankInfo.rankData.size());
        if (row < RankInfo.rankData.size())
            UiKitHelper::GetUiListChild<UIElementRankTopItem>(item).SetRankData(RankInfo.rankData[row]);
    });
    List_Rank = ContentPane()->GetList("List_Rank");
    List_Rank->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        ShowRow(UiKitHelper::GetUiListChild<UIElementRankItem>(item), RankInfo.rankData.at(index));
    });
    List_Rank->SetVirtual();
}

void UIElementServerRankController::OpenPanel_Derive() {
    List_RankTop->SetNumItems(UIElementRankTopItem::Places);
    List_Rank->SetNumItems(static_cast<int>(RankInfo.rankData.size()));
    ShowRow(*RoleRankItem, RankInfo.roleInfo);
}

void UIElementServerRankController::ShowRow(UIElementRankItem& row, const RankData& player) const {
    const ElementSeasonConfig* season = ElementArenaServices::Instance().CurSeasonConfig;
    // Between seasons there is no element to show, so Fire stands in and the rows can still be
    // drawn.
    row.SetRankData(season ? season->Element : PetElement::Fire, player, ElementRankType::Server, RankInfo.grade);
}

} // namespace Morvell
