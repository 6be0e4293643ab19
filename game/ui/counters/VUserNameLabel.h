// Writes the player's name on the text beside it. No screen has one yet.
#pragma once
#include "game/runtime/VComponentBase.h"

class VUserNameLabel : public VComponentBase {
    void Start() override;
};
