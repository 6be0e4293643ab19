/*
 * A click that passes the checks in Press goes to the listeners first, then to the handler,
 * searched from the button's object upwards.
 */
#include "engine/ui/Button.h"

#include "engine/scene/Template.h"

TYPE_NAME(Button, "Button");

bool Button::Press() { return interactable && Running() && engine::surroundingsOf(*object).interactable && Click(); }

bool Button::Click() {
    Ref<SceneObject> on = object;  // a listener may destroy the button
    std::string method = handler;
    onClick();
    // Without a handler the click counts as done. If a listener destroyed the button, its handler
    // is not called and the answer is false.
    return method.empty() || (on && on->CallUp(method));
}

void Button::Change(Surroundings& s) const {
    if (held_) s.world = s.world * Matrix::Of({}, {}, {0.94f, 0.94f, 1});
    if (!interactable) s.alpha *= disabledAlpha;
    if (!interactable && greys) s.grey = true;
}

bool Press(const Ref<SceneObject>& below, std::string_view handler) {
    Ref<Button> found;
    auto rank = [&](const Ref<Button>& b) {  // its own before those of its widgets, then the one that is shown
        return std::pair(engine::whoAnswers(*b->object, handler) == below.get(), b->Running());
    };
    // Inactive buttons are searched too, so a hidden one answers false, while the error means
    // there is none. Among equals the first stays.
    for (auto& b : below->GetBelow<Button>(true))
        if (b->handler == handler && (!found || rank(b) > rank(found))) found = b;
    if (!found) throw Error("no button calls " + std::string(handler));
    return found->Press();
}
