#include "game/board/VEraseInputBoard.h"

#include "engine/host/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/view/Screen.h"
#include "game/match3/model/VEraseDefine.h"

namespace VMatch3 {
TYPE_NAME(VEraseInputBoard, "VEraseInputBoard");

static Vector2 HalfOf(int columns, int rows) {
    return Vector2{static_cast<float>(columns), static_cast<float>(rows)} * (CELL_SIZE / 2.f);
}

static VEraseActionType ActionOf(VGestureRecognizer2d::GestureType type) {
    switch (type) {
        case VGestureRecognizer2d::GestureType::TAP: return VEraseActionType::TAP;
        case VGestureRecognizer2d::GestureType::DOUBLE_TAP: return VEraseActionType::DOUBLE_TAP;
        case VGestureRecognizer2d::GestureType::DRAG: return VEraseActionType::DRAG;
        default: return VEraseActionType::SLIDE;
    }
}

void VEraseInputBoard::Init(int width, int height, const VRectInt& box) {
    _width = width;
    _height = height;
    _offset = HalfOf(width, height) - HalfOf(box.xMin() + box.xMax(), box.yMin() + box.yMax());
    canOperation = true;
}

void VEraseInputBoard::RegisterGesture(const List<GestureType>& types, bool isEditMode) {
    auto heard = loose([input = Ref(this)](GestureType type, Vector2 first, Vector2 second) {
        input->OnGesture(type, first, second);
    });
    _gestures.clear();
    for (GestureType type : types) _gestures.push_back(VGestureRecognizer2d::CreateGesture(type, heard));
    _isEditMode = isEditMode;
}

Vector2 VEraseInputBoard::GetTouchCoordinateFloat(Vector2 screenPoint) const {
    const Vector2 local = object->World().Inverse() * Vector3(Screen::ToWorld(screenPoint));
    return (local - _offset + HalfOf(_width, _height)) * (1.f / CELL_SIZE);
}

VCoordinate VEraseInputBoard::GetTouchCoordinate(Vector2 screenPoint) const {
    const Vector2 cells = GetTouchCoordinateFloat(screenPoint);
    return {ToInt(std::floor(cells.x)), ToInt(std::floor(cells.y))};
}

void VEraseInputBoard::Frame() {
    if (!canOperation || Input::touches.size() != 1) {
        _isFollowing = false;
        return;
    }
    const Touch touch = Input::touches[0];
    if (touch.phase == TouchPhase::Stationary) return;
    const bool isOnBoard = !Canvas::IsOver(touch.position);
    // Recognizers that missed the beginning would take the last finger's for it.
    if (touch.phase == TouchPhase::Began) _isFollowing = isOnBoard;
    if (!isOnBoard) return;
    for (size_t i = 0; _isFollowing && i < _gestures.size() && !gone(); ++i) {
        if (touch.phase == TouchPhase::Began) _gestures[i]->OnTouchBegin(touch.position);
        if (touch.phase == TouchPhase::Moved) _gestures[i]->OnTouchMoved(touch.position);
        if (touch.phase == TouchPhase::Ended) _gestures[i]->OnTouchEnd(touch.position);
    }
    if (touch.phase == TouchPhase::Ended) _isFollowing = false;
}

void VEraseInputBoard::OnGesture(GestureType type, Vector2 first, Vector2 second) {
    const VCoordinate co = GetTouchCoordinate(first);
    if (!co.IsInBox(_width, _height) && !_isEditMode) return Send(GameEvents::InvalidAction::Create());
    const bool isDrag = type == GestureType::DRAG;
    Send(GameEvents::EraseAction::Create(ActionOf(type), co,
                                         isDrag ? VEraseDefine::MakeDirection(first, second) : VDirection::NONE));
}
}  // namespace VMatch3
