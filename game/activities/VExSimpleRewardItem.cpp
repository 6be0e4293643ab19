#include "game/activities/VExSimpleRewardItem.h"

#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Images.h"

TYPE_NAME(VExSimpleRewardItem, "VExSimpleRewardItem");

void VExSimpleRewardItem::SetHeadFrameOrSculptureCollectedFlag() {
    if (!ItemEntry || !headOweObj) return;
    const VItemType kind = VUserDataUtils::GetSubType(ItemEntry);
    headOweObj->SetActive(
        (kind == VItemType::HEAD_FRAME && GameUtils::IsCollectedHeadFrameByItemEntry(ItemEntry)) ||
        (kind == VItemType::HEAD_SCULPTURE && GameUtils::IsCollectedHeadSculptureByItemEntry(ItemEntry)));
}
