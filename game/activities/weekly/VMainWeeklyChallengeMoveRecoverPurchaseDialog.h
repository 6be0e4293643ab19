// Shortens the wait for moves of the weekly challenge: with a video, or with gems to its end.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainWeeklyChallengeMoveRecoverPurchaseDialog : public VGameDialogBase {
public:
    CLICK(OnBuy);
    CLICK(OnRV);
    CLICK(OnGem);

private:
    void Start() override;
    void Refresh();

    NODE(Text, stepLabel, priceLabel, txtRVRewardTime, desc);
    NODE(SceneObject, goRV);
    int _curGem = 0;
};
