// The event bus. Sending calls, at once, every listener of exactly that event class, the one registered last first.
//
// An observable property is an event class with a provider: every new listener gets the current value at once. All get
// it when the provider is registered, and with each NotifyProperty.
#pragma once
#include "game/events/VGameEvent.h"
#include "game/runtime/Singleton.h"

class VEventDispatcher;

// One registration. Whoever keeps the handle can end it.
class VEventListener {
public:
    void EndsWith(const engine::RefBase& owner) { _owner = owner; }

private:
    bool over() const { return _isDeleted || (!_owner.empty() && !_owner.alive()); }
    friend class VEventManager;
    friend class VEventDispatcher;
    VEventDispatcher* eventType = nullptr;
    Function<void(void* event)> call;                  // a listener
    Function<void(VEventListener* newcomer)> provide;  // a provider: hands the current value to one, or to all
    bool _isDeleted = false;
    engine::RefBase _owner;
};

// The listeners and providers of one event class.
class VEventDispatcher {
public:
    explicit VEventDispatcher(const char* (*name)());
    bool dispatch(void* event);  // false when nobody listens, or all who do have failed
    void notify();
    Shared<VEventListener> Listen(Function<void(void*)> call);
    Shared<VEventListener> ObserveListen(Function<void(VEventListener*)> provide);
    void RemoveListener(VEventListener& listener);
    void Clear();

private:
    using Listeners = std::vector<Shared<VEventListener>>;
    template <class Call> bool walk(Listeners& list, Call call);
    template <class Call> bool guarded(Call call);
    void sweep();
    const char* (*name)();
    int dispactchingLevel = 0;
    bool anyDeleted = false;
    Listeners listeners, providers;
};

class VEventManager : public Singleton<VEventManager> {
public:
    template <class T> void Send(const Event<T>& event) { deliver(event.forSending()); }
    template <class T> void Send() {  // only tells that it happened: no field has a value
        T nothing;
        deliver(nothing);
    }
    template <class T> Shared<VEventListener> Listen(Function<void(T&)> callback) {
        if (!callback) return nullptr;
        return of<T>().Listen([callback](void* e) { callback(*static_cast<T*>(e)); });
    }
    // `callback` returns the current value as an Event<T>.
    template <class T, class F> Shared<VEventListener> ObserveListen(F callback) {
        return of<T>().ObserveListen([this, callback](VEventListener* newcomer) {
            Event<T> value = callback();
            if (newcomer)
                newcomer->call(&*value);
            else
                Send(value);
        });
    }
    template <class T> void NotifyProperty() { of<T>().notify(); }

    void RemoveListener(const Shared<VEventListener>& listener);
    template <class T> void RemoveAllListenersForEvent() { of<T>().Clear(); }
    static void Reset();  // forgets every listener of every class

private:
    template <class T> static VEventDispatcher& of() {
        static VEventDispatcher dispatcher(&engine::typeText<T>);
        return dispatcher;
    }
    template <class T> void deliver(T& event) {
        if (of<T>().dispatch(&event)) return;
        if constexpr (requires { event.ownAnswer; }) event.ownAnswer.Give(event);
    }
};

// Send(GameEvents::LoadingFinish::Create()); Send<GameEvents::LoadingFinish>();
// At the very end of the program there is no bus any more, and nobody hears.
template <class T> void Send(const Event<T>& event) {
    if (auto bus = VEventManager::Instance()) bus->Send(event);
}
template <class T> void Send() {
    if (auto bus = VEventManager::Instance()) bus->template Send<T>();
}
