#pragma once

namespace Morvell {

void RegisterTowerWindows();

} // namespace Morvell
