// Plays one page of a level without a scene, pictures or real time, beside whatever is on screen.
#pragma once
#include "game/match3/engine/VEraseFlow.h"

namespace VMatch3 {
class HeadlessPlay : public IEraseFlowListener {
public:
    explicit HeadlessPlay(Shared<VEraseMapData> page, Shared<VEraseMapExtraData> settings = nullptr,
                          List<ReplaceBooster> boosters = {});

    bool isEnded = false;
    bool isSuccess = false;
    bool isClockRunning = true;  // the seconds of a timed page run out

    VEraseMap map;
    VEraseRuntimeData runtime;
    EraseAnimSink anims;
    VEraseFlow flow{runtime, anims, this};

    // Until the board waits for a move or the page has ended. False when it never comes to rest: two colours alone can
    // match for ever.
    bool Settle();

    void EraseEnd(bool success) override;
    bool WaitForEnterBonusMode() override;  // the page is won, and its bonus is not played
    void AreaClear(bool) override { flow.NextArea(); }
};
}  // namespace VMatch3
