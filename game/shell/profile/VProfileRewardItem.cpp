#include "game/shell/profile/VProfileRewardItem.h"

#include "game/playerdata/VUserDataUtils.h"
#include "game/shell/profile/PlayerLook.h"

TYPE_NAME(VProfileRewardItem, "VProfileRewardItem");

void VProfileRewardItem::SetIcon(bool setNative) {
    VSimpleRewardItem::SetIcon(setNative);
    const bool asProfile = ProfileRoot && VUserDataUtils::GetSubType(ItemEntry) == VItemType::HEAD_SCULPTURE;
    if (ProfileRoot) ProfileRoot->SetActive(asProfile);
    ImageIcon->object->SetActive(!asProfile);
    if (!asProfile) return;
    int id = 0;
    TryParse(ItemEntry->TypeParam, id);
    HeadSculptureIcon->object->SetActive(true);
    PlayerLook::Show(VDecoratorType::HeadSculpture, id, HeadSculptureIcon);
    if (setNative) HeadSculptureIcon->SetNativeSize();
}
