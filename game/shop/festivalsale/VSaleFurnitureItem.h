// A piece of the running festival's furniture in a pack.
#pragma once
#include "engine/ui/Image.h"
#include "game/runtime/VComponentBase.h"

class VSaleFurnitureItem : public VComponentBase {
public:
    void Init(Row<VTableItem::Entry> item);

private:
    NODE(Text, txtFur);
    NODE(Image, imgFur);
    NODE(SceneObject, goDownload);  // while its picture is on its way
};
