#include "game/social/friends/VSocialFriendInfo.h"

#include "engine/data/Codec.h"
#include "game/playerdata/VUserData.h"

template <> const engine::Codec& engine::codec<VFriendNotifyType>() { return byName<VFriendNotifyType>(); }

bool VSocialFriendInfo::IsMyself() const { return Uid == VUserData::Current()->GetUserId(); }

bool VSocialFriendInfo::IsExpired() const { return ExpireTime <= ServerTime::Now(); }

void VSocialFriendInfo::ResetNotifyData() {
    NotifyType = {};
    NotifyId.clear();
    ExpireTime = 0;
}

// ---- lists ----

VSocialFriendListInfo::VSocialFriendListInfo(const std::string& keyName, bool needSerialize)
    : _store("vsl.social.friends." + keyName, needSerialize) {}

static Shared<VSocialFriendInfo> firstWith(const FriendInfos& infos, std::string VSocialFriendInfo::* key,
                                           const std::string& value) {
    auto info = std::ranges::find_if(infos, [&](auto& one) { return (*one).*key == value; });
    return info == infos.end() ? nullptr : *info;
}

Shared<VSocialFriendInfo> VSocialFriendListInfo::GetFriendInfoByUid(const std::string& uid) const {
    return firstWith(_dataList, &VSocialFriendInfo::Uid, uid);
}

Shared<VSocialFriendInfo> VSocialFriendListInfo::GetFriendInfoByNotifyId(const std::string& notifyId) const {
    return firstWith(_dataList, &VSocialFriendInfo::NotifyId, notifyId);
}

void VSocialFriendListInfo::AddFriendInfo(const Shared<VSocialFriendInfo>& info) {
    if (!GetFriendInfoByUid(info->Uid)) _dataList.push_back(info);
}

void VSocialFriendListInfo::AddFriendInfoByNotifyId(const Shared<VSocialFriendInfo>& info) {
    if (!GetFriendInfoByNotifyId(info->NotifyId)) _dataList.push_back(info);
}

void VSocialFriendListInfo::RemoveFriendInfo(const std::string& uid) { _dataList.Remove(GetFriendInfoByUid(uid)); }

void VSocialFriendListInfo::Load() {
    Clear();
    FromJsonString(_store.Load());
}

void VSocialFriendListInfo::ClearCache() {
    Clear();
    _store.Delete();
}
