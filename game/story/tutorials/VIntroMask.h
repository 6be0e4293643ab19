// The shade that a tutorial puts over the screen: where its holes are, and where touches get through. The holes follow
// what they are over. Rectangles are in the world, areas of the board in cells.
#pragma once
#include "engine/ui/Pointer.h"
#include "game/match3/model/VCoordinate.h"
#include "game/story/tutorials/VManualShape.h"

class VIntroMask : public Component, public RaycastFilter {
public:
    // ---- holes ----
    const Ref<Rect>& MaskArea() const { return maskArea; }
    void SetMaskArea(Ref<Rect> area);
    const List<Box>& CoordRects() const { return _board.rects; }
    void SetCoordAreas(List<Box> areas) { Set(_board, std::move(areas)); }
    void SetInclickableCoordAreas(List<Box> areas) { Set(_inclickableBoard, std::move(areas)); }
    void SetMask();  // shows the holes
    void ClearMask();
    void Reset();  // forgets the holes, and lets no touch through
    void SetMaskVisible(bool val);
    void Linger();  // its shade fades, so that the screen does not flash before the next step

    Box GetCanvasRect();  // of the MaskArea; puts the frame around it
    static Vector3 GetCanvasPosOfCoord(VMatch3::VCoordinate cell);
    static Box GetCanvasRectOfCoords(const Box& area);

    // ---- touches ----
    PROP(bool, IsBlockTouch) = true;
    Ref<Rect> TouchableArea() const;  // none while it is not on the screen
    void SetTouchableArea(Ref<Rect> area) { _touchableArea = area; }
    void LetTouchesThroughCoords() { _coordsAreTouchable = true; }  // counts only without a TouchableArea
    std::optional<List<Box>> TouchableWorldRects() const;
    bool HasTarget() const { return TouchableArea() || _coordsAreTouchable; }
    bool IsRaycastLocationValid(Vector2 screenPoint) const override;

    OPTIONAL_NODE(Image, maskDecoSprite);  // the frame
    PROP(float, decoMargin) = 10;

    // ---- nobody calls these yet ----
    const List<Box>& CoordAreas() const { return _board.areas; }
    const List<Box>& InclickableCoordAreas() const { return _inclickableBoard.areas; }
    const List<Box>& InclickableCoordRects() const { return _inclickableBoard.rects; }

private:
    void Enabled() override { Destroy(_lingering); }
    struct BoardHoles {
        List<Box> areas, rects;
    };
    void LateFrame() override;
    static void Set(BoardHoles& holes, List<Box> areas);
    static List<Box> GetCoordRects(const List<Box>& areas);
    List<RectWithMargin> Holes() const;
    bool HasMainHole() const;

    Ref<Rect> maskArea, _touchableArea;
    Ref<SceneObject> _lingering;
    Box maskRect;
    BoardHoles _board, _inclickableBoard;
    bool _coordsAreTouchable = false;
};
