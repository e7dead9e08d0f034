/*
 * Looks up single settings by row, as text or as a number with a fallback.
 */
#include "game/config/SharedSettings.h"

#include "engine/base/Text.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/SettingRows.h"

#include <utility>

namespace Morvell {

std::string SettingText(int row) {
    const auto* setting = ConfigService::TryGet<Dictconfig>(row);
    return setting ? setting->value : "";
}

int SettingNumber(int row, int usual) {
    const auto number = Engine::ToInteger(Engine::TrimText(SettingText(row)));
    // A number outside the range of int falls back too; the check must precede the cast, which
    // would change it.
    return number && *number != 0 && std::in_range<int>(*number) ? static_cast<int>(*number) : usual;
}

} // namespace Morvell
