/*
 * Holds one small state machine for each kind of gesture, and CreateGesture hands them out behind
 * the common base. The owner feeds a touch as begin, moves and end; the recognizer remembers where
 * it began and calls DoRecognized when the pattern fits. The double tap builds on the tap by
 * overriding OnTap.
 */
#include "game/ui/touch/VGestureRecognizer2d.h"

using GestureType = VGestureRecognizer2d::GestureType;

namespace {
bool isNear(Vector2 a, Vector2 b) { return (a - b).Length() <= VGestureRecognizer2d::MoveThreshold; }

class VGestureTap : public VGestureRecognizer2d {
    void OnTouchBegin(Vector2 position) override {
        _tapBegin = position;
        _recognizing = true;
    }
    void OnTouchMoved(Vector2 position) override {
        // A finger that once went too far is out, even if it comes back before it lifts.
        if (!isNear(position, _tapBegin)) _recognizing = false;
    }
    void OnTouchEnd(Vector2 position) override {
        // The end is measured as well, because the finger may have jumped since the last move.
        if (std::exchange(_recognizing, false) && isNear(position, _tapBegin)) OnTap(_tapBegin);
    }
    virtual void OnTap(Vector2 position) { DoRecognized(position); }

    Vector2 _tapBegin;
    bool _recognizing = false;
};

class VGestureDoubleTap : public VGestureTap {
    void OnTap(Vector2 position) override {
        // Time runs between the ends of two taps: taps at 1.0 s and 1.4 s make a pair, while one
        // at 1.6 s would count as a new first tap.
        bool isSecond = _lastTapTime && Clock::time - *_lastTapTime < DoubleTapThreshold;
        if (!isSecond) {
            _lastTap = position;
            _lastTapTime = Clock::time;
            return;
        }
        _lastTapTime.reset();  // also when it was too far away: it begins no new pair
        if (isNear(position, _lastTap)) DoRecognized(position);
    }

    Vector2 _lastTap;
    std::optional<double> _lastTapTime;
};

class VGestureDrag : public VGestureRecognizer2d {
    void OnTouchBegin(Vector2 position) override {
        _tapBegin = position;
        _recognizing = true;
    }
    void OnTouchMoved(Vector2 position) override {
        // The distance is tested first, so small moves leave the flag set. Clearing it lets each
        // touch give one drag at most.
        if (IsFar(position) && std::exchange(_recognizing, false)) DoRecognized(_tapBegin, position);
    }
    void OnTouchEnd(Vector2 position) override {
        if (std::exchange(_recognizing, false) && IsFar(position)) DoRecognized(_tapBegin, position);
    }
    bool IsFar(Vector2 position) const { return (position - _tapBegin).Length() >= MoveThreshold; }

    Vector2 _tapBegin;
    bool _recognizing = false;
};

// A quick finger jumps over things between two frames: they count as touched.
class VGestureSlide : public VGestureRecognizer2d {
    void OnTouchBegin(Vector2 position) override { DoRecognized(_last = position); }
    void OnTouchMoved(Vector2 position) override {
        constexpr float stride = 16;
        const Vector2 from = std::exchange(_last, position), way = position - from;
        // A way of 40 pixels gives 3 strides, with points at about 13.3, 26.7 and 40. A finger
        // that stays still gives 1, so its place is told again.
        const int strides = std::max(1, static_cast<int>(std::ceil(way.Length() / stride)));
        for (int i = 1; i <= strides; ++i)
            DoRecognized(from + way * (static_cast<float>(i) / static_cast<float>(strides)));
    }
    void OnTouchEnd(Vector2) override {}

    Vector2 _last;
};

Own<VGestureRecognizer2d> recognizerOf(GestureType type) {
    switch (type) {
        case GestureType::TAP: return Own<VGestureRecognizer2d>(new VGestureTap);
        case GestureType::DOUBLE_TAP: return Own<VGestureRecognizer2d>(new VGestureDoubleTap);
        case GestureType::DRAG: return Own<VGestureRecognizer2d>(new VGestureDrag);
        case GestureType::SLIDE: return Own<VGestureRecognizer2d>(new VGestureSlide);
    }
    return nullptr;
}
}  // namespace

Own<VGestureRecognizer2d> VGestureRecognizer2d::CreateGesture(GestureType type, GestureRecognized callback) {
    Own<VGestureRecognizer2d> gesture = recognizerOf(type);
    // Null for a value outside the enum, and the caller gets that null.
    if (!gesture) return nullptr;
    gesture->_type = type;
    gesture->_onRecognized = std::move(callback);
    return gesture;
}
