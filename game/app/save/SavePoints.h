#pragma once
// How the store's files fare while the game runs. Most services need only their stored values (LocalData.h).

#include "engine/base/KeptFile.h"
#include "game/Engine.h"

namespace Morvell::SavePoints {

/// As DataSaveHelper::SaveAllData, but no frame waits for the disk.
void SaveWhilePlaying();
/// The worst that became of a file since this was last asked.
FileFate TakeFate();

} // namespace Morvell::SavePoints
