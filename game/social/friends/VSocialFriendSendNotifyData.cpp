#include "game/social/friends/VSocialFriendSendNotifyData.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "game/runtime/VTimeUtils.h"
#include "game/social/friends/VUserFriendData.h"

bool VSocialFriendSendNotifyData::IsOfToday() const {
    return VUserFriendData::LocalDay(_lastServerTime) == VUserFriendData::LocalDay(VTimeUtils::StableServerTime());
}

bool VSocialFriendSendNotifyData::IsLimitReached(const std::string& uid) const {
    return (IsOfToday() ? _dataTimes.Get(uid, 0) : 0) >= _maxTimes;
}

void VSocialFriendSendNotifyData::SendHandle(const std::string& uid) {
    if (!IsOfToday()) {
        _lastServerTime = VTimeUtils::StableServerTime();
        _dataTimes.Clear();
    }
    ++_dataTimes[uid];
    Save();
}

void VSocialFriendSendNotifyData::KeepOnly(const FriendInfos& infos) {
    List<std::string> gone;
    for (auto& [uid, times] : _dataTimes)
        if (std::ranges::none_of(infos, [&](auto& info) { return info->Uid == uid; })) gone.push_back(uid);
    for (const std::string& uid : gone) _dataTimes.Remove(uid);
    Save();
}

void VSocialFriendSendNotifyData::Load() {
    Json stored;
    if (_needSerialize && TryParseJson(Preferences.GetString(StorageKey()), stored)) FromJson(stored);
}

void VSocialFriendSendNotifyData::Save() const {
    if (_needSerialize) Preferences.SetString(StorageKey(), PrintJson(::ToJson(*this)));
}

void VSocialFriendSendNotifyData::ClearCache() {
    _dataTimes.Clear();
    _lastServerTime = 0;
    if (_needSerialize) Preferences.Delete(StorageKey());
}
