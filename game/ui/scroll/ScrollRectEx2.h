// The scroll view of maps and long panels. Axis 0 is the horizontal one, 1 the vertical one.
#pragma once
#include "engine/ui/ScrollRect.h"

class ScrollRectEx2 : public ScrollRect {
public:
    PROP(bool, Draggable) = true;
    // A margin of the content is seen only while the player pulls it into view; beyond it nothing stretches.
    PROP(bool, ElasticShrinkModeEnabled) = false;
    PROP(bool, ElasticShrinkModeForceClamped) = false;  // a pull does not show it either
    PROP(Vector2, ElasticModeShrink);                   // the margin on each side

    // Speeds are whole lengths of the way in a second; without one it is there at once. A move that is stopped, by the
    // wheel or by the next one, does not call back.
    RoutineHandle ScrollToCenter(const Ref<Rect>& target, float speed, Callback<> callback = {});
    RoutineHandle ScrollToCenter(const Ref<Rect>& target, int axis, float speed, Callback<> callback = {});
    void StopScrollTo() { _scrollTo.Stop(); }
    Vector2 CenterOnItem(const Ref<Rect>& target) const;  // the normalized position for that
    // Edge to edge, on the side of the content that it lies on. The speed counts sizes of the target.
    // Nothing stops this move.
    void ScrollIntoViewPort(const Ref<Rect>& target, int axis, float speed, Callback<> callback = {});

    bool IsMaskClippedPart(const Ref<Rect>& target, int axis) const;
    bool IsMaskClippedAll(const Ref<Rect>& target, int axis) const;
    bool IsKeepLeftInParentContent(const Ref<Rect>& target, int axis) const;  // in the first half of the content
    const Box& ContentBounds() const { return contentBounds; }
    void PrintScrollNormalPosition() const;

    void OnBeginDrag(const Pointer& p) override;
    void OnDrag(const Pointer& p) override;
    void OnScroll(const Pointer& p, float wheel) override;

protected:
    void LateFrame() override;
    void ClampedElasticShrinK();  // after each move that code makes

private:
    void UpdateBounds2(bool shrinkBounds) { UpdateBounds(shrinkBounds ? ElasticModeShrink : Vector2()); }
    void JumpTo(Vector2 normalized);
    void JumpTo(float normalized, int axis);
    void PlaceContent(Vector2 from, int axis, float by);
    Routine Centering(Vector2 to, float speed, Callback<> callback);
    Routine Centering(float to, int axis, float speed, Callback<> callback);
    Routine Sliding(int axis, float way, float pace, Callback<> callback);

    RoutineHandle _scrollTo;
};
