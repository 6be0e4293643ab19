// Explains a run with a single chest.
#pragma once
#include "game/activities/beatlevel/VBeatLevelDialog.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainBeatLevelOpenDialog : public VBeatLevelDialog {
public:
    void Init(bool needPlayLevel, Callback<> closed = {}) override;

private:
    NODE(SceneObject, rewardGrid);
    NODE(VSimpleRewardItem, rewardTemplate);
};
