#include "game/social/friends/VUserFriendData.h"

#include "engine/data/Codec.h"
#include "game/runtime/VTimeUtils.h"

int VUserFriendData::LocalDay(ServerTime stamp) { return VTimeUtils::TimeToDateInt(LocalDate::Of(stamp)); }

void VUserFriendData::AddConsumeIds(const List<std::string>& ids) {
    const int before = _recordConsumedIdCount;
    for (const std::string& id : ids) {
        if (IsConsumedId(id)) continue;
        if (_consumedIds.Count() < MAX_RECORD_NUM)
            _consumedIds.push_back(id);
        else
            _consumedIds[_recordConsumedIdCount % MAX_RECORD_NUM] = id;
        ++_recordConsumedIdCount;
        ++_todayReceivedEnergy;
    }
    if (_recordConsumedIdCount != before) NotifyDataChange();
}

void VUserFriendData::UpdateDate(ServerTime serverTime) {
    _todayReceivedEnergy = 0;
    _lastServerTime = serverTime;
    NotifyDataChange();
}

void VUserFriendData::ClearConsumedIds() {
    _consumedIds.clear();
    _recordConsumedIdCount = 0;
}
