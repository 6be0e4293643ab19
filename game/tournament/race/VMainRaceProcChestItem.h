// A chest on the way of a race, which opens for points.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainRaceProcChestItem : public VComponentBase {
public:
    void Init(int chestIndex, int points, Callback<int> callback);
    CLICK(OnClick) { _callback(_chestIndex); }
    int ChestIndex() const { return _chestIndex; }  // the slot of the tournament's row

protected:
    NODE(SceneObject, chestClose, chestOpen, FxFull);
    NODE(Text, num);

private:
    int _chestIndex = -1;
    Callback<int> _callback;
};
