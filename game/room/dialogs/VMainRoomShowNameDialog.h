// The name of the room that was just entered, for a moment.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainRoomShowNameDialog : public VGameDialogBase {
public:
    static constexpr double DelayTime = 2;

    VMainRoomShowNameDialog() { isIgnoreMask = isPassBackButtonEvent = true; }
    void Init();

private:
    NODE(Text, RoomTitle);
};
