/*
 * Runs tasks one after another, one step per Update: a task that may not start yet, or is not
 * complete, holds up those behind it.
 */
#include "game/battle/flow/FsmTasks.h"

#include <algorithm>

namespace Morvell {

void FsmTaskManager::Add(std::unique_ptr<FsmTaskBase> task, int order) {
    // upper_bound puts a task behind those of equal order, so they run as they were added.
    _tasks.insert(std::ranges::upper_bound(_tasks, order, {}, &FsmTaskItem::Order), {std::move(task), order});
}

void FsmTaskManager::ResetTask() {
    _index = 0;
    _isStarted = _isComplete = false;
}

void FsmTaskManager::Update() {
    if (_index == _tasks.size()) {
        _isComplete = true;
        return;
    }
    FsmTaskBase& task = *_tasks[_index].Task;
    if (!_isStarted) {
        _isStarted = task.OnPreCheckTask();
        if (_isStarted) task.OnStartTask();
    } else if (task.OnCheckCompleteTask()) {
        // Moved on before OnCompleteTask, so that a ResetTask called from there is not undone.
        _isStarted = false;
        ++_index;
        task.OnCompleteTask();
    }
}

} // namespace Morvell
