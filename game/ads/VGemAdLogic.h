// The chain of videos for gems, the rest after it, and the pause of the shop's offer when the player has refused it.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VLogicBase.h"

class VGemAdLogic : public VLogicBase {
private:
    static constexpr const char* KeyLastPushGemVideoTime = "KEY_LAST_PUSH_GEM_VIDEO_TIME";
    static constexpr const char* KeyLastWatchGemVideoTime = "KEY_LAST_WATCH_GEM_VIDEO_TIME";
    static constexpr const char* KeyWatchGemVideoCooldown = "KEY_WATCH_GEM_VIDEO_COOLDOWN";
    static constexpr const char* KeyWatchGemVideoCount = "KEY_WATCH_GEM_VIDEO_COUNT";

    void registerEvents() override;
    void Load();
    ON(GameEvents::AnotherPlayer) { Load(); }
    ON(GameEvents::CheckPushGemRvAvailable, e) { e.Callback(CheckPushRvAvailable() && CheckWatchRvAvailable()); }
    ON(GameEvents::CheckWatchGemRvAvailable, e) { e.Callback(CheckWatchRvAvailable()); }
    ON(GameEvents::CheckContinueGemRvAvailable, e) { e.Callback(CheckContinueRvAvailable()); }
    ON(GameEvents::GetWatchGemRvCountdown, e) { e.Callback(GetWatchRvCountdown()); }
    ON(GameEvents::RefuseGemRv) { OnRefuseRv(); }
    ON(GameEvents::WatchGemRv) { OnWatchRv(); }
    ON(GameEvents::FinishGemRv) { OnFinishRv(); }

    bool CheckWatchRvAvailable() const;
    bool CheckPushRvAvailable() const;
    static bool CheckContinueRvAvailable();  // the chain goes on after the video that is being rewarded
    int GetWatchRvCountdown() const;
    void OnRefuseRv();
    void OnWatchRv() const;
    void OnFinishRv();
    void UpdateRvStatus();

    GameDate _lastPushRvTime, _lastWatchRvTime, _rvCooldownTime;
    bool _mayWatch = false;
};
