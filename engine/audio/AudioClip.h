// A sound or a piece of music. Its samples stay in the file, which has them just as the mixer adds them up.
#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>

#include "engine/core/Pointers.h"

class AudioClip {
public:
    static constexpr int Rate = 44100;  // samples a second, for the left and the right ear in turn
    using Samples = std::span<const int16_t>;

    // Those who want the same one share it.
    static Shared<AudioClip> Load(const std::string& name);  // none when there is no such file
    AudioClip(std::string name, Samples samples, std::shared_ptr<const void> memory)
        : name(std::move(name)), samples(samples), memory_(std::move(memory)) {}

    const std::string name;
    const Samples samples;  // none when the file is no such sound
    float Length() const { return static_cast<float>(samples.size()) / (2 * Rate); }  // seconds

private:
    const std::shared_ptr<const void> memory_;  // where the samples lie
};
