#pragma once
// Plays the opening story for whoever asks; the game does not. The story is the window's rising text: the engine plays
// no films, so the component for one stays empty and off the screen.

#include "game/app/framework/Singleton.h"

#include <functional>
#include <string>

namespace Engine {
class UiComponent;
}

namespace Morvell {

class VideoServices : public Singleton<VideoServices> {
public:
    Ref<UiComponent> gComponent; ///< a film's screen, with its own button to skip it

    void Init();
    /// `onComplete` runs once: with true from the window, whether it ends or is skipped, and from a film's end; with
    /// false when a film is skipped.
    void Play(const std::string& name, std::function<void(bool)> onComplete);
    void OnVideoPlayerComplete() { End(true); }
    void OnClickVideoPlayer() { End(false); }

private:
    void End(bool isWatched);
    std::function<void(bool)> _onComplete;
};

} // namespace Morvell
