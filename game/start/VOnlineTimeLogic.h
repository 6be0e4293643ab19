// How long the player plays. Nothing is reported twice; what could not be sent is kept for the next time.
#pragma once
#include "game/runtime/Clocks.h"
#include "game/runtime/VLogicBase.h"

class VOnlineTimeLogic : public VLogicBase {
    void registerEvents() override;
    void Frame() override;
    ON(GameEvents::UserDataLoaded) { OnUserSendOnlineTime(); }

    struct OnLineTime {  // one stretch of play
        LocalDate start;
        float m3Time = 0, otherTime = 0;  // seconds in levels and elsewhere
    };
    void StartOnlineTime();
    void CountOnlineTime();
    void OnPause(bool paused);
    void OnUserSendOnlineTime();
    void TrySendOnlineTime(const std::string& reason);
    void SaveOnlineTime();
    void LoadOnlineTime();
    List<OnLineTime> onLineTimes;  // not reported yet; the last one goes on
    float onlineTimeTimer = 0;     // seconds since the last report
    bool pause = false;
};
