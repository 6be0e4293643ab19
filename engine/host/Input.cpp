#include "engine/host/Input.h"

#include <algorithm>

static List<Touch> fed;
static float turned = 0;
static std::string written;
static bool backWasPressed = false;

void Input::Feed(int id, TouchPhase phase, Vector2 position) { fed.push_back({id, phase, position, {}}); }
void Input::Type(const std::string& text) { written += text; }
void Input::Turn(float by) { turned += by; }
void Input::PressBack() { backWasPressed = true; }

void Input::NextFrame() {
    std::erase_if(touches, [](const Touch& t) { return t.phase >= TouchPhase::Ended; });
    for (Touch& t : touches) t.phase = TouchPhase::Stationary, t.delta = {};
    List<Touch> later;
    for (const Touch& f : fed) {
        bool waits = std::any_of(later.begin(), later.end(), [&](auto& l) { return l.id == f.id; });
        auto t = std::find_if(touches.begin(), touches.end(), [&](auto& now) { return now.id == f.id; });
        if (f.phase == TouchPhase::Began && t == touches.end()) {
            if (multiTouch || touches.empty()) touches.push_back(f);
        } else if (t == touches.end()) {
            continue;
        } else if (waits || (t->phase != TouchPhase::Stationary && t->phase != f.phase)) {
            later.push_back(f);  // one step a frame, so that nobody misses any
        } else {
            t->delta += f.position - t->position;
            t->position = f.position, t->phase = f.phase;
        }
    }
    fed = std::move(later);
    if (!touches.empty()) pointer = touches[0].position;
    wheel = std::exchange(turned, 0.f);
    typed = std::exchange(written, {});
    back = std::exchange(backWasPressed, false);
}

void Input::Reset() {
    touches.clear(), fed.clear();
    NextFrame();
}
