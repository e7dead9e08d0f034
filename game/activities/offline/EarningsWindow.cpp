#include "game/activities/offline/EarningsWindow.h"

#include "game/app/items/ItemServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/SettingRows.h"
#include "game/net/requests/FightRequests.h"

#include <algorithm>

namespace Morvell {

std::string EarningsWindow::SettingText(Setting id) {
    const Dictconfig* row = ConfigService::Get<Dictconfig>(id);
    return row ? row->value : "";
}

void EarningsWindow::GetAllComponent() {
    ComState = ContentPane()->GetController("ComState");
    list_Awards.emplace(ContentPane());
}

void EarningsWindow::AskForEarnings(bool isFast) {
    webBack = false;
    IsAsking = true;
    list_Awards->Clear();
    const auto show = [this](const std::vector<ServerHelper::Item3>& earnings) {
        std::vector<ItemData> items(earnings.begin(), earnings.end());
        std::ranges::sort(items, [](const ItemData& a, const ItemData& b) { return ItemServices::SortItem(a, b) < 0; });
        list_Awards->SetData(std::move(items));
        webBack = true;
        IsAsking = false;
        UpdatePanel(false);
    };
    ServerHelper::showEarning(isFast, Guard(show), Guard([this](const auto&...) { IsAsking = false; }));
}

} // namespace Morvell
