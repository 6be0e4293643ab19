// Another player as friends see him, or the player himself. One that comes with a notification also tells of that.
#pragma once
#include "game/runtime/Clocks.h"
#include "game/social/SocialTypes.h"
#include "game/social/friends/KeptOnDevice.h"

class VSocialFriendInfo : public PlainRecord<VSocialFriendInfo> {
public:
    SAVED_AS("_uid", std::string, Uid);
    SAVED_AS("_level", int, Level) = 0;
    SAVED_AS("_houseId", int, HouseId) = 0;
    SAVED_AS("_roomId", int, RoomId) = 0;
    SAVED_AS("_furnitureCount", int, FurnitureCount) = 0;
    SAVED_AS("_userName", std::string, UserName);
    SAVED_AS("_headIconId", int, HeadIconId) = 0;
    SAVED_AS("_headFrameId", int, HeadFrameId) = 0;
    SAVED_AS("_hasBattlePass", int, HasBattlePass) = 0;
    SAVED_AS("_hasClaimPet", int, HasClaimPet) = 0;
    SAVED_AS("_petName", std::string, PetName);
    SAVED_AS("_achievementScore", int, AchievementScore) = 0;
    SAVED_AS("_divisionIndex", int, DivisionIndex) = 0;
    SAVED_AS("_likeNum", int, LikeNum) = 0;
    SAVED_AS("_updatedAtTime", ServerTime, UpdatedAtTime);  // when he last saved
    SAVED_AS("_guildId", std::string, GuildId);             // his club, or the one that invites
    SAVED_AS("_guildName", std::string, GuildName);

    // ---- with a notification ----
    SAVED_AS("notifyType", VFriendNotifyType, NotifyType) {};
    SAVED_AS("_notifyId", std::string, NotifyId);
    SAVED_AS("_receiveTime", ServerTime, ReceiveTime);
    SAVED_AS("_expireTime", ServerTime, ExpireTime);

    bool BoughtBattlePass() const { return HasBattlePass == 1; }
    bool HasPet() const { return HasClaimPet == 1; }
    bool IsMyself() const;
    bool IsExpired() const;
    Shared<VSocialFriendInfo> CopyFriends() const { return Shared<VSocialFriendInfo>::Make(*this); }
    void ResetNotifyData();
};
using FriendInfos = List<Shared<VSocialFriendInfo>>;

// Players as the server listed them last. In a list of notifications a player may be there several times.
class VSocialFriendListInfo : public PlainRecord<VSocialFriendListInfo> {
public:
    explicit VSocialFriendListInfo(const std::string& keyName = {}, bool needSerialize = false);

    const FriendInfos& DataList() const { return _dataList; }
    void AddFriendInfo(const Shared<VSocialFriendInfo>& info);
    void AddFriendInfoByNotifyId(const Shared<VSocialFriendInfo>& info);
    Shared<VSocialFriendInfo> GetFriendInfoByUid(const std::string& uid) const;
    Shared<VSocialFriendInfo> GetFriendInfoByNotifyId(const std::string& notifyId) const;
    void RemoveFriendInfo(const std::string& uid);
    bool RemoveFriendInfo(const Shared<VSocialFriendInfo>& info) { return _dataList.Remove(info); }
    void Clear() { _dataList.clear(); }

    // ---- on the device, where the game keeps no list at present ----
    void Load();
    void Save() const { _store.Save(ToJsonString()); }
    void ClearCache();

private:
    NOT_SAVED(KeptOnDevice, _store);
    SAVED(FriendInfos, _dataList);
};
