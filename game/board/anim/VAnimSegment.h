// Starts some animations together, on a tick of the rules.
#pragma once
#include "game/match3/engine/VEraseFlow.h"

namespace VMatch3 {
class VAnimSegment : public VTimelineSegmentBase {
public:
    VAnimSegment() : VTimelineSegmentBase(ETimelineSegmentType::Anims) {}
    void Init(VEraseFlow& flow, EraseAnims anims) {
        _eraseFlow = &flow;
        _anims = std::move(anims);
    }
    void OnSegmentTriggered() override { _eraseFlow->prefinedAnim().AddAnim(std::exchange(_anims, {})); }

private:
    VEraseFlow* _eraseFlow = nullptr;
    EraseAnims _anims;
};
}  // namespace VMatch3
