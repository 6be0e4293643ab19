// Which goals an element counts for or brings pieces of, and on which layer a goal's elements lie.
#pragma once
#include "game/match3/model/BoardEnums.h"
#include "game/match3/model/DecorationArea.h"

namespace VMatch3::VTargetHelper {
VLvTarget GetTarget(VElementName name);
VDecorationAreaTarget GetDecorateTarget(VElementName name);
VLvTarget GetHeldTarget(VElementName name);                       // the goal whose pieces it holds; each hit frees one
VLvTarget GetMadeTarget(VElementName name);                       // the goal whose pieces this element brings
VDecorationAreaTarget GetDecorateTargetOfHit(VElementName name);  // what a hit on it serves, be it itself or not
inline bool Holds(VElementName name, VLvTarget target) {
    return target != VLvTarget::NULL_ && GetHeldTarget(name) == target;
}
VElementLayer GetTargetLayer(VLvTarget target);
VElementLayer GetDecorateTargetLayer(VDecorationAreaTarget target);
constexpr VElementLayer GetTargetExtraLayer(VLvTarget) { return VElementLayer::NULL_; }  // no goal has a second one
VElementName GetTargetName(VLvTarget target);                                            // of a colour
bool IsUnlimitedTarget(VLvTarget target);  // the board can go on producing it
bool IsNoLimitedTarget(VLvTarget target);  // as IsUnlimitedTarget, but with paws and without coins
bool IsBoosterTarget(VLvTarget target);    // met by specials
bool TargetNeedFlyAnim(VLvTarget target);
}  // namespace VMatch3::VTargetHelper
