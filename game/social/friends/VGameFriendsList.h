// The friends whom the player has on the platform that he signed in with, as it tells them and as they play here. The
// game's own friends are VSocialFriendInfos. Nobody asks a platform for them yet.
#pragma once
#include "game/home/records/VOwnedHousesData.h"
#include "game/social/friends/KeptOnDevice.h"

namespace VSocial {
class FriendInfoBase : public PlainRecord<FriendInfoBase> {
public:
    std::string name() const;  // as it is shown
    SAVED(std::string, id);
    SAVED_AS("name", std::string, originalName);
    SAVED(std::string, picture);  // its address
};

class VGameFriendInfo : public SaveRecord<VGameFriendInfo, FriendInfoBase> {
public:
    VGameFriendInfo();
    explicit VGameFriendInfo(const FriendInfoBase& base);
    std::string gameUserName() const;  // as it is shown
    Ref<VOwnedHousesData> ownedHouseData();
    void SetHouseData(const Json& json);

    SAVED_AS("gameUserName", std::string, originalGameUserName);
    SAVED(std::string, gameUserId);
    SAVED(int, level) = -1;          // -1: not known
    SAVED(int, newestHouseId) = -1;  // -1: not known
    SAVED(int, newestRoomId) = -1;   // -1: not known
    SAVED(int, cheaterCount) = 0;
    NOT_SAVED(bool, shouldSendMeHeart) = false;

private:
    NOT_SAVED(Own<VOwnedHousesData>, _ownedHouseData);
};
using GameFriends = List<Shared<VGameFriendInfo>>;

class VGameFriendsList {
public:
    explicit VGameFriendsList(bool needSerialize) : _needSerialize(needSerialize) {}

    const GameFriends& friends() const { return _friends; }
    Shared<VGameFriendInfo> getFriend(const std::string& fbId) const;
    void copyFrom(const VGameFriendsList& other);
    void populateFriends(const List<FriendInfoBase>& infos);
    void updateFriendInfo(const Shared<VGameFriendInfo>& info) const;  // saves a friend who has changed

    bool fetched() const { return _fetched; }  // the platform has told them
    void fetch() { _fetched = true; }          // asks for nothing, only notes that the platform has told them
    void clearFetched() { _fetched = false; }

    void save() const;  // without cheaters
    void load();
    void clearCache();

private:
    KeptOnDevice store() const;
    GameFriends _friends;
    bool _fetched = false, _needSerialize;
};
}  // namespace VSocial
