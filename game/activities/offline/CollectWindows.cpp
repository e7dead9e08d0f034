#include "game/activities/offline/CollectWindows.h"

#include "engine/base/Record.h"
#include "engine/ui/UiButton.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/items/AwardServices.h"
#include "game/config/SharedSettings.h"
#include "game/net/requests/PlayerRequests.h"

namespace Morvell {

void UICollectGameController::OpenPanel_Derive() { Player().ShowCollectIndex_0.SetValue(true); }

void UICollectGameAwardController::AddEvent() {
    ListenClick<&UICollectGameAwardController::OnClickBtn_Close>(ContentPane()->GetButton("Btn_Get"));
}

void UICollectGameAwardController::OpenPanel_Derive() {
    constexpr int awardSetting = 39;
    if (const int award = SettingNumber(awardSetting))
        list_Awards->SetData(AwardServices::Instance().GetAwardMeg(std::vector{award}));
    else
        list_Awards->Clear();
}

void UICollectGameAwardController::OnClickBtn_Close() {
    // Also after a refusal: the window has no other way out, and the next login offers the reward again.
    const auto close = Guard([this](const auto&...) { ClosePanel(); });
    ServerHelper::getShareAward(0, close, close);
}

} // namespace Morvell
