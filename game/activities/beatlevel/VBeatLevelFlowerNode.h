// How far the player is in an event whose points make something grow: a chest's node that also shows its picture, and a
// drop of water for each point on the way to the next chest.
#pragma once
#include "game/activities/beatlevel/BeatLevelWater.h"
#include "game/activities/beatlevel/VBeatLevelChestNode.h"

class VBeatLevelFlowerNode : public VBeatLevelChestNode {
public:
    bool SyncProcess() override;

private:
    void ShowPoints(int points) override;
    void ShowPart(float points, int size);

    NODE(Image, flowerIcon, progressImage);
    NODE(BeatLevelWater, waters);
    NODES(SceneObject, chests);
    PROP(float, addDelayTime) = 0.5f;
};
