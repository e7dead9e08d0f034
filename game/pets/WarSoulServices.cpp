/*
 * Keeps the server's record of war souls and shrine, and tells the property sums that the shrine's
 * share has changed when it is replaced. The rest holds no state here: questions go to the
 * battle's save data, and displays are reached through a window or an event.
 */
#include "game/pets/WarSoulServices.h"

#include "game/battle/attributes/PropertityServices.h"
#include "game/app/framework/EventServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/rows/WarSoulRows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void WarSoulServices::InitData(const WarSpiritInfo& info) {
    WarSoulInfo = info;
    PropertityServices::Instance().SetChangeLabel(AddProType::Shrine);
}

// Asked by the id of the row, so two WarSoul objects of the same row get the same answer.
bool WarSoulServices::CanUseWarSoulSkill(const WarSoul& warSoul) const {
    return RestoreGameService::Instance().WarSoulSaveData.Value().CanUse(warSoul.Config->Id);
}

void WarSoulServices::ShowWarSoulSkillPanle(int index) {
    UIServices::Instance().OpenWindow(UiEnum::Panel_WarSoulSkill, UiLayer::Low, UiPackageEnum::Battle, false,
                                      WindowAnimationType::None, {index});
}

void WarSoulServices::ClearCurUseWarSoulData() { EventServices::Broadcast(CustomEventType::RefreshWarSoulSkill); }

} // namespace Morvell
