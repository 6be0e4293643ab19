#include "game/match3/bots/HeadlessPlay.h"

#include "game/match3/engine/VSegmentConfig.h"

namespace VMatch3 {
HeadlessPlay::HeadlessPlay(Shared<VEraseMapData> page, Shared<VEraseMapExtraData> settings,
                           List<ReplaceBooster> boosters)
    : map(*page, settings, true),
      runtime(0, {page}, std::move(boosters), std::move(settings), VGameMode::NORMAL, true) {
    map.PostInit(*page);
    runtime.LoadPage(0, map);
    flow.Configure({.isEditor = true, .IsAiRun = true});
}

bool HeadlessPlay::Settle() {
    constexpr int longestChain = 50'000;  // ticks: more than a quarter of an hour on screen
    for (int ticks = 0; ticks < longestChain; ++ticks) {
        if (isEnded || flow.isWaitingForInput()) return true;
        if (isClockRunning) flow.DecreaseTime(VSegmentConfig::SecPerSeg());
        flow.timeline().Tick();
    }
    return false;
}

void HeadlessPlay::EraseEnd(bool success) {
    isEnded = true;
    isSuccess = success;
}

bool HeadlessPlay::WaitForEnterBonusMode() {
    EraseEnd(true);
    return true;
}
}  // namespace VMatch3
