// Turns a wheel of rewards to the one that was drawn: it gathers speed, runs past a pointer that springs back from each
// pin, slows down, and gives way a little when the pointer presses on a pin at the end.
//
//   prizeWheel->ApplyLayout();                                        once all its sectors and pins are there
//   prizeWheel->OnFinishSpinning = [this](int index) { ... };
//   prizeWheel->StartSpinning(index);
#pragma once
#include "game/activities/wheels/VPrizeWheelReward.h"

NAMED_ENUM(VSelectorDirection, top, right, bottom, left)
template <> const engine::Codec& engine::codec<VSelectorDirection>();

class VPrizeWheel : public VComponentBase {
public:
    using eSelectorDirection = VSelectorDirection;

    void ApplyLayout();
    void StartSpinning(int forceReward, bool isMultipleWheel = false);  // nothing while it turns
    bool IsPlaying() const { return _phase != Phase::Stands; }
    void StopPlay() { _phase = Phase::Stands; }  // where it is: nobody hears of an end

    Function<void(int)> OnFinishSpinning;   // with the index of the reward
    Function<void(float)> OnPlayKnotSound;  // how loud the pointer hits a pin

    NODE(SceneObject, RewardTransforms);  // the sectors stand below it; their order gives their indexes
    NODE(SceneObject, SeparatorTransform, KnotTransform);
    NODE(SceneObject, _Wheel, _Selector);  // what turns, and the pointer, which hangs from its pivot

private:
    MEMBER_ENUM(Phase, Stands, Turns, GivesWay)
    struct Turn {
        float start = 0, total = 0;  // degrees
        double begun = 0;
        float time = 0, speedUp = 0;  // seconds
        bool IsOver() const { return Clock::time >= begun + time; }
    };
    void Frame() override;

    float Angle() const;  // of what turns: the wheel or the pointer
    void SetAngle(float angle);
    float PointerAngle() const { return 90 * static_cast<float>(_SelectorDirection); }  // clockwise
    float Slice() const { return 360 / static_cast<float>(_rewards.Count()); }
    void PlaceKnots(float StartAngle);
    void MeasureKnots();

    float LandingAngle(int index) const;
    Turn TurnTo(float landing) const;
    Turn GiveWay() const;
    float AngleOf(const Turn& turn) const;

    int PushingKnot() const;  // -1: none
    void MoveSelector();
    bool IsSelectorAtRest() const;

    PROP(eSelectorDirection, _SelectorDirection) = eSelectorDirection::top;
    PROP(bool, _AnchorSelectorToCenter) = false;  // a hand, which no pin touches
    PROP(bool, _RotateSelector) = false;          // the pointer goes round, and the wheel stands
    PROP(float, _SelectorElasticDuration) = 1;
    PROP(float, _Elements_Spread) = 0;  // degrees that a sector leaves free
    PROP(float, _Elements_Offset) = 0;  // of each sector from the middle
    PROP(float, _KnotsOffset) = 0;
    PROP(float, _Sound_KnotCollision_MinVolume) = 0.2f;
    PROP(float, _Sound_KnotCollision_MaxVolume) = 1;
    PROP(bool, _CenterOnElement) = false;  // else it stops anywhere in the sector
    PROP(float, _Rotation_MinCycles) = 2;
    PROP(float, _Rotation_MaxCycles) = 4;
    PROP(float, _Rotation_MinTime) = 3;
    PROP(float, _Rotation_MaxTime) = 4;
    PROP(float, _Multiple_Rotation_MinTime) = 2;
    PROP(float, _Multiple_Rotation_MaxTime) = 2;
    PROP(float, _SpeedUpTime) = 0.2f;
    PROP(float, _Friction) = 5;
    PROP(float, _rotatebackTime) = 2;
    PROP(float, _mulRotatebackTime) = 0.5f;

    List<Ref<VPrizeWheelReward>> _rewards;
    List<Ref<SceneObject>> _knots;
    float _knotSize = 0;                                     // half of its diagonal
    float _selectorMaxAngle = 0, _wheelMaxAngleForKnot = 0;  // at which a pin has passed

    Phase _phase = Phase::Stands;
    bool _isMultipleWheel = false;  // one turn of several, which are shorter
    int _wonIndex = -1;
    Turn _turn;
    int _currentKnot = -1;
    static constexpr double LONG_AGO = -1000;  // a pointer that was bent then is at rest
    double _springsSince = LONG_AGO;
    float _springsFrom = 0;
};
