/*
 * Builds a function from its config row, tests its conditions together and shows its opening
 * window. PlayFunctionOpen is a routine that may wait over many frames, and it hands the function
 * and the callback on to the window.
 */
#include "game/screens/functions/Function.h"

#include "engine/base/Log.h"
#include "game/config/rows/FunctionRows.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

std::vector<UiEnum> ReadPanels(const std::vector<std::string>& names) {
    std::vector<UiEnum> panels;
    for (const std::string& name : names) {
        if (const std::optional<UiEnum> panel = ToUiEnum(name))
            panels.push_back(*panel);
        else
            LogError("there is no window {}", name);
    }
    return panels;
}

bool IsAnyOpen(const std::vector<UiEnum>& panels) {
    return std::ranges::any_of(panels, [](UiEnum panel) { return UIServices::Instance().IsWindowOpen(panel); });
}

Function::Function(const FunctionConfig& config) : Config(config), blockPanels(ReadPanels(config.BlackPanels)) {
    if (config.ConditionTypes.size() > config.ConditionArgs.size())
        LogError("function {} has conditions without a value", config.Id);
    for (std::size_t i = 0; i < config.ConditionTypes.size(); ++i) {
        // A missing value becomes 0. A type of 0 or less is skipped but still uses up its place:
        // types {0, 2} with values {5, 8} give one condition, type 2 with 8.
        const int value = i < config.ConditionArgs.size() ? config.ConditionArgs[i] : 0;
        if (config.ConditionTypes[i] > 0)
            Conditions.emplace_back(static_cast<ConditionType>(config.ConditionTypes[i]), value);
    }
}

bool Function::ChackOpen() const {
    // Without conditions this is true, so such a function is ready at once.
    return std::ranges::all_of(Conditions, [](const Condition& condition) { return condition.Check(); });
}

Routine Function::PlayFunctionOpen(std::function<void()> onComplete) {
    // The player may go on meanwhile: a battle or another window comes first.
    co_await Until([this] { return !IsAnyOpen(blockPanels) && FunctionServices::IsMainScreenIdle(); });
    UIServices& windows = UIServices::Instance();
    windows.TouchOff();
    // The order of the values must match UIFunctionOpenController::SetValues. If the window fails
    // to open, nothing else would run the callback, and touches would stay locked.
    if (!windows.OpenWindow(UiEnum::Panel_FunctionOpen, UiLayer::High, UiPackageEnum::Public, false,
                            WindowAnimationType::None, {Ref<Function>(this), onComplete}))
        onComplete();
}

} // namespace Morvell
