#include "engine/audio/AudioSource.h"

#include <cmath>

#include "engine/audio/Speaker.h"
#include "engine/core/Clock.h"
#include "engine/scene/Template.h"

TYPE_NAME(AudioSource, "AudioSource");

void AudioSource::Wake() {
    if (!clip && !sound.empty()) clip = AudioClip::Load(sound);
}

void AudioSource::Enabled() {
    if (playAtStart) Play();
}

void AudioSource::Play(float delay) {
    if (!clip) return;
    ++plays_;
    started_ = true;
    paused_ = false;
    at_ = delay > 0 ? -delay : beginsAt;
    startFrame_ = Clock::frame;
}

void AudioSource::Stop() { started_ = paused_ = false; }

double AudioSource::Time() const {
    if (at_ < 0) return beginsAt;
    const double heard = Speaker::IsOpen() ? Speaker::Output().TimeOf(this, plays_) : 0;  // 0 also after its end
    if (!loop) return std::max(at_, heard);
    if (heard > 0 || !clip || clip->Length() == 0) return heard;
    return std::fmod(at_, clip->Length());
}

void AudioSource::LateFrame() {
    if (!IsPlaying()) return;
    const bool hasWaited = at_ < 0;
    if (startFrame_ != Clock::frame)
        at_ += std::min<double>(Clock::realDelta, Clock::LongestFrame) * (hasWaited ? 1 : pitch);
    if (at_ < 0) return;
    if (hasWaited) at_ += beginsAt;
    double length = clip->Length();
    if (at_ >= length && (!loop || length == 0)) return Stop();
    if (Speaker::IsOpen()) Speaker::Output().Play({this, plays_, clip, std::fmod(at_, length), volume, pitch, loop});
}
