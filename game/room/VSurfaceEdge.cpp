#include "engine/view/Screen.h"

// Takes the taps on that part of a wall or a floor which only longer or higher screens show.
class VSurfaceEdge : public Component, public RaycastFilter {
    void Wake() override {
        const bool isWall = surface().h > Screen::leastHeight / 2;
        const Vector2 more = Screen::Beyond();
        auto rect = object->GetOrAdd<Rect>();
        rect->SetAnchors({0, 0}, {1, 1});
        rect->SetOffsets({-more.x, isWall ? 0 : -more.y}, {more.x, isWall ? more.y : 0});
        object->Add<Image>();
    }
    bool IsRaycastLocationValid(Vector2 screenPoint) const override {
        return !surface().Contains(object->Parent()->World().Inverse() * Vector3(Screen::ToWorld(screenPoint)));
    }
    Box surface() const { return Rect::AreaOf(object->Parent().get()); }
};
TYPE_NAME(VSurfaceEdge, "VSurfaceEdge");
