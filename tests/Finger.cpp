#include "tests/Finger.h"

#include "engine/view/Screen.h"

Finger::Finger(Vector2 at, int id) : _at(at), _id(id) { Step(TouchPhase::Began); }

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
