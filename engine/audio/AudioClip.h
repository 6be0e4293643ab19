// A sound or a piece of music, read in the background.
#pragma once
#include <cstdint>
#include <future>
#include <string>
#include <vector>

#include "engine/core/Pointers.h"
#include "engine/scene/Routine.h"

class AudioClip : public Operation {
public:
    static constexpr int Rate = 44100;  // samples a second, for the left and the right ear in turn
    using Samples = std::vector<int16_t>;

    // `co_await Finished(clip)` waits until it is there. Those who want the same one share it.
    static Shared<AudioClip> Load(const std::string& name);  // none when there is no such file
    AudioClip(std::string name, std::future<Samples> samples) : name(std::move(name)), samples_(samples.share()) {}

    const std::string name;
    bool IsDone() const override;
    float Length() const;  // seconds; 0 until it is there, and when it could not be read
    const Samples& Read() const { return samples_.get(); }  // waits

private:
    std::shared_future<Samples> samples_;
};
