// Pointers to plain objects. `->` on an empty one is an error that the caller's boundary catches.
#pragma once
#include <memory>
#include <utility>

#include "engine/core/Object.h"
#include "engine/core/Ptr.h"

// A table row: nobody changes it, and it stays as long as the game runs.
template <class T> using Row = Ptr<const T>;

// Something that several hold: server replies, messages of the board.
template <class T> class Shared : public std::shared_ptr<T> {
    using Base = std::shared_ptr<T>;

public:
    Shared(std::nullptr_t = nullptr) {}
    explicit Shared(T* p) : Base(p) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Shared(const std::shared_ptr<U>& o) : Base(o) {}
    template <class... A> static Shared Make(A&&... a) { return Base(std::make_shared<T>(std::forward<A>(a)...)); }
    T* operator->() const {
        if (!*this) [[unlikely]]
            engine::throwNull(engine::typeText<T>(), "empty");
        return this->get();
    }
    T& operator*() const { return *operator->(); }
};

// Something that one holds. The holder's header needs no more than the type's name: it is deleted as it was made.
template <class T> class Own {
public:
    using element_type = T;
    Own(std::nullptr_t = nullptr) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    explicit Own(U* p) : p_(p), free_([](T* t) { end(static_cast<U*>(t)); }) {}
    Own(Own&& o) noexcept : p_(std::exchange(o.p_, nullptr)), free_(o.free_) {}
    Own& operator=(Own o) noexcept {
        std::swap(p_, o.p_);
        std::swap(free_, o.free_);
        return *this;
    }
    ~Own() {
        if (p_) free_(std::exchange(p_, nullptr));
    }
    template <class... A> static Own Make(A&&... a) { return Own(new T(std::forward<A>(a)...)); }
    explicit operator bool() const { return p_; }
    T* get() const { return p_; }
    T* release() { return std::exchange(p_, nullptr); }
    T* operator->() const {
        if (!p_) [[unlikely]]
            engine::throwNull(engine::typeText<T>(), "empty");
        return p_;
    }
    T& operator*() const { return *operator->(); }

private:
    template <class U> static void end(U* u) {
        if constexpr (std::is_convertible_v<U*, Object*>)
            Object::RetireLater(u);
        else
            delete u;
    }
    T* p_ = nullptr;
    void (*free_)(T*) = nullptr;
};
