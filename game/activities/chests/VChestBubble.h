// Shows one draw of a chest until the player taps. "Widgets/Chest_Bubble" is a template for it.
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
