// Beside a reward cell: marks a portrait or frame that the player has already. NOT THERE YET: he has none.
#pragma once
#include "game/runtime/VComponentBase.h"

class VExSimpleRewardItem : public VComponentBase {
public:
    void Init(Row<VTableItem::Entry> itemEntry) { ItemEntry = itemEntry; }
    void SetHeadFrameOrSculptureCollectedFlag() {
        if (ItemEntry && headOweObj) headOweObj->SetActive(false);
    }
    OPTIONAL_NODE(SceneObject, headOweObj);
    Row<VTableItem::Entry> ItemEntry;
};
