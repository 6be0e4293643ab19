// After the level that has brought the last point: the chest of a bundle's own look, and what was in it.
#pragma once
#include "game/activities/chests/ChestRewards.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VGameBeatLevelRewardDialog : public VGameDialogBase {
public:
    void Init(const ChestRewards::Items& items, Callback<> callback);
    void OnAppearFinished() override;
    void OnClose() override;

private:
    void PlayIdle();

    NODE(SceneObject, rewardGrid);
    NODE(VSimpleRewardItem, templateRewrad);
    bool _canClose = false;
};
