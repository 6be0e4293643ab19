#pragma once
#include "game/runtime/VTimerManager.h"

// A component's own Repeat rests while the component is hidden; this one goes on. It ends with the component all the
// same, and an error ends it only when the action answers whether it is over.
template <class F> RoutineHandle RepeatAlsoHidden(const Ref<Component>& owner, double seconds, F action) {
    return VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(seconds, loose([owner, action]() mutable {
        if (!owner) return true;
        if constexpr (std::is_void_v<std::invoke_result_t<F&>>) {
            engine::guard("Repeat", action, &owner->Type().name);
            return false;
        } else {
            return action();
        }
    }));
}
