/*
 * Turns the list of bundles into a lookup from lower-case bundle name to file name with hash.
 * Parse has to run before the lookups: until then GetAssetName logs and returns the bare
 * lower-case name, and NamesWith finds nothing.
 */
#include "game/resources/AssetVersionInfo.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "engine/base/Text.h"

namespace Morvell {

namespace {
struct AssetsInfo {
    std::string AssetName, AssetHash;
    template <class F> void Fields(F&& f) { f("AssetName", AssetName), f("AssetHash", AssetHash); }
};
} // namespace

bool AssetVersionInfo::Parse(std::string_view json) {
    std::vector<AssetsInfo> assets;
    if (!Engine::ReadRecord(json, assets)) {
        Engine::LogError("the list of bundles is unreadable");
        return false;
    }
    for (const AssetsInfo& asset : assets) {
        const std::string name = Engine::ToLower(asset.AssetName);
        // "Hero_1000" with hash "ab12" is kept as "hero_1000" and gives "Hero_1000_ab12". emplace
        // leaves an existing entry alone, and testing its result keeps duplicates out of _names
        // too.
        if (_assets.emplace(name, asset.AssetName + "_" + asset.AssetHash).second) _names.push_back(name);
    }
    return true;
}

std::string AssetVersionInfo::GetAssetName(std::string_view assetBundleName) const {
    const std::string name = Engine::ToLower(std::string(assetBundleName));
    if (const auto found = _assets.find(name); found != _assets.end()) return found->second;
    Engine::LogOnce(Engine::LogLevel::Error, "未找到assetBundle " + name + " 的hash");
    return name;
}

std::vector<std::string> AssetVersionInfo::NamesWith(std::string_view beginning) const {
    std::vector<std::string> names;
    for (const std::string& name : _names)
        if (name.starts_with(beginning)) names.push_back(name);
    return names;
}

} // namespace Morvell
