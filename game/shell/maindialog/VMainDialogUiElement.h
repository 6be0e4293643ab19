// A counter or button at the edge of the screen, which slides out and in. NOT THERE YET: it is there or not.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainDialogUiElement : public VComponentBase {
public:
    void actVisually(bool visible) { actImmediately(visible); }
    void actImmediately(bool visible) { object->SetActive(visible); }
    void AssignHelper() {}  // gives it the way that fits to its side
};
