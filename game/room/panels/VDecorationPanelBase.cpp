#include "game/room/panels/VDecorationPanelBase.h"

#include "game/room/VFurnitureGroupView.h"
#include "game/room/panels/PanelPlacement.h"
#include "game/runtime/GameUtils/Rects.h"
#include "game/runtime/RoutineExtensions.h"

using PanelPlacement::Side;

void VDecorationPanelBase::PlayShowAnimation(Callback<> callback) { PlayAnimation(appearAnimation, callback); }

void VDecorationPanelBase::PlayHideAnimation(Callback<> callback) {
    if (std::exchange(_isClosing, true)) return;
    Callback<> hide = own([this, callback] {
        _isClosing = false;
        if (gone()) return;
        object->SetActive(false);
        callback();
    });
    float seconds = PlayAnimation(disappearAnimation);
    if (seconds <= 0) return hide();
    _hiding = RoutineExtensions::DoDelay(hide, seconds);  // a dialog may switch the home screen off meanwhile
}

void VDecorationPanelBase::CancelHide() {
    _hiding.Stop();
    if (!std::exchange(_isClosing, false)) return;
    if (auto animation = object->Get<Animation>()) animation->Rest(disappearAnimation);
}

Box VDecorationPanelBase::ScreenRect() const { return object->Get<Rect>()->Area(); }
Vector2 VDecorationPanelBase::BodySize() const { return movable->Get<Rect>()->Size(); }

void VDecorationPanelBase::InitPositionLeftRight(const Ref<VFurnitureGroupView>& view, const Node& left,
                                                 const Node& right) {
    auto place = PanelPlacement::LeftOrRight(ScreenRect(), view->GetBoundRect(object), BodySize());
    left->SetActive(place.side == Side::Right);
    right->SetActive(place.side == Side::Left);
    movable->position = place.center;
}

void VDecorationPanelBase::InitPositionTopBottom(const Box& group, const Node& top, const Node& bottom,
                                                 const Ref<Rect>& panelTransform) {
    const Places places = RecalcPos(group, top, bottom, panelTransform);
    movable->position = places.body;
    top->position.x = bottom->position.x = places.triangle.x;
}

VDecorationPanelBase::Places VDecorationPanelBase::RecalcPos(const Box& group, const Node& top, const Node& bottom,
                                                             const Ref<Rect>& panelTransform) {
    auto place = PanelPlacement::AboveOrBelow(ScreenRect(), group, BodySize());
    top->SetActive(place.side == Side::Below);
    bottom->SetActive(place.side == Side::Above);
    const Node& triangle = place.side == Side::Below ? top : bottom;
    Places places{place.center, triangle->position};
    places.triangle.x = place.triangleX;
    if (!panelTransform) return places;
    Box body = GameUtils::GetRelativeBoundRect(triangle->Parent(), panelTransform);
    places.triangle.x = PanelPlacement::KeepInside(place.triangleX, triangle->Get<Rect>()->Size().x, body);
    return places;
}
