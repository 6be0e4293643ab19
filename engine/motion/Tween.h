// Values that change over time.
//
//   Tween::Move(icon, {0, 200}, 0.3f).Ease(Ease::OutBack).Then(this, [this] { Show(); });
//   Tween::Value(this, 0.f, 1.f, 0.7f, [this](float t) { ... });
//   Sequence()
//       .Append(Tween::Scale(label, 1.2f, 0.3f))
//       .Append(Tween::Scale(label, 1, 0.1f)).Join(Tween::Alpha(label, 1, 0.1f))
//       .Wait(1.6f)
//       .Call(this, [this] { ... })
//       .Id("ShowTip").Then(callback);
//
// A tween plays by itself from this frame on, unless it is paused or part of a sequence, and starts from the value that
// it finds then. What it changes may be destroyed at any time: it then changes nothing, and only its callbacks still
// come at their time. A function that is given with an owner ends with that; any other is a Callback.
#pragma once
#include <cmath>
#include <optional>

#include "engine/core/Callback.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Path.h"
#include "engine/scene/SceneObject.h"

namespace engine {
struct Motion;

// A scene object, or a component on one.
struct Target {
    Target() = default;
    Target(SceneObject* o) : object(o), life(o) {}
    Target(Component* c) : object(c->object), life(c) {}
    template <class T> Target(const Ref<T>& r) : Target(&*r) {}
    Ref<SceneObject> object;
    Ref<Object> life;  // whichever of them was named
};
template <class T>
concept Number = std::is_arithmetic_v<T>;
}  // namespace engine

class Sequence;

class Tween {
    using Target = engine::Target;

public:
    static constexpr int Forever = -1;

    Tween() = default;  // none: what is asked of it does nothing
    static Tween Move(Target o, Vector3 to, float seconds) { return Along(o, Path::Line, {to}, seconds); }
    static Tween Along(Target o, Path::Kind kind, List<Vector3> points, float seconds);  // from where it is then
    static Tween Rotate(Target o, Vector3 degrees, float seconds);
    static Tween Scale(Target o, Vector3 to, float seconds);
    static Tween Scale(Target o, float to, float seconds) { return Scale(o, {to, to, to}, seconds); }
    static Tween Tint(Target o, Color to, float seconds);
    static Tween Alpha(Target o, float to, float seconds);
    static Tween Fill(Target o, float to, float seconds);
    template <engine::Number T> static Tween Value(T from, T to, float seconds, Callback<std::type_identity_t<T>> set) {
        return step({}, seconds, [=](float part) { set(between(from, to, part)); });
    }
    template <engine::Number T, class Set> static Tween Value(Target owner, T from, T to, float seconds, Set set) {
        return step(owner, seconds, [=](float part) mutable { set(between(from, to, part)); });
    }
    template <class Get, class Set, engine::Number T>
        requires std::is_invocable_v<Get&>
    static Tween Value(Target owner, Get get, Set set, T to, float seconds) {
        return step(owner, seconds, [=, from = std::optional<T>()](float part) mutable {
            if (!from) from = get();
            set(between(*from, to, part));
        });
    }

    Tween& Ease(::Ease ease, float overshoot = usualOvershoot);  // else OutQuad, and for a Sequence Linear
    Tween& InWorld();  // places are those of the world, and not against the parent
    Tween& Delay(float seconds);
    Tween& Loops(int times, bool thereAndBack = false);
    Tween& Then(Callback<> f);  // when it has reached its end
    Tween& Then(Target owner, Action f);
    // On and Id hold for a whole sequence: its parts take them from it.
    Tween& On(Target o);  // what it belongs to; a sequence has none by itself
    Tween& Id(std::string id);

    void Play();
    void Pause();
    void Kill(bool complete = false);  // complete: jumps to the end, and calls what is still to be called
    bool Playing() const;
    bool Ended() const;
    float Length() const;  // with its delay and all loops; infinite when it loops forever

    static void KillOn(Target o, bool complete = false);
    static void KillId(std::string_view id, bool complete = false);
    static void KillAllBut(std::string_view id, bool complete = false);

protected:
    Tween(std::shared_ptr<engine::Motion> m, Target o, float seconds);
    std::shared_ptr<engine::Motion> motion_;

private:
    friend Sequence;
    template <class F> Tween& set(F change);
    template <class T> static T between(T from, T to, float part) {
        double way = (static_cast<double>(to) - static_cast<double>(from)) * part;
        return part == 1 ? to : from + static_cast<T>(std::is_integral_v<T> ? std::round(way) : way);
    }
    static Tween step(Target owner, float seconds, Function<void(float)> show);
};

// Tweens one after the other or at once. Its own settings come last: `.Append(...).Id("x")`.
class Sequence : public Tween {
public:
    Sequence();
    Sequence& Append(const Tween& t);  // after all that is there
    Sequence& Join(const Tween& t);    // together with what was appended last
    Sequence& Insert(float seconds, const Tween& t);
    Sequence& Wait(float seconds);
    Sequence& Call(Callback<> f);
    Sequence& Call(engine::Target owner, Action f);
};
