#include "game/app/RoomLinks.h"

#include "game/app/helpers/Log.h"
#include "game/app/helpers/PathHelper.h"
#include "engine/base/Record.h"
#include "engine/bundles/Bundle.h"

namespace Morvell {

namespace {
struct BundleVersion {
    std::string AssetName, AssetHash;
    template <class F>
    void Fields(F&& f) { f("AssetName", AssetName), f("AssetHash", AssetHash); }
};

/// From the folder that came with the game.
std::shared_ptr<Bundle> OpenOwnBundle(const std::string& name) {
    static std::map<Path, std::shared_ptr<Bundle>> opened;
    const Path& folder = PathHelper::AtreamingAssetsPath();
    std::shared_ptr<Bundle>& bundle = opened[folder / name];
    if (bundle) return bundle;
    std::vector<BundleVersion> versions;
    ReadRecord(ReadFile(folder / "Version.txt").value_or(""), versions);
    std::string error = "it is not in the list";
    for (const BundleVersion& version : versions)
        if (ToLower(version.AssetName) == ToLower(name))
            bundle = Bundle::Open(folder / (version.AssetName + "_" + version.AssetHash), &error);
    if (!bundle) Log::ErrorFormat("the bundle {0} could not be opened: {1}", {name, error});
    return bundle;
}
} // namespace

std::function<std::shared_ptr<Bundle>(const std::string& name)> RoomLinks::GetBundle = OpenOwnBundle;

} // namespace Morvell
