// How often the player has tried the level that is next on a line of the map, and how often he has lost it.
#pragma once
#include "engine/data/Record.h"

class PalaceM3LevelData : public SaveRecord<PalaceM3LevelData> {
public:
    int PlayCount() const { return _playCount; }
    int FailedCount() const { return _failedCount; }
    void PlayLevel();
    void FailedLevel();
    void Reset() { _failedCount = _playCount = 0; }

private:
    SAVED(int, _failedCount) = 0;
    SAVED(int, _playCount) = 0;
};
