// Measures and moves the rectangles of the interface.
#pragma once
#include "engine/motion/Tween.h"
#include "engine/ui/Rect.h"
#include "engine/view/Pictures.h"

class Canvas;
class Image;
class LayoutGroup;

namespace GameUtils {
// ---- measures ----
inline Box GetBounds(const Ref<Rect>& target) { return target->WorldArea(); }
inline bool Contains(const Ref<Rect>& a, const Ref<Rect>& b) { return GetBounds(a).Contains(GetBounds(b)); }
// These three go by two corners only, the lower left and the upper right one.
Box GetWorldBoundRect(const Ref<Rect>& trans);
Box GetRelativeBoundRect(const Ref<SceneObject>& parentTrans, const Ref<Rect>& trans);
Box GetRectInCanvas(const Ref<Canvas>& canvas, const Ref<Rect>& rt);

// ---- edges: how far inside its anchors each lies ----
Ref<Rect> SetLeft(const Ref<Rect>& tf, float left);
Ref<Rect> SetBottom(const Ref<Rect>& tf, float bottom);
Ref<Rect> SetRight(const Ref<Rect>& tf, float right);
Ref<Rect> SetTop(const Ref<Rect>& tf, float top);
void AntimatchIPX(const Ref<Rect>& target);  // out of the safe area, over the whole screen again

// ---- pictures ----
void SetNativeSizeWithoutUnitScale(const Ref<Image>& img);
Borders GetAdjustedBorders(const Ref<Image>& image, Borders border, const Box& adjustedRect);

// ---- moves; snapping keeps to whole numbers ----
Tween DoAnchoredPosition(const Ref<Rect>& target, Vector2 endValue, float duration, bool snapping = false);
Tween DoAnchoredPositionX(const Ref<Rect>& target, float endValue, float duration, bool snapping = false);
Tween DoAnchoredPositionY(const Ref<Rect>& target, float endValue, float duration, bool snapping = false);

// ---- the children of a layout slide to their new places ----
// The layout is switched off for that, and `onFinish` hears whether it was on. Nothing at all happens when no child is
// left to align.
using ChildFilter = Function<bool(const Ref<SceneObject>& child, const List<Ref<SceneObject>>& selectedChildren)>;
void AlignOther(const Ref<LayoutGroup>& layout, float moveTime, const ChildFilter& childFilterHandle,  // true: not it
                const Callback<bool>& onFinishHandle, const List<Ref<SceneObject>>& selectedChildren);
// The others close the gap of the hidden ones. Without `onFinish` the layout is as before afterwards.
void PauseLayoutAndShrinkAlignOther(const Ref<LayoutGroup>& layout, float moveTime, bool setHidedIgnore,
                                    Callback<bool> onFinish, const List<Ref<SceneObject>>& hidedChildren);
// The others make room for the spaced ones. The layout stays off, unless `onFinish` switches it on.
void PauseLayoutAndExpandAlignOther(const Ref<LayoutGroup>& layout, float moveTime, const Callback<bool>& onFinish,
                                    const List<Ref<SceneObject>>& spacedChildren);
}  // namespace GameUtils
