// The sounds that the build makes (tools/sounds.cpp), as a sound engineer would measure them.
#include <cmath>
#include <cstring>
#include <filesystem>

#include "engine/io/Files.h"

namespace {
struct Wave {
    explicit Wave(const std::filesystem::path& file) {
        constexpr size_t header = 44;
        const std::string bytes = Files::Read(file).value_or("");
        EXPECT_GT(bytes.size(), header) << file;
        samples.resize((bytes.size() - header) / sizeof(int16_t));
        std::memcpy(samples.data(), bytes.data() + header, samples.size() * sizeof(int16_t));
    }
    double Peak() const {
        double most = 0;
        for (int16_t sample : samples) most = std::max(most, std::abs(sample / 32768.0));
        return most;
    }
    double LoudestTenth() const {  // of a second, in decibels
        constexpr size_t tenth = 2 * 4410;
        double most = 0;
        for (size_t from = 0; from < samples.size(); from += tenth / 4) {
            double sum = 0;
            for (size_t i = from; i < std::min(from + tenth, samples.size()); ++i)
                sum += samples[i] / 32768.0 * samples[i] / 32768.0;
            most = std::max(most, sum / tenth);
        }
        return 10 * std::log10(most);
    }
    int Step(size_t frame) const {  // to the next one on the left; after the last comes the first
        const size_t next = 2 * (frame + 1) % samples.size();
        return std::abs(samples[next] - samples[2 * frame]);
    }
    std::vector<int16_t> samples;  // left, right, left ...
};

void forEach(const char* folder, Function<void(const std::string& name, const Wave&)> check) {
    for (auto& file : std::filesystem::directory_iterator(folder))
        if (file.path().extension() == ".wav") check(file.path().stem(), Wave(file.path()));
}
}  // namespace

TEST(SoundFiles, EffectsAreAboutEquallyLoudAndLeaveRoomForEachOther) {
    forEach("content/Sound", [](const std::string& name, const Wave& wave) {
        EXPECT_LT(wave.Peak(), 0.5) << name;
        if (name.starts_with("music")) return;
        EXPECT_GT(wave.LoudestTenth(), -29) << name;
        EXPECT_LT(wave.LoudestTenth(), -18) << name;
    });
}

TEST(SoundFiles, MusicBeginsAnewWithoutAClick) {
    auto check = [](const std::string& name, const Wave& wave) {
        const size_t last = wave.samples.size() / 2 - 1;
        int usual = 0;  // the largest step shortly before
        for (size_t frame = last - 2000; frame < last; ++frame) usual = std::max(usual, wave.Step(frame));
        EXPECT_LE(wave.Step(last), 2 * usual) << name;
        EXPECT_LT(wave.Peak(), 0.5) << name;
    };
    forEach("content/Music", check);
    for (int room = 1; room <= 5; ++room) forEach(Format("content/Rooms/room{0}/music", room).c_str(), check);
}
