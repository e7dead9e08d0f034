/*
 * Gives a list a renderer that looks up the row of each id and fills an icon with it. A click
 * plays the button sound and opens the tip for the row the icon holds at that moment.
 */
#include "game/ui/cells/BuffIcons.h"

#include "game/app/sound/AudioServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/Com_Buff.h"
#include "game/ui/dialogs/UITipsController.h"

namespace Morvell {

void ShowBuffIcons(const Ref<UiList>& list, const std::vector<int>& ids) {
    const auto listen = [](Com_Buff& icon) {
        icon.Com->OnClick.Add(&icon, "tip", [&icon](UiTouch&) {
            AudioServices::Instance().PlaySound_Btn();
            const Ref<UITipsController> tips = UIServices::Instance().TipsUI();
            if (tips && icon.BuffShow) tips->ShowTip(*icon.BuffShow, icon.Com, true);
        });
    };
    // The ids are captured by value, since the list keeps the renderer after this function has
    // returned.
    list->SetItemRenderer([ids, listen](int index, const Ref<UiObject>& item) {
        if (const auto* row = ConfigService::Get<BuffShowUiConfig>(ids.at(index)))
            UiKitHelper::GetUiListChild<Com_Buff>(item, listen).SetData(*row);
    });
    // The count follows the renderer, so that the list can draw its items with it.
    list->SetNumItems(static_cast<int>(ids.size()));
}

} // namespace Morvell
