#pragma once
// One advert of a network, from its load to its close: the base of an adapter, which calls back when its network does.

#include "game/config/Enums.h"

#include <string>

namespace Morvell::MorvellAd {

class AdBase {
public:
    explicit AdBase(std::string placementId) : PlacementId(std::move(placementId)) {}
    virtual ~AdBase() = default;

    bool IsInLoad = false, IsReady = false, IsInShow = false, IsShowSuccess = false;
    int LoadTimes = 0;
    Morvell::AdType AdType = Morvell::AdType::Video;
    Morvell::AdPlatform AdPlatform = {};
    std::string LogTag, PlacementId, UnitId;

    virtual void Init() { IsInLoad = IsReady = IsInShow = IsShowSuccess = false; }
    virtual void StartLoad(const std::string& unitId);
    /// One that is not ready counts as closed without success.
    virtual bool StartShow(const std::string& unitId);
    /// One that has been ready for an hour is destroyed here.
    virtual bool IsAdReady();
    bool IsOutTime() const;
    void SetLimitTime();
    /// It does not load before this time of the game.
    void SetNoFill(double endTime) { _noFillEndTime = endTime; }

    virtual void LoadSuccess();
    virtual void LoadError(const std::string& error, bool isNoFill);
    virtual void AdClosed(bool isShowSuccess);

protected:
    virtual void LoadAd() = 0;
    virtual void ShowAd() = 0;
    virtual void DestroyAd() = 0;

private:
    void Log(const std::string& message) const;
    double _noFillEndTime = 0, _limitEndTime = 0;
};

/// Screen adverts of a network that the game is not built with.
class CSJScreenUnit : public AdBase {
public:
    explicit CSJScreenUnit(std::string placementId) : AdBase(std::move(placementId)) {
        AdType = Morvell::AdType::Screen;
        AdPlatform = Morvell::AdPlatform::CSJ;
    }

protected:
    void LoadAd() override {}
    void ShowAd() override {}
    void DestroyAd() override {}
};

} // namespace Morvell::MorvellAd
