#pragma once
#include "game/runtime/VTimerManager.h"

// As a component's own Repeat, but it goes on while the component is hidden. It ends with it all the same.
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
