#pragma once
// The hero's skins; `configId` is a row of SkinConfig. A refused request calls nobody back.

#include "game/net/ServerHelper.h"

namespace Morvell::ServerHelper {

/// Fetches how far the player has come toward the skins.
void getLockProcess(Action onComplete = {});
void unlockSkin(int configId, Action onComplete = {});
void wearSkin(int configId, Action onComplete = {});

} // namespace Morvell::ServerHelper
