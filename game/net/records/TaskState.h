#pragma once
// How far a task, or any other row with a reward, has come.

namespace Morvell {

enum class TaskState {
    Doing,
    Completed, ///< its reward waits
    Received
};

/// What all rows with a reward to claim have in common.
class PlanStateBase {
public:
    virtual ~PlanStateBase() = default;
    virtual int ID() const = 0;
    TaskState State = TaskState::Doing;
};

} // namespace Morvell
