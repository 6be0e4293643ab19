#include "game/level/hud/GoalsDisplay.h"

#include "engine/motion/Tween.h"
#include "game/level/VEraseManager.h"
#include "game/match3/model/BoardEnums.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VMatch3::GoalsDisplay, "GoalsDisplay");

namespace VMatch3 {
void GoalsDisplay::Init(const ShownLevel& level) {
    _level = level;
    for (auto& frame : {targetMainNormalNode, targetMainNormalNodeEx})
        frame->SetActive(_level.play->gameMode != VGameMode::CHALLENGE);
    for (auto& root : _level.HasMainLayout() ? targetsMainNormal : targetsMainNormalEx)
        _currentTargets.emplace_back(root);
}

void GoalsDisplay::InitTarget() {
    const VEraseGoal& goal = _level.play->goal;
    coinTarget->SetActive(goal.IsCoinGoal);
    targetMainNode->SetActive(!goal.IsCoinGoal && _level.HasMainLayout());
    targetMainNodeEx->SetActive(!goal.IsCoinGoal && !_level.HasMainLayout());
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

int GoalsDisplay::GetTargetIndex(VLvTarget target) const {
    const auto& targets = _level.play->goal.targets;
    for (int i = 0; i < std::min(targets.Count(), _currentTargets.Count()); ++i)
        if (targets[i].target == target) return i;
    return -1;
}

const M3Target& GoalsDisplay::SlotOf(VLvTarget target) const {
    return _currentTargets[std::max(GetTargetIndex(target), 0)];
}

// ---- counts ----
void GoalsDisplay::ShowCoins(int collected) {
    _coinLevelDisplayNum = collected;
    coinText->text = std::to_string(collected * VGameRuntime::GameConfig()->M3CoinLevelCoinValue);
}

void GoalsDisplay::ShowReached(VLvTarget target) {
    const int index = GetTargetIndex(target);
    if (index < 0 || !_level.play->goal.IsTargetFinished(target)) return;  // the next page may have begun
    _currentTargets[index].ShowReached();
    if (targetSoundPlayed.Has(target)) return;
    targetSoundPlayed.Add(target);
    Send(GameEvents::PlaySound::Create("m_goal_finish"));
}

void GoalsDisplay::IncreaseTargetDisplay(VLvTarget target) {
    if (GetTargetIndex(target) < 0) return;
    if (target == VLvTarget::COIN) return ShowCoins(_coinLevelDisplayNum + 1);
    if (!_level.play->goal.IsTargetFinished(target)) return DecreaseTargetNeedDisplay(target, 1);
    if (!IsTargetDisplayFinished(target)) DecreaseTargetNeedDisplay(target, 1);  // it has landed: the tick follows
    Delay(VEraseManager::InGameTime(0.2f), [=, this] { ShowReached(target); });
}

void GoalsDisplay::SyncTargetDisplay(VLvTarget target) {
    const int index = GetTargetIndex(target);
    if (index < 0) return;
    const VLevelTargetData& progress = _level.play->goal.targets[index];
    if (target == VLvTarget::COIN) return ShowCoins(progress.current);
    if (progress.isFinished())
        ShowReached(target);
    else
        _currentTargets[index].ShowMissing(progress.totalLeft());
}

void GoalsDisplay::DecreaseTargetNeedDisplay(VLvTarget target, int count) {
    const int index = GetTargetIndex(target);
    if (index >= 0) _currentTargets[index].ShowMissing(_currentTargets[index].displayNum - count);
}

// ---- where flights end ----
bool GoalsDisplay::IsTargetDisplayFinished(VLvTarget target) const {
    return target != VLvTarget::COIN && (GetTargetIndex(target) < 0 || SlotOf(target).displayNum < 1);
}

Vector3 GoalsDisplay::GetTargetPosition(VLvTarget target) const {
    return (target == VLvTarget::COIN ? coinIcon : SlotOf(target).icon->object)->WorldPosition();
}

Vector2 GoalsDisplay::GetTargetSize(VLvTarget target) const {
    return target == VLvTarget::COIN ? Vector2{CELL_SIZE, CELL_SIZE}
                                     : SlotOf(target).icon->Rectangle().WorldArea().Size();
}

void GoalsDisplay::PlayTargetCollect(VLvTarget target) {
    --_collectCount;
    if (target == VLvTarget::COIN) return PlayCollectAnim(coinIcon, 1);
    PlayCollectAnim(SlotOf(target).icon->object, SlotOf(target).baseScale);
}

void GoalsDisplay::PlayCollectAnim(const Ref<SceneObject>& icon, float baseScale) {
    Tween::KillOn(icon);
    Sequence().Append(Tween::Scale(icon, baseScale * 1.3f, 0.1f)).Append(Tween::Scale(icon, baseScale, 0.1f)).On(icon);
}

// The play gets its multiplier here too: nobody else hears that the player has chosen one.
void GoalsDisplay::On(GameEvents::GoldMultiply& e) {
    _level.play->glodMultiply = e.multiply;
    for (int i = 0; i < goldMuls.Count(); ++i) goldMuls[i]->SetActive(i + 1 == e.multiply);
}
}  // namespace VMatch3
