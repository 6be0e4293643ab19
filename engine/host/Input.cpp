#include "engine/host/Input.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "engine/ui/Pointer.h"

// Follows the frames from the first thing that is fed until the world ends.
struct Input::Listener {
    static constexpr World::Phase phase = World::Input;
    ~Listener() {
        touches.clear();
        fed = {};
    }
    static void Follow() {
        nextFrame();
        engine::followFingers();
    }
};
void Input::listen() { World::System<Listener>(); }

Ptr<const Touch> Input::Mouse() {
    auto mouse = std::ranges::find(touches, 0, &Touch::id);
    return mouse == touches.end() ? nullptr : &*mouse;
}

void Input::Feed(int id, TouchPhase phase, Vector2 position) {
    listen();
    fed.touches.push_back({id, phase, position, {}, Clock::realTime});
}
void Input::Type(const std::string& text) {
    listen();
    fed.typed += text;
}
void Input::Turn(float by) {
    listen();
    fed.wheel += by;
}
void Input::PressBack() {
    listen();
    fed.back = true;
}

void Input::divert() {
    for (const Touch& touch : std::exchange(fed, {}).touches)
        if (touch.phase == TouchPhase::Began) divertedTo(touch.position);
    for (Touch& touch : touches) touch.phase = TouchPhase::Cancelled;
}

// One step a frame, so that nobody misses any. False: its turn comes later.
bool Input::take(const Touch& step) {
    auto finger = std::ranges::find(touches, step.id, &Touch::id);
    if (finger != touches.end()) {
        if (finger->phase != TouchPhase::Stationary && finger->phase != step.phase) return false;
        finger->delta += step.position - finger->position;
        finger->position = step.position;
        finger->phase = step.phase;
        return true;
    }
    if (step.phase != TouchPhase::Began) {
        if (step.id == 0) pointer = step.position;  // the mouse hovers: the wheel turns what lies there
        return true;
    }
    if (multiTouch || touches.empty()) {
        touches.push_back(step);
        return true;
    }
    // Whoever comes beside another finger does not count. Of two thumbs in turns the second may come in the very frame
    // in which the first one leaves.
    auto isDown = [](const Touch& other) { return other.phase < TouchPhase::Ended; };
    return std::ranges::any_of(touches, isDown);
}

void Input::nextFrame() {
    std::erase_if(touches, [](const Touch& t) { return t.phase >= TouchPhase::Ended; });
    for (Touch& t : touches) {
        t.phase = TouchPhase::Stationary;
        t.delta = {};
    }
    if (divertedTo) divert();
    List<Touch> later;
    for (const Touch& step : fed.touches) {
        const bool waits = std::ranges::find(later, step.id, &Touch::id) != later.end();
        if (waits || !take(step)) later.push_back(step);
    }
    if (!touches.empty()) pointer = touches[0].position;
    wheel = fed.wheel;
    typed = std::move(fed.typed);
    back = fed.back;
    fed = {};
    fed.touches = std::move(later);
}
