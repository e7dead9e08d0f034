/*
 * Fetches bundles from the content server and loads the groups that a request names.
 * DownLoadAssets starts the loads and, in a web package, waits in a routine before it completes
 * the request; otherwise it completes it within the call. Downloads live in _requests: Download
 * adds an entry, the answer marks it Ended or Failed, Take polls for it and removes an ended one,
 * and Update drops failed ones so that they can be tried again. Update also uses idle frames to
 * fetch the groups marked for the background.
 */
#include "game/resources/DownloadServices.h"

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/RoutineHelper.h"
#include "game/app/helpers/PathHelper.h"
#include "game/app/root/GameController.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/LevelRows.h"
#include "game/config/rows/SettingRows.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/DownLoadEntity.h"
#include "game/resources/MainPictures.h"
#include "game/resources/ResourcesService.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
// 512 times 1,048,576 is 536,870,912 bytes.
constexpr std::size_t LargestBundle = 512u << 20;
constexpr float SecondsBetweenAttempts = 1;

// With version "1.2", Version.txt lies at ContentAddress followed by
// "1.2/StreamingAssets/Version.txt". Nothing is put between address and version, so ContentAddress
// must bring its own closing slash.
std::string AddressOf(const std::string& fileName) {
    return DownloadServices::ContentAddress + ApplicationVersion + "/StreamingAssets/" + fileName;
}

void HoldPackage(UiPackageEnum package) { UIServices::Instance().AddPackage(package); }

/// What a bundle is good for as soon as it is there.
std::function<void()> UseOf(const std::string& bundle) {
    static const std::map<std::string, std::function<void()>, std::less<>> uses = {
        {AssetsBundles::Font, [] { GameController::RegisterFont(); }},
        {AssetsBundles::Config, [] { GameController::RegisterTables(); }},
        {AssetsBundles::PublicUiAsset, [] { HoldPackage(UiPackageEnum::Public); }},
        {AssetsBundles::MainUiAsset, [] { HoldPackage(UiPackageEnum::Main); }},
        {AssetsBundles::BattleUiAsset, [] { HoldPackage(UiPackageEnum::Battle); }},
        {AssetsBundles::PagodaUiAsset, [] { HoldPackage(UiPackageEnum::Pagoda); }},
        {AssetsBundles::SeasonUiAsset, [] { HoldPackage(UiPackageEnum::Season); }},
        {AssetsBundles::PetUiAsset, [] { HoldPackage(UiPackageEnum::Pet); }},
        {AssetsBundles::FriendUiAsset, [] { HoldPackage(UiPackageEnum::Friends); }},
        {AssetsBundles::SlotMachineUiAsset, [] { HoldPackage(UiPackageEnum::SlotMachine); }},
        {AssetsBundles::WarSoulUiAsset, [] { HoldPackage(UiPackageEnum::WarSoul); }},
        {AssetsBundles::JigsawUiAsset, [] { HoldPackage(UiPackageEnum::Jigsaw); }},
        {AssetsBundles::SkinUiAsset, [] { HoldPackage(UiPackageEnum::Skin); }},
    };
    // A bundle without an entry gives an empty function, which callers must test before calling.
    const auto found = uses.find(bundle);
    return found == uses.end() ? nullptr : found->second;
}
} // namespace

void DownloadServices::InitVersionInfo(std::function<void(const std::string&)> onComplete) {
    switch (ResourcesService::GetResourceType()) {
    case ResourceType::Editor:
        return onComplete("");
    case ResourceType::WebPackage:
        // Kept in a member because every new attempt needs it again. In the other two cases the
        // callback runs before this method returns.
        _onVersionInfo = std::move(onComplete);
        return FetchVersionInfo();
    default:
        return onComplete(ReadLocalVersionInfo());
    }
}

std::string DownloadServices::ReadLocalVersionInfo() {
    const Path file = PathHelper::AtreamingAssetsPath() / AssetVersionInfo::FileName;
    const std::optional<std::string> text = ReadFile(file);
    if (!text) LogError("DownloadVersionInfo {} is missing", file.string());
    return text.value_or("");
}

