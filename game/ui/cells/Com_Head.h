#pragma once
// The head of a player: a picture of the game, or one from the web.

#include "engine/ui/UiComponent.h"
#include "engine/ui/UiParts.h"
#include "game/Engine.h"

#include <functional>
#include <string>

namespace Morvell {

class Com_Head : public RefTarget {
public:
    static constexpr const char* DefaultURL = "touxiang1";
    explicit Com_Head(const Ref<UiComponent>& component);
    Ref<UiComponent> Com;
    Ref<UiLoader> Icon;
    void SetIcon(const std::string& head, std::function<void()> completion = {});

private:
    int _request = 0; ///< a picture that was asked for earlier may come later
};

} // namespace Morvell
