// The energy that friends gave the player: which gifts he has collected, and how many today.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"

class VUserFriendData : public SaveRecord<VUserFriendData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    static constexpr int MAX_RECORD_NUM = 50;
    static int LocalDay(ServerTime stamp);  // 20240131

    int TodayReceivedEnergy() const { return _todayReceivedEnergy; }
    ServerTime LastServerTime() const { return _lastServerTime; }  // when the day began
    bool IsConsumedId(const std::string& id) const { return _consumedIds.Contains(id); }
    void AddConsumeIds(const List<std::string>& ids);
    void UpdateDate(ServerTime serverTime);
    void ClearConsumedIds();

private:
    SAVED(int, _todayReceivedEnergy) = 0;
    SAVED(List<std::string>, _consumedIds);  // the newest of them
    SAVED(ServerTime, _lastServerTime);
    SAVED(int, _recordConsumedIdCount) = 0;
    SAVED(bool, _claimedEnergy) = false;  // read by older versions only: true hides all energy there
};
