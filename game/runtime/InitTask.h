// The start-up, task by task: one step a frame, so that the login screen stays alive.
#pragma once
#include <deque>

#include "engine/core/Callback.h"
#include "engine/core/Pointers.h"
#include "engine/scene/Routine.h"

class InitTask {
public:
    // The task begins with `initFunc` and is over when that, or what it started, has called Done.
    static void AddTask(Callback<Shared<InitTask>> initFunc, int weight);
    static Routine Execute();                    // one after the other, in frames
    static void ExecuteImmediately();            // all of them at once, and waits for no Done
    static void Clear() { initTasks.clear(); }   // the start is given up
    static inline Signal<float> onProgresEvent;  // of the whole start-up, up to 1
    static inline Signal<> onFinishEvent;

    void Done() { state = State::Done; }
    void SetProgress(float progress);  // of this task, up to 1
    float Progress = 0;

private:
    enum class State { Start, Doing, Done };
    static float GetProgress(float fractionalPart, int weight);
    static void begin(const Shared<InitTask>& task);

    Callback<Shared<InitTask>> initFunc;
    State state = State::Start;
    int weight = 0;

    static inline int doneCount = 0;   // the weights of the tasks that are over
    static inline int totalCount = 0;  // the weights of all tasks that were ever added
    static inline std::deque<Shared<InitTask>> initTasks;
};
