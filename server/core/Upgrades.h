#pragma once
// The steps that bring a stored player of an earlier version up to this one.

#include "engine/base/JsonFwd.h"

namespace Morvell::Server {

/// Refuses a player of a newer version.
void UpgradePlayer(Engine::Json& player);

} // namespace Morvell::Server
