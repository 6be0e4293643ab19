// How often something was sent to each player today. A day ends at the device's midnight.
#pragma once
#include "game/runtime/Clocks.h"
#include "game/social/friends/VSocialFriendInfo.h"

class VSocialFriendSendNotifyData : public JsonDataBase<VSocialFriendSendNotifyData> {
public:
    explicit VSocialFriendSendNotifyData(const std::string& keyName = {}, bool needSerialize = false, int maxTimes = 1)
        : _store("vsl.send.notify." + keyName, needSerialize), _maxTimes(maxTimes) {}

    bool CanHandle(const std::string& uid) const;  // despite its name true when he may not once more
    void SendHandle(const std::string& uid);
    void CheckUidNotExistRemoveData(const FriendInfos& infos);  // forgets who is not among these
    void Load() { FromJsonString(_store.Load()); }
    void ClearCache();

private:
    bool IsOfToday() const;
    void Save() const { _store.Save(ToJsonString()); }

    NOT_SAVED(KeptOnDevice, _store);
    NOT_SAVED(int, _maxTimes);  // in a day to one player
    SAVED(Dict<std::string, int>, _dataTimes);
    SAVED(ServerTime, _lastServerTime);
};
