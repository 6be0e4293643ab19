#include "game/activities/wheels/VPrizeWheel.h"

#include "engine/data/Codec.h"
#include "engine/motion/Ease.h"
#include "engine/ui/Rect.h"
#include "game/activities/wheels/WheelAngles.h"

TYPE_NAME(VPrizeWheel, "VPrizeWheel");
template <> const engine::Codec& engine::codec<VSelectorDirection>() { return byName<VSelectorDirection>(); }

using namespace WheelAngles;

static float roll(float from, float to) { return Random::Range(from, to); }
static Vector2 aside(Vector2 v, float distance) { return Vector2{v.y, -v.x} * (distance / v.Length()); }

// ---- where everything stands ----

void VPrizeWheel::ApplyLayout() {
    _Wheel->rotation = {};
    _rewards = RewardTransforms->GetBelow<VPrizeWheelReward>();
    const float startAngle = -Slice() / 2;
    for (int i = 0; i < _rewards.Count(); ++i)
        _rewards[i]->ApplyLayout(startAngle + static_cast<float>(i) * Slice(), Slice() - _Elements_Spread,
                                 _Elements_Offset, PointerAngle());
    _Selector->rotation = {0, 0, (_AnchorSelectorToCenter ? 180.f : 0) - PointerAngle()};
    _Selector->position =
        Outwards(-PointerAngle(), _AnchorSelectorToCenter ? 0 : Vector2(_Selector->position).Length());
    _springsSince = LONG_AGO;
    PlaceKnots(startAngle);
    MeasureKnots();
}

void VPrizeWheel::PlaceKnots(float StartAngle) {
    _knots.clear();
    for (const auto& knot : KnotTransform->Children())
        if (knot->ActiveItself()) _knots.push_back(knot);
    for (int i = 0; i < _knots.Count(); ++i) {
        const float angle =
            _KnotsOffset + StartAngle - 360.f * static_cast<float>(i) / static_cast<float>(_knots.Count());
        _knots[i]->rotation = {0, 0, angle};
        _knots[i]->position = Outwards(angle, Vector2(_knots[i]->position).Length());
    }
}

static float reachOf(const SceneObject& selector) {  // from where it hangs to its tip
    auto rect = selector.Get<Rect>();
    return rect->size.y * rect->pivot.y;
}
static float halfWidthOf(const SceneObject& selector) {
    auto rect = selector.Get<Rect>();
    return rect->size.x * (1 - rect->pivot.x);
}

// A pin leaves the pointer where the circle of the pins meets that of the pointer's tip.
void VPrizeWheel::MeasureKnots() {
    _selectorMaxAngle = _wheelMaxAngleForKnot = 0;
    if (_knots.empty() || _AnchorSelectorToCenter) return;
    _knotSize = _knots[0]->Get<Rect>()->size.Length() / 2;
    const float pins = Vector2(_knots[0]->position).Length(), pointer = Vector2(_Selector->position).Length();
    const float reach = reachOf(*_Selector), width = _knotSize + halfWidthOf(*_Selector);
    const float below = (pointer * pointer + pins * pins - reach * reach) / (2 * pointer);
    const float beside = std::sqrt(std::fabs(pins * pins - below * below));
    _selectorMaxAngle = (std::atan2(beside, pointer - below) + std::atan(width / reach)) / DEGREE;
    _wheelMaxAngleForKnot = std::atan((width + beside) / pins) / DEGREE;
}

// ---- a spin ----

void VPrizeWheel::StartSpinning(int forceReward, bool isMultipleWheel) {
    if (IsPlaying()) return;
    _phase = Phase::Turns;
    _wonIndex = forceReward;
    _isMultipleWheel = isMultipleWheel;
    _currentKnot = -1;
    _turn = TurnTo(LandingAngle(forceReward));
}

// Far enough behind the sector's first pin, so that it is still the one when the wheel has given way.
float VPrizeWheel::LandingAngle(int index) const {
    const float first = _RotateSelector ? PointerAngle() + (_AnchorSelectorToCenter ? 180.f : 0) : 0;
    const float free = Slice() - _Elements_Spread - _wheelMaxAngleForKnot;
    const float offset = _CenterOnElement ? Slice() / 2 : roll(0.2f, 0.8f) * free;
    return first + (static_cast<float>(index) - 0.5f) * Slice() + _wheelMaxAngleForKnot + offset;
}

float VPrizeWheel::Angle() const {
    if (!_RotateSelector) return _Wheel->rotation.z;
    return -(_AnchorSelectorToCenter ? _Selector->rotation.z : Of(_Selector->position));
}

