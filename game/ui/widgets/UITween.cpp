/*
 * Reads the settings of a tween and drives it by the clock. Motor::Frame lets the delay pass, then
 * hands each frame to Advance as a part of one pass, until the subclass sets _isOver.
 */
#include "game/ui/widgets/UITween.h"

#include "engine/data/Codec.h"

using namespace UITween;

template <> const engine::Codec& engine::codec<ExeType>() { return byName<ExeType>(); }
template <> const engine::Codec& engine::codec<CoordinateType>() { return byName<CoordinateType>(); }

template <> const engine::Codec& engine::codec<TweenerClass>() {
    // These settings are only read; saving puts out nothing for them.
    constexpr auto writeNothing = [](const void*, JsonWriter&, JsonStyle) { return false; };
    constexpr auto read = [](void* value, const Json& from, JsonStyle style) {
        auto& tweener = *static_cast<TweenerClass*>(value);
        readKey(from, "AnimType", tweener.AnimType, style);
        readKey(from, "AnimCoordType", tweener.AnimCoordType, style);
        readKey(from, "DurationTime", tweener.DurationTime, style);
        readKey(from, "DelayTime", tweener.DelayTime, style);
    };
    static constexpr Codec onlyRead{writeNothing, read};
    return onlyRead;
}

void UITween::Motor::Frame() {
    if (_waited <= Tweener.DelayTime) _waited += Clock::delta;
    // Even without a delay it begins only once some time has been counted.
    if (_waited <= Tweener.DelayTime || _isOver) return;
    // A frame of 0.02 seconds in a pass of 2 is a part of 0.01. A frame as long as the pass or
    // longer counts as one whole pass, which also keeps a duration of 0 from being divided by.
    Advance(Clock::delta < Tweener.DurationTime ? Clock::delta / Tweener.DurationTime : 1);
}
