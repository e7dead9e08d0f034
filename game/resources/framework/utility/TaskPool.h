/*
 * Update first runs the working jobs and then offers waiting ones to free agents, so an agent
 * freed in a frame can take a new task in the same frame. A Job ties a task to its agent and moves
 * from the waiting to the working list when Start returns CanResume. Agents may change both lists
 * from within a call: the two cursors are members that End moves on, and a job in a call is merely
 * flagged until the call returns. Tasks leave the pool through End.
 */
#pragma once
// Tasks that wait by priority for a few agents, of which a bounded number is started each frame. Tasks come from the
// reference pool and go back to it. Whatever an agent calls may add and remove tasks, also the one that it works on.

#include "engine/base/Ref.h"
#include "game/app/framework/ReferencePool.h"
#include "game/resources/framework/utility/GameLinkedList.h"

#include <cstdint>

namespace Morvell::Framework {

inline constexpr int DefaultPriority = 0;

/// References to a task end when it goes back to the reference pool.
class TaskBase : public IReference, public Engine::RefTarget {
public:
    int SerialId = 0, Priority = DefaultPriority;
    bool Done = false; ///< set by its agent

    void Initialize(int serialId, int priority) { SerialId = serialId, Priority = priority, Done = false; }
    virtual std::string Description() const { return {}; }
    void Clear() override {
        Initialize(0, DefaultPriority);
        EndRefs();
    }
};

enum class TaskStatus : std::uint8_t { Todo, Doing, Done };

struct TaskInfo {
    int SerialId, Priority;
    TaskStatus Status;
    std::string Description;
};

enum class StartTaskStatus : std::uint8_t {
    Done,      ///< finished at once
    CanResume, ///< the agent works on it
    HasToWait, ///< it is offered again in a later pass
    UnknownError
};

// The pool calls Initialize once when the agent is added and Shutdown when the pool shuts down.
// Between them, Start comes with an offered task, and Reset follows when the agent is let go, also
// after HasToWait. An agent ends its work by setting Done on the task.
template <class T> class ITaskAgent {
public:
    virtual ~ITaskAgent() = default;
    virtual T* Task() const = 0;
    virtual void Initialize() = 0;
    virtual void Update(float elapseSeconds, float realElapseSeconds) = 0;
    virtual void Shutdown() = 0;
    virtual StartTaskStatus Start(T& task) = 0;
    virtual void Reset() = 0;
};

template <class T> class TaskPool {
public:
    using Agent = ITaskAgent<T>;

    bool Paused = false;
    /// A frame starts one task fewer than this.
    int PerFrameProcessWaitingTaskCount = 100;

    TaskPool() = default;
    TaskPool(const TaskPool&) = delete;

    int TotalAgentCount() const { return static_cast<int>(_agents.size()); }
    int FreeAgentCount() const { return static_cast<int>(_freeAgents.size()); }
    int WorkingAgentCount() const { return TotalAgentCount() - FreeAgentCount(); }
    int WaitingTaskCount() const { return _waitingTasks.Count(); }

    void AddAgent(std::unique_ptr<Agent> agent) {
        CheckValid(agent != nullptr, "Task agent");
        agent->Initialize();
        _freeAgents.push_back(_agents.emplace_back(std::move(agent)).get());
    }

    /// Higher priorities first, equal ones in the order in which they came.
    void AddTask(std::unique_ptr<T> task) {
        // The walk goes from the back past lower priorities. With 5, 3, 3, 1 waiting, a new 3
        // passes the 1, stops at the second 3 and lands between them.
        Node place = _waitingTasks.end();
        while (place != _waitingTasks.begin() && std::prev(place)->Task->Priority < task->Priority) --place;
        _waitingTasks.AddBefore(place, {std::move(task)});
    }

    bool RemoveTask(int serialId) {
        return RemoveIf([&](const T& task) { return task.SerialId == serialId; });
    }
    void RemoveAllTasks() {
        RemoveIf([](const T&) { return true; });
    }

    std::vector<TaskInfo> GetAllTaskInfos() const {
        std::vector<TaskInfo> infos;
        const auto add = [&](const T& task, TaskStatus status) {
            infos.push_back({task.SerialId, task.Priority, status, task.Description()});
        };
        for (const Job& job : _workingAgents) add(*job.Task, job.Task->Done ? TaskStatus::Done : TaskStatus::Doing);
        for (const Job& job : _waitingTasks) add(*job.Task, TaskStatus::Todo);
        return infos;
    }

    void Update(float elapseSeconds, float realElapseSeconds) {
        if (Paused) return;
        ProcessRunningTasks(elapseSeconds, realElapseSeconds);
        ProcessWaitingTasks();
    }

    void Shutdown() {
        RemoveAllTasks();
        // With the tasks removed, the agents are free again. One whose call led here is not, so it
        // is not destroyed while it still runs.
        for (Agent* agent : std::exchange(_freeAgents, {})) {
            agent->Shutdown();
            std::erase_if(_agents, [&](const auto& own) { return own.get() == agent; });
        }
    }

private:
    struct Job {
        std::unique_ptr<T> Task;
        Agent* Worker = nullptr;
        bool IsInCall = false;  ///< its agent runs at this moment
        bool IsRemoved = false; ///< meanwhile; it ends when the agent returns
    };
    using Jobs = GameLinkedList<Job>;
    using Node = typename Jobs::Node;

    void ProcessRunningTasks(float elapseSeconds, float realElapseSeconds) {
        for (_nextWorkingAgent = _workingAgents.begin(); _nextWorkingAgent != _workingAgents.end();) {
            const Node job = _nextWorkingAgent++;
            // A task that becomes done during this update stays until the next pass, so
            // GetAllTaskInfos can report it as Done in between.
            const bool wasDone = job->Task->Done;
            if (!wasDone) Call(*job, [&] { job->Worker->Update(elapseSeconds, realElapseSeconds); });
            if (wasDone || job->IsRemoved) End(_workingAgents, job);
        }
    }

    void ProcessWaitingTasks() {
        // A pass starts over only after the last one reached the end. Otherwise it goes on behind
        // the tasks already offered, so those that have to wait do not hold up the rest.
        if (_currentWaitingTask == _waitingTasks.end()) _currentWaitingTask = _waitingTasks.begin();
        int budget = PerFrameProcessWaitingTaskCount;
        // The budget counts offers, also those answered with HasToWait. With 3 it falls to 2 and 1
        // for two offers, and at 0 the loop stops.
        while (_currentWaitingTask != _waitingTasks.end() && !_freeAgents.empty() && --budget > 0) {
            const Node job = _currentWaitingTask++;
            job->Worker = _freeAgents.back();
            _freeAgents.pop_back();
            // This value stands if the call ends without giving a status, and the task is then
            // ended rather than kept.
            StartTaskStatus status = StartTaskStatus::UnknownError;
            Call(*job, [&] { status = job->Worker->Start(*job->Task); });
            // The job stays in the waiting list during Start, so a removal from inside the call
            // can find and flag it. With CanResume it takes its agent along; with HasToWait it
            // keeps its place and the agent is freed.
            if (job->IsRemoved || status == StartTaskStatus::Done || status == StartTaskStatus::UnknownError)
                End(_waitingTasks, job);
            else if (status == StartTaskStatus::CanResume)
                _workingAgents.AddLast(_waitingTasks.Remove(job));
            else
                FreeAgentOf(*job);
        }
    }

    // While IsInCall is set, RemoveIf leaves the job in place, so whoever uses Call must look at
    // IsRemoved afterwards and end the job.
    template <class Work> static void Call(Job& job, Work work) {
        job.IsInCall = true;
        Engine::Guarded(work);
        job.IsInCall = false;
    }

    template <class Test> bool RemoveIf(Test test) {
        bool isFound = false;
        for (Jobs* jobs : {&_waitingTasks, &_workingAgents})
            for (Node next = jobs->begin(); next != jobs->end();) {
                const Node job = next++;
                // A job flagged earlier is passed over, so removing the same task a second time
                // from within its call gives false.
                if (job->IsRemoved || !test(*job->Task)) continue;
                isFound = job->IsRemoved = true;
                if (!job->IsInCall) End(*jobs, job);
            }
        return isFound;
    }

    void FreeAgentOf(Job& job) {
        if (!job.Worker) return;
        job.Worker->Reset();
        _freeAgents.push_back(std::exchange(job.Worker, nullptr));
    }

    void End(Jobs& jobs, Node job) {
        // A cursor on this node would follow it into the spare nodes, so it moves on first. The
        // agent is reset before the task is released, so the task still exists during Reset.
        if (Node& cursor = &jobs == &_waitingTasks ? _currentWaitingTask : _nextWorkingAgent; cursor == job) ++cursor;
        FreeAgentOf(*job);
        ReferencePool::Release(jobs.Remove(job).Task);
    }

    std::vector<std::unique_ptr<Agent>> _agents;
    // Borrowed from _agents. An agent is either in here or the Worker of one job.
    std::vector<Agent*> _freeAgents;
    Jobs _workingAgents, _waitingTasks;
    // The cursors start from end() of the lists and so must be declared after them.
    Node _nextWorkingAgent = _workingAgents.end();
    Node _currentWaitingTask = _waitingTasks.end(); ///< where the next pass goes on
};

} // namespace Morvell::Framework
