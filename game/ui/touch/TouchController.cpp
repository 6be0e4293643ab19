/*
 * Turns the touches of each frame into signals: one finger goes to the single-touch signals, and
 * of several the first two go to the multi-touch ones. MayBegin holds back only single beginnings.
 * EditorTouchCheck is a second way to the same single-touch signals, and m_bTouching belongs to it
 * alone.
 */
#include "game/ui/touch/TouchController.h"

#include "engine/data/Codec.h"
#include "engine/ui/Canvas.h"
#include "game/runtime/GameUtils/Scene.h"

TYPE_NAME(TouchController, "TouchController");

template <> const engine::Codec& engine::codec<VTouchMode>() { return byName<VTouchMode>(); }

void TouchController::Frame() {
    const List<Touch>& touches = Input::touches;
    if (touches.size() == 1) HearOneFinger(touches[0]);
    if (touches.size() > 1) HearTwoFingers(touches[0], touches[1]);
}

bool TouchController::MayBegin() {
    if (m_mode == MODE::UI_MODE) return true;
    // Looked up by name at a beginning and then kept; while none is found, the next beginning
    // tries again.
    if (!uiRaycaster)
        if (auto canvas = World::Find("Canvas")) uiRaycaster = canvas->Get<Canvas>();
    return !GameUtils::IsPointerOverUIObject(uiRaycaster);
}

void TouchController::HearOneFinger(const Touch& touch) {
    if (touch.phase == TouchPhase::Began && MayBegin()) OnSingleTouchBegan(touch.position);
    if (touch.phase == TouchPhase::Moved) OnSingleTouchMoved(touch.position, touch.delta.x, touch.delta.y);
    if (touch.phase == TouchPhase::Ended) OnSingleTouchEnd(touch.position);
}

void TouchController::HearTwoFingers(const Touch& first, const Touch& second) {
    // One frame tells one thing at most: a beginning goes before a move, and a move before an end.
    auto either = [&](TouchPhase phase) { return first.phase == phase || second.phase == phase; };
    if (either(TouchPhase::Began))
        OnMultiTouchBegan(first.position, second.position);
    else if (either(TouchPhase::Moved))
        OnMultiTouchMoved(first.position, second.position);
    else if (either(TouchPhase::Ended))
        OnMultiTouchEnd(first.position, second.position);
}

void TouchController::EditorTouchCheck() {
    Ptr<const Touch> mouse = Input::Mouse();
    if (!mouse) return;
    if (mouse->phase == TouchPhase::Began && MayBegin()) {
        m_bTouching = true;
        OnSingleTouchBegan(mouse->position);
    }
    if (!m_bTouching) return;
    // Relies on the order of the phases: what comes before Ended still holds the press. A press
    // that has just begun passes here too.
    if (mouse->phase < TouchPhase::Ended) return OnSingleTouchMoved(mouse->position, mouse->delta.x, mouse->delta.y);
    m_bTouching = false;
    OnSingleTouchEnd(mouse->position);
}
