// What the buttons that offer a video share: they know whether one can be watched from where they stand.
#pragma once
#include "game/runtime/VComponentBase.h"

class RvButton : public VComponentBase {
public:
    void OnUpdateInfo() { CheckRvAvailability(); }
    PROP(bool, isInRoom) = false;

protected:
    virtual VRvType OfferedType() const = 0;
    virtual void SetAvailability(bool available) { m_available = available; }
    virtual VRvExtra GetExtra() const;

    void FollowRoomUis();  // unavailable while they are hidden
    void FollowAdverts();
    void CheckRvAvailability();
    void ShowIfAvailable();

    bool m_available = false;

private:
    bool getAvailability(bool rvAvailable) const;

    bool m_allRoomUisHidden = false;
};
