/*
 * Passes readiness questions and shows on to AdGroupController, and holds the load mask over the
 * time between request and outcome.
 */
#include "game/net/ads/AdServices.h"

#include "game/net/ads/AdGroupController.h"
#include "game/ui/UIServices.h"

namespace Morvell::AdServices {

bool IsHaveAd() { return MorvellAd::AdGroupController::Instance().IsAnyAdReady(""); }

bool IsHaveHighPriceAd() { return MorvellAd::AdGroupController::Instance().IsAnyAdReady(AdPrice::Middle, ""); }

void ShowAd(const std::string& sceneId, std::function<void(bool)> endAct) {
    const auto openMask = [] { UIServices::Instance().OpenLoadMask(); };
    const auto closeMask = [] { UIServices::Instance().CloseLoadMask(); };
    const auto complete = [=](bool result) {
        if (endAct) Guarded([&] { endAct(result); });
        closeMask();
    };
    // The mask opens first because StartShow can close it before returning, as it does for an
    // unknown scene.
    openMask();
    MorvellAd::AdGroupController::Instance().StartShow(sceneId, openMask, complete, closeMask);
}

} // namespace Morvell::AdServices
