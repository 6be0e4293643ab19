#include "game/activities/beatlevel/BeatLevelWater.h"

TYPE_NAME(BeatLevelWater, "BeatLevelWater");

void BeatLevelWater::Show(const VBeatLevelHelper::Stage& stage) {
    _filled = stage.points;
    for (int drop = 0; drop < waterFull.Count(); ++drop) {
        waterFull[drop]->SetActive(drop < stage.points);
        waterEmpty[drop]->SetActive(drop >= stage.points && drop < stage.size);
    }
}

void BeatLevelWater::FillNext() {
    if (_filled >= waterFull.Count() || !waterEmpty[_filled]->ActiveItself()) return;
    waterEmpty[_filled]->SetActive(false);
    waterFull[_filled]->SetActive(true);
    PlayObjectAnimation(waterFull[_filled], "ui_water_appear");
    ++_filled;
}
