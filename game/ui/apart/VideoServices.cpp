/*
 * Play stores the caller's callback and opens the story window with one of its own, which leads to
 * End. A second Play before the end replaces the first callback, which then never runs.
 */
#include "game/ui/apart/VideoServices.h"

#include "engine/ui/UiButton.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void VideoServices::Init() {
    if (gComponent) return;
    gComponent = UIServices::Instance().CreateRepeatGCom(UiPackageEnum::Public, "Com_Video");
    gComponent->GetButton("Btn_Skip")->OnClick.Add<&VideoServices::OnClickVideoPlayer>(this);
}

void VideoServices::Play(const std::string& /*name*/, std::function<void(bool)> onComplete) {
    Init();
    _onComplete = std::move(onComplete);
    const std::function<void(bool)> onEnd = [this](bool isWatched) { End(isWatched); };
    UIServices::Instance().OpenWindow(UiEnum::Panel_Storyline, UiLayer::Middle, UiPackageEnum::Public, false,
                                      WindowAnimationType::None, {onEnd});
}

void VideoServices::End(bool isWatched) {
    if (gComponent) gComponent->RemoveFromParent();
    // Emptied before the call, so a repeated End does nothing and the callback may itself call
    // Play.
    if (const auto onComplete = std::exchange(_onComplete, nullptr)) onComplete(isWatched);
}

} // namespace Morvell
