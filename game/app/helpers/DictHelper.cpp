/*
 * Fetches single settings by row number, leaving all reading to the shared settings.
 */
#include "game/app/helpers/DictHelper.h"

#include "game/config/SharedSettings.h"

namespace Morvell {

std::string DictHelper::Text(int id) { return SettingText(id); }

int DictHelper::Number(int id, int fallback) { return SettingNumber(id, fallback); }

} // namespace Morvell
