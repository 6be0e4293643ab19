// A reward cell with little room: durations read 1h30m.
#pragma once
#include "game/ui/rewards/VSimpleRewardItem.h"

class VShortTimeTextRewardItem : public VSimpleRewardItem {
public:
    void SetText(bool showX) override;
};
