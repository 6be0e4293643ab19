// What a won level has brought for the juice station. NOT THERE YET: its contents.
#pragma once
#include "game/match3/model/BoardEnums.h"
#include "game/runtime/VComponentBase.h"

class VJuiceCollectNode : public VComponentBase {
public:
    void Init(const Dict<VMatch3::VElementName, int>& /*counts*/) {}
};
