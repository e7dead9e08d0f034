#pragma once
// Looks for faults in everything that people write by hand.

#include "tools/AssetTool/BundlePlan.h"

namespace AssetTool {

/// Reports each fault with its file and line.
void CheckAssets(const Assets& assets, const PictureBook& book);

} // namespace AssetTool
