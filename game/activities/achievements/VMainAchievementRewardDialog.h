// What an achievement pays. The claim is sent when it has closed. Only its big template has the picture.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainAchievementRewardDialog : public VGameDialogBase {
public:
    void Init(int achievementId);
    void InitForFTE(const std::string& storyId) override;
    CLICK(OnClick);

private:
    NODE(SceneObject, rewardGrid, goAchievementScore);
    NODE(VSimpleRewardItem, rewardTemplate);
    NODE(Text, txtScore, txtTitle);
    OPTIONAL_NODE(Image, imgPic);
    int _achievementId = -1;
};
