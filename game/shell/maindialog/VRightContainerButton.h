// The entry at the head of a column: it opens the panel of the buttons that have no room there, and wears a dot while
// one of them does.
#pragma once
#include "game/runtime/VComponentBase.h"

class VRightContainerButton : public VComponentBase {
public:
    CLICK(OnClick) { UpdateStatus(); }
    void OnCheck();  // closes it

    NODE(SceneObject, Container, waitsInside);
    NODE(SceneObject, RightRayCaster);  // holds entry and panel: a touch beside it closes the panel

private:
    void Start() override;
    void Frame() override;
    void Disabled() override;
    void UpdateStatus();
    bool isSlidingOut() const;

    bool _isOpen = false;
};
