// Where the rotation of level backgrounds stands. Extra levels have groups of their own.
#pragma once
#include "game/match3/game/PlayTypes.h"
#include "game/playerdata/PlayerRecord.h"

class VMath3BgData : public SaveRecord<VMath3BgData, OfPlayer> {
    using Mode = VMatch3::VGameMode;

public:
    using SaveRecord::SaveRecord;

    int GetLastRandomIndex(Mode mode) const { return isExtra(mode) ? _lastRandomIndex1 : _lastRandomIndex; }
    void SetLastRandomIndex(Mode mode, int index) { set(isExtra(mode) ? _lastRandomIndex1 : _lastRandomIndex, index); }
    const std::string& GetLastBg(Mode mode) const { return isExtra(mode) ? _lastBg1 : _lastBg; }
    void SetLastBg(Mode mode, const std::string& name) { set(isExtra(mode) ? _lastBg1 : _lastBg, name); }
    int GetLastRefreshLevel(Mode mode) const { return isExtra(mode) ? _lastRefreshLevel1 : _lastRefreshLevel; }
    void SetLastRefreshLevel(Mode mode, int level) {
        set(isExtra(mode) ? _lastRefreshLevel1 : _lastRefreshLevel, level);
    }

    SAVED_AS("_lastHouseId", Tracked<int>, LastHouseId) { _userData };  // whose backgrounds are shown; 0 at first

private:
    static bool isExtra(Mode mode) { return mode == Mode::EXTRALEVEL; }
    template <class T> void set(T& field, const T& value) {
        field = value;
        NotifyDataChange();
    }

    SAVED(int, _lastRandomIndex) = 0;
    SAVED(int, _lastRandomIndex1) = 0;
    SAVED(std::string, _lastBg);
    SAVED(std::string, _lastBg1);
    SAVED(int, _lastRefreshLevel) = 0;
    SAVED(int, _lastRefreshLevel1) = 0;
};
