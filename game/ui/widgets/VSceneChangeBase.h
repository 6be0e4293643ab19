// The base of the pictures that players see while the screen fades.
#pragma once
#include "game/runtime/VComponentBase.h"
#include "game/ui/UiTypes.h"

class VSceneChangeBase : public VComponentBase {
public:
    virtual void Init(VScreenFadeType fadeType) = 0;  // a fade begins
};
