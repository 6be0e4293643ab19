#include "game/match3/engine/VSegmentConfig.h"

#include "game/match3/engine/VMatchSegment.h"

namespace VMatch3 {
TYPE_NAME(VSegmentConfig, "VSegmentConfig");

float VSegmentConfig::SecPerSeg() { return static_cast<float>(Clock::fixedStep); }

uint32_t VSegmentConfig::GET_LINE_ERASE_MIN_BLOCK_SEG(const VEraseElement* e) const {
    bool made = e && e->GetCommonValue(VEraseElement::MATCHING_STATE) == static_cast<int>(MatchingState::Modify);
    return made ? LINE_ERASE_MIN_BLOCK_SEG_WITH_COLOR : LINE_ERASE_MIN_BLOCK_SEG;
}

const VSegmentConfig& VEraseConfig::segConfig() {
    static Ref<VSegmentConfig> config;
    if (!config) [[unlikely]] {
        if (auto object = World::Find("SegmentConsts")) config = object->Get<VSegmentConfig>();
        if (!config && HasTemplate("SegmentConsts")) config = Instantiate<VSegmentConfig>("SegmentConsts");
        if (!config) config = SceneObject::Make("SegmentConsts")->Add<VSegmentConfig>();
    }
    return *config.get();
}
}  // namespace VMatch3
