// Layers that a finger pulls sideways, the near ones faster than the far ones. After a quick swipe they glide on.
// No screen has one yet.
#pragma once
#include "game/ui/touch/TouchController.h"
#include "game/ui/touch/VParallaxTrigger.h"

class Camera;

struct ParallaxLayer {
    NODE(SceneObject, tran);
    NODES(VParallaxTrigger, triggers);
    PROP(float, moveSpeed) = 0;  // its share of the movement
};

// The x of one of the layers never passes the hard limits, and comes to rest within the normal ones.
struct ParallaxRange {
    OPTIONAL_NODE(SceneObject, reff);  // a link to the `tran` of that layer
    PROP(float, maxX) = 0;
    PROP(float, minX) = 0;
    PROP(float, normalMaxX) = 0;
    PROP(float, normalMinX) = 0;
    float moveSpeed = 0;  // of that layer
};

class VParallax : public Component {
public:
    NODE(TouchController, touch);
    Ref<Camera> cam;  // that sees the layers; none: the screen
    GROUPS(ParallaxLayer, layers);
    GROUP(ParallaxRange, range);
    PROP(float, speed) = 1;
    PROP(float, damping) = 80;  // velocity that a glide loses in each frame
    PROP(bool, momentum) = true;
    PROP(float, dpi) = 129;  // of the screen that the speeds were made for

    void RegisterTouch();
    void UnregisterTouch();
    void OnSingleTouchBegan(Vector2 position);
    void OnSingleTouchMoved(Vector2 position, float dx, float dy);
    void OnSingleTouchEnd(Vector2 position);

    void Move(Vector3 movement);
    void Clamp(float x);  // a step towards the place where the x of `reff` is this
    void CenterTo(const Ref<SceneObject>& target);

    Ptr<ParallaxLayer> GetLayerByTransform(const Ref<SceneObject>& o);  // the layer that this is, or lies on
    Vector3 GetWorldPos(const Ref<SceneObject>& reference, float screenX, float screenY) const;
    Vector2 CalculateMove(Vector2 begin, Vector2 end) const;  // the velocity of the last touch

private:
    void Wake() override;
    void Start() override { RegisterTouch(); }
    void Frame() override;
    void Disabled() override;

    Box View() const;
    bool Limit(float& movement, float minX, float maxX) const;  // true when it met one of them
    void Glide();

    bool drag = false;
    Vector2 beginMouse, endMouse;
    double beginTime = 0, endTime = 0;
    double _leftAloneSince = 0;
    Box _view;         // what could be seen when it woke
    float factor = 1;  // of a finger's pixels
    Vector2 _glide;    // its velocity

    struct Listeners {
        int began, moved, end;
    };
    std::optional<Listeners> _listeners;
};
