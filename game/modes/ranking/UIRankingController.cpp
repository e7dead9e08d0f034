/*
 * Draws the leaderboards from the copy in RankingService and never from a reply directly. Opening
 * asks the server only when that copy is missing or old, and the answer comes back as a window
 * update, which resizes the three lists and redraws the podium and the player's own row. Changing
 * the tab redraws only the last two, because each kind has a list of its own.
 */
#include "game/modes/ranking/UIRankingController.h"

#include "engine/ui/UiList.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/modes/ranking/RankItems.h"
#include "game/modes/ranking/RankingService.h"
#include "game/net/requests/RankingRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
constexpr int PodiumPlaces = 3;
}

void UIRankingController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    // The order must be that of RankingKind, since the index serves as the kind from here on.
    _lists = {content->GetList("List_Atk"), content->GetList("List_Rank"), content->GetList("List_Element")};
    for (int kind = 0; kind < RankingKinds; ++kind) {
        _lists[kind]->SetItemRenderer([kind](int index, const Ref<UiObject>& item) {
            const auto& rows = RankingService::Instance().Rows(kind);
            // The first three rows are on the podium, so cell 0 shows rows[3]. UpdatePanel sizes
            // the list to match, which keeps the index within the rows.
            UiKitHelper::GetUiListChild<UIRankItem>(item).SetRankData(rows.at(index + PodiumPlaces), kind);
        });
        _lists[kind]->SetVirtual();
    }
    List_Page = content->GetList("List_Page");
    List_Page->ItemAt(PowerRanking)->SetVisible(false);
    rank = content->GetController("rank");
    // Selected before the listener is added, so that this first choice does not call OnRankChanged
    // during the set-up.
    rank->SetSelectedIndex(SeasonRanking);
    rank->OnChanged.Add<&UIRankingController::OnRankChanged>(this);
}

void UIRankingController::AddEvent() {
    ListenClick<&UIRankingController::OnHelp>(ContentPane()->GetButton("Btn_Help"));
}

void UIRankingController::SetText() {
    constexpr int tabs[RankingKinds] = {302307, 301138, 302308};
    for (int kind = 0; kind < RankingKinds; ++kind)
        SetPart(List_Page->ItemAt(kind).As<UiButton>(), LanguageHelper::GetLanguage(tabs[kind]));
}

void UIRankingController::OpenPanel_Derive() {
    if (RankingService::Instance().CanUpdateData())
        ServerHelper::queryGlobalRank([] { UIServices::Instance().UpdateWindow(UiEnum::Panel_Ranking); });
}

void UIRankingController::UpdatePanel(bool) {
    for (int kind = 0; kind < RankingKinds; ++kind) {
        const auto rows = static_cast<int>(RankingService::Instance().Rows(kind).size());
        // Ten rows leave seven for the list. Two rows would give -1, so the count is held at 0.
        _lists[kind]->SetNumItems(std::max(0, rows - PodiumPlaces));
    }
    // Called although the tab has not changed, because the podium and the own row are drawn from
    // the same new data.
    OnRankChanged();
}

void UIRankingController::OnRankChanged() {
    const RankingService& ranking = RankingService::Instance();
    const int kind = rank->SelectedIndex();
    const auto& rows = ranking.Rows(kind);
    for (int place = 0; place < PodiumPlaces; ++place) {
        const Ref<UiComponent> card = ContentPane()->GetCom("Com_Top" + std::to_string(place + 1));
        // With fewer than three rows the spare cards are hidden and their old contents left alone.
        card->SetVisible(place < std::ssize(rows));
        if (place < std::ssize(rows)) UiKitHelper::GetUiListChild<UIRankTopItem>(card).SetRankData(rows[place], kind);
    }
    // Until the first reply there is no record of the player himself, so his row stays hidden
    // rather than showing a blank one.
    const bool showsOwnRow = ranking.HasData && !ranking.CheckIsOnList(kind);
    ContentPane()->SetPage("InList", !showsOwnRow);
    if (!showsOwnRow) return;
    UiKitHelper::GetUiListChild<UIRankItem>(ContentPane()->GetCom("Com_RankItem"))
        .SetRankData(ranking.SelfRow(kind), kind);
}

void UIRankingController::OnHelp() {
    constexpr int rules = 302311;
    UIServices::Instance().OpenDescribe("", {LanguageHelper::GetLanguage(rules)});
}

} // namespace Morvell
