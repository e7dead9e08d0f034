/*
 * Guards the life of one advert with flags, so that a load can't start twice and a show can't
 * overlap another. StartLoad and StartShow check and set the flags before they hand over to the
 * adapter's LoadAd and ShowAd; LoadSuccess, LoadError and AdClosed set them again once the outcome
 * is known.
 */
#include "game/net/ads/AdBase.h"

#include "engine/base/Time.h"
#include "game/app/apart/LogTool.h"
#include "game/net/ads/AdGroupController.h"

namespace Morvell::MorvellAd {

void AdBase::Log(const std::string& message) const {
    LogTool::Log(fmt::format("{} {} {} {}", LogTag, UnitId, PlacementId, message));
}

void AdBase::StartLoad(const std::string& unitId) {
    if (IsInLoad || IsReady) return;
    if (Time::Now() < _noFillEndTime) return Log(" IsInNoFill");
    UnitId = unitId;
    IsShowSuccess = false;
    IsInLoad = true;
    Log(fmt::format("StartLoad ad {} {}  loadTimes {}", UnitId, PlacementId, ++LoadTimes));
    LoadAd();
}

bool AdBase::StartShow(const std::string& unitId) {
    if (IsInShow) return false;
    if (!IsAdReady()) {
        AdGroupController::Instance().OnUnitClosed(unitId, false);
        return false;
    }
    Log("StartShow ad ");
    // The flags change before ShowAd, so a callback from inside it finds the show marked and its
    // own result isn't overwritten afterwards.
    IsShowSuccess = IsReady = false;
    IsInShow = true;
    ShowAd();
    AdGroupController::Instance().OnStartShow(unitId, AdPlatform, AdType, PlacementId);
    return true;
}

bool AdBase::IsAdReady() {
    if (!IsReady || !IsOutTime()) return IsReady;
    Log(" IsOutTime");
    IsReady = false; // or it would never load again
    DestroyAd();
    return false;
}

bool AdBase::IsOutTime() const { return Time::Now() > _limitEndTime; }

void AdBase::SetLimitTime() {
    constexpr double validSeconds = 3600;
    // Loaded at 100, an advert still counts as ready at 3700 and as expired just after.
    _limitEndTime = Time::Now() + validSeconds;
}

void AdBase::LoadSuccess() {
    IsReady = true;
    IsInLoad = IsInShow = false;
    SetLimitTime();
    Log("ad loaded.");
}

void AdBase::LoadError(const std::string& error, bool /*isNoFill*/) {
    IsInLoad = IsReady = IsInShow = false;
    Log(" ad failed to load with error: " + error);
}

void AdBase::AdClosed(bool isShowSuccess) {
    IsInShow = false;
    IsShowSuccess = isShowSuccess;
    Log(fmt::format("closed {}", isShowSuccess));
}

} // namespace Morvell::MorvellAd
