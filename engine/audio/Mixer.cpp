#include "engine/audio/Mixer.h"

#include <algorithm>
#include <cmath>

constexpr float full = 32767;
// How far the volume goes in one step. What goes on for long, as music does, comes and leaves in half a second.
constexpr float glide = 1 / 400.f, fade = 2.f / AudioClip::Rate;
constexpr size_t longestEffect = 5 * AudioClip::Rate;  // in pairs

void Mixer::Play(const Voice& voice) {
    voice.clip->Read();  // its file is opened here, so that the sound card's thread never waits for that
    told_.push_back(voice);
}

void Mixer::EndFrame() {
    std::lock_guard guard(lock_);
    std::erase_if(playing_, [](const Playing& playing) { return playing.over && !playing.told; });
    for (auto& playing : playing_) playing.told = false;
    for (auto& voice : told_) {
        auto isThisVoice = [&](const Playing& known) {
            return known.voice.source == voice.source && known.voice.start == voice.start;
        };
        auto playing = std::ranges::find_if(playing_, isThisVoice);
        if (playing == playing_.end()) {
            voice.clip->ReadAhead();
            const float firstVolume = voice.at > 0 ? 0 : voice.volume;  // to begin amid a clip would crackle
            playing =
                playing_.insert(playing, {voice, AudioReader(voice.clip), voice.at * AudioClip::Rate, firstVolume});
        }
        const bool isInAnotherLanguageNow = playing->voice.clip != voice.clip;
        if (isInAnotherLanguageNow) playing->reader = AudioReader(voice.clip);
        playing->voice = voice;
        playing->told = true;
    }
    told_.clear();
}

double Mixer::TimeOf(const void* source, int start) {
    std::lock_guard guard(lock_);
    for (const Playing& playing : playing_)
        if (playing.voice.source == source && playing.voice.start == start) return playing.at / AudioClip::Rate;
    return 0;
}

void Mixer::Render(int16_t* out, size_t count) {
    std::lock_guard guard(lock_);
    sum_.assign(2 * count, 0);
    for (auto& playing : playing_) {
        if (playing.over) continue;
        add(playing, count);
        forgetNowAndThen(playing, count);
    }
    turnDownWhatIsTooLoud();
    for (size_t i = 0; i < sum_.size(); ++i) {
        constexpr float clear = 0.7f, rest = 0.87f - clear;  // what is louder is pressed together, never cut off
        float size = std::abs(sum_[i]) / full;
        if (size > clear) size = clear + rest * std::tanh((size - clear) / rest);
        out[i] = static_cast<int16_t>(std::copysign(size * full, sum_[i]));
    }
}

// Twenty fruit that burst together would rattle, so all is softer for a moment. It is so already when the burst comes.
void Mixer::turnDownWhatIsTooLoud() {
    constexpr size_t moment = 2 * 64;                       // 1.5 ms
    constexpr float most = 0.6f * full, recovery = 0.006f;  // of what is missing, in a moment: a quarter of a second
    auto fittingGain = [this](size_t from) {
        float peak = most;
        for (size_t i = from; i < std::min(from + moment, sum_.size()); ++i) peak = std::max(peak, std::abs(sum_[i]));
        return most / peak;
    };
    for (size_t from = 0; from < sum_.size(); from += moment) {
        const float recovered = gain_ + recovery * (1 - gain_);
        const float next = std::min({fittingGain(from), fittingGain(from + moment), recovered});
        const float step = (next - gain_) / moment;
        for (size_t i = from; i < std::min(from + moment, sum_.size()); ++i) sum_[i] *= gain_ += step;
    }
}

// A piece of music would take 5 MB in the end, and all short sounds together 13. The system has their files still.
void Mixer::forgetNowAndThen(Playing& playing, size_t heard) {
    constexpr size_t pairsUntilForgotten = 10 * AudioClip::Rate;
    playing.unforgotten += heard;
    if (!playing.over && playing.unforgotten < pairsUntilForgotten) return;
    playing.voice.clip->Forget();
    playing.unforgotten = 0;
}

void Mixer::add(Playing& playing, size_t count) {
    const size_t pairs = playing.reader.Length();
    const float wanted = playing.told ? playing.voice.volume : 0;
    const float step = playing.voice.loop || pairs > longestEffect ? fade : glide;
    for (size_t i = 0; i < count; ++i, playing.at += playing.voice.pitch) {
        if (playing.at >= pairs && playing.voice.loop && pairs > 0) playing.at = std::fmod(playing.at, pairs);
        if (playing.at >= pairs || (!playing.told && playing.volume == 0)) {
            playing.over = true;
            return;
        }
        playing.volume += std::clamp(wanted - playing.volume, -step, step);
        auto now = static_cast<size_t>(playing.at), next = now + 1 < pairs ? now + 1 : playing.voice.loop ? 0 : now;
        auto part = static_cast<float>(playing.at - now);
        const AudioReader::Pair a = playing.reader.At(now), b = playing.reader.At(next);
        sum_[2 * i] += std::lerp(a.left, b.left, part) * playing.volume;
        sum_[2 * i + 1] += std::lerp(a.right, b.right, part) * playing.volume;
    }
}
