#include "game/runtime/WaitForTask.h"

#include <algorithm>

#include "game/runtime/RoutineExtensions.h"

engine::Pause WaitForPlayAnimation(const Ref<Animation>& animation, const std::string& animationName) {
    if (!animation) return NextFrame();
    const std::string& clip = animationName.empty() ? animation->clip : animationName;
    if (!animation->Has(clip)) return NextFrame();
    animation->Play(clip);
    Log::Info("Play animation{0}{1}", clip, animation->Length(clip));
    return Seconds(animation->Length(clip));
}

engine::Pause WaitForAllDone(List<Routine> tasks) {
    struct All : Operation {
        bool IsDone() const override {
            return std::none_of(running.begin(), running.end(), [](auto& r) { return r.Running(); });
        }
        List<RoutineHandle> running;
    };
    auto all = Shared<All>::Make();
    for (Routine& task : tasks) all->running.push_back(RoutineExtensions::Execute(std::move(task)));
    return Finished(all);
}
