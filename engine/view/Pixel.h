// Sums on pixels: 0xAARRGGBB, colours multiplied by their alpha. A P is one pixel, or several side by side. Two
// channels go through each multiplication, and nothing branches.
#pragma once
#include <cstdint>

namespace pixel {
constexpr uint32_t White = 0xFFFFFFFF;
constexpr uint32_t Pair = 0x00FF00FF, Halves = 0x00800080;

template <class P> P Alpha(P p) { return p >> 24; }

template <class P, class N> P Faded(P p, N to) {  // to / 255, rounded
    P low = (p & Pair) * to + Halves, high = (p >> 8 & Pair) * to + Halves;
    return ((low + (low >> 8 & Pair)) >> 8 & Pair) | ((high + (high >> 8 & Pair)) & ~Pair);
}

template <class P> P Over(P front, P back) { return front + Faded(back, Alpha(~front)); }

template <class P, class N> P Mixed(P a, N ofA, P b, N ofB) {  // parts of 256, and no more than that together
    P low = (a & Pair) * ofA + (b & Pair) * ofB + Halves;
    P high = (a >> 8 & Pair) * ofA + (b >> 8 & Pair) * ofB + Halves;
    return (low >> 8 & Pair) | (high & ~Pair);
}
template <class P, class N> P Between(P a, P b, N part) { return Mixed(a, 256 - part, b, part); }

template <class P> P Tinted(P p, P tint) {
    auto channel = [&](int shift) { return ((p >> shift & 255) * (tint >> shift & 255) + 255) >> 8 << shift; };
    return channel(24) | channel(16) | channel(8) | channel(0);
}

template <class P> P Grey(P p) {
    P light = ((p >> 16 & 255) * 77 + (p >> 8 & 255) * 150 + (p & 255) * 29) >> 8;
    return (p & 0xFF000000) | light * 0x010101;
}
}  // namespace pixel
