#include "game/runtime/InitTask.h"

#include <algorithm>

void InitTask::AddTask(Callback<Shared<InitTask>> initFunc, int weight) {
    auto task = Shared<InitTask>::Make();
    task->initFunc = std::move(initFunc);
    task->weight = weight;
    totalCount += weight;
    initTasks.push_back(task);
}

float InitTask::GetProgress(float fractionalPart, int weight) {
    float done = static_cast<float>(weight) * fractionalPart + static_cast<float>(doneCount);
    return std::min(done / static_cast<float>(std::max(totalCount, 1)), 1.f);
}

void InitTask::SetProgress(float progress) {
    Progress = progress;
    onProgresEvent(GetProgress(progress, weight));
}

// A task that fails is over: the game starts without what it was to bring.
void InitTask::begin(const Shared<InitTask>& task) {
    task->state = State::Doing;
    if (!engine::guard("start-up task", [&] { task->initFunc(task); })) task->Done();
}

Routine InitTask::Execute() {
    onProgresEvent(GetProgress(0, 1));  // a second run begins where the first has left the bar
    doneCount = 0;
    for (; !initTasks.empty(); co_await NextFrame()) {
        Shared<InitTask> task = initTasks.front();
        if (task->state == State::Start) {
            begin(task);
        } else if (task->state == State::Done) {
            initTasks.pop_front();
            onProgresEvent(GetProgress(1, task->weight));
            doneCount += task->weight;
        }
    }
    onFinishEvent();
}

void InitTask::ExecuteImmediately() {
    for (; !initTasks.empty(); initTasks.pop_front()) begin(initTasks.front());
    onFinishEvent();
}
