/*
 * Passes on what a shared gesture service finds. The first recognizer to wake makes the service,
 * and Start then adds this one's own two gestures to it, so Wake has to come first.
 */
#include "game/ui/touch/VGestureRecognizer.h"

TYPE_NAME(VGestureRecognizer, "VGestureRecognizer");

void VGestureRecognizer::Wake() {
    if (_service) return;
    _service = SceneObject::Make(gestureServiceTemplate)->Add<GestureService>();
    _service->object->SurviveScenes();
}

void VGestureRecognizer::Start() {
    scaleGesture = Shared<ScaleGesture>::Make();
    Listen(scaleGesture->updated, [this] {
        // Updates in other states, such as a beginning or an end, are not passed on.
        if (scaleGesture->State() != GestureState::Executing) return;
        Vector2 focus = scaleGesture->Focus();
        OnScaleGesture(scaleGesture->scaleMultiplier, focus.x, focus.y);
    });
    rotateGesture = Shared<RotateGesture>::Make();
    Listen(rotateGesture->updated, [this] {
        if (rotateGesture->State() == GestureState::Executing)
            OnRotateGesture(*rotateGesture, rotateGesture->Touches());
    });
    _service->Add(scaleGesture);
    _service->Add(rotateGesture);
}

void VGestureRecognizer::SwitchService(bool on) {
    // Nothing to switch before the first recognizer has woken.
    if (_service) _service->SetEnabled(on);
}
