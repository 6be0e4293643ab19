#include "game/activities/VExSimpleRewardItem.h"

#include "game/activities/chests/VChestUtils.h"

TYPE_NAME(VExSimpleRewardItem, "VExSimpleRewardItem");

void VExSimpleRewardItem::SetHeadFrameOrSculptureCollectedFlag() {
    if (ItemEntry && headOweObj) headOweObj->SetActive(VChestUtils::IsOwnedLook(ItemEntry));
}
