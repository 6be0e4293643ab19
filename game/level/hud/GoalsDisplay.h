// The goals of the level. The board has counted a piece long before it lands here, so the display keeps counts of its
// own: a flight is announced with Prepare, and lands with Play.
#pragma once
#include "game/level/hud/M3Target.h"
#include "game/level/hud/ShownLevel.h"
#include "game/runtime/VComponentBase.h"

namespace VMatch3 {
class GoalsDisplay : public VComponentBase {
public:
    void Init(const ShownLevel& level);
    void InitTarget();                                                        // when a page begins
    const List<M3Target>& currentTargets() const { return _currentTargets; }  // in the order of the goal

    // ---- counts ----
    void IncreaseTargetDisplay(VLvTarget target);
    void SyncTargetDisplay(VLvTarget target);
    void DecreaseTargetNeedDisplay(VLvTarget target, int count);
    bool IsTargetDisplayFinished(VLvTarget target) const;

    // ---- flights ----
    Vector3 GetTargetPosition(VLvTarget target) const;
    Vector2 GetTargetSize(VLvTarget target) const;
    void PrepareTargetCollect(VLvTarget) { ++_collectCount; }
    void PlayTargetCollect(VLvTarget target);
    bool HaveFlyTarget() const { return _collectCount > 0; }
    static void PlayCollectAnim(const Ref<SceneObject>& icon, float baseScale);

private:
    ON(GameEvents::EraseIncreaseTargetDisplay, e) { IncreaseTargetDisplay(e.target); }
    ON(GameEvents::EraseSyncTargetNeedDisplay, e) { SyncTargetDisplay(e.target); }
    ON(GameEvents::GoldMultiply, e);

    int GetTargetIndex(VLvTarget target) const;      // -1: it is not shown
    const M3Target& SlotOf(VLvTarget target) const;  // the first one for a goal that is not shown
    void ShowCoins(int collected);
    void ShowReached(VLvTarget target);

    NODE(SceneObject, targetMainNode, targetMainNodeEx, targetMainNormalNode, targetMainNormalNodeEx);
    NODES(SceneObject, targetsMainNormal);
    NODES(SceneObject, targetsMainNormalEx);
    NODE(SceneObject, coinTarget, coinIcon);
    NODE(Text, coinText);
    NODES(SceneObject, goldMuls);

    ShownLevel _level;
    List<M3Target> _currentTargets;
    Set<VLvTarget> targetSoundPlayed;
    int _collectCount = 0, _coinLevelDisplayNum = 0;
};
}  // namespace VMatch3
