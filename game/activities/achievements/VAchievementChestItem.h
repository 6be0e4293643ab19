// The next chest for the score of achievements.
#pragma once
#include "game/activities/chests/VChestItemBase.h"

class VAchievementChestItem : public VChestItemBase {
public:
    CLICK(OnClick);

private:
    void Open();
};
