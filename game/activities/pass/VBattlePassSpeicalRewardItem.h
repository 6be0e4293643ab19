// A card beside the strip of the battle pass: the next paid reward worth playing for. A tap scrolls there.
#pragma once
#include "game/activities/pass/PassReward.h"

class VBattlePassSpeicalRewardItem : public PassReward {
public:
    void Init(int level);
    CLICK(OnReward) { Send(GameEvents::ClickSpecialReward::Create(_rewardLevel)); }

private:
    void ShowPicture(const std::string& path) override;
    void ShowFrame(const std::string& path) override;

    NODE(Text, desc);
    NODE(SceneObject, avatarFrame);  // around a picture
    int _rewardLevel = 0;
};
