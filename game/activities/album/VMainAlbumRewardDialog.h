// What the chest of a full album holds. It becomes the player's when he closes this, so only who has claimed the album
// may open it. Nobody does yet: the album itself shows the usual dialog of chests.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainAlbumRewardDialog : public VGameDialogBase {
public:
    void Init(int chestId);
    CLICK(OnReward);
    void OnClose() override;

    Callback<> closeCallBack;

private:
    NODE(VSimpleRewardItem, rewardTemplate);
    NODE(SceneObject, rtfRewardRoot, goChest);
    int _chestId = 0;
    double _openTime = 0;
};
