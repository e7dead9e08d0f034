#pragma once
// The lights that fly over the wishing well. Places are those of the component that holds them.

#include "engine/ui/UiComponent.h"
#include "game/Engine.h"

#include <functional>
#include <string>
#include <vector>

namespace Morvell {

class WishFlights {
public:
    explicit WishFlights(Ref<UiComponent> content) : _content(std::move(content)) {}

    struct Flight {
        Vec2 From, To;
        std::string Icon; ///< what it carries
        bool Fades = false;
    };
    /// They fly side by side; `onLanded` runs when all have ended.
    void Play(const std::vector<Flight>& flights, std::function<void()> onLanded);
    /// They vanish, and nobody hears of it.
    void Stop();

private:
    Ref<UiComponent> Effect(std::size_t index);

    Ref<UiComponent> _content;
    std::vector<Ref<UiComponent>> _effects; ///< as many as ever flew at once
};

} // namespace Morvell
