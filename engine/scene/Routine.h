// Routines: functions that wait. A component starts them; their first step runs inside the start call.
//
//   Routine VHomeDialog::Show(std::string text) {      a method of a component, parameters by value, never a lambda
//       title->text = text;
//       co_await Seconds(0.5);                          game time; RealSeconds, NextFrame, EndOfFrame, NextFixedStep
//       co_await Until([this] { return ready; });       a condition asked every frame
//       co_await Hide();                                another routine; goes on in the same step when that one ends
//       co_await Finished(request);                     an Operation
//   }
//   StartRoutine(Show("hello"));                        ends with the component, and when its object is deactivated
#pragma once
#include <coroutine>
#include <exception>

#include "engine/core/Callback.h"
#include "engine/core/Pointers.h"

class Component;

// Something under way: a load, a download, a request.
class Operation {
public:
    virtual ~Operation() = default;
    virtual bool IsDone() const = 0;
    virtual float Progress() const { return IsDone() ? 1.f : 0.f; }
};

namespace engine {
struct Pause;
struct Wait {
    // Up to Until, a wait lasts until a later frame; the last two may end in the one in which they began.
    enum Kind : char { None, Frame, Seconds, RealSeconds, Until, EndOfFrame, FixedStep } kind = None;
    double seconds = 0;
    Function<bool()> until;
};
struct Run;
}  // namespace engine

class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;
    struct promise_type {
        promise_type() = default;
        template <class First, class... Rest> explicit promise_type(First& first, Rest&...) {
            if constexpr (std::is_convertible_v<std::remove_reference_t<First>*, Object*>) owner = &first;
        }
        Pin owner;  // another component than its own may run it, and live longer
        engine::Run* run = nullptr;
        Handle outer;
        std::exception_ptr error;
        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        struct End {
            bool await_ready() noexcept { return false; }
            void await_suspend(Handle h) noexcept;
            void await_resume() noexcept {}
        };
        End final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }
        auto await_transform(Routine& r) { return Inner{&r}; }
        auto await_transform(Routine&& r) { return Inner{&r}; }
        template <class P>
            requires std::is_same_v<P, engine::Pause>
        P&& await_transform(P&& p) {
            return std::move(p);
        }
    };
    Routine(Routine&& o) noexcept : h_(std::exchange(o.h_, {})) {}
    Routine& operator=(Routine&& o) noexcept {
        std::swap(h_, o.h_);
        return *this;
    }
    ~Routine() {
        if (h_) h_.destroy();
    }

private:
    struct Inner {
        Routine* r;
        bool await_ready() const { return !r->h_; }
        void await_suspend(Handle outer);
        void await_resume() { r->rethrow(); }
    };
    void rethrow() {
        if (h_ && h_.promise().error) std::rethrow_exception(h_.promise().error);
    }
    explicit Routine(Handle h) : h_(h) {}
    Handle h_;
    friend struct engine::Run;
};

// What a routine refers to must outlive its first wait.
template <class First, class... Rest> struct std::coroutine_traits<Routine, First, Rest...> {
    template <class T> static constexpr bool lasts = !std::is_reference_v<T>;
    template <class T> static constexpr bool component =
        std::is_convertible_v<std::remove_reference_t<T>*, const Object*>;
    static_assert(component<First> || lasts<First>,
                  "a routine takes its parameters by value and is a method of a component, never a lambda");
    static_assert((lasts<Rest> && ...), "a routine takes its parameters by value");
    using promise_type = Routine::promise_type;
};

namespace engine {
// What becomes of a routine when its host is hidden. What only covers the host (Suspend.h) ends none but those that
// begin anew: the host starts them again whenever it is shown.
enum class WhenHidden { Ends, Rests, BeginsAnew };

struct Run {  // one started routine with the inner routines it waits for
    Run(Ref<Component> host, Routine r) : host(host), root(std::move(r)), top(root.h_) { top.promise().run = this; }
    void step();
    Ref<Component> host;
    Routine root;
    Routine::Handle top;
    Wait wait;
    int64_t frame = 0;  // in which the wait began
    double since = 0;   // when it began, by the clock that it goes by
    bool stepping = false, over = false;
    WhenHidden whenHidden = WhenHidden::Ends;
};
struct [[nodiscard]] Pause {
    Wait wait;
    bool await_ready() const { return false; }
    void await_suspend(Routine::Handle h) { h.promise().run->wait = std::move(wait); }
    void await_resume() {}
};
}  // namespace engine

inline engine::Pause NextFrame() { return {{engine::Wait::Frame, 0, {}}}; }
inline engine::Pause Seconds(double s) { return {{engine::Wait::Seconds, s, {}}}; }
inline engine::Pause RealSeconds(double s) { return {{engine::Wait::RealSeconds, s, {}}}; }
inline engine::Pause EndOfFrame() { return {{engine::Wait::EndOfFrame, 0, {}}}; }
inline engine::Pause NextFixedStep() { return {{engine::Wait::FixedStep, 0, {}}}; }
template <class F> engine::Pause Until(F f) { return {{engine::Wait::Until, 0, f}}; }
engine::Pause Finished(const Shared<Operation>& operation);

// A started routine, to ask or stop.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::weak_ptr<engine::Run> r) : run_(std::move(r)) {}
    bool Running() const {
        auto r = run_.lock();
        return r && !r->over;
    }
    void Stop();

private:
    std::weak_ptr<engine::Run> run_;
};
