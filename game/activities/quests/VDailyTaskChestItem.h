// A chest for the points of a day or a week.
#pragma once
#include "game/activities/chests/VChestItemBase.h"

class VDailyTaskChestItem : public VChestItemBase {
public:
    CLICK(OnClick);

private:
    bool IsRvAvailable() const override;
    void Open();
};
