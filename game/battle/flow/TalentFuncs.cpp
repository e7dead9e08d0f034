/*
 * Implements the two talent steps that run before the first round; TalentStep calls Func until it
 * returns true, then polls CheckComplete. The skill choice may refuse to start, while the
 * turntable starts at once and ends when its window is closed.
 */
#include "game/battle/flow/TalentFuncs.h"

#include "engine/base/Log.h"
#include "game/battle/flow/FlowServices.h"
#include "game/battle/flow/SkillChoices.h"
#include "game/ui/UIServices.h"

namespace Morvell {

bool SelectSkill::Func() { return Flow::TryOpenSkillChoice(); }
bool SelectSkill::CheckComplete() { return Flow::Manager().CheckSkillClose(); }

bool Turntable::Func() {
    LogInfo("转盘启动");
    UIServices::Instance().OpenWindow(UiEnum::Panel_TurnplateAward, UiLayer::Low, UiPackageEnum::Battle, false,
                                      WindowAnimationType::None);
    return true;
}

bool Turntable::CheckComplete() { return !UIServices::Instance().IsWindowOpen(UiEnum::Panel_TurnplateAward); }

} // namespace Morvell
