/*
 * Keeps the counters by task type, and under each type one per code. Reports raise counters and
 * mark them; TakeChanged hands out the marked ones and clears the marks, so that a change is
 * handed out once.
 */
#include "game/activities/tasks/TaskCounters.h"

#include <algorithm>
#include <limits>
#include <ranges>
#include <utility>

namespace Morvell {

TaskCounters::TaskCounters() {
    for (std::vector<Counter>& counters : _byType) counters.reserve(1); // not even a first report allocates
}

void TaskCounters::Reset(const std::vector<Task_WebInfo>& counters) {
    for (std::vector<Counter>& ofType : _byType) ofType.clear();
    _isAnyChanged = false;
    // Each entry overwrites an earlier one, so the backward walk leaves the first in place. A
    // negative type turns into a huge number and is dropped too.
    for (const Task_WebInfo& counter : counters | std::views::reverse)
        if (static_cast<std::size_t>(counter.type) < TaskTypeCount)
            Of(static_cast<TaskType>(counter.type), counter.code) = counter;
}

TaskCounters::Counter& TaskCounters::Find(TaskType type, int code) {
    std::vector<Counter>& counters = _byType.at(static_cast<std::size_t>(type));
    const auto found = std::ranges::find(counters, code, [](const Counter& counter) { return counter.Info.code; });
    return found != counters.end() ? *found : counters.emplace_back(Task_WebInfo{static_cast<int>(type), code, 0});
}

void TaskCounters::Take(Report report, TaskType type, int code, int value) {
    std::vector<Counter>& counters = _byType.at(static_cast<std::size_t>(type));
    // The first report of a type without counters makes one for its own code and leaves it
    // unmarked.
    if (counters.empty()) {
        Of(type, code).value = value;
        return;
    }
    for (Counter& counter : counters) {
        int& count = counter.Info.value;
        // Counted in 64 bits and capped below at the largest int. Adding 2 with code 3 raises the
        // counters of codes 0 and 3 but not 5; a Raise to 4 leaves a count of 6 alone.
        const std::int64_t reached = report == Report::Add ? std::int64_t{count} + value : value;
        if (counter.Info.code > code || reached <= count) continue;
        count = static_cast<int>(std::min<std::int64_t>(reached, std::numeric_limits<int>::max()));
        Mark(counter);
    }
}

void TaskCounters::Raise(const Task_WebInfo& to) {
    Counter& counter = Find(static_cast<TaskType>(to.type), to.code);
    if (to.value <= counter.Info.value) return;
    counter.Info.value = to.value;
    Mark(counter);
}

std::vector<Task_WebInfo> TaskCounters::TakeChanged() {
    std::vector<Task_WebInfo> changed;
    if (!std::exchange(_isAnyChanged, false)) return changed;
    for (std::vector<Counter>& counters : _byType)
        for (Counter& counter : counters)
            if (std::exchange(counter.IsChanged, false)) changed.push_back(counter.Info);
    return changed;
}

void TaskCounters::MarkAllChanged() {
    for (std::vector<Counter>& counters : _byType)
        for (Counter& counter : counters)
            if (counter.Info.value > 0) Mark(counter);
}

} // namespace Morvell
