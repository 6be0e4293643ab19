// Marks the place of an object that is nothing but a point of a path.
#pragma once
#include "game/debug/VDebugDraw.h"

class VPathPoint : public VelSDK::VBehaviourBase {
private:
    void Frame() override { VDebugDraw::DrawPoint(object->WorldPosition(), {1, 0, 0, 1}, 5); }
};
