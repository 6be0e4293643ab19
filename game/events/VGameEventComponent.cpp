#include "game/events/VGameEventComponent.h"

Shared<VEventListener> VGameEventComponent::keep(Shared<VEventListener> listener) {
    if (listener) _listeners.push_back(listener);
    return listener;
}

void VGameEventComponent::RemoveListener(const Shared<VEventListener>& listener) {
    if (auto bus = VEventManager::Instance()) bus->RemoveListener(listener);
    _listeners.Remove(listener);
}

void VGameEventComponent::ClearListeners() {
    auto all = std::exchange(_listeners, {});
    if (auto bus = VEventManager::Instance())
        for (auto& l : all) bus->RemoveListener(l);
}
