// Work that goes on beside the game, by a fixed number of agents. A pool gives them the waiting tasks, those of a
// higher priority first, and takes each back when its task is done.
#pragma once
#include "engine/core/List.h"
#include "engine/core/NamedEnum.h"
#include "engine/core/Pointers.h"
#include "engine/io/Files.h"

NAMED_ENUM(VTaskStatus, Todo = -1, Start, Doing, Done, Error)

// What is to be done: class VUpdateTask : public ITask<VUpdateTask>. Each kind numbers its own.
template <class T> struct ITask {
    static inline int s_Serial = 0;
    int SerialId = s_Serial++;
    int Priority = 0;
    bool Done = false;  // it has ended, well or not; its agent says so
};

template <class T> class ITaskAgent {
public:
    virtual ~ITaskAgent() = default;
    virtual Shared<T> Task() const = 0;  // none while it is idle
    virtual void Initialize() {}
    virtual void Update(float elapseSeconds, float realElapseSeconds) = 0;
    virtual void Shutdown() = 0;
    virtual void Start(Shared<T> task) = 0;  // may also end it
    virtual void Reset() = 0;                // drops the task and all that was held for it
};

// What a frame may spend on new tasks: all the sounds of a home are asked for at once. Without a window nobody sees how
// long it takes, and all begin in the same frame.
class TaskMoment {
public:
    bool IsOver() const { return Files::HasThread() && Time::now() > end_; }

private:
    using Time = std::chrono::steady_clock;
    const Time::time_point end_ = Time::now() + std::chrono::milliseconds(1);
};

template <class T> class VTaskPool {
    using Agent = ITaskAgent<T>;
    using Tasks = List<Shared<T>>;

public:
    int TotalAgentCount() const { return agents_.Count(); }
    int FreeAgentCount() const { return free_.Count(); }
    int WaitingTaskCount() const { return waiting_.Count(); }

    void AddAgent(Own<Agent> agent) {
        if (!agent) throw Error("Task agent is invalid.");
        agent->Initialize();
        free_.push_back(agent.get());
        agents_.push_back(std::move(agent));
    }

    void AddTask(const Shared<T>& task) {
        auto behind = [&](const Shared<T>& other) { return other->Priority < task->Priority; };
        waiting_.insert(std::find_if(waiting_.begin(), waiting_.end(), behind), task);
    }

    // Answers the removed task, which is not marked as done; none when the pool does not have it.
    Shared<T> RemoveTask(int serialId) {
        if (Shared<T> task = GetWaitTaskForSerialId(serialId)) {
            waiting_.Remove(task);
            return task;
        }
        for (Agent* agent : List<Agent*>(working_))
            if (Shared<T> task = agent->Task(); task && task->SerialId == serialId) {
                release(agent);
                return task;
            }
        return nullptr;
    }
    void RemoveAllTasks() {
        waiting_.clear();
        for (Agent* agent : List<Agent*>(working_)) release(agent);
    }

    Tasks GetWorkIngTaskList() const {
        Tasks tasks;
        for (Agent* agent : working_) tasks.push_back(agent->Task());
        return tasks;
    }
    template <class F> Shared<T> GetWaitOrWorkingTask(F fits) const {  // a working one first
        for (const Tasks& tasks : {GetWorkIngTaskList(), waiting_})
            for (auto& task : tasks)
                if (task && fits(*task)) return task;
        return nullptr;
    }

    // What an agent calls may add and remove tasks.
    void Update(float elapseSeconds, float realElapseSeconds) {
        for (Agent* agent : List<Agent*>(working_)) {
            if (!working_.Contains(agent)) continue;
            if (isDone(agent))
                release(agent);
            else
                agent->Update(elapseSeconds, realElapseSeconds);
        }
        const TaskMoment moment;
        while (!free_.empty() && !waiting_.empty() && !moment.IsOver()) {
            Agent* agent = free_.Take(free_.size() - 1);
            working_.push_back(agent);
            agent->Start(waiting_.Take(0));
            if (working_.Contains(agent) && isDone(agent)) release(agent);
        }
    }

    void Shutdown() {
        List<Agent*> all(free_.rbegin(), free_.rend());
        all.insert(all.end(), working_.begin(), working_.end());
        free_.clear();
        working_.clear();
        waiting_.clear();
        for (Agent* agent : all) agent->Shutdown();
    }

    // ---- nobody calls these yet ----
    int WorkingAgentCount() const { return working_.Count(); }
    const Tasks& GetWaitTaskList() const { return waiting_; }
    Shared<T> GetTaskForSerialId(int serialId) const {
        return GetWaitOrWorkingTask([=](const T& task) { return task.SerialId == serialId; });
    }

private:
    static bool isDone(Agent* agent) {
        Shared<T> task = agent->Task();
        return !task || task->Done;
    }
    void release(Agent* agent) {
        agent->Reset();
        if (working_.Remove(agent)) free_.push_back(agent);  // the one that was freed last is the next to work
    }
    Shared<T> GetWaitTaskForSerialId(int serialId) const {
        auto i = std::find_if(waiting_.begin(), waiting_.end(), [=](auto& task) { return task->SerialId == serialId; });
        return i == waiting_.end() ? nullptr : *i;
    }

    List<Own<Agent>> agents_;
    List<Agent*> free_, working_;  // the working ones in the order in which they were started
    Tasks waiting_;
};
