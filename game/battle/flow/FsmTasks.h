#pragma once
// Work inside a state that is done in order: each task waits until it may start, then until it is complete.

#include <memory>
#include <vector>

namespace Morvell {

class FsmTaskBase {
public:
    virtual ~FsmTaskBase() = default;
    virtual bool OnPreCheckTask() { return true; }
    virtual void OnStartTask() {}
    virtual bool OnCheckCompleteTask() { return true; }
    virtual void OnCompleteTask() {}
};

class FsmTaskManager {
public:
    /// Tasks run by ascending `order`.
    template <class Task> void CreateTask(int order) { Add(std::make_unique<Task>(), order); }
    /// Begins again with the first.
    void ResetTask();
    /// One step: a task starts, or completes, or the list turns out to be complete.
    void Update();
    bool IsComplete() const { return _isComplete; }

private:
    struct FsmTaskItem {
        std::unique_ptr<FsmTaskBase> Task;
        int Order = 0;
    };
    void Add(std::unique_ptr<FsmTaskBase> task, int order);

    std::vector<FsmTaskItem> _tasks;
    std::size_t _index = 0;
    bool _isStarted = false; ///< the task at the index
    bool _isComplete = false;
};

} // namespace Morvell
