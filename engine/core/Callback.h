// Functions kept for later: Function (one's own), Callback (handed to others), Signal (many listeners).
//
//   Delay(0.5, [this] { ... });                               ends with the component: a bare `this` is safe
//   Callback<bool> paid = own([this](bool ok) { ... });       always called, keeps the memory of `this`
//   Callback<bool> done = loose([id](bool ok) { ... });       captures plain values only
//
// A Callback cannot be made from a bare lambda with captures.
#pragma once
#include <memory>
#include <tuple>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Object.h"

namespace engine {
// What all kept functions have in common; light to compile, since a thousand files make them.
class Closure {
public:
    virtual ~Closure() = default;

private:
    friend class Held;
    int holders_ = 0;
};

class Held {
public:
    Held(Closure* c = nullptr) : c_(c) {
        if (c) ++c->holders_;
    }
    Held(const Held& h) : Held(h.c_) {}
    Held(Held&& h) noexcept : c_(std::exchange(h.c_, nullptr)) {}
    Held& operator=(Held h) noexcept {
        std::swap(c_, h.c_);
        return *this;
    }
    ~Held() {
        if (c_ && --c_->holders_ == 0) delete c_;
    }
    Closure* get() const { return c_; }

private:
    Closure* c_;
};

// A kept function of any signature.
class HasClosure {
public:
    void LetGo() { held_ = nullptr; }

protected:
    Held held_;
};
}  // namespace engine

// Shared when copied. Stays whole while it runs, even when the call replaces or clears it. Empty, it does nothing and
// answers with the neutral value.
template <class Signature> class Function;
template <class R, class... A> class Function<R(A...)> : public engine::HasClosure {
    struct Call : engine::Closure {
        virtual R call(A... a) = 0;
    };
    template <class F> struct Of final : Call {
        explicit Of(F&& f) : f(std::move(f)) {}
        R call(A... a) override { return f(std::forward<A>(a)...); }
        F f;
    };

public:
    Function(std::nullptr_t = nullptr) {}
    template <class F>
        requires(!std::is_base_of_v<Function, F> && std::is_invocable_r_v<R, F&, A...>)
    Function(F f) {
        if constexpr (requires { f.IsFunction; })
            if (!f) return;  // an empty one of another signature
        held_ = new Of<F>(std::move(f));
    }
    R operator()(A... a) const {
        engine::Held whole = held_;
        if (!whole.get()) return R();
        return static_cast<Call*>(whole.get())->call(std::forward<A>(a)...);
    }
    explicit operator bool() const { return held_.get(); }
    static constexpr bool IsFunction = true;
};
using Action = Function<void()>;

template <class F> struct Kept {
    Pin owner;
    F f;
    template <class... A>
        requires std::is_invocable_v<F&, A...>
    auto operator()(A&&... a) {
        return f(std::forward<A>(a)...);
    }
};
template <class F> Kept<F> loose(F f) { return {{}, std::move(f)}; }
template <class F> Kept<F> Object::own(F f) { return {this, std::move(f)}; }

namespace engine {
template <class F> constexpr bool outlives = std::is_empty_v<F> || std::is_function_v<std::remove_pointer_t<F>>;
template <class F> constexpr bool outlives<Kept<F>> = true;
}  // namespace engine

// What may be handed to others: own(...), loose(...), a Callback, or what captures nothing.
template <class F>
concept Lasting = engine::outlives<F>;

// Handed to others, who may call it long after: the type of every answer, result and handler.
template <class... A> class Callback : public Function<void(A...)> {
public:
    Callback(std::nullptr_t = nullptr) {}
    template <class F>
        requires(!std::is_base_of_v<Callback, F> && std::is_invocable_v<F&, A...>)
    Callback(F f) : Function<void(A...)>(std::move(f)) {
        static_assert(engine::outlives<F>,
                      "a Callback outlives its captures: write own([this] ...), or loose([x] ...) for plain values; "
                      "a parameter that is passed on as a Callback is one itself");
    }
};
template <class... A> constexpr bool engine::outlives<Callback<A...>> = true;

// An answer that is due: when its owner ends without having given it (an error, a stopped routine), it is `otherwise`.
template <class... A> class Owed {
public:
    Owed(Callback<A...> callback, A... otherwise)
        : callback_(std::move(callback)), otherwise_(std::move(otherwise)...) {}
    Owed(Owed&&) noexcept = default;
    ~Owed() {
        if (callback_) engine::guard("answer", [&] { std::apply(std::exchange(callback_, nullptr), otherwise_); });
    }
    void operator()(A... a) { std::exchange(callback_, nullptr)(std::move(a)...); }

private:
    Callback<A...> callback_;
    std::tuple<A...> otherwise_;
};
template <class... A, class... O> Owed(Callback<A...>, O...) -> Owed<A...>;

// Something that was begun and has to end again. It does with End(), or when its last copy goes, whatever the way out
// was.
//
//   Hold waiting = VMainWaitingDialog::Wait();
//   VGameNetwork::LoadMail(loose([waiting](...) { ... }));         ends with the reply, and when none ever comes
class [[nodiscard]] Hold {
public:
    Hold() = default;
    explicit Hold(Callback<> end) : end_(std::make_shared<Owed<>>(std::move(end))) {}
    void End() const {  // for all copies
        if (end_) (*end_)();
    }

private:
    std::shared_ptr<Owed<>> end_;
};

// Listeners are called in the order in which they came; one that fails stops nobody. A raise calls those that were
// there when it began and have not been removed since.
class SignalBase {
public:
    void operator-=(int id);
    void Clear() { listeners_ = nullptr; }
    explicit operator bool() const { return listeners_ && !listeners_->empty(); }

protected:
    struct Listener {
        int id;
        engine::RefBase owner;  // when given, the listener ends with it
        engine::Held call;
    };
    int add(engine::RefBase owner, engine::Held call);
    bool present(const Listener& l) const;
    std::shared_ptr<const std::vector<Listener>> listeners_;  // replaced, never changed
    int lastId_ = 0;
};

template <class... A> class Signal : public SignalBase {
    struct Call : engine::Closure {
        explicit Call(Function<void(A...)> f) : f(std::move(f)) {}
        Function<void(A...)> f;
    };

public:
    int operator+=(Callback<A...> f) { return f ? add({}, new Call(std::move(f))) : 0; }
    int Add(const engine::RefBase& owner, Function<void(A...)> f) { return add(owner, new Call(std::move(f))); }
    void operator()(A... a) const {
        auto now = listeners_;
        if (!now) return;
        for (const Listener& l : *now)
            if (present(l)) engine::guard("signal", [&] { static_cast<Call*>(l.call.get())->f(a...); });
    }
};
