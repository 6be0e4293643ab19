// The shared generator. Its state can be read, written back and seeded anew, so that a piece of play can be repeated.
#pragma once
#include <array>
#include <cstdint>

class Random {
public:
    using State = std::array<uint32_t, 4>;
    static inline State state{0x193a6754, 0xa8a7d469, 0x97830e05, 0x113ba7bb};

    static void Seed(int seed);
    static int Range(int from, int below);     // `from` when there is nothing between them
    static float Range(float from, float to);  // both ends included
    static float Value() { return Range(0.f, 1.f); }

    // Seeds, and gives the old state back at the end of the block.
    class Seeded {
    public:
        explicit Seeded(int seed) : before_(state) { Seed(seed); }
        ~Seeded() { state = before_; }
        Seeded(const Seeded&) = delete;

    private:
        State before_;
    };

private:
    static uint32_t next();
};
