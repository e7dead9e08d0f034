#pragma once
// What was counted toward tasks. The counter of a type and a code holds the sum of all reports of that type whose code
// is at least as high, or the highest level that one of them has named.

#include "game/config/Enums.h"
#include "game/net/records/EventRecords.h"

#include <array>
#include <vector>

namespace Morvell {

inline constexpr std::size_t TaskTypeCount = static_cast<std::size_t>(TaskType::GetLightQualityPet) + 1;

class TaskCounters {
public:
    enum class Report { Add, Raise };

    TaskCounters();
    /// Begins again with the server's counters; of two with one type and code the first counts.
    void Reset(const std::vector<Task_WebInfo>& counters = {});
    /// Made at 0 when there is none. The reference is good until the next one is made.
    Task_WebInfo& Of(TaskType type, int code) { return Find(type, code).Info; }
    void Take(Report report, TaskType type, int code, int value);
    /// Raises just this counter, which is then to be uploaded.
    void Raise(const Task_WebInfo& to);

    /// Those that have changed since the last call.
    std::vector<Task_WebInfo> TakeChanged();
    void MarkAllChanged();

private:
    struct Counter {
        Task_WebInfo Info;
        bool IsChanged = false;
    };
    Counter& Find(TaskType type, int code);
    void Mark(Counter& counter) { _isAnyChanged = counter.IsChanged = true; }

    std::array<std::vector<Counter>, TaskTypeCount> _byType;
    bool _isAnyChanged = false;
};

} // namespace Morvell
