#include "engine/audio/AudioClip.h"

#include <cstring>
#include <map>

#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"

namespace {
// What a WAV file says about its samples.
struct WaveFormat {
    uint16_t kind, ears;  // kind 1: whole numbers, not packed
    uint32_t rate, bytesASecond;
    uint16_t bytesAPair, bits;
    bool operator==(const WaveFormat&) const = default;
};
constexpr uint16_t bytesAPair = 4;
constexpr WaveFormat ours{1, 2, AudioClip::Rate, bytesAPair* AudioClip::Rate, bytesAPair, 16};

template <class T> T valueAt(const std::string& data, size_t at) {
    T value{};
    if (at + sizeof value <= data.size()) std::memcpy(&value, data.data() + at, sizeof value);
    return value;
}
}  // namespace

AudioClip::AudioClip(std::string name, std::string path) : name(std::move(name)), path_(std::move(path)) {
    constexpr size_t enough = 4096, firstPart = 12;
    const std::string head = Files::ReadStart(path_, enough).value_or("");
    isPacked_ = PackedMusic::IsIt(head);
    if (isPacked_) length_ = Unpack()->Length();
    bool isOurs = false;
    for (size_t at = firstPart; head.starts_with("RIFF") && at < head.size();) {
        const std::string kind = head.substr(at, 4);
        const size_t size = valueAt<uint32_t>(head, at + 4);
        at += 8;
        if (kind == "fmt ") isOurs = valueAt<WaveFormat>(head, at) == ours;
        if (kind == "data" && isOurs) {
            begin_ = at;
            length_ = size / bytesAPair;
        }
        at += size + size % 2;
    }
    if (length_ == 0) Log::Error("{0} cannot be heard: it has no {1} Hz, 2 x 16 bits", path_, Rate);
}

AudioClip::AudioClip(std::string name, std::vector<int16_t> samples)
    : name(std::move(name)), given_(std::move(samples)), length_(given_.size() / 2) {}

Shared<AudioClip> AudioClip::Load(const std::string& name) {
    static std::map<std::string, std::weak_ptr<AudioClip>> known;
    if (Shared<AudioClip> clip = known[name].lock()) return clip;
    const std::string path = Resources::Path(name);
    if (path.empty()) return nullptr;
    auto clip = Shared<AudioClip>::Make(name, path);
    known[name] = clip;
    return clip;
}

AudioClip::Samples AudioClip::Read() {
    if (!given_.empty() || length_ == 0 || isPacked_) return given_;
    if (!file_) file_.emplace(path_);
    const std::string_view data = file_->Data().substr(std::min(begin_, file_->Data().size()), length_ * bytesAPair);
    return {reinterpret_cast<const int16_t*>(data.data()), data.size() / sizeof(int16_t)};
}

std::unique_ptr<PackedMusic> AudioClip::Unpack() {
    if (!isPacked_) return nullptr;
    if (!file_) file_.emplace(path_);
    return std::make_unique<PackedMusic>(file_->Data());
}

void AudioClip::ReadAhead() const {
    if (file_) file_->ReadAhead();
}

void AudioClip::Forget() const {
    if (file_) file_->Forget();
}
