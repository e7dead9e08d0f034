/*
 * Fills the arena's rank cells from RankData. A row keeps the place, grade, element and kind of
 * list it was last given, because a tap on its box comes later and looks the rewards up from them;
 * a podium place keeps none of this.
 */
#include "game/modes/arena/ElementRankItems.h"

#include "game/app/account/PlayerNames.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/items/AwardServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ArenaRows.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/dialogs/UITipsController.h"

namespace Morvell {

UIElementRankItem::UIElementRankItem(const Ref<UiComponent>& com) : Com(com), Header(com->GetCom("Header")) {
    com->GetButton("Btn_Box")->OnClick.Add<&UIElementRankItem::OnClickBtn_Box>(this);
}

void UIElementRankItem::SetRankData(PetElement seasonType, const RankData& rankData, ElementRankType rankType,
                                    int grade) {
    constexpr int otherPlace = 3;
    SeasonType = seasonType;
    RankType = rankType;
    Grade = grade;
    _place = rankData.ord;
    // Both lists share one table, with the server's places behind an offset: place 5 reads row 5
    // for a group and row ServerPlaces + 5 for the server.
    const int firstRow = rankType == ElementRankType::Server ? ElementRankingConfig::ServerPlaces : 0;
    RankConfig = _place >= 1 ? ConfigService::TryGet<ElementRankingConfig>(firstRow + _place) : nullptr;
    Com->SetVisible(true);
    // Places 1 to 3 use pages 0 to 2, and the rest share page 3, also a place of -1, which stands
    // for a player who is not on the list.
    Com->SetPage("ItemType", _place >= 1 && _place <= otherPlace ? _place - 1 : otherPlace);
    Com->SetPage("IsOnList", _place != -1);
    Com->SetPage("hasBox", RankConfig != nullptr);
    Com->SetPage("boxType", static_cast<int>(rankType));
    Com->GetText("RankIndex")->SetText(std::to_string(_place));
    Com->GetText("Txt_Name")->SetText(PlayerNames::GetRoleName(rankData.nick));
    Com->GetText("Txt_Score")->SetText(MathHelper::ToKMB(rankData.score));
    Header.SetIcon(rankData.head);
}

void UIElementRankItem::OnClickBtn_Box() {
    std::vector<ItemData> items;
    const auto element = static_cast<std::size_t>(SeasonType);
    // A group's rewards depend on its grade and come from the arena's data; RankConfig only
    // decides there whether the box shows. The server's depend on the season's element, which
    // picks the entry in AwardId.
    if (RankType == ElementRankType::Group) {
        items = ElementArenaServices::Instance().GetRankAwards(Grade, _place);
    } else if (RankConfig && element < RankConfig->AwardId.size()) {
        if (const auto* award = AwardServices::Instance().GetAwardMeg(RankConfig->AwardId[element])) items = *award;
    }
    if (items.empty()) return;
    if (const auto tips = UIServices::Instance().TipsUI()) tips->ShowTip(items, Com->GetCom("Btn_Box"), false);
}

void UIElementRankTopItem::SetRankData(const RankData& rankData) {
    Com->SetPage("hasData", 1);
    Com->SetPage("ItemType", rankData.ord == 1 || rankData.ord == 2 ? rankData.ord - 1 : 2);
    Com->GetText("PlayerName")->SetText(PlayerNames::GetRoleName(rankData.nick));
    Com->GetText("PlayerDamage")->SetText(MathHelper::ToKMB(rankData.score));
    Header.SetIcon(rankData.head);
}

} // namespace Morvell
