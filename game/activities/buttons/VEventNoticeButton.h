// Shows while the next period of a tag is announced, and counts down to it.
#pragma once
#include "game/runtime/VComponentBase.h"

class VEventNoticeButton : public VComponentBase {
public:
    void Init();
    CLICK(OnClickEventPreDetail);

private:
    void Start() override;
    bool MayAnnounce() const;
    bool UpdateCountdown();  // true: it is over

    NODE(Image, imageIcon);
    NODE(Text, timeLable);
    PROP(std::string, activityTag);
    int _eventId = 0;
    RoutineHandle _loopCallback;
};
