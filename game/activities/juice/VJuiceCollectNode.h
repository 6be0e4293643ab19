// The fruits that a won level has brought for the juice station.
#pragma once
#include "game/match3/model/BoardEnums.h"
#include "game/runtime/VComponentBase.h"

class VJuiceFruitItem : public VComponentBase {
public:
    void Init(VMatch3::VElementName fruit, const std::string& count);

    NODE(Image, icon);
    NODE(Text, number);
};

class VJuiceCollectNode : public VComponentBase {
public:
    void Init(const Dict<VMatch3::VElementName, int>& counts);

    NODE(VJuiceFruitItem, itemTemplate);
};
