// Tells above a reward of the battle pass what it is or what it takes.
#pragma once
#include "game/ui/rewards/VSimpleRewardBubble.h"

class VBattlePassBubble : public VSimpleRewardBubble {
public:
    void Init(Vector3 pos, bool showDetail);  // with the way to the paid track
    void Init(Vector3 pos, int chestId);      // with what the chest holds
    void KeepWithin(const Box& area);         // of the world: it moves sideways, and its arrow stays

private:
    void PlaceAt(Vector3 pos);

    NODE(Rect, bubble);
    NODE(SceneObject, btnWatch, arrowImg);
};
