#pragma once
// Mediation between advert networks, which the game carries but does not use: its own rewarded adverts go through
// SDKHelper. A scene (AdScene) names a kind of group, a group (AdGroup) has a price and units (AdUnit).

#include "game/net/ads/AdGroupUse.h"

#include <functional>
#include <map>

namespace Morvell {
class AdSceneObject;
}

namespace Morvell::MorvellAd {

class AdGroupController : public Singleton<AdGroupController> {
public:
    using Action = std::function<void()>;
    using Groups = std::vector<AdGroupUse>;

    AdGroupController();
    /// Before it, no scene is known.
    void Init();

    /// `waitAct` runs when no advert is ready at once; then either `completeAct` or, after 15 s, `outTimeAct`.
    void StartShow(const std::string& sceneId, const Action& waitAct, std::function<void(bool)> completeAct,
                   Action outTimeAct);
    bool IsAnyAdReady(const std::string& sceneId) const;
    bool IsAnyAdReady(AdPrice, const std::string& sceneId) const { return IsAnyAdReady(sceneId); }
    void PreLoad();
    /// The wait, with all groups loading at once, and with one more a tick.
    void ShowLoad(const Groups& groups);
    void ShowLoadIos(const Groups& groups);
    void CancelWait();

    // Told by the units.
    void OnStartShow(const std::string& unitId, AdPlatform, AdType, const std::string& placementId);
    void OnUnitClosed(const std::string& unitId, bool showSuccess);
    void OnAdClick(const std::string& unitId, AdType adType);
    void OnPlacementReady(const std::string& placementId);
    void OnPlacementLoadError(const std::string& placementId, bool isNoFill, const std::string& error);

    int VideoTimes() const { return _videoTimes; }
    int VideoClickTimes() const { return _videoClickTimes; }
    void AddVideoTimes(int count);
    void AddVideoClickTimes(int count);

    static const AdUnit* TryGetAdUnitData(const std::string& id);
    /// What statistics call a network; empty for those that they do not know.
    static std::string GetAdPlatformString(AdPlatform platform);
    static std::string GetTrackingIOAdPlatform(AdPlatform platform) { return GetAdPlatformString(platform); }

private:
    /// Of an empty id those of type 0; none for a scene that is unknown.
    const Groups* GroupsOf(const std::string& sceneId) const;
    void LoadCurrentScene() const;
    /// `onTick` gets the number of ticks before.
    void Wait(Groups groups, std::function<void(const Groups&, int)> onTick);
    void TimeOut();

    std::map<int, Groups> _adGroups; ///< by their type
    std::map<std::string, const AdScene*> _adScenes;
    int _videoTimes, _videoClickTimes;
    std::string _curSceneId;
    std::function<void(bool)> _completeAct;
    Action _outTimeOut;
    bool _isInWait = false;
    Ref<AdSceneObject> _sceneObject;
};

} // namespace Morvell::MorvellAd
