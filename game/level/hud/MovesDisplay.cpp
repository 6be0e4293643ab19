#include "game/level/hud/MovesDisplay.h"

#include "game/level/PlayRules.h"
#include "game/level/VEraseManager.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VMatch3::MovesDisplay, "MovesDisplay");

namespace VMatch3 {
int MovesDisplay::MovesOrSeconds() const {
    return _level.IsTimed() ? ToInt(std::ceil(_level.play->timeLeft)) : _level.play->moveLeft;
}

const Ref<Text>& MovesDisplay::LimitLabel() const {
    if (_level.IsTimed()) return limitLabelTime;
    if (!_level.HasMainLayout()) return limitLabelMoveNoEnergy;
    return _level.GetHardLevel() == NORMAL_GRADE ? limitLabelMove : limitLabelMoveHard;
}

void MovesDisplay::ShowLimit() {
    for (auto& label : {limitLabelMove, limitLabelMoveHard, limitLabelMoveNoEnergy, limitLabelTime})
        label->object->SetActive(label == LimitLabel() && !IsUnlimited());
    unLimitFlag->SetActive(IsUnlimited() && _level.HasMainLayout());
    unLimitFlagNoEnergy->SetActive(IsUnlimited() && !_level.HasMainLayout());
    moveFlag->SetActive(!_level.IsTimed());
    timeFlag->SetActive(_level.IsTimed());
}

void MovesDisplay::Update() {
    _countUp.Stop();
    if (const auto start = std::exchange(_countsUpFrom, std::nullopt); start && object->Active())
        _countUp = StartRoutine(CountUp(*start));
    else
        SetMoveText(MovesOrSeconds());
    CheckLeftStep();
}

Routine MovesDisplay::CountUp(int start) {
    constexpr float interval = 0.15f, intervalPerSecond = 0.03f;  // seconds are counted in steps of about five
    const int target = MovesOrSeconds(), added = target - start;
    const int steps = _level.IsTimed() ? ToInt(intervalPerSecond * static_cast<float>(added) / interval) : added;
    for (int step = 0; step < steps; ++step) {
        SetMoveText(start + added * step / steps);
        fxMove->SetActive(true);
        GameUtils::StopParticalSystem(fxMove);
        GameUtils::PlayParticalSystem(fxMove);
        Send(GameEvents::PlaySound::Create("m_add_steps"));
        co_await RealSeconds(interval);
    }
    SetMoveText(target);
}

void MovesDisplay::SetMoveText(int value) {
    if (_level.IsTimed()) {
        limitLabelTime->text = Format("{0} : {1:D2}", value / 60, std::max(value % 60, 0));
        return;
    }
    for (auto& label : {limitLabelMove, limitLabelMoveHard, limitLabelMoveNoEnergy})
        label->text = std::to_string(value);
}

// ---- the reminder ----
static const char* ReminderClip(bool hasMainLayout) { return hasMainLayout ? "5_anima_3" : "A_scale_idle_x1.15_quick"; }

void MovesDisplay::CheckLeftStep() {
    const int left = _level.play->moveLeft;
    const bool areFew = !_level.IsTimed() && !_level.play->goal.IsTargetFinished() && left > 0 &&
                        left < VGameRuntime::GameConfig()->M3StepRemind;
    if (std::exchange(_areFewLeft, areFew) == areFew) return;
    if (areFew) return PlayStepReminder();
    LimitNode()->Rest(ReminderClip(_level.HasMainLayout()));
}

void MovesDisplay::PlayStepReminder() {
    if (_areFewLeft) VEraseManager::PlayAnimationIgnoreTimeScale(LimitNode(), ReminderClip(_level.HasMainLayout()));
}

void MovesDisplay::On(GameEvents::SetEraseTimeScale&) {
    Delay(0, [this] { PlayStepReminder(); });  // the level's logic has yet to hear of the new speed
}
}  // namespace VMatch3
