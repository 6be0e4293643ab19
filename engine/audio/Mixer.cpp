#include "engine/audio/Mixer.h"

#include <algorithm>
#include <cmath>

constexpr float full = 32767;
// How far the volume goes in one step. What goes on for long, as music does, comes and leaves in half a second.
constexpr float glide = 1 / 400.f, fade = 2.f / AudioClip::Rate;
constexpr size_t isLong = 5 * AudioClip::Rate;

void Mixer::Play(const Voice& v) {
    v.clip->Read();  // its file is opened here, so that the sound card's thread never waits for that
    told_.push_back(v);
}

void Mixer::EndFrame() {
    std::lock_guard guard(lock_);
    std::erase_if(playing_, [](const Playing& p) { return p.over && !p.told; });
    for (auto& p : playing_) p.told = false;
    for (auto& v : told_) {
        auto same = [&](const Playing& p) { return p.voice.source == v.source && p.voice.start == v.start; };
        auto p = std::find_if(playing_.begin(), playing_.end(), same);
        if (p == playing_.end()) {
            v.clip->ReadAhead();
            p = playing_.insert(p, {v, AudioReader(v.clip), v.at * AudioClip::Rate, v.at > 0 ? 0 : v.volume});
        }
        if (p->voice.clip != v.clip) p->reader = AudioReader(v.clip);  // the player speaks another language now
        p->voice = v;
        p->told = true;
    }
    told_.clear();
}

double Mixer::TimeOf(const void* source, int start) {
    std::lock_guard guard(lock_);
    for (const Playing& p : playing_)
        if (p.voice.source == source && p.voice.start == start) return p.at / AudioClip::Rate;
    return 0;
}

void Mixer::Render(int16_t* out, size_t count) {
    std::lock_guard guard(lock_);
    sum_.assign(2 * count, 0);
    for (auto& p : playing_) {
        if (p.over) continue;
        add(p, count);
        forgetNowAndThen(p, count);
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
void Mixer::forgetNowAndThen(Playing& p, size_t heard) {
    constexpr size_t often = 10 * AudioClip::Rate;
    p.unforgotten += heard;
    if (!p.over && p.unforgotten < often) return;
    p.voice.clip->Forget();
    p.unforgotten = 0;
}

void Mixer::add(Playing& p, size_t count) {
    const size_t pairs = p.reader.Length();
    const float volume = p.told ? p.voice.volume : 0, step = p.voice.loop || pairs > isLong ? fade : glide;
    for (size_t i = 0; i < count; ++i, p.at += p.voice.pitch) {
        if (p.at >= pairs && p.voice.loop && pairs > 0) p.at = std::fmod(p.at, pairs);
        if (p.at >= pairs || (!p.told && p.volume == 0)) {
            p.over = true;
            return;
        }
        p.volume += std::clamp(volume - p.volume, -step, step);
        auto now = static_cast<size_t>(p.at), next = now + 1 < pairs ? now + 1 : p.voice.loop ? 0 : now;
        auto part = static_cast<float>(p.at - now);
        const AudioReader::Pair a = p.reader.At(now), b = p.reader.At(next);
        sum_[2 * i] += std::lerp(a.left, b.left, part) * p.volume;
        sum_[2 * i + 1] += std::lerp(a.right, b.right, part) * p.volume;
    }
}
