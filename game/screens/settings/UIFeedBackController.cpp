/*
 * Shows the contact text from the game's configuration and copies it on a tap; the settings window
 * uses CopyForPlayer for the role id too.
 */
#include "game/screens/settings/UIFeedBackController.h"

#include "game/app/settings/GameConfigService.h"
#include "game/net/publisher/SdkTool.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

void CopyForPlayer(const std::string& text) {
    constexpr int copied = 130161;
    SdkTool::SetClipboardData(text);
    UIServices::Instance().ShowToast(copied);
}

void UIFeedBackController::SetText() {
    SetPart(ContentPane()->GetText("Text_QQ"), GameConfigService::Instance().GetFeedBackQQ());
}

void UIFeedBackController::AddEvent() {
    ListenClick<&UIFeedBackController::OnClickBtn_Copy>(ContentPane()->GetButton("Btn_Copy"));
}

// Reads the configuration again, not the label, so the copy holds the bare contact.
void UIFeedBackController::OnClickBtn_Copy() { CopyForPlayer(GameConfigService::Instance().GetFeedBackQQ()); }

} // namespace Morvell
