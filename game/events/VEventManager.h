// The event bus. Sending calls, at once, every listener of exactly that event class, the one registered last first.
//
// An observable property is an event class with a provider: every new listener gets the current value at once, and
// NotifyProperty gives it to all.
#pragma once
#include "game/events/VGameEvent.h"
#include "game/runtime/Singleton.h"

class VEventDispatcher;

class VEventListener {
public:
    void MarkDeleted() { _isDeleted = true; }
    bool IsDeleted() const { return _isDeleted; }

private:
    friend class VEventManager;
    friend class VEventDispatcher;
    VEventDispatcher* eventType = nullptr;
    Function<void(void* event)> call;                // a listener
    Function<void(VEventListener* newcomer)> provide;  // a provider: hands the current value to one, or to all
    bool _isDeleted = false;
};

// The listeners and providers of one event class.
class VEventDispatcher {
public:
    explicit VEventDispatcher(const char* (*name)());
    bool dispatch(void* event);                // false when nobody listens
    void provide(VEventListener* newcomer);    // none: to all listeners
    void AddListener(Shared<VEventListener> listener);
    void RemoveListener(VEventListener* listener);
    void Clear();

private:
    template <class F> bool walk(std::vector<Shared<VEventListener>>& list, F&& call);
    void sweep();
    const char* (*name)();
    int dispactchingLevel = 0;
    std::vector<Shared<VEventListener>> listeners, providers;
};

class VEventManager : public Singleton<VEventManager> {
public:
    template <class T> void Send(const Event<T>& event) {
        T& e = event.forSending();
        if (of<T>().dispatch(&e)) return;
        if constexpr (requires { e.unheard(); }) e.unheard();
    }
    template <class T> void Send() { Send(T::New()); }

    template <class T> Shared<VEventListener> Listen(Function<void(T&)> callback) {
        if (!callback) return nullptr;
        return listen(of<T>(), [callback](void* e) { callback(*static_cast<T*>(e)); });
    }
    // `callback` returns the current value as an Event<T>.
    template <class T, class F> Shared<VEventListener> ObserveListen(F callback) {
        return observe(of<T>(), [this, callback](VEventListener* newcomer) {
            Event<T> value = callback();
            if (newcomer)
                newcomer->call(&*value);
            else
                Send(value);
        });
    }
    template <class T> void NotifyProperty() { of<T>().provide(nullptr); }

    void RemoveListener(const Shared<VEventListener>& listener);
    template <class T> void RemoveAllListenersForEvent() { of<T>().Clear(); }
    static void Reset();  // forgets every listener of every class

private:
    template <class T> static VEventDispatcher& of() {
        static VEventDispatcher dispatcher(&engine::typeText<T>);
        return dispatcher;
    }
    static Shared<VEventListener> listen(VEventDispatcher& type, Function<void(void*)> call);
    static Shared<VEventListener> observe(VEventDispatcher& type, Function<void(VEventListener*)> provide);
};

// Send(GameEvents::LoadingFinish::Create()); Send<GameEvents::LoadingFinish>();
// At the very end of the program there is no bus any more, and nobody hears.
template <class T> void Send(const Event<T>& event) {
    if (auto bus = VEventManager::Instance()) bus->Send(event);
}
template <class T> void Send() {
    if (auto bus = VEventManager::Instance()) bus->template Send<T>();
}
