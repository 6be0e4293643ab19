// The marks above furniture. While the player only looks they fade, so that he sees his room, and a touch brings them
// back. While he can buy something they stay: he may be choosing.
#pragma once
#include "engine/ui/CanvasGroup.h"
#include "game/room/VRoomView.h"

class VRoomMarks : public VComponentBase {
public:
    static constexpr double secondsUntilCalm = 6;
    static constexpr float faint = 0.3f;

    static void Watch(const Ref<VRoomView>& room);

private:
    void Enabled() override { _lastBusy = Clock::realTime; }
    void Frame() override;
    bool IsBusy() const;
    bool CanBuySomething() const;

    Ref<VRoomView> _room;
    Ref<CanvasGroup> _marks;
    double _lastBusy = 0;
};
