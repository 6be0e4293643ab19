// Beside the dialog before a level: what its difficulty and the running events pay more.
#pragma once
#include "game/runtime/VComponentBase.h"

NAMED_ENUM(ExtraRewardType, Coin, Festival, Gem, Elite, BattlePass)

class VM3ExtraRewardItem : public Component {
public:
    void Init(int levelDifficulty, ExtraRewardType rewardType);

private:
    void ShowFestival(int levelDifficulty);
    NODE(Text, text);
    NODE(Image, image);
    PROP(std::string, coinSprite) = "coin";
};

class VM3ExtraRewardPanel : public VComponentBase {
public:
    void Init(VMatch3::VGameMode gameMode, int levelDifficulty, int gemReward);
    CLICK(OnShow);  // all, or only the first two again

private:
    void ChooseTypes(VMatch3::VGameMode gameMode, int levelDifficulty, int gemReward);
    void UpdateButton();

    NODES(VM3ExtraRewardItem, items);
    NODE(SceneObject, showMoreButton, downIcon);
    NODE(Text, buttonText);
    List<ExtraRewardType> showTypes;
    bool showing = false;
};
