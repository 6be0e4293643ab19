// Beside a VSimpleRewardItem: marks a frame or an avatar that the player has already.
#pragma once
#include "game/runtime/VComponentBase.h"

class VExSimpleRewardItem : public VComponentBase {
public:
    void Init(Row<VTableItem::Entry> itemEntry) { ItemEntry = itemEntry; }
    void SetHeadFrameOrSculptureCollectedFlag();

    OPTIONAL_NODE(SceneObject, headOweObj);
    Row<VTableItem::Entry> ItemEntry;
};
