// What is being made: a wave for each ear.
#pragma once
#include <cmath>
#include <cstddef>
#include <cstdint>
#include <numbers>
#include <vector>

constexpr int rate = 44100;
constexpr float pi = std::numbers::pi_v<float>;

struct Sound {
    std::vector<float> left, right;

    size_t Length() const { return left.size(); }
    void Resize(size_t length) {
        left.resize(length);
        right.resize(length);
    }
    void Reach(size_t length) {
        if (Length() < length) Resize(length);
    }
    void Add(size_t at, float wave, float side) {  // -1 is left, 1 right
        left[at] += wave * (1 - side);
        right[at] += wave * (1 + side);
    }
};

// The same each time, so that a build can be repeated.
class Noise {
public:
    explicit Noise(uint32_t seed) : state_(seed * 2654435761u + 1) {}
    float Next() {  // -1 to 1
        state_ = state_ * 1664525 + 1013904223;
        return static_cast<float>(state_ >> 8) / (1 << 23) - 1;
    }

private:
    uint32_t state_;
};
