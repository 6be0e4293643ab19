// The last window of double points: it stands here until the next one, so that the rules hold across restarts. Moments
// are seconds since 1970; -1: there was none.
#pragma once
#include "game/activities/VBaseEventData.h"
#include "game/runtime/Clocks.h"

class VBattlePassDoublePointData : public SaveRecord<VBattlePassDoublePointData, VBaseEventData> {
public:
    using SaveRecord::SaveRecord;
    void Open(EventState state, bool isNew, const EventDataArgs& args) override;
    bool Close() override;

    int LastOpenDay() const { return _lastOpenDay; }  // of the game, 20240309
    ServerTime RoundStartTime() const { return _roundStartTime; }
    ServerTime RoundEndTime() const { return _roundEndTime; }
    SAVED_AS("_poped", Tracked<bool>, Poped) { _userData };  // the player was told of it

private:
    void NewOpen(const EventDataArgs& args) override;

    SAVED(int, _lastOpenDay) = -1;
    SAVED(ServerTime, _roundStartTime) { -1 };
    SAVED(ServerTime, _roundEndTime) { -1 };
};
