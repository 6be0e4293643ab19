// What is on the board and is no element of a cell.
#pragma once
#include "engine/view/SpriteRenderer.h"
#include "game/board/views/VEraseBaseView.h"
#include "game/match3/model/VCoordinate.h"

namespace VMatch3 {
class VEraseMapBase;

class VEraseWormHoleView : public VEraseBaseView {
public:
    static constexpr size_t MAX_CACHE = 5;  // so many effects may overlap
    void PlayEffect();                      // something passes

private:
    void Wake() override;
    NODE(SceneObject, effectOnce);
    NODE(SpriteRenderer, main);
    std::array<Ref<SceneObject>, MAX_CACHE> effectCache;
    size_t current = 0;
};

// The walls that meet at the lower left corner of a cell.
class VEraseBambooView : public VEraseBaseView {
public:
    static Ref<VEraseBambooView> Create(VCoordinate co, const VEraseMapBase& map, const Ref<SceneObject>& parent);

private:
    static int WallsAt(VCoordinate co, const VEraseMapBase& map);  // 1 up, 2 down, 4 left, 8 right
    NODES(SceneObject, walls);                                     // half of each, in the order of the bits
};

// Where collectables leave the board.
class VEraseCollectorPointView : public VEraseBaseView {
public:
    void Init(VCoordinate co);
};

// A generator shows up to three of the kinds that it drops beside plain pieces.
class VEraseSpecialCreatorView : public VEraseBaseView {
public:
    void Init(const List<VElementName>& eles, VDirection direction);

private:
    NODES(SpriteRenderer, items1);
    NODES(SpriteRenderer, items2);
    NODES(SpriteRenderer, items3);
};
}  // namespace VMatch3
