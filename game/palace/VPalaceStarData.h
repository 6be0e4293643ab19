// What the furniture of palace rooms costs.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VPalaceStarData : public SaveRecord<VPalaceStarData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    NOT_SAVED(Signal<>, PalaceStarChange);

    int StarNum() const { return _starNum; }
    bool Obtained() const { return _obtained; }  // ever
    bool DecreaseStar(int delta) { return _starNum >= delta && IncreaseStar(-delta); }
    bool IncreaseStar(int delta);

private:
    SAVED(int, _starNum) = 0;
    SAVED(bool, _obtained) = false;
};
