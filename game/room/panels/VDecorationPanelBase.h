// A small panel that opens beside a furniture group. Its owner keeps it, and uses it for one group after the other:
// initialize, PlayShowAnimation, PlayHideAnimation.
#pragma once
#include "game/runtime/VComponentBase.h"

class VFurnitureGroupView;

class VDecorationPanelBase : public VComponentBase {
public:
    void PlayShowAnimation(Callback<> callback = {});
    void PlayHideAnimation(Callback<> callback = {});  // a second call while it hides is dropped with its callback
    bool IsClosing() const { return _isClosing; }
    CLICK(onCancel, virtual) {}

protected:
    using Node = Ref<SceneObject>;

    void CancelHide();
    Box ScreenRect() const;
    Vector2 BodySize() const;

    void InitPositionLeftRight(const Ref<VFurnitureGroupView>& view, const Node& left, const Node& right);
    // The triangle stays inside of panelTransform.
    void InitPositionTopBottom(const Box& group, const Node& top, const Node& bottom, const Ref<Rect>& panelTransform);
    // Switches the triangles, and tells where body and triangle belong without moving them.
    struct Places {
        Vector3 body, triangle;
    };
    Places RecalcPos(const Box& group, const Node& top, const Node& bottom, const Ref<Rect>& panelTransform);

    NODE(SceneObject, movable);  // the body with its triangles
    PROP(std::string, appearAnimation);
    PROP(std::string, disappearAnimation);
    bool _isClosing = false;  // while it hides, its buttons do nothing

private:
    RoutineHandle _hiding;
};
