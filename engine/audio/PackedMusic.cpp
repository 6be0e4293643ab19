#include "engine/audio/PackedMusic.h"

#include <algorithm>
#include <cstring>

#include <vorbis/vorbisfile.h>

#include "engine/audio/AudioClip.h"

struct PackedMusic::Decoder {
    std::string_view data;
    size_t at = 0;
    OggVorbis_File file{};

    // The library reads the memory as if it were a file.
    static size_t Read(void* out, size_t size, size_t count, void* source) {
        auto& from = *static_cast<Decoder*>(source);
        const size_t most = std::min(size * count, from.data.size() - from.at);
        std::memcpy(out, from.data.data() + from.at, most);
        from.at += most;
        return most / size;
    }
    static int Seek(void* source, ogg_int64_t offset, int whence) {
        auto& from = *static_cast<Decoder*>(source);
        const size_t base = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? from.at : from.data.size();
        const ogg_int64_t wanted = static_cast<ogg_int64_t>(base) + offset;
        if (wanted < 0 || wanted > static_cast<ogg_int64_t>(from.data.size())) return -1;
        from.at = static_cast<size_t>(wanted);
        return 0;
    }
    static long Tell(void* source) { return static_cast<long>(static_cast<Decoder*>(source)->at); }
};

PackedMusic::PackedMusic(std::string_view file) : decoder_(std::make_unique<Decoder>(Decoder{file})) {
    const ov_callbacks reading{&Decoder::Read, &Decoder::Seek, nullptr, &Decoder::Tell};
    if (ov_open_callbacks(decoder_.get(), &decoder_->file, nullptr, 0, reading) != 0) return;
    const vorbis_info* info = ov_info(&decoder_->file, -1);
    if (info && info->channels == 2 && info->rate == AudioClip::Rate)
        length_ = static_cast<size_t>(std::max<ogg_int64_t>(0, ov_pcm_total(&decoder_->file, -1)));
}

PackedMusic::~PackedMusic() { ov_clear(&decoder_->file); }

void PackedMusic::Read(size_t pair, std::span<int16_t> samples) {
    constexpr int littleEndian = 0, bytesASample = 2, isSigned = 1;
    const auto wanted = static_cast<ogg_int64_t>(pair);
    const bool isThere = ov_pcm_tell(&decoder_->file) == wanted || ov_pcm_seek(&decoder_->file, wanted) == 0;
    size_t done = 0;
    while (isThere && done < samples.size()) {
        int part = 0;
        const long bytes = ov_read(&decoder_->file, reinterpret_cast<char*>(samples.data() + done),
                                   static_cast<int>((samples.size() - done) * sizeof(int16_t)), littleEndian,
                                   bytesASample, isSigned, &part);
        if (bytes <= 0 && bytes != OV_HOLE) break;
        done += static_cast<size_t>(std::max(0L, bytes)) / sizeof(int16_t);
    }
    std::fill(samples.begin() + static_cast<std::ptrdiff_t>(done), samples.end(), int16_t{0});
}
