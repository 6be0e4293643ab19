#include "game/board/anim/VAnimationPlayer.h"

namespace VMatch3 {
TYPE_NAME(VAnimationPlayer, "VAnimationPlayer");

constexpr double almost = 1e-5;  // clocks add up fractions

VAnimationPlayer& VAnimationPlayer::AddAnim(Shared<IEraseAnim> anim) {
    if (!anim) return *this;
    const double playTime = _elpasedTime + anim->delayTime();
    _animUnits.push_back({playTime, playTime + anim->animTime(), anim});
    return *this;
}

VAnimationPlayer& VAnimationPlayer::AddAnim(const EraseAnims& anims) {
    for (auto& anim : anims) AddAnim(anim);
    return *this;
}

VAnimationPlayer& VAnimationPlayer::DelayCall(float delay, Action action) {
    if (action) _delayCallUnits.push_back({_elpasedTime + delay, std::move(action)});
    return *this;
}

VAnimationPlayer& VAnimationPlayer::OnAnimationFinish(Action action) {
    if (isRunning())
        _onFinish = std::move(action);
    else
        action();
    return *this;
}

void VAnimationPlayer::Frame() {
    _elpasedTime += Clock::delta;
    StepAnimations();
    StepDelayedCalls();
}

// It goes from the back, so that an animation which is queued by another's start waits for the next frame.
void VAnimationPlayer::StepAnimations() {
    for (size_t i = _animUnits.size(); i-- > 0;) {
        AnimUnit& unit = _animUnits[i];
        if (_elpasedTime + almost < (unit.isRunning ? unit.endTime : unit.playTime)) continue;
        if (std::exchange(unit.isRunning, true))
            _animUnits.RemoveAt(i);
        else
            unit.animation->Play();
    }
    if (!isRunning()) std::exchange(_onFinish, nullptr)();
}

// It goes from the back, so that a call which is queued by another one waits for the next frame.
void VAnimationPlayer::StepDelayedCalls() {
    for (size_t i = _delayCallUnits.size(); i-- > 0 && !gone();)
        if (_delayCallUnits[i].endTime <= _elpasedTime + almost)
            engine::guard("VAnimationPlayer.DelayCall", _delayCallUnits.Take(i).callback);
}
}  // namespace VMatch3
