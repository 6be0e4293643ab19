// Levels won in a row. NOT THERE YET: it only keeps what the save holds, and answers what others ask.
#pragma once
#include "game/activities/ActivityTypes.h"
#include "game/activities/streak/VConstantWinType.h"
#include "game/playerdata/PlayerRecord.h"

class VUserConstantWinData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    VPeriodState state = VPeriodState::CLOSE;
    VConstantWinType winType{};
    int id = 0, wins = 0;
    bool clearWin = false;  // a lost streak is still to be shown
    int constantWinCount() const { return wins; }
    void SetConstantWinCount(int count) { wins = count; }
    void ClearComboWin() {
        wins = 0;
        clearWin = true;
    }
};
