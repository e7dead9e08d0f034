#pragma once

#include "engine/base/Files.h"

namespace Engine {

/// Keeps the folder for this program until it ends. False when another one holds it for longer than `patience` seconds.
bool HoldFolder(const Path& folder, float patience);

} // namespace Engine
