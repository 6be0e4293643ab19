#pragma once
#include "game/ui/touch/VGestureRecognizer.h"

class Canvas;

// Of a touch that comes down on the interface only UI_MODE tells the beginning; both modes tell its moves and its end.
NAMED_ENUM(VTouchMode, COMMON_MODE, UI_MODE)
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
    // For a derived class that hears the mouse alone and calls this in each Frame. Of a press that it did not hear
    // begin it tells nothing.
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
