// Writes the player's name on the text beside it.
#pragma once
#include "game/runtime/VComponentBase.h"

class VUserNameLabel : public VComponentBase {
    void Start() override;
};
