// Reads a clip for one who plays it, pair after pair.
#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/audio/PackedMusic.h"

class AudioReader {
public:
    struct Pair {
        int16_t left, right;
    };
    explicit AudioReader(Shared<AudioClip> clip);

    size_t Length() const { return length_; }
    Pair At(size_t pair) {
        if (pair - begin_ >= samples_.size() / 2) Unpack(pair);
        const int16_t* samples = &samples_[2 * (pair - begin_)];
        return {samples[0], samples[1]};
    }

private:
    void Unpack(size_t pair);

    Shared<AudioClip> clip_;
    std::unique_ptr<PackedMusic> packed_;
    std::vector<int16_t> unpacked_;
    AudioClip::Samples samples_;  // those from begin_ on
    size_t begin_ = 0, length_ = 0;
};
