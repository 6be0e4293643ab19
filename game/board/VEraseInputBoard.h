// Makes EraseAction events of one finger on the board, and InvalidAction of gestures beside it. Its object stands at
// the origin of the grid.
#pragma once
#include "game/match3/model/VCoordinate.h"
#include "game/runtime/VComponentBase.h"
#include "game/ui/touch/VGestureRecognizer2d.h"

namespace VMatch3 {
class VEraseInputBoard : public VComponentBase {
public:
    using GestureType = VGestureRecognizer2d::GestureType;

    bool canOperation = false;

    void Init(int width, int height, const VRectInt& box);  // the box holds the cells in play
    void Init(int width, int height) { Init(width, height, {0, 0, width, height}); }
    void Offset(Vector2 offset) { _offset = offset; }  // of the board's middle
    void RegisterGesture(const List<GestureType>& types, bool isEditMode);

    VCoordinate GetTouchCoordinate(Vector2 screenPoint) const;
    Vector2 GetTouchCoordinateFloat(Vector2 screenPoint) const;  // in cells

private:
    void Disabled() override { _isFollowing = false; }
    void Frame() override;
    void OnGesture(GestureType type, Vector2 first, Vector2 second);

    int _width = 0, _height = 0;
    Vector2 _offset;
    std::vector<Own<VGestureRecognizer2d>> _gestures;
    bool _isEditMode = false;   // gestures beside the board are actions too
    bool _isFollowing = false;  // the finger came down on the board, and alone
};
}  // namespace VMatch3
