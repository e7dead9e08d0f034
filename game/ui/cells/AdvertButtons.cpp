/*
 * Keeps one entry per button and lets each refresh itself once a second, after dropping those
 * whose button is gone.
 */
#include "game/ui/cells/AdvertButtons.h"

#include "engine/ui/UiController.h"
#include "game/app/framework/TimerService.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_AD.h"

#include <algorithm>

namespace Morvell {

void AdvertButtons::AddBtn_AD(Ref<Btn_AD> btn_AD) {
    TimerService::Instance().OneSecondIncrease.Add(&UIServices::Instance(), "advert buttons", [this] { OneSecond(); });
    // Compares the buttons, not the wrappers: a new Btn_AD around a known button takes the old
    // one's place instead of refreshing it twice.
    const auto isSame = [&](const Ref<Btn_AD>& other) { return other && other->Btn.Get() == btn_AD->Btn.Get(); };
    const auto found = std::ranges::find_if(_btnADs, isSame);
    if (found == _btnADs.end())
        _btnADs.push_back(std::move(btn_AD));
    else
        *found = std::move(btn_AD);
}

void AdvertButtons::OneSecond() {
    constexpr std::size_t TooMany = 200;
    // Above 200 the whole list goes, and a button is refreshed again only after it has been added
    // anew.
    if (_btnADs.size() > TooMany) return _btnADs.clear();
    std::erase_if(_btnADs, [](const Ref<Btn_AD>& button) { return !button || !button->Btn; });
    for (std::size_t i = _btnADs.size(); i-- > 0;) _btnADs[i]->SyncADState();
}

bool AdvertButtons::UISetAdState(const Ref<UiButton>& button, const Ref<UiController>& controller,
                                 const std::string& adName, const std::function<void()>& com) {
    // The bool serves as the page: 1 with an advert, 0 without. com runs only with one.
    const bool hasAdvert = SDKHelper::IsHaveAd(adName);
    controller->SetSelectedIndex(hasAdvert);
    button->SetTouchable(hasAdvert);
    if (hasAdvert && com) com();
    return hasAdvert;
}

} // namespace Morvell
