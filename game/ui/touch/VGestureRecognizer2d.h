// Makes gestures of one finger's positions, in pixels of the screen. Whoever wants several kinds shows each of them
// every touch.
#pragma once

class VGestureRecognizer2d {
public:
    MEMBER_ENUM(GestureType, TAP, DOUBLE_TAP, DRAG, SLIDE)
    using GestureRecognized = Callback<GestureType, Vector2, Vector2>;  // only a drag has a second point

    static constexpr int MoveThreshold = 30;           // so far is still a tap, and a drag already
    static constexpr float DoubleTapThreshold = 0.5f;  // seconds of game time

    static Own<VGestureRecognizer2d> CreateGesture(GestureType type, GestureRecognized callback);
    virtual ~VGestureRecognizer2d() = default;

    virtual void OnTouchBegin(Vector2 position) = 0;
    virtual void OnTouchMoved(Vector2 position) = 0;
    virtual void OnTouchEnd(Vector2 position) = 0;

protected:
    // The last thing that a recognizer does with a touch, so who hears it may delete it; but a slide calls several
    // times.
    void DoRecognized(Vector2 first, Vector2 second = {}) const { _onRecognized(_type, first, second); }

private:
    GestureType _type{};
    GestureRecognized _onRecognized;
};
