#pragma once
// Runs an action later. Services that have no better host for their routines use the shared one, which lives as long as
// the program.
//
//     RoutineHelper::DelayToDo(this, 0.5f, [this] { Close(); });
//     StartRoutine(RoutineRunner::Instance(), LoadTables());

#include "engine/base/Routine.h"
#include "game/Engine.h"

namespace Morvell {

/// The shared host of routines.
class RoutineRunner : public RefTarget {
public:
    static RoutineRunner* Instance();
};

enum class DELAY { WaitForFixedUpdate, WaitForEndOfFrame, WaitForNextFrame };

class RoutineHelper {
public:
    /// After `delayTime` seconds of engine time or, when that is ignored, of the device's clock; the latter runs at once
    /// for 0. The action never runs once `host` is gone.
    static RoutineHandle DelayToDo(Ref<RefTarget> host, float delayTime, std::function<void()> action,
                                   bool ignoreTimeScale = false);
    static RoutineHandle DelayToDo(Ref<RefTarget> host, DELAY delay, std::function<void()> action);
};

} // namespace Morvell
