#include "game/social/friends/VFriendCard.h"

#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/social/friends/VFriendHelper.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VFriendCard, "VFriendCard");

void VFriendCard::Show(const VSocialFriendInfo& info) {
    player->Show({.uid = info.Uid,
                  .name = info.UserName,
                  .picture = info.HeadIconId,
                  .frame = info.HeadFrameId,
                  .hasBattlePass = info.BoughtBattlePass()});
    if (level) VLocalizeLabel::SetText(level, "TID_CODE_LEVEL", info.Level);
    if (room) VLocalizeLabel::SetPlainText(room, VFriendHelper::RoomText(info));
    if (loginTime) VLocalizeLabel::SetPlainText(loginTime, VFriendHelper::LoginTimeText(info));
    if (!brand) return;
    brand->object->SetActive(VBrandHelper::IsBrandUnlock());
    VLocalizeLabel::SetPlainText(
        brand, info.GuildName.empty() ? GameUtils::Localization("TID_CODE_NO_BRAND") : PlayersText(info.GuildName));
}
