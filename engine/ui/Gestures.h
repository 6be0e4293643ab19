// What two fingers do together.
#pragma once
#include "engine/host/Input.h"
#include "engine/scene/SceneObject.h"

NAMED_ENUM(GestureState, Possible, Executing, Ended)

// Possible until the fingers have moved enough to mean it. Several may execute at once.
class TwoFingerGesture {
public:
    virtual ~TwoFingerGesture() = default;
    GestureState State() const { return state_; }
    const List<Touch>& Touches() const { return touches_; }
    Vector2 Focus() const { return (touches_[0].position + touches_[1].position) * 0.5f; }  // on the screen
    Signal<> updated;  // in each frame in which it executes and the span changes, and when it has ended

    void Follow(const List<Touch>& touches);  // those of one frame

protected:
    // A span leads from the first finger to the second.
    virtual bool Means(Vector2 firstSpan, Vector2 span) const = 0;
    virtual void Measure(Vector2 lastSpan, Vector2 span) = 0;

private:
    void end();
    GestureState state_ = GestureState::Possible;
    List<Touch> touches_;
    Vector2 span_;  // as it was last measured
};

class ScaleGesture : public TwoFingerGesture {
public:
    float scaleMultiplier = 1;  // since the last update

private:
    bool Means(Vector2 firstSpan, Vector2 span) const override;
    void Measure(Vector2 lastSpan, Vector2 span) override;
};

class RotateGesture : public TwoFingerGesture {
public:
    float degrees = 0;  // since the last update, against the clock

private:
    bool Means(Vector2 firstSpan, Vector2 span) const override;
    void Measure(Vector2 lastSpan, Vector2 span) override;
};

// Shows the touches to the gestures that were added, as long as somebody else holds them.
class GestureService : public Component {
public:
    void Add(const Shared<TwoFingerGesture>& gesture) { gestures_.push_back(gesture); }

private:
    void Frame() override { show(Input::touches); }
    void Disabled() override { show({}); }
    void show(const List<Touch>& touches);
    List<std::weak_ptr<TwoFingerGesture>> gestures_;
};
