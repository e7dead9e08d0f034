/*
 * Keeps an entry with a count of holders for each loaded UI package. AddPackage loads or revives a
 * package and counts up, RemovePackage counts down and sets the release time, and Update releases
 * what is still unheld when that time has passed. Entries are not erased, so a returning package
 * only needs its bundle and pictures again.
 */
#include "game/ui/UIPackageServices.h"

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/ui/UiPackages.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/SkillRows.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesHelper.h"
#include "game/resources/ResourcesService.h"
#include "game/ui/UiPackageEnum.h"

#include <algorithm>

namespace Morvell {

namespace {
constexpr const char* BuiltIn = "Login"; // its bundle has its name

std::string BundleOf(const std::string& packageName) {
    if (packageName == BuiltIn) return BuiltIn;
    const std::optional<UiPackageEnum> package = ToUiPackageEnum(packageName);
    const UIPackageConfig* row = package ? ConfigService::TryGet<UIPackageConfig>(static_cast<int>(*package)) : nullptr;
    if (!row) LogError("no bundle is known for the UI package {}", packageName);
    return row ? row->AssetBundleName : "";
}
} // namespace

// The pointer leads into the vector, so it holds only until the next push_back.
UIPackageServices::UIPackageItem* UIPackageServices::Find(const std::string& packageName) {
    const auto found = std::ranges::find(_loadedPackage, packageName, &UIPackageItem::Name);
    return found == _loadedPackage.end() ? nullptr : &*found;
}

UIPackageServices::UIPackageItem UIPackageServices::LoadPackage(const std::string& packageName) {
    UIPackageItem item{packageName, BundleOf(packageName)};
    // Kept packages are skipped by Update whatever their count is.
    item.IsKept = packageName == BuiltIn || item.Bundle == AssetsBundles::MainUiAsset ||
                  item.Bundle == AssetsBundles::PublicUiAsset;
    if (item.Bundle.empty()) return item;
    const std::shared_ptr<Bundle> bundle =
        packageName == BuiltIn ? ResourcesHelper::BuiltIn() : ResourcesService::Instance().FindBundle(item.Bundle);
    item.IsHaveResource = UiPackages::Add(packageName, bundle);
    return item;
}

bool UIPackageServices::AddPackage(const std::string& packageName) {
    UIPackageItem* item = Find(packageName);
    if (item && UiPackages::Has(packageName)) {
        // Only after a release by Update: the bundle comes back first, then the pictures are
        // reloaded.
        if (!std::exchange(item->IsHaveResource, true)) {
            ResourcesService::Instance().LoadBundle(item->Bundle);
            UiPackages::ReloadPictures(packageName);
        }
        ++item->Count;
        return false;
    }
    // The first time, or nothing was there to load until now.
    UIPackageItem loaded = LoadPackage(packageName);
    // A failed load stores nothing and counts no holder, so the next AddPackage tries again.
    if (!loaded.IsHaveResource) return false;
    loaded.Count = 1;
    if (item)
        *item = std::move(loaded);
    else
        _loadedPackage.push_back(std::move(loaded));
    return true;
}

void UIPackageServices::RemovePackage(const std::string& packageName) {
    UIPackageItem* item = Find(packageName);
    // Let go at second 100, the package is due after second 130; an AddPackage before then raises
    // Count, and Update passes it by.
    if (item && --item->Count < 1) item->ReleaseAt = Time::Now() + ReleaseTime;
}

void UIPackageServices::Update() {
    for (UIPackageItem& item : _loadedPackage) {
        if (item.Count >= 1 || !item.IsHaveResource || item.IsKept || Time::Now() <= item.ReleaseAt) continue;
        item.IsHaveResource = false;
        UiPackages::UnloadPictures(item.Name);
        ResourcesService::Instance().UnloadBundle(item.Bundle);
        LogInfo("Unload {}", item.Name);
    }
}

} // namespace Morvell
