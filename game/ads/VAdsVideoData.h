// The kinds of videos for which the player has come back on enough days. They stay open for good.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VAdsVideoData : public SaveRecord<VAdsVideoData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    bool IsUnlockDayMatch(const std::string& entryId) const { return _unlockDayMatchRv.Contains(entryId); }
    void AddDayUnlockRv(const std::string& entryId);

private:
    SAVED(List<std::string>, _unlockDayMatchRv);
};
