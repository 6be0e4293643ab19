// What a single reward of the battle pass looks like, in its strip and on the card beside that: a picture or a frame
// for the player, else a thing and how much of it.
#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/runtime/VComponentBase.h"

class PassReward : public VComponentBase {
protected:
    void ShowSingle(const VChestRewardItem& reward);
    virtual void ShowPicture(const std::string& path);
    virtual void ShowFrame(const std::string& path) = 0;
    void HideAll();  // a used cell may have shown another reward

    NODE(SceneObject, rewardRoot, avatarRoot);
    NODE(Image, rewardIcon, avatarIcon);
    NODE(Text, rewardNum);
    OPTIONAL_NODE(SceneObject, unlimitedMarked);
};
