// What explains the battle pass: as a whole, its levels, what its purchase gives, and the free moves that come with it.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainBattlePassHelpDialog : public VGameDialogBase {
    void Start() override;
    void ShowDoublePoints();

    NODE(Text, desc);
    OPTIONAL_NODE(Image, avatar, avatarFrame);
    OPTIONAL_NODE(SceneObject, energyPlane, doublePointRoot, normalDesc);
    OPTIONAL_NODE(VCountdownLabel, countdownLabel);
    OPTIONAL_NODE(Text, doublePointDesc);
};

class VMainBattlePassLevelHelpDialog : public VGameDialogBase {
    void Start() override;

    NODE(Text, desc1, desc2, desc3);
};

class VMainBattlePassBuyHelpDialog : public VGameDialogBase {
public:
    void Init();

private:
    void Start() override { Init(); }

    NODE(Text, m_Title, m_DesText);
    OPTIONAL_NODE(Image, avatarImage);
    OPTIONAL_NODE(SceneObject, haveEnergy);
};

class VMainBattlePassMoreStepHelpDialog : public VGameDialogBase {
    void Start() override;

    NODE(Text, descText, rewardDescText);
    NODE(Image, moreStepImg);
};
