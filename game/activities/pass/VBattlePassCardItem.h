// Tells whether the paid track is the player's, and leads to where it is sold.
#pragma once
#include "game/activities/pass/PassDialogs.h"

class VBattlePassCardItem : public VComponentBase {
public:
    void UpdateStatusUi();
    CLICK(OnClick) { PassDialogs::Open("Main_Battle_Pass_Buy_Dialog"); }

private:
    void Start() override;
    void Enabled() override;

    OPTIONAL_NODE(SceneObject, lockObj, unlockObj);
    OPTIONAL_NODE(SceneObject, haveEnergy, noEnergy);  // whether the pass brings one more plane
};
