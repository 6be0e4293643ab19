// Tells of an event that is about to begin.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainEventPreNotifceDescDialog : public VGameDialogBase {
public:
    void Init(int eventId);
    void OnClose() override;

private:
    bool UpdateCountdown();  // true: it is over

    NODE(Text, timeLable, descLable);
    NODE(Image, picture);
    int _eventId = 0;
    RoutineHandle _loopCallback;
};
