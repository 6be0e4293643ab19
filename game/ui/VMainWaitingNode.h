// Turns once a second, with the clock: for a part of a dialog that waits.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainWaitingNode : public VComponentBase {
public:
    NODE(SceneObject, Rotation);

private:
    void Frame() override;
};
