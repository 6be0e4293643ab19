// A finger for tests: it comes through Input as a player's does, one frame a step. Places are those of the world.
#pragma once
#include "engine/host/Input.h"

class Finger {
public:
    explicit Finger(Vector2 at, int id = 0);     // comes down
    Finger& Slide(Vector2 by, int frames = 10);  // evenly
    void Lift();

    static void Tap(Vector2 at) { Finger(at).Lift(); }
    static void Pull(Vector2 from, Vector2 to) { Finger(from).Slide(to - from).Lift(); }  // and lets it fly
    static void Wheel(Vector2 at, float turns);

private:
    void Step(TouchPhase phase) const;
    Vector2 _at;
    int _id;
};
