// What a routine can wait for besides time and other routines:
//
//   co_await WaitForTask([this](Callback<> done) { Send(GameEvents::LoadRoom::Create(room, done)); });
//   co_await WaitForPlayAnimation(object->Get<Animation>(), "open");
//   co_await WaitForAllDone(std::move(tasks));                       all of them at once
#pragma once
#include "engine/motion/Animation.h"

// Over when somebody says so.
class RoutineOperation : public Operation {
public:
    void Done() { _isDone = true; }
    bool IsDone() const override { return _isDone; }

private:
    bool _isDone = false;
};

template <class Begin> engine::Pause WaitForTask(Begin initFunc) {
    auto task = Shared<RoutineOperation>::Make();
    initFunc(Callback<>(loose([task] { task->Done(); })));
    return Finished(task);
}
engine::Pause WaitForPlayAnimation(const Ref<Animation>& animation, const std::string& animationName = {});
engine::Pause WaitForAllDone(List<Routine> tasks);
