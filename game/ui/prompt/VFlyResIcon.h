// An item in flight: its picture, and how many when it is more than one.
#pragma once
#include "game/runtime/VComponentBase.h"

class VFlyResIcon : public VComponentBase {
public:
    bool Init(Row<VTableItem::Entry> item, int count);  // false when it has no picture
    NODE(Image, icon);
    NODE(Text, countLabel);
};
