// Which goals an element counts for, and on which layer a goal's elements lie.
#pragma once
#include "game/match3/model/DecorationArea.h"

namespace VMatch3::VTargetHelper {
VLvTarget GetTarget(VElementName name);
VDecorationAreaTarget GetDecorateTarget(VElementName name);
VElementLayer GetTargetLayer(VLvTarget target);
VElementLayer GetDecorateTargetLayer(VDecorationAreaTarget target);
constexpr VElementLayer GetTargetExtraLayer(VLvTarget) { return VElementLayer::NULL_; }
VElementName GetTargetName(VLvTarget target);  // of a colour
bool IsUnlimitedTarget(VLvTarget target);      // the board can go on producing it
bool IsNoLimitedTarget(VLvTarget target);
bool IsBoosterTarget(VLvTarget target);  // met by specials
bool TargetNeedFlyAnim(VLvTarget target);
}  // namespace VMatch3::VTargetHelper
