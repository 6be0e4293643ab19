// Event classes. An event is what happened, or a question with a callback field that its one listener answers.
//
//   EVENT(PlaySound) {
//       std::string name;
//       float volume{};
//       CREATE(name);                   the ways to make one, by the fields that they set
//       CREATE(name, volume);
//   };
//   Send(GameEvents::PlaySound::Create("ui_coin"));
//
// Objects are pooled, one spare of each class: a field that a Create does not set keeps what it had the last time.
// A question says what it answers itself when nobody listens, so that no flow waits for a feature that is not there:
//
//   EVENT(UserCheckAndCostItem) { ...; Callback<bool> callback; void unheard() { callback(false); } };
#pragma once
#include "engine/core/Callback.h"
#include "engine/core/ForEach.h"

class VGameEvent {};

// One spare object of each event class.
class VEventObjectPool {
public:
    template <class T> static T* GetNew() { return spare<T> ? std::exchange(spare<T>, nullptr) : new T; }
    template <class T> static void Free(T* e) {
        if (spare<T>) return delete e;
        static const bool known = (clearers().push_back([] { delete std::exchange(spare<T>, nullptr); }), true);
        (void)known;
        spare<T> = e;
    }
    static void Clear() {
        for (auto* clear : clearers()) clear();
    }

private:
    template <class T> static inline T* spare = nullptr;
    static std::vector<void (*)()>& clearers();
};

// An event from its Create until its sender is done with it: answers that a listener wrote into it can be read after
// the send. Nobody else keeps it or sends it on, so it is back in the pool only when nobody reads it any more.
template <class T> class Event {
public:
    Event(Event&& o) noexcept : e_(std::exchange(o.e_, nullptr)), sent_(o.sent_) {}
    ~Event() {
        if (!e_) return;
        if (sent_)
            VEventObjectPool::Free(e_);
        else
            delete e_;
    }
    T* operator->() const { return e_; }
    T& operator*() const { return *e_; }

private:
    friend class VEventManager;
    template <class E> friend class VGameEventBase;
    explicit Event(T* e) : e_(e) {}
    T& forSending() const { return sent_ = true, *e_; }
    T* e_;
    mutable bool sent_ = false;
};

template <class T> class VGameEventBase : public VGameEvent {
public:
    static Event<T> Create() { return New(); }

protected:
    using Self = T;
    static Event<T> New() { return Event<T>(VEventObjectPool::GetNew<T>()); }
};

#define EVENT(Name) struct Name : public VGameEventBase<Name>
#define ENGINE_EVENT_PARAMETER(field) decltype(field) field
#define ENGINE_EVENT_FILL(field) e->field = std::move(field);
#define CREATE(...)                                                                                \
    static Event<Self> Create(FOR_EACH_COMMA(ENGINE_EVENT_PARAMETER __VA_OPT__(, ) __VA_ARGS__)) { \
        auto e = New();                                                                            \
        FOR_EACH(ENGINE_EVENT_FILL __VA_OPT__(, ) __VA_ARGS__)                                     \
        return e;                                                                                  \
    }                                                                                              \
    static_assert(true)
