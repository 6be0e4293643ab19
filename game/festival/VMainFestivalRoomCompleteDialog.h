// Celebrates the furnished house of a festival, and gives its reward.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainFestivalRoomCompleteDialog : public VGameDialogBase {
public:
    void Init(const std::string& festivalId);
    PROP(bool, common) = false;  // it serves all festivals

private:
    NODE(Text, descText, rewardNum);
    NODE(Image, rewardIcon);
};
