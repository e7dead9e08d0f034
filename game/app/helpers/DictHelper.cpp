#include "game/app/helpers/DictHelper.h"

#include "engine/base/Text.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/SettingRows.h"

namespace Morvell {

std::string DictHelper::Text(int id) {
    const auto* row = ConfigService::TryGet<Dictconfig>(id);
    return row ? row->value : "";
}

int DictHelper::Number(int id, int fallback) {
    const auto number = Engine::ToInteger(Engine::TrimText(Text(id)));
    return number && *number != 0 && std::in_range<int>(*number) ? static_cast<int>(*number) : fallback;
}

} // namespace Morvell
