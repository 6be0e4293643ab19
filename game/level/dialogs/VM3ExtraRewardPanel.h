// Beside the dialog before a level: what its difficulty and the running events pay more.
#pragma once
#include "game/match3/game/VEraseStepHelper.h"

class VM3ExtraRewardItem : public Component {
public:
    void Init(const VMatch3::LevelExtra& extra);

private:
    NODE(Text, text);
    NODE(Image, image);
};

class VM3ExtraRewardPanel : public VComponentBase {
public:
    void Init(VMatch3::VGameMode gameMode, int levelDifficulty, int gemReward);
    CLICK(OnShow);  // all, or only the first two again

private:
    void UpdateButton();

    NODES(VM3ExtraRewardItem, items);
    NODE(SceneObject, showMoreButton, downIcon);
    NODE(Text, buttonText);
    int _count = 0;
    bool showing = false;
};
