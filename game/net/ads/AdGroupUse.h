#pragma once
// A group of advert units, and the door to their networks. No network is behind it: nothing loads, nothing is shown.

#include "game/app/framework/Singleton.h"
#include "game/config/rows/SettingRows.h"

namespace Morvell::MorvellAd {

class PlatformController : public Singleton<PlatformController> {
public:
    void Init() {}
    void LoadAd(const AdUnit& unit);
    void ShowAd(const AdUnit&) {}
    bool IsReady(const AdUnit&) const { return false; }
    bool IsInLoad(const AdUnit&) const { return false; }
    void SetNoFill(const AdUnit&, double /*endTime*/) {}
};

class AdGroupUse {
public:
    /// Units without a row are left out.
    explicit AdGroupUse(const Morvell::AdGroup& row);

    const Morvell::AdGroup* AdGroup;

    void StartLoad() const;
    /// With its first unit that is ready; false when none is.
    bool StartShow() const;
    bool IsAllReady() const;
    bool IsAllInLoad() const;
    bool IsAnyOneReady() const;
    bool IsAnyOneInLoad() const;

private:
    std::vector<const AdUnit*> _adUnitDatas;
};

} // namespace Morvell::MorvellAd
