#include "game/activities/beatlevel/BeatLevelWater.h"

TYPE_NAME(BeatLevelWater, "BeatLevelWater");

int BeatLevelWater::FilledAt(const VBeatLevelHelper::Stage& stage) const {
    const int drops = waterFull.Count();
    return stage.size > drops ? stage.points * drops / stage.size : stage.points;
}

void BeatLevelWater::Show(const VBeatLevelHelper::Stage& stage) {
    _filled = FilledAt(stage);
    for (int drop = 0; drop < waterFull.Count(); ++drop) {
        waterFull[drop]->SetActive(drop < _filled);
        waterEmpty[drop]->SetActive(drop >= _filled && drop < stage.size);
    }
}

void BeatLevelWater::FillNext() {
    if (_filled >= waterFull.Count() || !waterEmpty[_filled]->ActiveItself()) return;
    waterEmpty[_filled]->SetActive(false);
    waterFull[_filled]->SetActive(true);
    PlayObjectAnimation(waterFull[_filled], "ui_water_appear");
    ++_filled;
}

void BeatLevelWater::FillTo(const VBeatLevelHelper::Stage& stage) {
    for (int missing = FilledAt(stage) - _filled; missing > 0; --missing) FillNext();
}