void DownloadServices::FetchVersionInfo() {
    SendHttp({.Url = AddressOf(AssetVersionInfo::FileName)}, this, [this](HttpResponse& response) {
        if (response.IsOk()) return _onVersionInfo(response.Body);
        LogError("DownloadVersionInfo {} {}", response.Status, response.Error);
        // The game cannot name its bundle files without the list, so this goes on until an answer
        // is good; onComplete never hears of a failure.
        RoutineHelper::DelayToDo(
            this, SecondsBetweenAttempts, [this] { FetchVersionInfo(); }, true);
    });
}

void DownloadServices::DownLoadAssets(const DownLoadEntity& downLoadTask) {
    // Only a web package waits. In the other case GroupIds are not looked at, and Complete has
    // already run when Send returns.
    if (ResourcesService::GetResourceType() == ResourceType::WebPackage) {
        StartRoutine(UIServices::Instance().WaitingHost(), LoadAndWait(downLoadTask));
        return;
    }
    // Opening them costs next to nothing, and their pictures are on the device before a monster first appears.
    ResourcesService& resources = ResourcesService::Instance();
    if (downLoadTask.MapConfig) resources.LoadBundle(downLoadTask.MapConfig->ABName);
    for (const std::string& monster : downLoadTask.LoadMonsterPackage)
        resources.LoadBundle(monster, downLoadTask.SendsMonsterPictures);
    downLoadTask.Complete();
}

// The task is taken by value: the routine outlives the call, and a reference could point to a
// request that is gone after the first co_await.
Routine DownloadServices::LoadAndWait(DownLoadEntity task) {
    ResourcesService& resources = ResourcesService::Instance();
    LoadPublic();
    if (task.MapConfig) resources.LoadBundleAsync(task.MapConfig->ABName);
    for (const std::string& monster : task.LoadMonsterPackage) resources.LoadBundleAsync(monster);
    for (const int group : task.GroupIds)
        if (!LoadAssetsFromConfig(group)) LogError("加载资源参数错误 loadAssetTypes:{}", group);

    // When nothing is left to load, the request completes without a wait and without the mask
    // flickering up.
    if (!resources.AsyncLoadCompleted()) {
        // The first request of all brings the mask itself.
        if (task.IsOpenMask && resources.IsABLoaded(AssetsBundles::PublicUiAsset))
            UIServices::Instance().OpenLoadMask();
        // This waits for all asynchronous loads, those of other requests included, not just for
        // the ones started above.
        co_await Until([] { return ResourcesService::Instance().AsyncLoadCompleted(); });
        if (task.IsOpenMask) UIServices::Instance().CloseLoadMask();
    }
    task.Complete();
}

bool DownloadServices::LoadAssetsFromConfig(int loadAssetTypes) {
    const AssetNeedConfig* group = ConfigService::TryGet<AssetNeedConfig>(loadAssetTypes);
    if (!group) return false;
    LoadAssets(group->NeedAssets);
    // NextInBackground passes over groups noted here, so a group that a screen has asked for is
    // not gone through again.
    _loadAssetTypes.insert(loadAssetTypes);
    return true;
}

void DownloadServices::LoadPublic() {
    // The flag is set before the group is loaded, so the public group is asked for once, whatever
    // comes of it.
    if (!std::exchange(_isLoadPublic, true)) LoadAssetsFromConfig(LoadAssetTypes::Public);
}

void DownloadServices::LoadAssets(const std::vector<std::string>& array) {
    for (const std::string& bundle : array)
        ResourcesService::Instance().LoadBundleAsync(bundle, [bundle, use = UseOf(bundle)] {
            // The use comes first, so a package, table or font is registered before the bundle's
            // main pictures are uploaded.
            if (use) use();
            UploadMainPictures(bundle);
        });
}

void DownloadServices::Download(const std::string& assetName) {
    const std::string name = ToLower(assetName);
    // One entry for each lower-case name, so "Ball" and "ball" share a download. A failed entry
    // also blocks a new one until Update removes it, which is what spaces out the attempts.
    const auto [entry, isNew] = _requests.try_emplace(name);
    if (!isNew) return;
    LogInfo("StartLoad {}", AddressOf(name));
    HttpRequest request{.Url = AddressOf(ResourcesService::Instance().GetFullName(name))};
    request.TimeoutSeconds = 0;
    // A big bundle on a slow line may take long, so what counts is the silence between bytes, not
    // the whole duration.
    request.SilenceSeconds = LongestSilence;
    request.SizeLimit = LargestBundle;
    entry->second.Handle = SendHttp(std::move(request), this, [this, name](HttpResponse& response) {
        Request& ended = _requests[name];
        // Ended covers success and a 404, whose body stays empty, so that Take stops waiting in
        // both cases. Other errors change it to Failed below.
        ended.Now = Request::State::Ended;
        if (response.IsOk()) {
            ended.Body = std::move(response.Body);
            return;
        }
        LogError("Download AB {} Error {} {}", name, response.Status, response.Error);
        if (response.Status == 404) return; // it will never be there
        ended.Now = Request::State::Failed;
        ended.FailedAt = Time::RealNow();
        constexpr int badConnection = 130155, noAnswer = 130166;
        TellWhoWaits(response.IsConnectionError() ? badConnection : noAnswer);
    });
}

