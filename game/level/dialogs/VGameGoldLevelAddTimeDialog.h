// Offers more seconds, and shows the multiplier that the coins will have.
#pragma once
#include "game/level/dialogs/VM3ContinueBaseDialog.h"

class VGameGoldLevelAddTimeDialog : public VM3ContinueBaseDialog {
public:
    void Init(Shared<VMatch3::VEraseRuntimeData> runtime, Callback<bool> answer) override;

private:
    NODE(Text, costGem);
    NODE(SceneObject, booster, plus, boosterRoot, watchVideo, goldX1, goldX2, goldX3);
};
