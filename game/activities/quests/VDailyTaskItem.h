// A quest in the list.
#pragma once
#include "game/runtime/VComponentBase.h"

class VDailyTaskItem : public VComponentBase {
public:
    void Init(Row<VTableDailyQuest::Entry> cfg);
    CLICK(OnGo) { Send(GameEvents::DailyTaskFilter::Create(_cfg)); }
    CLICK(OnClaim);

private:
    ON(GameEvents::DailyTaskListRefresh, e);
    void RefreshUI();

    NODE(Image, imgTaskIcon, imgItem);
    NODE(Text, txtTaskDesc, txtRewardActivity, txtProgress, txtItem);
    NODE(SceneObject, goTaskExecuting, goTaskDone, goTaskClaimed, goReward, goItem, btnGoButton, imgOngoing);
    Row<VTableDailyQuest::Entry> _cfg;
};
