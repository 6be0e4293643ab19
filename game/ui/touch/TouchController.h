#pragma once
#include "game/ui/touch/VGestureRecognizer.h"

class Canvas;

NAMED_ENUM(VTouchMode, COMMON_MODE, UI_MODE)  // UI_MODE also tells of touches that begin on the interface
template <> const engine::Codec& engine::codec<VTouchMode>();

// Tells of touches whatever they hit, in pixels of the screen.
class TouchController : public VGestureRecognizer {
public:
    using MODE = VTouchMode;
    using SingleTouchBegan = Signal<Vector2>;
    using SingleTouchMoved = Signal<Vector2, float, float>;  // and how far since the last frame
    using SingleTouchEnd = Signal<Vector2>;
    using MultiTouchBegan = Signal<Vector2, Vector2>;  // the first two fingers
    using MultiTouchMoved = Signal<Vector2, Vector2>;
    using MultiTouchEnd = Signal<Vector2, Vector2>;

    SingleTouchBegan OnSingleTouchBegan;
    SingleTouchMoved OnSingleTouchMoved;
    SingleTouchEnd OnSingleTouchEnd;
    MultiTouchBegan OnMultiTouchBegan;
    MultiTouchMoved OnMultiTouchMoved;
    MultiTouchEnd OnMultiTouchEnd;

    void SetMode(MODE m) { m_mode = m; }

protected:
    // In place of the check of each frame, for the mouse alone: a press that began on the interface stays unheard.
    void EditorTouchCheck();

private:
    void Frame() override;
    void HearOneFinger(const Touch& touch);
    void HearTwoFingers(const Touch& first, const Touch& second);
    bool MayBegin();

    bool m_bTouching = false;
    PROP(MODE, m_mode) = MODE::COMMON_MODE;
    Ref<Canvas> uiRaycaster;
};
