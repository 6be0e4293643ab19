// A furniture group in the room that is shown. NOT THERE YET: it only knows whose view it is.
#pragma once
#include "game/runtime/VComponentBase.h"

class VFurnitureGroupData;

class VFurnitureGroupView : public VComponentBase {
public:
    Ptr<VFurnitureGroupData> data;
    Ptr<VFurnitureGroupData> GetData() const { return data; }
};
