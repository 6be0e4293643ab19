// Asks whether the player wants to make up for a missed day, and tells what it brings and costs.
#pragma once
#include "game/activities/TurnEvents.h"
#include "game/ui/VGameDialogBase.h"

class VMainMonthlyLoginSupplementDialog : public VGameDialogBase {
public:
    void Init(int day, int itemId, int itemCount);
    CLICK(OnClickSupplement);

private:
    ON(GameEvents::MonthlySupplementSuccess) { OnClose(); }
    ON(GameEvents::MonthlySupplementFailed) { _clickable = true; }
    ON(GameEvents::ShowNewDay);

    NODE(Image, RewardIcon);
    NODE(Text, RewardNum, SupplementPrice);
    NODE(SceneObject, Confirm);
    int _day = 0, _month = 0;
    bool _clickable = true;
};
