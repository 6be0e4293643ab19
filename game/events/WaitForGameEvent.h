// A routine waits for an event:
//
//   co_await WaitForGameEvent<GameEvents::LoginFinished>();
//   co_await WaitForGameEvent<GameEvents::ActivityStart>([this](auto& e) { return e.activityTag == tag; });
//
// It listens from the call on. A property that is already as wanted ends the wait at once.
#pragma once
#include "game/events/VEventManager.h"
#include "game/runtime/WaitForTask.h"

class GameEventOperation : public RoutineOperation {
public:
    ~GameEventOperation() override { StopListening(); }
    void StopListening() {
        if (auto bus = VEventManager::Instance()) bus->RemoveListener(listener);
    }
    Shared<VEventListener> listener;
};

template <class T, class Accepts> engine::Pause WaitForGameEvent(Accepts accepts) {
    auto wait = Shared<GameEventOperation>::Make();
    wait->listener = VEventManager::Instance()->Listen<T>([wait = wait.get(), accepts](T& e) {
        if (wait->IsDone() || !accepts(e)) return;
        wait->Done();
        wait->StopListening();
    });
    if (wait->IsDone()) wait->StopListening();  // a property answers before its listener is known
    return Finished(wait);
}
template <class T> engine::Pause WaitForGameEvent() {
    return WaitForGameEvent<T>([](T&) { return true; });
}
