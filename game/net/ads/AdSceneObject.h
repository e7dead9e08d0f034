#pragma once
// The mediation's pulse: it runs its actions ten times a second, and has cheap adverts loaded every half minute.

#include "engine/base/Routine.h"
#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"
#include "game/Engine.h"

namespace Morvell {

class AdSceneObject : public SceneComponent {
public:
    static constexpr float TickSeconds = 0.1f;

    /// One that is added while they run waits for the next tick.
    Signal<> Actions;

    void OnStart() override;
    void OnCreate() override { ListenToFixedSteps(); }
    void OnFixedStep() override;

private:
    Routine PreLoadForEver();
    int _steps = 0;
};

} // namespace Morvell
