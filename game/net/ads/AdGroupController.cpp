/*
 * Picks the advert groups of a scene and shows the first that is ready; failing that, it loads
 * them and tries again on each tick until one shows or the wait runs out. Init fills the tables
 * that GroupsOf reads, so it has to come before a show. StartShow stores the caller's two
 * callbacks: OnUnitClosed uses up the one for completion and drops the other, while TimeOut uses
 * up the one for a wait that failed. The wait itself is an action on the scene object, registered
 * under this controller.
 */
#include "game/net/ads/AdGroupController.h"

#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/apart/LogTool.h"
#include "game/app/apart/SaveData.h"
#include "game/config/ConfigService.h"
#include "game/net/ads/AdSceneObject.h"
#include "game/net/publisher/TrackCustom.h"

#include <algorithm>

namespace Morvell::MorvellAd {

namespace {
constexpr int LowPriceFloor = 10;
constexpr int WaitTicks = 150;

int StoredCount(const std::string& key) {
    return static_cast<int>(ToInteger(SaveData::GetSecretString(key, "0")).value_or(0));
}

/// "Video_Look_3" when the count is 3 and among the marks.
void TrackMark(std::string_view event, int count, std::initializer_list<int> marks, std::string_view ending = "") {
    // Only an exact hit counts: a step from 2 to 4 in one call would pass the mark 3 without an
    // event.
    if (std::ranges::find(marks, count) != marks.end()) TrackEvent::Event(fmt::format("{}_{}{}", event, count, ending));
}
} // namespace

AdGroupController::AdGroupController()
    : _videoTimes(StoredCount("VideoTimes")), _videoClickTimes(StoredCount("VideoClickTimes")) {
    const Ref<SceneObject> object = SceneObject::Create("AdGroupController");
    object->KeepAcrossScenes();
    _sceneObject = object->Add<AdSceneObject>();
}

void AdGroupController::Init() {
    LogTool::Log("AdGroupControllerInit");
    // Without this a second Init would append each group again.
    _adGroups.clear();
    // Groups keep the order of their rows, and that is the order in which StartShow tries them.
    for (const AdGroup* row : ConfigService::GetAll<AdGroup>())
        if (row->AdUsePlatform == AdUsePlatform::ANDROID) _adGroups[row->GroupType].emplace_back(*row);
    for (const AdScene* row : ConfigService::GetAll<AdScene>()) _adScenes.emplace(row->Name, row);
}

const AdGroupController::Groups* AdGroupController::GroupsOf(const std::string& sceneId) const {
    const auto scene = _adScenes.find(sceneId);
    // After this check a scene id that isn't empty has an entry, so the next line can read its
    // group type.
    if (!sceneId.empty() && scene == _adScenes.end()) return nullptr;
    const auto groups = _adGroups.find(sceneId.empty() ? 0 : scene->second->GroupType);
    return groups == _adGroups.end() ? nullptr : &groups->second;
}

bool AdGroupController::IsAnyAdReady(const std::string& sceneId) const {
    const Groups* groups = GroupsOf(sceneId);
    return groups && std::ranges::any_of(*groups, &AdGroupUse::IsAnyOneReady);
}

void AdGroupController::PreLoad() {
    if (_isInWait) return;
    for (const auto& [type, groups] : _adGroups)
        for (const AdGroupUse& group : groups)
            if (group.AdGroup->Price <= LowPriceFloor) group.StartLoad();
}

void AdGroupController::StartShow(const std::string& sceneId, const Action& waitAct,
                                  std::function<void(bool)> completeAct, Action outTimeAct) {
    // This has to precede the assignments below, as TimeOut runs whatever _outTimeOut holds at
    // that moment.
    if (_outTimeOut) TimeOut(); // of a show that still waits
    _curSceneId = sceneId;
    LogTool::Log("sceneId = " + sceneId);
    _completeAct = std::move(completeAct);
    _outTimeOut = std::move(outTimeAct);
    const Groups* groups = GroupsOf(sceneId);
    if (!groups) {
        LogTool::Error("there are no adverts for the scene " + sceneId);
        return TimeOut();
    }
    for (const AdGroupUse& group : *groups) {
        if (group.IsAnyOneReady() && group.StartShow()) return;
        // The check follows the attempt, so the first group at the floor is still tried. With
        // prices 5, 10 and 20 the first two are tried at once, and the third only gets its chance
        // in the wait.
        if (group.AdGroup->Price >= LowPriceFloor) break;
    }
    if (waitAct) waitAct();
    ShowLoad(*groups);
}

void AdGroupController::ShowLoad(const Groups& groups) {
    for (const AdGroupUse& group : groups) group.StartLoad();
    Wait(groups, nullptr);
}

void AdGroupController::ShowLoadIos(const Groups& groups) {
    // An empty list would make the tick below divide by zero.
    if (groups.empty()) return TimeOut();
    Wait(groups, [](const Groups& all, int tick) {
        // With five groups, tick 0 loads groups 0, 1 and 2, tick 1 loads 3 and tick 2 loads 4.
        // Ticks 3 and 4 point past the end and load nothing, and tick 5 begins the round again.
        const std::size_t place = tick % all.size();
        for (std::size_t next = place == 0 ? 0 : place + 2; next <= place + 2 && next < all.size(); ++next)
            all[next].StartLoad();
    });
}

void AdGroupController::Wait(Groups groups, std::function<void(const Groups&, int)> onTick) {
    _isInWait = true;
    // The action owns a copy of the groups, so a later clear of the table doesn't touch a running
    // wait. Both ways out remove this action while it runs, so they come last in it.
    _sceneObject->Actions.Set(this, [this, groups = std::move(groups), onTick, tick = 0]() mutable {
        if (onTick) onTick(groups, tick);
        const auto isShown = [](const AdGroupUse& group) { return group.IsAnyOneReady() && group.StartShow(); };
        if (std::ranges::any_of(groups, isShown)) return CancelWait();
        // The 150th tick still tries to show an advert before it gives up.
        if (++tick < WaitTicks) return;
        TrackEvent::Event("AdWaitOutTime60s");
        TimeOut();
    });
}

void AdGroupController::CancelWait() {
    _isInWait = false;
    _sceneObject->Actions.RemoveAll(this);
}

void AdGroupController::TimeOut() {
    CancelWait();
    // The member is emptied before the call. An action that starts another show would otherwise
    // find itself still stored and be run again by StartShow.
    if (const Action action = std::exchange(_outTimeOut, nullptr)) action();
}

void AdGroupController::LoadCurrentScene() const {
    if (const Groups* groups = GroupsOf(_curSceneId))
        for (const AdGroupUse& group : *groups) group.StartLoad();
}

void AdGroupController::OnStartShow(const std::string&, AdPlatform, AdType, const std::string&) {
    LoadCurrentScene();
    TrackCustom::AdStartPlay(_curSceneId);
}

void AdGroupController::OnUnitClosed(const std::string& unitId, bool showSuccess) {
    LoadCurrentScene();
    // The show is over, so the next StartShow must not take it for one that still waits.
    _outTimeOut = nullptr;
    // Emptied first, so that a new show started from the callback keeps the callback it stores.
    if (const auto action = std::exchange(_completeAct, nullptr)) action(showSuccess);
    const AdUnit* unit = TryGetAdUnitData(unitId);
    if (!unit) return;
    // A video that closes without success raises the count too; the events below need success.
    if (unit->Type == AdType::Video) AddVideoTimes(1);
    if (!showSuccess) return;
    TrackCustom::AdShowTrack(unit->Type, _curSceneId, unit->Platform);
    TrackEvent::Event("AdsShowSuccessCountPlatform", GetAdPlatformString(unit->Platform));
}

void AdGroupController::OnAdClick(const std::string& unitId, AdType adType) {
    if (adType == AdType::Video) {
        TrackEvent::Event("Video_Click");
        AddVideoClickTimes(1);
    }
    if (const AdUnit* unit = TryGetAdUnitData(unitId))
        TrackCustom::AdVedioClickTrack(_curSceneId, unit->Platform, unitId);
}

void AdGroupController::OnPlacementReady(const std::string& placementId) {
    TrackEvent::Event("AdLoadComplete", placementId);
}

void AdGroupController::OnPlacementLoadError(const std::string& placementId, bool isNoFill, const std::string&) {
    TrackEvent::Event("ADLoadError", placementId);
    if (!isNoFill) return;
    // Units can share a placement, and each gets an end time from its own wait: 60 at time 100
    // gives 160.
    for (const AdUnit* unit : ConfigService::GetAll<AdUnit>())
        if (unit->PlacementId == placementId && unit->NoFillWait != 0)
            PlatformController::Instance().SetNoFill(*unit, Time::Now() + unit->NoFillWait);
}

void AdGroupController::AddVideoTimes(int count) {
    _videoTimes += count;
    SaveData::SetSecretString("VideoTimes", std::to_string(_videoTimes));
    // At 3 a new player sends both "Video_Look_3" and "Video_Look_3_NewPlayer", at 5 only the
    // latter.
    TrackMark("Video_Look", _videoTimes, {3, 6, 8, 12, 18, 25, 30});
    if (PlayerDataServices::Instance().CheckNewPlayer())
        TrackMark("Video_Look", _videoTimes, {1, 3, 5, 10, 20, 30, 40}, "_NewPlayer");
}

void AdGroupController::AddVideoClickTimes(int count) {
    _videoClickTimes += count;
    SaveData::SetSecretString("VideoClickTimes", std::to_string(_videoClickTimes));
    TrackMark("Video_Click", _videoClickTimes, {1, 3, 5, 10, 20});
}

const AdUnit* AdGroupController::TryGetAdUnitData(const std::string& id) {
    // Ids are compared as text, so "7" finds unit 7 but "07" finds none.
    for (const AdUnit* unit : ConfigService::GetAll<AdUnit>())
        if (std::to_string(unit->Id) == id) return unit;
    return nullptr;
}

std::string AdGroupController::GetAdPlatformString(AdPlatform platform) {
    const int number = static_cast<int>(platform);
    return number >= 1 && platform <= AdPlatform::CSJ ? fmt::format("network{}", number) : "";
}

} // namespace Morvell::MorvellAd
