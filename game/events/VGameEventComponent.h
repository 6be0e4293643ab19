// Holds the listeners of a scene object: they end with it.
#pragma once
#include "game/events/VEventManager.h"

class VGameEventComponent : public Component {
public:
    // The one of this scene object, added when it has none.
    static Ref<VGameEventComponent> Create(const Ref<SceneObject>& object) {
        return object->GetOrAdd<VGameEventComponent>();
    }

    template <class T> Shared<VEventListener> Listen(Function<void(T&)> callback) {
        return keep(VEventManager::Instance()->Listen<T>(std::move(callback)));
    }
    template <class T, class F> Shared<VEventListener> DefineProperty(F callback) {
        return keep(VEventManager::Instance()->ObserveListen<T>(std::move(callback)));
    }
    template <class T> void NotifyProperty() { VEventManager::Instance()->NotifyProperty<T>(); }
    void RemoveListener(const Shared<VEventListener>& listener);
    void ClearListeners();

private:
    void Removed() override { ClearListeners(); }
    Shared<VEventListener> keep(Shared<VEventListener> listener);
    List<Shared<VEventListener>> _listeners;
};
