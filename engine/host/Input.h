#pragma once
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/List.h"
#include "engine/core/NamedEnum.h"
#include "engine/core/Ptr.h"
#include "engine/core/Vector.h"

NAMED_ENUM(TouchPhase, Began, Moved, Stationary, Ended, Cancelled)

struct Touch {
    int id = 0;  // the mouse is 0
    TouchPhase phase{};
    Vector2 position, delta;  // in pixels of the canvas, from its lower left corner
    double cameAfter = 0;     // in real time: when the frame began in which the finger came down
};

namespace engine {
struct FedInput {  // since the last frame
    List<Touch> touches;
    float wheel = 0;
    std::string typed;
    bool back = false;
};
}  // namespace engine

// What the player does, frame by frame. The host feeds it, and so do scripts and tests; a finger that comes and goes
// within one frame is seen to end in the next.
class Input {
public:
    static inline List<Touch> touches;
    static inline float wheel = 0;         // turned upwards in this frame
    static inline std::string typed;       // in this frame; "\b" takes a letter away, "\n" ends
    static inline std::string composing;   // spelt into an input method, which has not made letters of it yet
    static inline bool back = false;       // the key that leaves a dialog
    static inline bool multiTouch = true;  // otherwise only the first finger counts
    static inline bool keyboard = false;   // somebody wants to be typed to
    static inline Vector2 pointer;         // where the last touch was, or the mouse is
    static Ptr<const Touch> Mouse();       // while its button is down

    // While something lies above the whole game: only this hears where a finger comes down, and nobody the keys.
    static inline Function<void(Vector2)> divertedTo;

    static void Feed(int id, TouchPhase phase, Vector2 position);
    static void Type(const std::string& text);
    static void Turn(float wheel);
    static void PressBack();

private:
    struct Listener;
    static void listen();
    static void divert();
    static bool take(const Touch& step);
    static void nextFrame();  // what was fed since the last one becomes visible

    static inline engine::FedInput fed;
};
