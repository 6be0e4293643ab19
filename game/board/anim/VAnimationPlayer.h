// Starts the board's animations and runs its delayed actions, on one clock of game time. What is due in the same frame
// goes newest first. The rules never wait for it.
#pragma once
#include "engine/motion/Tween.h"
#include "game/match3/engine/EraseAnimSink.h"

namespace VMatch3 {
// A tween that is paused until the VAnimationPlayer starts it.
class VTweenAnim : public IEraseAnim {
public:
    explicit VTweenAnim(const Tween& tween) : _tween(tween), _animTime(tween.Length()) { _tween.Pause(); }
    float delayTime() const override { return 0; }
    float animTime() const override { return _animTime; }
    void Play() override { _tween.Play(); }

private:
    Tween _tween;
    float _animTime;
};

// An action that is still due when this component is destroyed never runs.
class VAnimationPlayer : public Component {
public:
    VAnimationPlayer& AddAnim(Shared<IEraseAnim> anim);
    VAnimationPlayer& AddAnim(const EraseAnims& anims);
    VAnimationPlayer& DelayCall(float delay, Action action);
    VAnimationPlayer& OnAnimationFinish(Action action);  // replaces the last one; at once while nothing runs
    bool isRunning() const { return !_animUnits.empty(); }
    bool isIdle() const { return !isRunning() && _delayCallUnits.empty(); }  // effects are over too

private:
    struct AnimUnit {
        double playTime, endTime;
        Shared<IEraseAnim> animation;
        bool isRunning = false;
    };
    struct DelayCallUnit {
        double endTime;
        Action callback;
    };
    void Frame() override;
    void StepAnimations();
    void StepDelayedCalls();

    double _elpasedTime = 0;
    List<AnimUnit> _animUnits;
    List<DelayCallUnit> _delayCallUnits;
    Action _onFinish;
};
}  // namespace VMatch3
