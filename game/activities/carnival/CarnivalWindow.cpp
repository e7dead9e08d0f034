/*
 * Gives the carnival's windows their shared rules for opening, closing and reading the running
 * row. Open refuses when no carnival runs, and otherwise sends a request for the season's assets
 * that carries the window to open. Closing follows the shop's end time, not that of the tasks.
 */
#include "game/activities/carnival/CarnivalWindow.h"

#include "game/activities/carnival/CarnivalService.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ActivityRows.h"
#include "game/resources/DownLoadEntity.h"
#include "game/ui/UiKitHelper.h"

namespace Morvell {

bool CarnivalWindow::AutoCloseState() {
    return !TimeHelper::FutureTimeInterval(CarnivalService::Instance().CarnivalInfo.carnivalShopEndTime);
}

bool CarnivalWindow::Open(Morvell::UiEnum window) {
    if (!CarnivalService::Instance().IsOpen()) return false;
    DownLoadEntity::Create({LoadAssetTypes::SeasonUiAsset})
        .SetCompleteOpenUI(window, UiLayer::Middle, UiPackageEnum::Season)
        .Send();
    return true;
}

const CarnivalConfig& CarnivalWindow::Carnival() {
    // A static row, so the reference returned when no carnival runs stays valid after the call.
    static const CarnivalConfig none;
    const CarnivalConfig* row = CarnivalService::Instance().CarnConfig;
    return row ? *row : none;
}

std::string CarnivalWindow::CurrencyIcon() {
    return Carnival().Icon.empty() ? "" : UiKitHelper::GetItemIcon(Carnival().Icon);
}

void CarnivalWindow::ShowName(const Ref<UiComponent>& title) {
    if (Carnival().Name != 0) title->GetText("Text_Title_1")->SetText(LanguageHelper::GetLanguage(Carnival().Name));
}

} // namespace Morvell
