#include "game/social/friends/VSocialFriendSendNotifyData.h"

#include "game/social/friends/VUserFriendData.h"

bool VSocialFriendSendNotifyData::IsOfToday() const {
    return VUserFriendData::LocalDay(_lastServerTime) == VUserFriendData::LocalDay(ServerTime::Now());
}

bool VSocialFriendSendNotifyData::CanHandle(const std::string& uid) const {
    return (IsOfToday() ? _dataTimes.Get(uid, 0) : 0) >= _maxTimes;
}

void VSocialFriendSendNotifyData::SendHandle(const std::string& uid) {
    if (!IsOfToday()) {
        _lastServerTime = ServerTime::Now();
        _dataTimes.Clear();
    }
    ++_dataTimes[uid];
    Save();
}

void VSocialFriendSendNotifyData::CheckUidNotExistRemoveData(const FriendInfos& infos) {
    List<std::string> gone;
    for (auto& [uid, times] : _dataTimes)
        if (std::ranges::none_of(infos, [&](auto& info) { return info->Uid == uid; })) gone.push_back(uid);
    for (const std::string& uid : gone) _dataTimes.Remove(uid);
    Save();
}

void VSocialFriendSendNotifyData::ClearCache() {
    _dataTimes.Clear();
    _lastServerTime = 0;
    _store.Delete();
}
