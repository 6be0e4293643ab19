#include "engine/host/Input.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "engine/ui/Pointer.h"

static List<Touch> fed;
static float turned = 0;
static std::string written;
static bool backWasPressed = false;

// From the first thing that is fed on, until the world ends.
void Input::listen() {
    struct Listener {
        ~Listener() {
            touches.clear();
            fed.clear();
        }
    };
    static std::weak_ptr<Listener> now;
    if (now.lock()) return;
    auto listener = std::make_shared<Listener>();
    now = listener;
    World::Every(World::Input, [listener] {
        nextFrame();
        engine::followFingers();
    });
}

Ptr<const Touch> Input::Mouse() {
    auto mouse = std::ranges::find(touches, 0, &Touch::id);
    return mouse == touches.end() ? nullptr : &*mouse;
}

void Input::Feed(int id, TouchPhase phase, Vector2 position) {
    listen();
    fed.push_back({id, phase, position, {}});
}
void Input::Type(const std::string& text) {
    listen();
    written += text;
}
void Input::Turn(float by) {
    listen();
    turned += by;
}
void Input::PressBack() {
    listen();
    backWasPressed = true;
}

void Input::divert() {
    for (const Touch& touch : std::exchange(fed, {}))
        if (touch.phase == TouchPhase::Began) divertedTo(touch.position);
    for (Touch& touch : touches) touch.phase = TouchPhase::Cancelled;
    turned = 0;
    written.clear();
    backWasPressed = false;
}

void Input::nextFrame() {
    std::erase_if(touches, [](const Touch& t) { return t.phase >= TouchPhase::Ended; });
    for (Touch& t : touches) {
        t.phase = TouchPhase::Stationary;
        t.delta = {};
    }
    if (divertedTo) divert();
    List<Touch> later;
    for (const Touch& f : fed) {
        bool waits = std::any_of(later.begin(), later.end(), [&](auto& l) { return l.id == f.id; });
        auto t = std::find_if(touches.begin(), touches.end(), [&](auto& now) { return now.id == f.id; });
        if (f.phase == TouchPhase::Began && t == touches.end()) {
            if (multiTouch || touches.empty()) touches.push_back(f);
        } else if (t == touches.end()) {
            if (f.id == 0) pointer = f.position;  // the mouse hovers: the wheel turns what lies there
        } else if (waits || (t->phase != TouchPhase::Stationary && t->phase != f.phase)) {
            later.push_back(f);  // one step a frame, so that nobody misses any
        } else {
            t->delta += f.position - t->position;
            t->position = f.position;
            t->phase = f.phase;
        }
    }
    fed = std::move(later);
    if (!touches.empty()) pointer = touches[0].position;
    wheel = std::exchange(turned, 0.f);
    typed = std::exchange(written, {});
    back = std::exchange(backWasPressed, false);
}
