// One level of the battle pass in its strip: the number, and what the level pays on each track.
#pragma once
#include "game/activities/pass/VBattlePassItemChild.h"

class VBattlePassItem : public VComponentBase {
public:
    void Init(int currentRewardLevel, int rewardLevel);
    void SetUnlockUiActive(bool unlock);
    void Unlock();  // shows how it opens
    void HideLine();

private:
    NODES(VBattlePassItemChild, childs);  // the paid track first; level 0 has only free ones
    OPTIONAL_NODE(SceneObject, line);     // to the next level
    OPTIONAL_NODE(SceneObject, fx);
    OPTIONAL_NODE(Text, rewardLevelLabel, rewardLevelLockLabel);
    OPTIONAL_NODE(SceneObject, rewardImage, rewardLockImage);
};
