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
// A way to make one that renames, computes or has default values is a MAKER, which FILLs the fields by their names:
//
//       MAKER Create(std::string name, float volume = 1) { return FILL(name, volume); }
//
// Objects are pooled, one spare of each class: a field that a Create does not set keeps what it had the last time. Only
// callbacks end with their event, and so does what they hold.
// A question says what it answers itself when nobody listens, so that no flow waits for a feature that is not there:
//
//   EVENT(UserCheckAndCostItem) { ...; Callback<bool> callback; UNHEARD(callback(false)); };
//
// It also does so when its listener fails, but only with the callbacks that the listener has not called.
#pragma once
#include "engine/core/Callback.h"
#include "engine/core/ForEach.h"

class VGameEvent {};

// The one spare object of an event class.
class VEventObjectPool {
public:
    constexpr VEventObjectPool(void* (*make)(), void (*end)(void*)) : make_(make), end_(end) {}
    void* GetNew() { return spare_ ? std::exchange(spare_, nullptr) : make_(); }
    void Free(void* e, bool reuse);
    static void Clear();  // the spares of all classes

private:
    void* (*make_)();
    void (*end_)(void*);
    void* spare_ = nullptr;
    VEventObjectPool* next_ = nullptr;  // among those that ever had a spare
    bool known_ = false;
    static inline VEventObjectPool* all = nullptr;
};

// An event from its Create until its sender is done with it: answers that a listener wrote into it can be read after
// the send. Nobody else keeps it or sends it on, so it is back in the pool only when nobody reads it any more.
class EventHolder {
public:
    EventHolder(EventHolder&& o) noexcept
        : e_(std::exchange(o.e_, nullptr)),
          pool_(o.pool_),
          sent_(o.sent_),
          callbacks_(o.callbacks_),
          count_(o.count_) {}
    ~EventHolder() {
        if (!e_) return;
        for (size_t i = 0; i < count_; ++i) callbacks_[i]->LetGo();
        pool_->Free(e_, sent_);
    }
    template <class Field> void EndsWithIt(Field& field) {
        if constexpr (requires { field.Callbacks(); })
            std::apply([this](auto&... callback) { (EndsWithIt(callback), ...); }, field.Callbacks());
        else if constexpr (std::is_base_of_v<engine::HasClosure, Field>)
            callbacks_.at(count_++) = &field;
    }

protected:
    explicit EventHolder(VEventObjectPool& pool) : e_(pool.GetNew()), pool_(&pool) {}
    void* e_;
    VEventObjectPool* pool_;
    mutable bool sent_ = false;  // only then is it kept as the spare of its class
    std::array<engine::HasClosure*, 8> callbacks_{};
    size_t count_ = 0;
};
template <class T> class Event : public EventHolder {
public:
    T* operator->() const { return static_cast<T*>(e_); }
    T& operator*() const { return *static_cast<T*>(e_); }

private:
    friend class VEventManager;
    template <class E> friend class VGameEventBase;
    using EventHolder::EventHolder;
    T& forSending() const {
        sent_ = true;
        return **this;
    }
};

// Sees to it that the answer which a question gives itself is never a second one.
class OwnAnswer {
public:
    template <class Question> void Give(Question& question) {
        *giving_ = true;
        engine::guard("unheard question", [&] { question.unheard(); });
        *giving_ = false;
    }
    template <class Field> void Watch(Field& field) {
        if constexpr (requires { field.Callbacks(); })
            std::apply([this](auto&... callback) { (Watch(callback), ...); }, field.Callbacks());
    }
    template <class... A> void Watch(Callback<A...>& callback) {
        if (!callback) return;
        // The listener's first answer rules out the question's own, and that one rules out all later ones.
        auto once = [asker = std::move(callback), giving = giving_, called = false, closed = false](A... a) mutable {
            if (closed || (*giving && called)) return;
            called = true;
            closed = *giving;
            asker(std::forward<A>(a)...);
        };
        callback = loose(std::move(once));
    }

private:
    std::shared_ptr<bool> giving_ = std::make_shared<bool>(false);
};

template <class T> class VGameEventBase : public VGameEvent {
public:
    static Event<T> Create() { return New(); }

protected:
    using Self = T;
    static Event<T> New() { return Event<T>(pool); }
    template <class Field> static void Watch(T& event, Field& field) {
        if constexpr (requires { event.ownAnswer; }) event.ownAnswer.Watch(field);
    }

private:
    static void* make() { return new T; }
    static void end(void* e) { delete static_cast<T*>(e); }
    static inline constinit VEventObjectPool pool{make, end};
};

#define EVENT(Name) struct Name : public VGameEventBase<Name>
#define CREATE(...)                                                                   \
    MAKER Create(FOR_EACH_COMMA(ENGINE_EVENT_PARAMETER __VA_OPT__(, ) __VA_ARGS__)) { \
        ENGINE_EVENT_FILLED(__VA_ARGS__)                                              \
    }                                                                                 \
    static_assert(true)
#define FILL(...) [&] { ENGINE_EVENT_FILLED(__VA_ARGS__) }()
#define UNHEARD(...)                            \
    OwnAnswer ownAnswer;                        \
    ENGINE_LAZY void unheard() { __VA_ARGS__; } \
    static_assert(true)
#define MAKER ENGINE_LAZY static Event<Self>
#define ENGINE_LAZY template <int = 0>  // a thousand classes cost nothing until they are used
#define ENGINE_EVENT_PARAMETER(field) decltype(field) field
#define ENGINE_EVENT_FILLED(...)                            \
    auto e = New();                                         \
    FOR_EACH(ENGINE_EVENT_FIELD __VA_OPT__(, ) __VA_ARGS__) \
    return e;
#define ENGINE_EVENT_FIELD(field) \
    e->field = std::move(field);  \
    Watch(*e, e->field);          \
    e.EndsWithIt(e->field);
