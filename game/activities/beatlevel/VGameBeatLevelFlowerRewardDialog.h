// After a won level: what grows gets its water, and when that was the last drop its chest opens. The rewards are his
// already.
#pragma once
#include "game/activities/beatlevel/BeatLevelWater.h"
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VGameBeatLevelFlowerRewardDialog : public VGameDialogBase {
public:
    void Init(const VBeatLevelData::Win& win, Callback<> callback);
    void OnClose() override;
    CALLED(WaterAppearAnimation, text) { waters->FillNext(); }

private:
    Routine Play(VBeatLevelData::Win win);
    void ShowChest(const ChestRewards::Items& items);
    void PlayOpeningSound(bool hasChest);

    NODE(Image, flower);
    NODE(BeatLevelWater, waters);
    NODE(SceneObject, box, rewardGrid);
    NODE(VSimpleRewardItem, templateReward);
    PROP(float, WaitFlowerFx) = 2;  // seconds
    bool _animationDone = false;
};
