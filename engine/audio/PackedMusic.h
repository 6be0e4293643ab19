// Music as Ogg Vorbis, a tenth of its size. It is unpacked as it is heard.
#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

class PackedMusic {
public:
    static bool IsIt(std::string_view file) { return file.starts_with("OggS"); }

    explicit PackedMusic(std::string_view file);  // its bytes are read as long as this lives
    ~PackedMusic();
    PackedMusic(const PackedMusic&) = delete;

    size_t Length() const { return length_; }  // pairs of samples; 0 when it cannot be heard
    // From this pair on, with silence behind its end. To go on where the last call ended costs least.
    void Read(size_t pair, std::span<int16_t> samples);

private:
    struct Decoder;
    std::unique_ptr<Decoder> decoder_;
    size_t length_ = 0;
};
