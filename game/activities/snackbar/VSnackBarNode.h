// What a won level has brought for the snack bar. NOT THERE YET: its contents.
#pragma once
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/runtime/VComponentBase.h"

class VSnackBarNode : public VComponentBase {
public:
    void Init(VMatch3::VEraseMapExtraData::Recipe /*target*/) {}
};
