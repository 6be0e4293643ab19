// The base of every component that talks on the event bus.
#pragma once
#include "game/events/VGameEventComponent.h"

namespace VelSDK {
class VBehaviourBase : public Component {
public:
    const Ref<VGameEventComponent>& GetEventComp();

protected:
    using Component::Listen;
    // Hears the event as long as this component lives. Most listeners are ON marks instead.
    template <class E> Shared<VEventListener> Listen(Function<void(E&)> f) {
        return mine(GetEventComp()->Listen<E>(std::move(f)));
    }
    // `value` returns the current value as an Event<P>; call NotifyProperty<P> after each change.
    template <class P, class F> void DefineProperty(F value) {
        mine(GetEventComp()->DefineProperty<P>(std::move(value)));
    }
    template <class P> void NotifyProperty() { GetEventComp()->NotifyProperty<P>(); }

private:
    Shared<VEventListener> mine(Shared<VEventListener> l) {
        if (l) l->EndsWith(Ref<Component>(this));
        return l;
    }
    Ref<VGameEventComponent> _eventComp;
};

// A method that hears an event from the end of its component's Wake on:
//
//   ON(GameEvents::LoginFinished) { ... }
//   ON(GameEvents::PlaySound, e);                 with  void X::On(GameEvents::PlaySound& e) { ... }  in the .cpp
template <class S, class E, void (S::*M)(E&)> void hearEvent(Component& on, void* self) {
    auto l = VGameEventComponent::Create(on.object)->Listen<E>([self](E& e) { (static_cast<S*>(self)->*M)(e); });
    l->EndsWith(Ref<Component>(&on));
}
#define ON(Event, ...)                                                             \
    ENGINE_MARK{this, &::VelSDK::hearEvent<ENGINE_SELF, Event, &ENGINE_SELF::On>}; \
    void On([[maybe_unused]] Event& __VA_ARGS__)
}  // namespace VelSDK
