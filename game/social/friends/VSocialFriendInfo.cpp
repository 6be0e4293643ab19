#include "game/social/friends/VSocialFriendInfo.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"

bool VSocialFriendInfo::IsMyself() const { return Uid == VUserData::Current()->GetUserId(); }

bool VSocialFriendInfo::IsExpired() const { return ExpireTime <= VTimeUtils::GetServerUTCTime().Unix(); }

void VSocialFriendInfo::ResetNotifyData() {
    NotifyType = {};
    NotifyId.clear();
    ExpireTime = 0;
}
