#pragma once
// The line over the town on which the server's notices pass by, one after the other.

#include "engine/ui/UiComponent.h"
#include "game/Engine.h"

#include <memory>

namespace Morvell {

class Clock;

class MoveTexts : public RefTarget {
public:
    explicit MoveTexts(const Ref<UiComponent>& notices);

    /// Goes on with the notice that was stopped, or takes the next one when that no longer holds; without notices the
    /// line is hidden.
    void SetData();
    void Stop();

private:
    void StartMoving();
    void MoveStep();

    Ref<UiComponent> Com_Notices;
    Ref<UiText> Text_Content;
    float _startX;
    std::shared_ptr<Clock> _clock; ///< waits for the start, or moves the text
};

} // namespace Morvell
