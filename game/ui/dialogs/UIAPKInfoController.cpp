/*
 * Writes the player's RoleId and the game's version into two texts at each update of the panel,
 * whether or not it is just opening.
 */
#include "game/ui/dialogs/UIAPKInfoController.h"

#include "game/app/ApplicationSettings.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

void UIAPKInfoController::UpdatePanel(bool) {
    SetPart(ContentPane()->GetText("TextRoleID"), std::to_string(PlayerDataServices::Instance().RoleId));
    SetPart(ContentPane()->GetText("TextMeg"), std::string("versions:") + ApplicationVersion);
}

} // namespace Morvell
