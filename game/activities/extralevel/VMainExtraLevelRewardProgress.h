// How far the run through the extra levels is, and where on its way the chests stand.
#pragma once
#include "game/runtime/VComponentBase.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"

class ProgressChest : public VComponentBase {
public:
    void Show(int index, int levelNum);
    void SetChestStatus(bool isOpen);
    CLICK(OnClick);

private:
    NODE(SceneObject, goClosedChest, goOpenChest);
    NODE(Text, descText);
    int _index = 0;
};

class VMainExtraLevelRewardProgress : public VComponentBase {
public:
    void UpdateProgressUi(int levelIndex);
    void UpdateChest();
    Routine MoveTo(int levelIndex);
    void OnClickChest(int chestIndex);  // shows what is in it

private:
    void Start() override;
    static float PartOf(int levelIndex);

    NODE(Image, progressImg);
    NODES(ProgressChest, progressChests);
    NODE(VSimpleRewardBubble, bubble);
};