// The pointer goes the other way round, so that the same sector comes to it.
void VPrizeWheel::SetAngle(float angle) {
    if (!_RotateSelector)
        _Wheel->rotation = {0, 0, angle};
    else if (_AnchorSelectorToCenter)
        _Selector->rotation = {0, 0, -angle};
    else
        _Selector->position = Outwards(-angle, Vector2(_Selector->position).Length());
}

VPrizeWheel::Turn VPrizeWheel::TurnTo(float landing) const {
    Turn turn{.start = Angle(), .begun = Clock::time, .speedUp = _SpeedUpTime};
    turn.time = _isMultipleWheel ? roll(_Multiple_Rotation_MinTime, _Multiple_Rotation_MaxTime)
                                 : roll(_Rotation_MinTime, _Rotation_MaxTime);
    turn.total = Between(turn.start, landing);
    if (turn.total < 0) turn.total += 360;
    turn.total += 360 * std::ceil(roll(_Rotation_MinCycles, _Rotation_MaxCycles));
    return turn;
}

// The pointer presses the pin back, as far as it is bent.
VPrizeWheel::Turn VPrizeWheel::GiveWay() const {
    const float bent = std::fabs(Between(Of(_Selector->position), _Selector->rotation.z));
    const float part = _selectorMaxAngle > 0 ? Clamp01(bent / _selectorMaxAngle) : 0;
    const float time = _isMultipleWheel ? _mulRotatebackTime : _rotatebackTime;
    return {AngleOf(_turn), -part * _wheelMaxAngleForKnot, Clock::time, time, time / 2};
}

float VPrizeWheel::AngleOf(const Turn& turn) const {
    if (turn.IsOver()) return turn.start + turn.total;
    const float now = static_cast<float>(Clock::time - turn.begun) / turn.time, faster = turn.speedUp / turn.time;
    const float covered = now < faster
                              ? faster * std::pow(now / faster, _Friction)
                              : faster + (1 - faster) * (1 - std::pow(1 - (now - faster) / (1 - faster), _Friction));
    return turn.start + covered * turn.total;
}

// Not a routine, which would end when another screen hides the wheel for a moment.
void VPrizeWheel::Frame() {
    if (!IsPlaying()) {
        if (!IsSelectorAtRest()) MoveSelector();
        return;
    }
    SetAngle(AngleOf(_turn));
    MoveSelector();
    for (const auto& reward : _rewards) reward->SpinningUpdate();
    if (!_turn.IsOver()) return;
    if (_phase == Phase::Turns) {
        _phase = Phase::GivesWay;
        _turn = GiveWay();
        if (_turn.total != 0) return;
    }
    _phase = Phase::Stands;
    OnFinishSpinning(_wonIndex);
}

// ---- the pointer ----

int VPrizeWheel::PushingKnot() const {
    const Vector2 pivot = _Selector->position;
    const float reach = reachOf(*_Selector) + _knotSize, width = halfWidthOf(*_Selector) + _knotSize;
    for (int i = 0; i < _knots.Count(); ++i) {
        const Vector2 pin = Outwards(_Wheel->rotation.z + _knots[i]->rotation.z, Vector2(_knots[i]->position).Length());
        const Vector2 right = aside(pin, 1);
        const bool hasReachedIt = right.x * pivot.x + right.y * pivot.y > -width;
        if (hasReachedIt && (pin - pivot).Length() <= reach) return i;
    }
    return -1;
}

bool VPrizeWheel::IsSelectorAtRest() const { return Clock::time > _springsSince + _SelectorElasticDuration + 0.1; }

void VPrizeWheel::MoveSelector() {
    if (_AnchorSelectorToCenter) return;
    int knot = PushingKnot();
    const bool isNew = knot >= 0 && knot != _currentKnot;
    if (_phase != Phase::Turns) {
        if (isNew) knot = -1;  // it would press on the one behind
    } else {
        _currentKnot = knot;
        if (isNew && OnPlayKnotSound)
            OnPlayKnotSound(roll(_Sound_KnotCollision_MinVolume, _Sound_KnotCollision_MaxVolume));
    }
    const Vector2 pivot = _Selector->position;
    if (knot < 0) {
        const float rest = Of(pivot),
                    part = static_cast<float>(Clock::time - _springsSince) / std::max(_SelectorElasticDuration, 0.01f);
        const float swing = Eased(Ease::OutElastic, Clamp01(part));
        _Selector->rotation.z = _springsFrom + Between(_springsFrom, rest) * swing;
        return;
    }
    const Vector2 pin =
        Outwards(_Wheel->rotation.z + _knots[knot]->rotation.z, Vector2(_knots[knot]->position).Length());
    const Vector2 tip = pin + aside(pin - pivot, halfWidthOf(*_Selector) + _knotSize);
    _Selector->rotation.z = _springsFrom = Of(pivot - tip);
    _springsSince = Clock::time;
}
