/*
 * A tap on a place of the line-up sends that place to the server with the soul's id and the group
 * chosen in WarSoulServices. The window does not close on the tap itself: closing is left to the
 * callback handed to the request.
 */
#include "game/pets/souls/UIWarSoulConfigureController.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/config/WarSoulRules.h"
#include "game/net/requests/WarSoulRequests.h"
#include "game/pets/souls/SoulWidgets.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"

namespace Morvell {

void UIWarSoulConfigureController::GetAllComponent() {
    List_Selects = ContentPane()->GetList("List_Selects");
    List_Selects->SetItemRenderer(ShowSoulPlace);
    List_Selects->OnClickItem.Add<&UIWarSoulConfigureController::OnClickPlace>(this);
}

void UIWarSoulConfigureController::AddEvent() {
    ListenClick<&UIWarSoulConfigureController::OnClickBtn_Close>(ContentPane()->GetGraph("BG"));
}

void UIWarSoulConfigureController::UpdatePanel(bool) {
    List_Selects->SetNumItems(WarSoulRules::Places);
    // The cell gets its own copy of the soul, and keeps what it had when the id is not owned.
    if (const WarSoul* soul = WarSoulServices::Instance().GetWarSoul(_soulId))
        UiKitHelper::GetUiListChild<ListedSoul>(ContentPane()).Cell.SetData(std::make_shared<WarSoul>(*soul));
}

void UIWarSoulConfigureController::OnClickPlace(UiTouch& touch) {
    constexpr int stillLocked = 130147;
    const WarSoulServices& souls = WarSoulServices::Instance();
    const int place = List_Selects->GetChildIndex(touch.Item), group = static_cast<int>(souls.CurSelectGroupTypeUI);
    // Places count from 0, HaveLevel from 1: a tap on the third place asks for HaveLevel(3) and
    // sends 2.
    if (souls.HaveLevel(place + 1)) ServerHelper::wearSpirit(_soulId, group, place, Guard([this] { ClosePanel(); }));
    else UIServices::Instance().ShowToast(LanguageHelper::GetLanguageFormat(stillLocked, {""}));
}

} // namespace Morvell
