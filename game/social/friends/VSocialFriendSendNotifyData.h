// How often something was sent to each player today. A day ends at the device's midnight.
#pragma once
#include "game/social/friends/VSocialFriendInfo.h"

class VSocialFriendSendNotifyData : public JsonDataBase<VSocialFriendSendNotifyData> {
public:
    explicit VSocialFriendSendNotifyData(std::string keyName = {}, bool needSerialize = false, int maxTimes = 1)
        : _keyName(std::move(keyName)), _needSerialize(needSerialize), _maxTimes(maxTimes) {}

    bool IsLimitReached(const std::string& uid) const;
    void SendHandle(const std::string& uid);
    void KeepOnly(const FriendInfos& infos);
    void Load();
    void ClearCache();

private:
    std::string StorageKey() const { return "vsl.send.notify." + _keyName; }
    bool IsOfToday() const;
    void Save() const;

    NOT_SAVED(std::string, _keyName);
    NOT_SAVED(bool, _needSerialize);  // else it ends with the game
    NOT_SAVED(int, _maxTimes);        // to one player
    SAVED(Dict<std::string, int>, _dataTimes);
    SAVED(int, _lastServerTime) = 0;
};
