// The way along which the nodes of a map stand: through the points that its template places below it.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMapPath : public VComponentBase {
public:
    List<Vector3> GetNodePositions(int count, const Ref<SceneObject>& parent) const;  // in the parent's space
};