void DownloadServices::TellWhoWaits(int textId) {
    const bool isAnybodyWaiting = ResourcesService::Instance().NeedLoadCount() > 0;
    // Failures in the background stay quiet, as nobody waits for them. With a silence of 15, a
    // toast at second 100 keeps the next one back until 115, although attempts may fail every
    // second in between.
    if (!isAnybodyWaiting || !ConfigService::IsInit() || Time::RealNow() < _tellsAgainAt) return;
    _tellsAgainAt = Time::RealNow() + LongestSilence;
    UIServices::Instance().ShowToast(textId);
}

bool DownloadServices::IsHaveSameRequest(const std::string& assetName) const {
    return _requests.contains(ToLower(assetName));
}

void DownloadServices::RemoveRequest(const std::string& assetName) {
    const auto found = _requests.find(ToLower(assetName));
    if (found == _requests.end()) return;
    // The connection is ended before its entry goes, as the handle is lost with the entry.
    found->second.Handle.Abort();
    _requests.erase(found);
}

bool DownloadServices::Take(const std::string& assetName, std::shared_ptr<Bundle>& bundle) {
    // Makes sure that there is an entry, so the find below needs no check, and starts anew what
    // Update has dropped after a failure. For the same reason a further call after true was
    // returned would download the bundle again.
    Download(assetName);
    const auto found = _requests.find(ToLower(assetName));
    if (found->second.Now != Request::State::Ended) return false;
    // The body has to be moved out first: RemoveRequest erases the entry, and found is invalid
    // from then on.
    std::string body = std::move(found->second.Body), error;
    RemoveRequest(assetName);
    if (!body.empty()) bundle = Bundle::OpenBytes(std::move(body), &error);
    if (!error.empty()) LogError("the bundle {} could not be opened: {}", assetName, error);
    constexpr int partIsMissing = 130168;
    if (!bundle && ConfigService::IsInit()) UIServices::Instance().ShowToast(partIsMissing);
    return true;
}

void DownloadServices::Update() {
    // A download that failed at 20.0 is dropped once the clock is past 21.0. The next Take, or the
    // background, then starts it again.
    std::erase_if(_requests, [](const auto& entry) {
        const Request& request = entry.second;
        return request.Now == Request::State::Failed && Time::RealNow() > request.FailedAt + SecondsBetweenAttempts;
    });
    // Loads that somebody waits for go first; the background goes on only when none are left.
    if (_isAllInBack || ResourcesService::Instance().NeedLoadCount() > 0 || !ConfigService::IsInit()) return;
    if (const std::string next = NextInBackground(); !next.empty()) Download(next);
}

std::string DownloadServices::NextInBackground() {
    const auto isEnded = [](const auto& entry) { return entry.second.Now == Request::State::Ended; };
    // A running or failed request holds the background back, so it fetches one bundle at a time.
    // Ended ones may stay: they keep their bytes until Take fetches them.
    if (!std::ranges::all_of(_requests, isEnded)) return "";
    for (const AssetNeedConfig* group : ConfigService::GetAll<AssetNeedConfig>()) {
        if (group->IsLoadInBack != 1 || _loadAssetTypes.contains(group->Id)) continue;
        for (const std::string& bundle : group->NeedAssets)
            if (!ResourcesService::Instance().IsABLoaded(bundle) && !IsHaveSameRequest(bundle)) return bundle;
        // Every bundle of this group is loaded or has a request, so the group is done; the next
        // one gets its turn in a later frame.
        _loadAssetTypes.insert(group->Id);
        return "";
    }
    // No group is left. Nothing clears this flag, so from now on Update only drops failed
    // requests.
    _isAllInBack = true;
    return "";
}

} // namespace Morvell
