/*
 * Turns a Sound into the bytes of a finished file, held in a string: 16-bit WAVE written directly,
 * or Ogg Vorbis through Packer. Packer feeds slices of samples to the encoder and takes back
 * blocks, then packets, then pages, which it appends to its result. Its constructor already writes
 * the headers, so what remains is to add the samples in order and end once.
 */
#include "tools/sounds/Files.h"

#include <algorithm>
#include <stdexcept>

#include <vorbis/vorbisenc.h>

std::string WaveFile(const Sound& sound) {
    std::string data;
    // The type of the argument decides how wide the field is. Bytes go out in the machine's own
    // order, and WAVE wants the lowest first.
    auto number = [&](auto n) { data.append(reinterpret_cast<const char*>(&n), sizeof n); };
    const auto bytes = static_cast<uint32_t>(4 * sound.Length());
    data.reserve(44 + bytes);
    data += "RIFF";
    // The size leaves out "RIFF" and itself: 44 - 8 = 36.
    number(36 + bytes);
    data += "WAVEfmt ";
    number(uint32_t{16});
    for (uint16_t n : {1, 2}) number(n);
    for (uint32_t n : {rate, 4 * rate}) number(n);
    for (uint16_t n : {4, 16}) number(n);
    data += "data";
    number(bytes);
    for (size_t i = 0; i < sound.Length(); ++i)
        for (float w : {sound.left[i], sound.right[i]}) number(static_cast<int16_t>(std::lround(w * 32767)));
    return data;
}

namespace {
// From samples to blocks, packets, pages and bytes.
class Packer {
public:
    Packer() {
        constexpr float quality = .5f;
        vorbis_info_init(&info_);
        if (vorbis_encode_init_vbr(&info_, 2, rate, quality) != 0) throw std::runtime_error("cannot be packed");
        vorbis_comment_init(&comment_);
        vorbis_analysis_init(&encoder_, &info_);
        vorbis_block_init(&encoder_, &block_);
        ogg_stream_init(&stream_, 1);
        ogg_packet about, comment, tables;
        vorbis_analysis_headerout(&encoder_, &comment_, &about, &comment, &tables);
        for (ogg_packet* head : {&about, &comment, &tables}) ogg_stream_packetin(&stream_, head);
        // Vorbis wants the sound to begin on a fresh page, so the headers' page is closed here.
        KeepPages(&ogg_stream_flush);
    }
    ~Packer() {
        ogg_stream_clear(&stream_);
        vorbis_block_clear(&block_);
        vorbis_dsp_clear(&encoder_);
        vorbis_comment_clear(&comment_);
        vorbis_info_clear(&info_);
    }
    // The library's structs point at each other, and a copy would clear the same memory again.
    Packer(const Packer&) = delete;

    void Add(const float* left, const float* right, size_t count) {
        float** ears = vorbis_analysis_buffer(&encoder_, static_cast<int>(count));
        std::copy_n(left, count, ears[0]);
        std::copy_n(right, count, ears[1]);
        Pack(count);
    }
    std::string End() {
        // Zero samples tell the encoder that the sound is over, so Add must not be given a count
        // of 0.
        Pack(0);
        KeepPages(&ogg_stream_flush);
        return std::move(data_);
    }

private:
    void Pack(size_t count) {
        vorbis_analysis_wrote(&encoder_, static_cast<int>(count));
        while (vorbis_analysis_blockout(&encoder_, &block_) == 1) {
            vorbis_analysis(&block_, nullptr);
            vorbis_bitrate_addblock(&block_);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&encoder_, &packet) != 0;) {
                ogg_stream_packetin(&stream_, &packet);
                KeepPages(&ogg_stream_pageout);
            }
        }
    }
    // A page points into the stream's own memory, so its bytes are copied before the next call.
    // Pageout waits for a full page, flush gives out whatever is left.
    void KeepPages(int (*next)(ogg_stream_state*, ogg_page*)) {
        for (ogg_page page; next(&stream_, &page) != 0;) {
            data_.append(reinterpret_cast<const char*>(page.header), static_cast<size_t>(page.header_len));
            data_.append(reinterpret_cast<const char*>(page.body), static_cast<size_t>(page.body_len));
        }
    }

    vorbis_info info_;
    vorbis_comment comment_;
    vorbis_dsp_state encoder_;
    vorbis_block block_;
    ogg_stream_state stream_;
    std::string data_;
};
}  // namespace

std::string PackedFile(const Sound& sound) {
    constexpr size_t atOnce = 4096;
    Packer packer;
    // 10000 samples go in as 4096, 4096 and 1808.
    for (size_t from = 0; from < sound.Length(); from += atOnce)
        packer.Add(&sound.left[from], &sound.right[from], std::min(atOnce, sound.Length() - from));
    return packer.End();
}
