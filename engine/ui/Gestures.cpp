/*
 * Follows the first two touches in each frame and compares the vector between them with the last
 * one measured. Small moves are ignored until a gesture's own threshold is passed; from then on
 * each change is measured and announced.
 */
#include "engine/ui/Gestures.h"

#include "engine/core/VectorMath.h"

void TwoFingerGesture::Follow(const List<Touch>& touches) {
    if (touches.size() < 2 || touches[0].phase >= TouchPhase::Ended || touches[1].phase >= TouchPhase::Ended)
        return end();
    bool isNew = touches_.empty();
    touches_ = {touches[0], touches[1]};
    Vector2 span = touches[1].position - touches[0].position;
    // A zero span is replaced here and skipped below, so ScaleGesture never divides by zero.
    if (isNew || span_ == Vector2()) span_ = span;
    if (span == span_ || span == Vector2()) return;
    // span_ stays at the first span until then, so slow moves add up: from 100 pixels apart, 110
    // does nothing, but 117 starts with a multiplier of 1.17.
    if (state_ != GestureState::Executing && !Means(span_, span)) return;
    state_ = GestureState::Executing;
    Measure(std::exchange(span_, span), span);
    updated();
}

void TwoFingerGesture::end() {
    if (state_ == GestureState::Executing) {
        state_ = GestureState::Ended;
        updated();
    }
    // Ended lasts only while listeners run, and they can still read the touches.
    state_ = GestureState::Possible;
    touches_.clear();
}

bool ScaleGesture::Means(Vector2 firstSpan, Vector2 span) const {
    constexpr float leastPixels = 16;
    return std::fabs(span.Length() - firstSpan.Length()) > leastPixels;
}
void ScaleGesture::Measure(Vector2 lastSpan, Vector2 span) { scaleMultiplier = span.Length() / lastSpan.Length(); }

bool RotateGesture::Means(Vector2 firstSpan, Vector2 span) const {
    constexpr float leastDegrees = 4;
    return std::fabs(SignedAngle(firstSpan, span)) > leastDegrees;
}
void RotateGesture::Measure(Vector2 lastSpan, Vector2 span) { degrees = SignedAngle(lastSpan, span); }

void GestureService::show(const List<Touch>& touches) {
    std::erase_if(gestures_, [](auto& gesture) { return gesture.expired(); });
    // Counts by index because a listener may add a gesture, which can move the list's storage.
    for (size_t i = 0; i < gestures_.size(); ++i)
        if (auto gesture = gestures_[i].lock()) gesture->Follow(touches);
}
