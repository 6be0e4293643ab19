// Another player as friends see him, or the player himself. One that comes with a notification also tells of that.
#pragma once
#include "game/social/SocialTypes.h"

class VSocialFriendInfo {
public:
    std::string Uid, UserName;
    int Level = 0, HouseId = 0, RoomId = 0, FurnitureCount = 0;
    int HeadIconId = 0, HeadFrameId = 0;
    bool BoughtBattlePass = false, HasPet = false;
    std::string PetName;
    int AchievementScore = 0, DivisionIndex = 0, LikeNum = 0;
    int UpdatedAtTime = 0;           // when he last saved
    std::string GuildId, GuildName;  // his club, or the one that invites

    VFriendNotifyType NotifyType{};
    std::string NotifyId;
    int ReceiveTime = 0, ExpireTime = 0;

    bool IsMyself() const;
    bool IsExpired() const;
    void ResetNotifyData();
};
using FriendInfos = List<Shared<VSocialFriendInfo>>;
