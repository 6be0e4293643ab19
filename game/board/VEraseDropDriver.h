// The rules put a falling element into its new cell at once and note its way. This plays these ways back, and no chain
// of the rules ends before it has.
#pragma once
#include "game/match3/model/VDropInfo.h"

namespace VMatch3 {
class VEraseCell;
class VEraseElement;
class VEraseMap;
class VEraseMapBoard;

class VEraseDropDriver : public Component {
public:
    void Init(VEraseMap& map, Ref<VEraseMapBoard> mapBoard);  // anew for each page
    void AddWaitingCollection(VEraseElement& collectable);    // it leaves the board when its fall is over
    void ClearAllDrop();

private:
    struct Stride {      // of one frame
        float speed;     // at its end
        float distance;  // that the speed at its beginning allows
    };
    void Frame() override;
    Stride Accelerate(VDropInfo& drop) const;
    float CalculateTime(float speed, float distance) const;

    void Fall(VEraseCell& cell, VDropInfo& drop);
    void StartMove(VEraseCell& cell, const VDropInfo::Move& move, float speed);
    void Arrive(VEraseCell& cell, VDropInfo::Move move, float speed);
    void FallOut(VEraseElement& collectable);
    void Leave(VEraseElement& collectable);
    VCoordinate EntryOf(VCoordinate co) const;

    Ptr<VEraseMap> _map;
    Ref<VEraseMapBoard> _mapBoard;
    float _initSpeed = 0, _maxSpeed = 0, _acceleration = 0;
    List<VEraseElement*> _collectionsWaiting;
};
}  // namespace VMatch3
