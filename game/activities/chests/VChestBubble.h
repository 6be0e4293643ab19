// Shows what a chest may hold, until the player taps. Its template is "Widgets/Chest_Bubble"; no dialog has one yet.
#pragma once
#include "game/ui/rewards/VSimpleRewardItem.h"

class VChestBubble : public VComponentBase {
public:
    void ShowRewardBubble(Vector3 pos, int chestId);
    CLICK(OnMask) { object->SetActive(false); }

private:
    NODE(SceneObject, rewardRoot, bubbleGrid);
    NODE(VSimpleRewardItem, bubbleRewardTemplate);
};
