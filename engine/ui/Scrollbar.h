#pragma once
#include "engine/ui/Pointer.h"
#include "engine/ui/Rect.h"

// Shows which part of something long is in view, and lets the player pull that. It runs along its longer side.
class Scrollbar : public Component, public PressHandler, public DragHandler {
public:
    NODE(Rect, handle);
    Signal<float> onPulled;  // the value that the player wants

    // The value is 0 at the left or lower end and 1 at the other; the size is the part that is in view.
    void Show(float value, float size);
    float Value() const { return value_; }
    float Size() const { return size_; }

private:
    void OnPointerDown(const Pointer& p) override;
    void OnDrag(const Pointer& p) override;
    int axis() const;
    float handlePart() const;             // of the track; never too short to be seen
    float along(const Pointer& p) const;  // as a part of the track

    float value_ = 0, size_ = 1;
    float grip_ = 0;  // where the finger holds the handle, from its beginning, as a part of the track
};
