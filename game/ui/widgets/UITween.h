// What TweenPostion and TweenRotation share. A template says
//
//   "Tweener": {"AnimType": "PinpPong", "AnimCoordType": "Local", "DurationTime": 2, "DelayTime": 0.5}
#pragma once

namespace UITween {
NAMED_ENUM(ExeType, Once, Loop, PinpPong)
NAMED_ENUM(CoordinateType, Local, World)

struct TweenerClass {
    ExeType AnimType = ExeType::Once;
    CoordinateType AnimCoordType = CoordinateType::Local;
    float DurationTime = 0;  // of one pass
    float DelayTime = 0;     // before the first
};
}  // namespace UITween
template <> const engine::Codec& engine::codec<UITween::TweenerClass>();

namespace UITween {
// Begins by itself, and never anew when its object is hidden and shown again. It is no Tween, so nobody kills it.
class Motor : public Component {
public:
    PROP(TweenerClass, Tweener);

protected:
    virtual void Advance(float passes) = 0;  // by this part of one pass
    bool _isReturning = false;               // on its way back
    bool _isOver = false;

private:
    void Frame() override;
    float _waited = 0;
};
}  // namespace UITween
