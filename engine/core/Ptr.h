#pragma once
#include <type_traits>

#include "engine/core/Error.h"

// Something that somebody else owns, for as long as the call lasts: a record inside the player's, an event's argument.
template <class T> class Ptr {
public:
    Ptr(std::nullptr_t = nullptr) {}
    Ptr(T* p) : p_(p) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ptr(Ptr<U> o) : p_(o.get()) {}
    explicit operator bool() const { return p_; }
    T* get() const { return p_; }
    T* operator->() const {
        if (!p_) [[unlikely]]
            engine::throwNull(engine::typeText<T>(), "empty");
        return p_;
    }
    T& operator*() const { return *operator->(); }
    friend bool operator==(Ptr a, Ptr b) { return a.p_ == b.p_; }

private:
    T* p_ = nullptr;
};
