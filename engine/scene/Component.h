// What a scene object can do. Game code lives in classes derived from this.
#pragma once
#include "engine/scene/Marks.h"
#include "engine/scene/Routine.h"

namespace engine {
enum PerFrame : char { StepCall, FrameCall, LateFrameCall, PerFrameCalls };

struct ComponentType {  // one for each class, filled when its first object is made
    Marks marks;
    std::string name;
    Component* (*make)() = nullptr;
    size_t size = 0;
    bool lacks[PerFrameCalls] = {};  // calls that the class does not override
    const size_t number = count++;
    inline static size_t count = 0;
};
template <class T> ComponentType& typeOf();
struct Engine;
}  // namespace engine

// The order of life: constructor, Wake (when the object first becomes active, inside the call that makes it so),
// Enabled, Start (before the first frame), then Step, Frame and LateFrame again and again, Disabled, Removed.
// An error in any of them is logged and ends only that call.
class Component : public Object {
public:
    Component() = default;
    Ref<SceneObject> object;  // not there yet in the constructor: use Wake
    const engine::ComponentType& Type() const { return *type_; }
    template <class T> T* As();  // itself as a T, a base class or an interface; null when it is none
    bool Woken() const { return woken_; }
    bool Running() const { return running_; }  // enabled, on an object that is active in the hierarchy
    bool IsEnabled() const { return enabled_; }
    void SetEnabled(bool on);

protected:
    // Everything started here ends with the component, so a bare `this` is safe in it; for the same reason nobody can
    // start it on another component.
    RoutineHandle StartRoutine(Routine r);
    RoutineHandle Delay(double seconds, Action f);  // game time; 0 is the next frame; not while inactive
    // Every so many seconds of real time, for the first time after that long. A function that answers true ends it,
    // and so does its error; one that answers nothing goes on after an error. On a hidden object it starts once shown.
    template <class F> RoutineHandle Repeat(double seconds, F f) {
        if constexpr (std::is_void_v<std::invoke_result_t<F&>>)
            return repeat(seconds, [this, f]() mutable {
                engine::guard("Repeat", f, &type_->name);
                return false;
            });
        else
            return repeat(seconds, std::move(f));
    }
    void StopRoutines();
    template <class... A, class F> int Listen(Signal<A...>& signal, F f) {
        return signal.Add(Ref<Component>(this), std::move(f));
    }

private:
    virtual void Wake() {}
    virtual void Enabled() {}
    virtual void Start() {}
    // These three are private: whoever reaches them has not overridden them, and is not asked again.
    virtual void Step() { lacks(engine::StepCall); }
    virtual void Frame() { lacks(engine::FrameCall); }
    virtual void LateFrame() { lacks(engine::LateFrameCall); }
    virtual void Disabled() {}
    virtual void Removed() {}  // also for one that never woke

    void lacks(engine::PerFrame call) { type_->lacks[call] = true; }
    RoutineHandle repeat(double seconds, Function<bool()> f);
    Routine delayed(double seconds, Action f);
    Routine repeated(double seconds, Function<bool()> f);

    friend class SceneObject;
    friend struct engine::Engine;
    template <class T> friend engine::ComponentType& engine::typeOf();
    engine::ComponentType* type_ = nullptr;
    void* self_ = nullptr;  // start of the whole object: where the offsets of its marks count from
    int routines_ = 0;
    bool enabled_ = true, woken_ = false, running_ = false, started_ = false, leaving_ = false;
};

// Asked thousands of times for a new dialog, and in each frame: too often for a dynamic_cast, which only the first
// component of each class gets.
template <class T> T* Component::As() {
    constexpr ptrdiff_t unknown = -1, none = -2;
    static std::vector<ptrdiff_t> places;  // by the number of the class: where a T begins in its objects
    if (type_->number >= places.size()) places.resize(type_->number + 1, unknown);

    char* const self = static_cast<char*>(self_);
    ptrdiff_t& place = places[type_->number];
    if (place == unknown) {
        T* found = dynamic_cast<T*>(this);
        place = found ? reinterpret_cast<char*>(found) - self : none;
    }
    return place == none ? nullptr : reinterpret_cast<T*>(self + place);
}
