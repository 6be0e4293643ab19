// How a value gets from one end to the other.
#pragma once
#include "engine/core/NamedEnum.h"

// In: slow at first. Out: slow at the end. Back overshoots, and OutFlash goes there and back again.
NAMED_ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InExpo,
           OutExpo, InOutExpo, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, InBounce, OutBounce,
           InOutBounce, OutFlash)

constexpr float usualOvershoot = 1.70158f;

// The way covered, from 0 to 1, after this part of the time. `overshoot` is for Back; for OutFlash, how many ways there
// are.
float Eased(Ease ease, float part, float overshoot = usualOvershoot);
