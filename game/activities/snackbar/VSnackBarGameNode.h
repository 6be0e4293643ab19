// What a level brings for the snack bar, beside the board. NOT THERE YET: it shows nothing.
#pragma once
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/runtime/VComponentBase.h"

class VSnackBarGameNode : public VComponentBase {
public:
    void Init(VMatch3::VEraseMapExtraData::Recipe /*target*/) {}
    void AddScore() {}
};
