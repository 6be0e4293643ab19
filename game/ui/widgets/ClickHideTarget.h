// A click on its object hides something: a bubble, a hint. No screen has one yet.
#pragma once
#include "engine/ui/Pointer.h"

class ClickHideTarget : public Component, public PressHandler {
public:
    Ref<SceneObject> Target() const { return _target.empty() ? object : _target; }
    Callback<Ref<ClickHideTarget>> howToClose;  // when it is set, this does it instead

private:
    void OnPointerClick(const Pointer&) override;
    OPTIONAL_NODE(SceneObject, _target);  // without one: its own object
};
