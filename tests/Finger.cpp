#include "tests/Finger.h"

#include "engine/view/Painters.h"
#include "engine/view/Screen.h"

// What was just made is on screen some frames later, where anything is drawn, and no hand comes before.
static void seeWhatHasCome() {
    constexpr int most = 3;
    for (int frame = 0; Painters::AreStarted() && frame < most; ++frame) World::Frame();
}

Finger::Finger(Vector2 at, int id) : _at(at), _id(id) {
    seeWhatHasCome();
    Step(TouchPhase::Began);
}

Finger& Finger::Slide(Vector2 by, int frames) {
    Vector2 from = _at;
    for (int i = 1; i <= frames; ++i) {
        _at = from + by * (static_cast<float>(i) / static_cast<float>(frames));
        Step(TouchPhase::Moved);
    }
    return *this;
}

void Finger::Lift() { Step(TouchPhase::Ended); }

void Finger::Wheel(Vector2 at, float turns) {
    Input::Feed(0, TouchPhase::Moved, Screen::FromWorld(at));
    Input::Turn(turns);
    World::Frame();
}

void Finger::Step(TouchPhase phase) const {
    Input::Feed(_id, phase, Screen::FromWorld(_at));
    World::Frame();
}
