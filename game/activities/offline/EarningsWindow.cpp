/*
 * Asks the server for the earnings, then sorts and shows them. AskForEarnings empties the list and
 * clears webBack, so the window counts as waiting until ShowEarningBack has filled it.
 */
#include "game/activities/offline/EarningsWindow.h"

#include "game/app/items/ItemServices.h"
#include "game/net/AskInTurn.h"
#include "game/net/requests/FightRequests.h"

#include <algorithm>

namespace Morvell {

void EarningsWindow::GetAllComponent() {
    ComState = ContentPane()->GetController("ComState");
    list_Awards.emplace(ContentPane());
}

void EarningsWindow::AskForEarnings(bool isFast) {
    webBack = false;
    list_Awards->Clear();
    AskInTurn(Opening(), "showEarning", [this, isFast] {
        ServerHelper::showEarning(isFast, Guard([this](const auto& earnings) { ShowEarningBack(earnings); }));
    });
}

void EarningsWindow::ShowEarningBack(const std::vector<ServerHelper::Item3>& earnings) {
    std::vector<ItemData> items(earnings.begin(), earnings.end());
    // SortItem compares three ways; testing for less than 0 gives the strict order that sort
    // requires, with equal items on neither side.
    std::ranges::sort(items, [](const ItemData& a, const ItemData& b) { return ItemServices::SortItem(a, b) < 0; });
    list_Awards->SetData(std::move(items));
    // Set before UpdatePanel, so that the redraw already finds the earnings there.
    webBack = true;
    UpdatePanel(false);
}

} // namespace Morvell
