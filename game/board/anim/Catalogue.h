// What the files of VPredefinedAnim, the board's catalogue of animations, share.
#pragma once
#include <numbers>

#include "game/board/VElementConfig.h"
#include "game/board/VEraseMapBoard.h"
#include "game/board/VEraseTweenExtension.h"
#include "game/board/anim/VAnimationPlayer.h"
#include "game/board/anim/VPredefinedAnim.h"
#include "game/board/views/Stack.h"
#include "game/board/views/VEraseEffect.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/match3/engine/VTargetHelper.h"
#include "game/match3/model/VEraseMap.h"

namespace VMatch3::Catalogue {
using namespace VEraseTweenExtension;
using EffectObject = const LentEffect&;

inline const VSegmentConfig& Timing() { return VEraseConfig::segConfig(); }
inline float SecondsOf(uint32_t ticks) { return VSegmentConfig::SecondsOf(ticks); }
inline const VElementCfgItem& ConfigOf(const VEraseElement& e) {
    return VEraseConfig::elementConfig().GetConfig(e.name);
}

// Pauses the tween until the VAnimationPlayer starts it.
inline EraseAnims Timed(const Tween& tween) { return {Shared<VTweenAnim>::Make(tween)}; }

// The left list is a copy of its own and can grow; the animations themselves are shared, not
// copied.
inline EraseAnims operator+(EraseAnims first, const EraseAnims& more) {
    first.insert(first.end(), more.begin(), more.end());
    return first;
}

// Goes past the VAnimationPlayer: delayTime is not waited for, and isRunning does not count these
// animations.
inline void PlayNow(const EraseAnims& anims) {
    for (auto& anim : anims) anim->Play();
}

// The element must have a view here and in BodyOf. This one moves the root inside the view, BodyOf
// the view's whole object.
inline engine::Target RootOf(const VEraseElement& e) { return e.view->Bound(e.view->root()); }
inline engine::Target BodyOf(const VEraseElement& e) { return e.view->Bound(e.view->object); }

// Measured in a straight line: 3 cells across and 4 up are 5 cells, a diagonal neighbour is about
// 1.41 away.
inline float CellsBetween(VCoordinate a, VCoordinate b) {
    return (a.ToMapPosition() - b.ToMapPosition()).Length() / CELL_SIZE;
}
// In degrees, counted from the x axis towards the y axis: (0, 1) gives 90, (-1, 0) gives 180 and
// (0, -1) gives -90.
inline float AngleOf(VDirection dir) {
    const Vector2 way = VEraseDefine::DirectionToVec(dir);
    return std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
}
}  // namespace VMatch3::Catalogue
