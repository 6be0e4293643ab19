/*
 * Turns the part of the time that has passed into the part of the way covered. Eased handles
 * Linear, OutFlash and the exact ends itself and derives the rest from each family's In curve.
 */
#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

constexpr float pi = std::numbers::pi_v<float>;

// Four parabolas in a row. For t = 0.5, at is 1.375, which falls into the second: 0.125 squared +
// 0.75 = 0.765625.
static float bounceOut(float t) {
    struct Arc {
        float end, middle, height;
    };
    float at = t * 2.75f, height = 0;
    for (Arc arc : {Arc{1, 0, 0}, Arc{2, 1.5f, 0.75f}, Arc{2.5f, 2.25f, 0.9375f}, Arc{2.75f, 2.625f, 0.984375f}}) {
        height = (at - arc.middle) * (at - arc.middle) + arc.height;
        if (at < arc.end) break;
    }
    return height;
}

// The curve of each family that is slow at first; the others are its mirror images.
static float in(Ease family, float t, float overshoot) {
    switch (family) {
        case Ease::InSine: return 1 - std::cos(t * pi / 2);
        case Ease::InQuad: return t * t;
        case Ease::InCubic: return t * t * t;
        case Ease::InExpo: return std::exp2(10 * (t - 1));
        case Ease::InBack: return t * t * ((overshoot + 1) * t - overshoot);
        case Ease::InElastic: return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * pi / 0.3f);
        default: return 1 - bounceOut(1 - t);
    }
}

// Even ways lead there, odd ones back: with 2 ways, t = 0.5 gives 1.5, so it is halfway back.
static float flash(float t, float ways) {
    float way = t * (2 - t) * ways, done = std::floor(way), part = way - done;
    return std::fmod(done, 2.f) == 0 ? part : 1 - part;
}

float Eased(Ease ease, float t, float overshoot) {
    if (ease == Ease::Linear) return t;
    if (ease == Ease::OutFlash) return flash(t, overshoot);
    // Some curves miss their ends, as InExpo starts at 2^-10, so these are set exactly.
    if (t <= 0 || t >= 1) return t <= 0 ? 0 : 1;
    // Behind Linear each family has three members: In, Out and InOut.
    int index = static_cast<int>(ease) - 1;
    // Relies on the order of the enum: OutBack is 14, index 13, so its family is 13, InBack, and
    // 13 % 3 = 1 means Out.
    auto family = static_cast<Ease>(index / 3 * 3 + 1);
    switch (index % 3) {
        case 0: return in(family, t, overshoot);
        case 1: return 1 - in(family, 1 - t, overshoot);
        default: return t < 0.5f ? in(family, 2 * t, overshoot) / 2 : 1 - in(family, 2 - 2 * t, overshoot) / 2;
    }
}
