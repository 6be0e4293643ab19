// A card beside the strip of the battle pass: the next paid reward worth playing for. A tap scrolls there.
#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/runtime/VComponentBase.h"

class VBattlePassSpeicalRewardItem : public VComponentBase {
public:
    void Init(int level);
    CLICK(OnReward) { Send(GameEvents::ClickSpecialReward::Create(_rewardLevel)); }

private:
    void ShowSingle(const VChestRewardItem& reward);

    NODE(Image, rewardIcon, avatarIcon);
    NODE(Text, rewardNum, desc);
    NODE(SceneObject, avatarRoot, rewardRoot, avatarFrame);
    OPTIONAL_NODE(SceneObject, unlimitedMarked);
    int _rewardLevel = 0;
};
