// Ground that flows together from cell to cell, as jam does: its elements mark their cells here and draw nothing.
#pragma once
#include "game/match3/model/VCoordinate.h"

namespace VMatch3 {
class VEraseGroundMesh;

class VEraseSpliceElementLayer : public Component {
public:
    PROP(bool, hasDecoration) = false;

    void Init(int width, int height, VElementLayer layer);
    void UpdateCoordinate(VCoordinate co, bool hasElement);
    void SetDisplayArea(const Box& area);
    Ref<VEraseGroundMesh> groundMesh() const { return _groundMesh; }

private:
    Ref<VEraseGroundMesh> _groundMesh;
    Dict<VCoordinate, int> _marks;  // a view may come to a cell before the last one has left
};
}  // namespace VMatch3
