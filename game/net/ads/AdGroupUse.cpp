/*
 * Handles several advert units as one group: it asks for a load of them all, shows the first that
 * is ready and tells whether some or all are ready or loading. The work on a single unit goes
 * through PlatformController. A group holds pointers to configuration rows, so these must outlive
 * it.
 */
#include "game/net/ads/AdGroupUse.h"

#include "game/app/apart/LogTool.h"
#include "game/config/ConfigService.h"
#include "game/net/publisher/TrackCustom.h"

#include <algorithm>

namespace Morvell::MorvellAd {

namespace {
bool IsUnitReady(const AdUnit* unit) { return PlatformController::Instance().IsReady(*unit); }
bool IsUnitInLoad(const AdUnit* unit) { return PlatformController::Instance().IsInLoad(*unit); }
} // namespace

void PlatformController::LoadAd(const AdUnit& unit) {
    // The event is sent per unit, so a load of a group with three units sends three.
    TrackCustom::AdRequireTrack(unit.Type, std::to_string(unit.Id));
    LogTool::Log("LoadAd" + unit.PlacementId);
}

AdGroupUse::AdGroupUse(const Morvell::AdGroup& row) : AdGroup(&row) {
    for (const int id : row.Units)
        if (const AdUnit* unit = ConfigService::Get<AdUnit>(id)) _adUnitDatas.push_back(unit);
}

void AdGroupUse::StartLoad() const {
    for (const AdUnit* unit : _adUnitDatas) PlatformController::Instance().LoadAd(*unit);
    LogTool::Log(fmt::format("AdGroup{} startLoad {}", AdGroup->Id, !_adUnitDatas.empty()));
}

bool AdGroupUse::StartShow() const {
    // Units stand in the order of the row's list, which makes that order their priority.
    const auto ready = std::ranges::find_if(_adUnitDatas, IsUnitReady);
    if (ready != _adUnitDatas.end()) PlatformController::Instance().ShowAd(**ready);
    LogTool::Log(fmt::format("AdGroup{} StartShow ", AdGroup->Id));
    return ready != _adUnitDatas.end();
}

// A group without units counts as all ready, yet not as having one ready.
bool AdGroupUse::IsAllReady() const { return std::ranges::all_of(_adUnitDatas, IsUnitReady); }
bool AdGroupUse::IsAllInLoad() const { return std::ranges::all_of(_adUnitDatas, IsUnitInLoad); }
bool AdGroupUse::IsAnyOneReady() const { return std::ranges::any_of(_adUnitDatas, IsUnitReady); }
bool AdGroupUse::IsAnyOneInLoad() const { return std::ranges::any_of(_adUnitDatas, IsUnitInLoad); }

} // namespace Morvell::MorvellAd
