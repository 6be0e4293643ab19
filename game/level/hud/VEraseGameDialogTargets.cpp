// The goals. The board has counted a piece long before it lands here, so the display keeps counts of its own.
#include "engine/motion/Tween.h"
#include "game/level/VEraseManager.h"
#include "game/level/hud/VEraseGameDialog.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/runtime/VGameRuntime.h"

namespace VMatch3 {
void VEraseGameDialog::InitTarget() {
    const VEraseGoal& goal = _runtime->goal;
    coinTarget->SetActive(goal.IsCoinGoal);
    targetMainNode->SetActive(!goal.IsCoinGoal && HasMainLayout());
    targetMainNodeEx->SetActive(!goal.IsCoinGoal && !HasMainLayout());
    if (goal.IsCoinGoal) return ShowCoins(0);

    for (int i = 0; i < _currentTargets.Count(); ++i) {
        M3Target& slot = _currentTargets[i];
        slot.root->SetActive(false);
        if (!goal.targets.Has(i)) continue;
        const VLevelTargetData& target = goal.targets[i];
        slot.ShowIcon(target.target, goal.swapSepcialTarget);
        if (target.isFinished())
            slot.ShowReached();
        else
            slot.ShowMissing(target.totalLeft());
    }
}

int VEraseGameDialog::GetTargetIndex(VLvTarget target) const {
    const auto& targets = _runtime->goal.targets;
    for (int i = 0; i < std::min(targets.Count(), _currentTargets.Count()); ++i)
        if (targets[i].target == target) return i;
    return -1;
}

const M3Target& VEraseGameDialog::SlotOf(VLvTarget target) const {
    return _currentTargets[std::max(GetTargetIndex(target), 0)];
}

// ---- counts ----
void VEraseGameDialog::ShowCoins(int collected) {
    _coinLevelDisplayNum = collected;
    coinText->text = std::to_string(collected * VGameRuntime::GameConfig()->M3CoinLevelCoinValue);
}

void VEraseGameDialog::ShowReached(VLvTarget target) {
    const int index = GetTargetIndex(target);
    if (index < 0 || !_runtime->goal.IsTargetFinished(target)) return;  // the next page may have begun
    _currentTargets[index].ShowReached();
    if (targetSoundPlayed.Has(target)) return;
    targetSoundPlayed.Add(target);
    PlaySound("m_goal_finish");
}

void VEraseGameDialog::IncreaseTargetDisplay(VLvTarget target) {
    if (GetTargetIndex(target) < 0) return;
    if (target == VLvTarget::COIN) return ShowCoins(_coinLevelDisplayNum + 1);
    if (!_runtime->goal.IsTargetFinished(target)) return DecreaseTargetNeedDisplay(target, 1);
    if (!IsTargetDisplayFinished(target)) DecreaseTargetNeedDisplay(target, 1);  // it has landed: the tick follows
    Delay(VEraseManager::InGameTime(0.2f), [=, this] { ShowReached(target); });
}

void VEraseGameDialog::SyncTargetDisplay(VLvTarget target) {
    const int index = GetTargetIndex(target);
    if (index < 0) return;
    const VLevelTargetData& progress = _runtime->goal.targets[index];
    if (target == VLvTarget::COIN) return ShowCoins(progress.current);
    if (progress.isFinished())
        ShowReached(target);
    else
        _currentTargets[index].ShowMissing(progress.totalLeft());
}

void VEraseGameDialog::DecreaseTargetNeedDisplay(VLvTarget target, int count) {
    const int index = GetTargetIndex(target);
    if (index >= 0) _currentTargets[index].ShowMissing(_currentTargets[index].displayNum - count);
}

// ---- where flights end ----
bool VEraseGameDialog::IsTargetDisplayFinished(VLvTarget target) const {
    return target != VLvTarget::COIN && (GetTargetIndex(target) < 0 || SlotOf(target).displayNum < 1);
}

Vector3 VEraseGameDialog::GetTargetPosition(VLvTarget target) const {
    return (target == VLvTarget::COIN ? coinIcon : SlotOf(target).icon->object)->WorldPosition();
}

Vector2 VEraseGameDialog::GetTargetSize(VLvTarget target) const {
    return target == VLvTarget::COIN ? Vector2{CELL_SIZE, CELL_SIZE}
                                     : SlotOf(target).icon->Rectangle().WorldArea().Size();
}

void VEraseGameDialog::PlayTargetCollect(VLvTarget target) {
    --_collectCount;
    if (target == VLvTarget::COIN) return PlayCollectAnim(coinIcon, 1);
    PlayCollectAnim(SlotOf(target).icon->object, SlotOf(target).baseScale);
}

void VEraseGameDialog::PlayCollectAnim(const Ref<SceneObject>& icon, float baseScale) {
    Tween::KillOn(icon);
    Sequence().Append(Tween::Scale(icon, baseScale * 1.3f, 0.1f)).Append(Tween::Scale(icon, baseScale, 0.1f)).On(icon);
}

void VEraseGameDialog::On(GameEvents::GoldMultiply& e) {
    _runtime->glodMultiply = e.multiply;
    for (int i = 0; i < goldMuls.Count(); ++i) goldMuls[i]->SetActive(i + 1 == e.multiply);
}
}  // namespace VMatch3
