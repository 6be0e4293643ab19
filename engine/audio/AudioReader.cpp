#include "engine/audio/AudioReader.h"

AudioReader::AudioReader(Shared<AudioClip> clip) : clip_(std::move(clip)), packed_(clip_->Unpack()) {
    if (!packed_) samples_ = clip_->Read();
    length_ = packed_ ? packed_->Length() : samples_.size() / 2;
}

// The pair before stays, as whoever plays at another pitch needs two neighbours.
void AudioReader::Unpack(size_t pair) {
    constexpr size_t atOnce = 1024;
    const bool goesOn = pair > 0 && pair == begin_ + samples_.size() / 2;
    const Pair before = goesOn ? At(pair - 1) : Pair{};
    const size_t kept = goesOn ? 1 : 0;
    unpacked_.resize(2 * (atOnce + kept));
    unpacked_[0] = before.left;
    unpacked_[1] = before.right;
    packed_->Read(pair, std::span(unpacked_).subspan(2 * kept));
    samples_ = unpacked_;
    begin_ = pair - kept;
}
