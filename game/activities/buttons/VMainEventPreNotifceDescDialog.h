// Tells of an event that is about to begin.
#pragma once
#include "game/activities/VEventDialog.h"

class VMainEventPreNotifceDescDialog : public VEventDialog {
public:
    void Init(int eventId);
    void OnClose() override;

private:
    std::string ActivityTag() const override;
    void ShowNewPeriod() override { OnClose(); }  // it has begun
    bool UpdateCountdown();                       // true: it is over

    NODE(Text, timeLable, descLable);
    NODE(Image, picture);
    int _eventId = 0;
    RoutineHandle _loopCallback;
};
