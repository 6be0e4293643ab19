// What a day of the month's calendar gives and what is on then, beside its cell.
#pragma once
#include "game/runtime/VComponentBase.h"

class MonthlySignInDetail : public VComponentBase {
public:
    void Init(int day, const std::string& festivalId, List<int> activityIds);
    void StandBeside(const Ref<SceneObject>& cell);
    CLICK(OnTipClose) { object->SetActive(false); }

private:
    void Show(int line, const std::string& icon, const std::string& titleId, const std::string& descriptionId);

    NODE(Text, labelNumber, rewardNum);
    NODE(Image, rewardImage);
    NODE(SceneObject, background, rewardClaimed, noActivity);
    NODES(SceneObject, activities);
    NODES(Image, activityImage);
    NODES(Text, activityTitle, activityDescription);
};
