#pragma once
// Lays the bundles out for the resource framework (game/resources/framework/), in two folders:
//
//     package/   version.bundle (the package list), list.bundle (the read-only list), <name>.bundle
//     server/    version.<hash>.bundle (the version list, packed), <name>.<hash>.bundle, and latest.json with what
//                CheckVersionList and UpdateVersionList want to know
//
// An asset is called "<bundle>/<key>.<kind>". A template depends on the units and effects that it names, a layout on
// the style sheet. Bundles whose names have a "_" form a group by what stands before it.

#include "engine/base/Files.h"

namespace AssetTool {

/// `bundles`: a folder with "Version.txt". Files of earlier versions stay on the server.
void WriteResourcePack(const Engine::Path& bundles, const Engine::Path& pack, int internalResourceVersion);

} // namespace AssetTool
