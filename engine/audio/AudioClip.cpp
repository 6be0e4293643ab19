#include "engine/audio/AudioClip.h"

#include <cstring>
#include <map>

#include "engine/core/Log.h"
#include "engine/io/MappedFile.h"
#include "engine/io/Resources.h"

namespace {
template <class T> T numberAt(std::string_view data, size_t at) {
    T number{};
    if (at + sizeof number <= data.size()) std::memcpy(&number, data.data() + at, sizeof number);
    return number;
}

// What a WAV file says about its samples.
struct Format {
    uint16_t kind, ears;
    uint32_t rate, bytesASecond;
    uint16_t bytesAPair, bits;
    bool operator==(const Format&) const = default;
};
constexpr Format ours{1, 2, AudioClip::Rate, 4 * AudioClip::Rate, 4, 16};

AudioClip::Samples samplesOf(std::string_view wave) {
    if (!wave.starts_with("RIFF") || wave.substr(std::min<size_t>(8, wave.size()), 4) != "WAVE") return {};
    bool isOurs = false;
    for (size_t at = 12; at + 8 <= wave.size();) {
        const std::string_view kind = wave.substr(at, 4);
        const size_t size = numberAt<uint32_t>(wave, at + 4);
        at += 8;
        if (kind == "fmt ") isOurs = numberAt<Format>(wave, at) == ours;
        if (kind == "data" && isOurs) {
            const size_t pairs = std::min(size, wave.size() - at) / ours.bytesAPair;
            return {reinterpret_cast<const int16_t*>(wave.data() + at), 2 * pairs};
        }
        at += size + size % 2;
    }
    return {};
}
}  // namespace

Shared<AudioClip> AudioClip::Load(const std::string& name) {
    static std::map<std::string, std::weak_ptr<AudioClip>> known;
    if (Shared<AudioClip> clip = known[name].lock()) return clip;
    const std::string path = Resources::Path(name);
    if (path.empty()) return nullptr;
    auto file = std::make_shared<const MappedFile>(path);
    const Samples samples = samplesOf(file->Data());
    if (samples.empty()) Log::Error("{0} cannot be heard: it is no WAV of {1} Hz, 2 x 16 bits", path, Rate);
    file->ReadAhead();  // a slow disk would be heard
    auto clip = Shared<AudioClip>::Make(name, samples, file);
    known[name] = clip;
    return clip;
}
