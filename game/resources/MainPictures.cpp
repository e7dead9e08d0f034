#include "game/resources/MainPictures.h"

#include "engine/draw/PicturesAhead.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"

namespace Morvell {

namespace {
struct MainBundle {
    std::string Name;
    std::vector<std::string> ShownLater; ///< families of pictures that only windows behind the main screens show
};

/// What the battle has most likely taken the place of comes first.
const MainBundle MainBundles[] = {
    {AssetsBundles::MainUiAsset, {"house", "ranking", "well", "farm", "farmyard", "booth", "pass", "talent"}},
    {AssetsBundles::Buildings, {}},
    {AssetsBundles::HomeEffect, {}},
    {AssetsBundles::Hero_1000, {}},
    {AssetsBundles::PublicUiAsset, {"skill", "monster", "mage", "soul"}},
    {AssetsBundles::StoreUiAsset, {"drape"}},
};

void Upload(const MainBundle& bundle) {
    if (const auto found = ResourcesService::Instance().FindBundle(bundle.Name))
        UploadSoonWithout(bundle.ShownLater, *found);
}
} // namespace

void UploadMainPictures(const std::string& bundleName) {
    for (const MainBundle& bundle : MainBundles)
        if (bundle.Name == bundleName) Upload(bundle);
}

void UploadMainPictures() {
    for (const MainBundle& bundle : MainBundles) Upload(bundle);
}

} // namespace Morvell
