// What the dialog before a main level and the one after its loss share: the events beside it, and the ways to start.
#pragma once
#include "game/level/dialogs/VM3StartBaseDialog.h"

class VBattlePassDoublePointNode;
class VBeatLevelChestNode;

class MainLevelStartDialog : public VM3StartBaseDialog {
public:
    float Appear(Callback<> callback = {}) override;
    float Disappear(Callback<> callback = {}, bool needDestroy = true) override;

protected:
    void ShowCoinsOrGoals();
    void ShowEventNodes();
    void PlayDisappear();
    void StartLevel(const Boosters& boosters, bool endLastGame);
    void StartAfterVideo(bool isPreGame);

private:
    void HideEventNodes();
    NODE(SceneObject, beatLevelRoot, targetParent, gold);
    OPTIONAL_NODE(SceneObject, randomBoosterObj);
    Ref<VBeatLevelChestNode> beatLevelChest;
    Ref<VBattlePassDoublePointNode> battlePassDoublePoint;
};
