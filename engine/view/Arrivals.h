// Nothing is seen before its pictures are painted, nor what belongs to it: whatever appears comes as a whole, a figure
// with its head and a dialog with its panel. What changes later keeps its former picture until the new one is there.
// Without a window all is painted at once.
#pragma once
#include "engine/scene/Routine.h"

class Strokes;

bool IsStillComing(const SceneObject& object);  // it is on screen, and its pictures are not
Routine AllHasCome();                           // co_await it before what covers the screen goes
Hold MoreIsComing(Ref<SceneObject> object);     // while it lasts, the object is not seen: a home that has no room yet

namespace engine {
struct Seen;

// What of a frame was not in the one before: objects that were shown or made, each with all below it.
class Arrivals {
public:
    static void BeginFrame();  // before the screen is drawn, not before a photo
    static void Postpone();    // in place of BeginFrame, in a frame that is not drawn
    static bool WasSeen(const SceneObject& o) { return o.seen_; }
    static double SeenSince(const SceneObject& o);  // in real time; 0: for long, or nothing is drawn; infinity: not yet

    void Drew(const Seen& seen, size_t firstStroke, size_t endOfStrokes, bool isWhole);
    bool HoldBack(Strokes& strokes) const;  // hides what is not whole yet; false: all is
    void NoteSeen() const;                  // what was drawn whole counts as seen from now on

private:
    struct Part {
        const SceneObject* arrival;
        size_t firstStroke, endOfStrokes;
    };
    bool isHeldBack(const SceneObject* arrival) const;
    List<Part> parts_;
    List<const SceneObject*> unfinished_;
};
}  // namespace engine
