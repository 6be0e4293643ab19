#pragma once
#include "engine/core/NamedEnum.h"
#include "engine/ui/GrabHandler.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Scrollbar.h"

NAMED_ENUM(MovementType, Unrestricted, Elastic, Clamped)
template <> const engine::Codec& engine::codec<MovementType>();

// Shows a part of something larger, which the player moves. All its parts are open to derived classes.
class ScrollRect : public Graphic, public DragHandler, public GrabHandler {
public:
    NODE(Rect, viewport);                                              // what can be seen; none: its own rectangle
    NODE(Rect, content);                                               // what moves
    OPTIONAL_NODE(Scrollbar, horizontalScrollbar, verticalScrollbar);  // each shows while there is more than fits
    PROP(bool, horizontal) = false;
    PROP(bool, vertical) = true;
    PROP(MovementType, movementType) = MovementType::Elastic;
    PROP(float, elasticity) = 0.1f;  // seconds that it takes to spring back
    PROP(bool, draggable) = true;    // else only code moves it
    PROP(bool, inertia) = true;
    PROP(float, decelerationRate) = 0.135f;  // of the velocity that is left after a second
    PROP(float, scrollSensitivity) = 60;
    Vector2 velocity;
    Signal<Vector2> onValueChanged;  // the normalized position

    // (0, 0) shows the lower left end of the content, (1, 1) the upper right one.
    Vector2 NormalizedPosition() const { return {NormalizedPosition(0), NormalizedPosition(1)}; }
    float NormalizedPosition(int axis) const;  // 0: horizontal, 1: vertical
    void SetNormalizedPosition(Vector2 p) {
        SetNormalizedPosition(p.x, 0);
        SetNormalizedPosition(p.y, 1);
    }
    virtual void SetNormalizedPosition(float value, int axis);
    void StopMovement() { velocity = {}; }
    Ref<Rect> ViewRect() const { return viewport ? viewport : object->GetOrAdd<Rect>(); }
    Matrix ToView(const SceneObject& o) const;  // brings its points into the view's space
    // The way back for moved content that no longer covers the view. None along an axis that does not scroll.
    Vector2 OffsetToCover(const Box& view, const Box& moved) const;

    Vector2 PreferredSize(float width = 0) const override;
    void OnGrab() override { StopMovement(); }
    void OnBeginDrag(const Pointer& p) override;
    void OnDrag(const Pointer& p) override;
    void OnEndDrag(const Pointer& p) override;
    void OnScroll(const Pointer& p, float wheel) override;

protected:
    void Wake() override;
    void Disabled() override;
    void LateFrame() override;
    void Draw(Pen&) override {}

    virtual void SetContentAnchoredPosition(Vector2 position);
    void EnsureLayoutHasRebuilt();
    // Measures viewBounds and contentBounds, in the view's space. The margin is left out on each side of the content.
    void UpdateBounds(Vector2 margin = {}) const;
    Vector2 CalculateOffset(Vector2 delta) const;  // back to where the moved content covers the view
    void Coast();         // a frame of gliding and springing back, within the bounds as they were last updated
    void ReportChange();  // of the position or the bounds, since the last time
    void UpdateScrollbars(Vector2 offset);  // a handle is shorter by what is pulled beyond the end
    void UpdateScrollbarVisibility();
    void FadeWhereMoreFollows();
    Vector2 LocalPoint(const Pointer& p) const;  // in the view's space

    mutable Box viewBounds, contentBounds;  // as they were last updated
    Box prevViewBounds, prevContentBounds;
    Vector2 contentStartPosition, pointerStart, prevPosition;
    bool dragging = false, scrolling = false;  // scrolling: by the wheel
};
