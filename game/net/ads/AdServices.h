#pragma once
// The front of the mediation (AdGroupController.h).

#include <functional>
#include <string>

namespace Morvell::AdServices {

bool IsHaveAd();
bool IsHaveHighPriceAd();
/// Under the load mask. When no advert comes in time, only the mask closes.
void ShowAd(const std::string& sceneId, std::function<void(bool)> endAct);

} // namespace Morvell::AdServices
