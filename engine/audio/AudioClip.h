// A sound, whose samples stay in the file just as the mixer adds them up, or a piece of music, which is packed.
#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/audio/PackedMusic.h"
#include "engine/core/Pointers.h"
#include "engine/io/MappedFile.h"

class AudioClip {
public:
    static constexpr int Rate = 44100;  // pairs of samples a second: the left ear's, then the right one's
    using Samples = std::span<const int16_t>;

    // All who play a clip share it. None when there is no such file.
    static Shared<AudioClip> Load(const std::string& name);
    AudioClip(std::string name, std::string path);
    AudioClip(std::string name, std::vector<int16_t> samples);  // of a film

    const std::string name;
    float Length() const { return static_cast<float>(length_) / Rate; }  // seconds; 0 when it cannot be heard
    // None when it is packed. A sound's file is mapped only here, since most are never heard.
    Samples Read();
    std::unique_ptr<PackedMusic> Unpack();  // none when it is not packed
    void ReadAhead() const;
    void Forget() const;  // what was heard takes no memory; it may be read again

private:
    const std::vector<int16_t> given_;
    const std::string path_;
    bool isPacked_ = false;
    size_t begin_ = 0, length_ = 0;  // the samples in the file, in pairs
    std::optional<MappedFile> file_;
};
