// What lives and ends: objects with a life of their own, and handles that know when it is over.
#pragma once
#include <cstdint>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Error.h"

template <class T> class Ref;

namespace engine {
struct Engine;
// lives[slot] is the number of the life that is lived there now; a handle compares it with the number it was given,
// without touching the object. Main thread only.
inline uint32_t* lives = nullptr;

class Life {
public:
    Life();
    ~Life();
    Life(const Life&) = delete;
    Life& operator=(const Life&) = delete;
    bool over() const { return lives[slot] != born; }
    void end();

    uint32_t slot, born;
};

class RefBase {
public:
    bool empty() const { return slot_ == 0; }
    bool alive() const { return slot_ != 0 && lives[slot_] == born_; }

protected:
    uint32_t slot_ = 0, born_ = 0;
    template <class T> friend class ::Ref;
};
}  // namespace engine

template <class F> struct Kept;

// Scene objects, components, the player record. Destroyed means gone at once: every Ref is false from then on. The
// memory stays until the end of the frame, and as long as a function made with `own` exists.
class Object {
public:
    Object() = default;
    virtual ~Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    bool Destroyed() const { return life_.over(); }
    std::string ClassName() const;  // of what it really is; for the log

    // Ends the object's life; frees it as soon as nobody pins its memory.
    static void Retire(Object* o);
    static void RetireLater(Object* o);  // at the end of the frame: one of its methods may be running
    static void RetireEnded();
    static std::vector<std::string> StillPinned();  // classes of retired objects that some function still holds

protected:
    // For functions that leave our hands, `Callback<bool> paid = own([this](bool ok) {...})`: they are always called,
    // since a player may have paid for what they do. `if (gone()) return;` ends what only concerned the screen.
    template <class F> Kept<F> own(F f);
    bool gone() const { return Destroyed(); }

    engine::Life life_;

private:
    friend class Pin;
    friend struct engine::Engine;
    template <class T> friend class Ref;
    uint32_t pins_ = 0;
    bool retired_ = false;
};

// Keeps an object's memory, not its life.
class Pin {
public:
    Pin(Object* o = nullptr) : o_(o) {
        if (o) ++o->pins_;
    }
    Pin(const Pin& p) : Pin(p.o_) {}
    Pin(Pin&& p) noexcept : o_(std::exchange(p.o_, nullptr)) {}
    Pin& operator=(Pin p) noexcept {
        std::swap(o_, p.o_);
        return *this;
    }
    ~Pin() {
        if (o_ && --o_->pins_ == 0 && o_->retired_) release();
    }

private:
    void release();
    Object* o_;
};

// The handle to an object: false when empty or destroyed, and `->` then raises NullReference. Two words, copied freely.
template <class T> class Ref : public engine::RefBase {
public:
    using element_type = T;
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* p) : p_(p) {
        if (!p) return;
        const engine::Life& life = base(p)->life_;
        slot_ = life.slot;
        born_ = life.born;
    }
    template <class U>
        requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
    Ref(const Ref<U>& o) : engine::RefBase(o), p_(o.p_) {}

    explicit operator bool() const { return alive(); }
    T* get() const { return alive() ? p_ : nullptr; }
    T* operator->() const {
        if (!alive()) [[unlikely]]
            engine::throwNull(engine::typeText<T>(), p_ ? "destroyed" : "empty", this);
        return p_;
    }
    T& operator*() const { return *operator->(); }
    friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }

    template <class U> Ref<U> as() const { return dynamic_cast<U*>(get()); }

private:
    static const Object* base(T* p) {
        if constexpr (std::is_convertible_v<T*, const Object*>)
            return p;
        else
            return dynamic_cast<const Object*>(p);  // an interface
    }
    T* p_ = nullptr;
    template <class U> friend class Ref;
};
