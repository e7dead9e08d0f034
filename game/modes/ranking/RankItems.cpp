/*
 * Binds leaderboard records to two kinds of cell, the list row and the podium card. Each cell
 * keeps the id from the record it was last given, so a touch acts on the player now shown even
 * when the view is reused. A like changes nothing locally until the server replies; then
 * RankingService books it and the window is redrawn.
 */
#include "game/modes/ranking/RankItems.h"

#include "engine/base/Text.h"
#include "game/app/account/PlayerNames.h"
#include "game/app/helpers/MathHelper.h"
#include "game/modes/ranking/RankingService.h"
#include "game/modes/ranking/UIPlayerInfoController.h"
#include "game/net/requests/RankingRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
// Records carry the id as text while requests take a number. Text that is not a number becomes 0.
std::int64_t RoleIdOf(const std::string& playerId) { return ToInteger(playerId).value_or(0); }
} // namespace

UIRankItem::UIRankItem(const Ref<UiComponent>& view) : _view(view), Header(view->GetCom("Header")) {
    _view->OnClick.Add<&UIRankItem::OnItemClick>(this);
}

void UIRankItem::SetRankData(const ServerHelper::RankingData& row, int rankType) {
    // The player's own row from SelfRow has no place, so it shows "~" and is not marked as his,
    // although IsSelf would say yes.
    const bool hasPlace = row.ord != row.NoPlace;
    _playerId = row.playerId;
    _view->SetPage("Rank", rankType);
    _view->SetPage("IsSelf", hasPlace && RankingService::Instance().IsSelf(row));
    SetPart(_view->GetText("RankIndex"), hasPlace ? std::to_string(row.ord) : "~");
    SetPart(_view->GetText("Txt_Name"), PlayerNames::GetRoleName(row.nick));
    SetPart(_view->GetText("Txt_Score"), MathHelper::ToKMB(row.score));
    Header.SetIcon(row.head);
}

void UIRankItem::OnItemClick() { ShowPlayerInfo(RoleIdOf(_playerId)); }

UIRankTopItem::UIRankTopItem(const Ref<UiComponent>& view)
    : _view(view), Header(view->GetCom("Header")), Btn_Zan(view->GetButton("Btn_Zan")) {
    Header.Com->OnClick.Add<&UIRankTopItem::OnClickHeader>(this);
    Btn_Zan->OnClick.Add<&UIRankTopItem::OnClickBtn_Zan>(this);
}

void UIRankTopItem::SetRankData(const ServerHelper::RankingData& row, int rankType) {
    _playerId = row.playerId;
    RankType = rankType;
    SetPart(_view->GetText("Name"), PlayerNames::GetRoleName(row.nick));
    SetPart(_view->GetText("PlayerDamage"), MathHelper::ToKMB(row.score));
    Header.SetIcon(row.head);
    Btn_Zan->SetTitle(MathHelper::ToKMB(row.likes));
    // The limit belongs to the list, not to the player shown: once it is reached, the buttons on
    // all its cards are disabled.
    Btn_Zan->SetEnabled(RankingService::CanLike(rankType));
}

void UIRankTopItem::OnClickHeader() { ShowPlayerInfo(RoleIdOf(_playerId)); }

/// When the reply comes the card may show another list.
void UIRankTopItem::OnClickBtn_Zan() {
    ServerHelper::addLike(RoleIdOf(_playerId), RankType, [kind = RankType, liked = _playerId](std::int64_t likes) {
        RankingService::Instance().AddLike(kind, liked, likes);
        UIServices::Instance().UpdateWindow(UiEnum::Panel_Ranking);
    });
}

} // namespace Morvell
