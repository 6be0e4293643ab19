// Routines and delays for those that may be gone before they end: a component's own end with it, these do not.
// All of them run on game time.
#pragma once
#include "game/runtime/Singleton.h"

// The component that runs them.
class RoutineManager : public Singleton<RoutineManager> {
public:
    using Component::Delay;
    using Component::StartRoutine;

private:
    friend class RoutineExtensions;
    struct SafeDelay {
        Ref<Object> owner;
        RoutineHandle delay;
    };
    List<SafeDelay> _routines;
};

class RoutineExtensions {
public:
    // Waits for the delay, runs the tasks one after the other, each to its end, and then calls back.
    static RoutineHandle Execute(List<Routine> tasks, Callback<> callback = {}, double delay = 0);
    static RoutineHandle Execute(Routine task, Callback<> callback = {}, double delay = 0);
    static RoutineHandle DoUntil(Callback<> callback, Lasting auto checkFunc) {  // asks it every frame
        return until(std::move(callback), std::move(checkFunc));
    }
    static RoutineHandle DoDelay(Callback<> callback, double delay);
    static RoutineHandle ExecuteNextFrame(Callback<> callback) { return DoDelay(std::move(callback), 0); }
    // Replaces the safe delay that still waits for this owner. It also fires when the owner is gone by then.
    static void DoSafeDelay(const Ref<Object>& owner, Callback<> callback, double delay);
    static bool TryStopRoutine(const Ref<Object>& owner);  // ends the owner's safe delay; false when none waits

    // For a bar while the real progress is unknown: rises to just under 1 in that time. It tells 1 only when it is done
    // before that time is over.
    static RoutineHandle FakeProgress(double duration, Callback<float> onProgress, Lasting auto isDone) {
        return progress(duration, std::move(onProgress), std::move(isDone));
    }

private:
    static RoutineHandle until(Callback<> callback, Function<bool()> checkFunc);
    static RoutineHandle progress(double duration, Callback<float> onProgress, Function<bool()> isDone);
};

// What a routine answers: it takes a copy, and the caller reads `ret` afterwards.
template <class T> class RoutineRetWrapper {
    std::shared_ptr<T> held_ = std::make_shared<T>();

public:
    T& ret = *held_;
};
