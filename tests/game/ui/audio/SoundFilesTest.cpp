// The sounds that the build makes (tools/sounds), as a sound engineer would measure them.
#include <cmath>
#include <filesystem>

#include "engine/audio/AudioReader.h"

namespace {
struct Wave {
    explicit Wave(const std::filesystem::path& file) {
        AudioReader reader(Shared<AudioClip>::Make("measured", file));
        for (size_t at = 0; at < reader.Length(); ++at) {
            const AudioReader::Pair pair = reader.At(at);
            samples.insert(samples.end(), {pair.left, pair.right});
        }
        EXPECT_FALSE(samples.empty()) << file;
    }
    double Peak() const {
        double most = 0;
        for (int16_t sample : samples) most = std::max(most, std::abs(sample / 32768.0));
        return most;
    }
    double LoudestTenth() const {                           // of a second, in decibels
        constexpr size_t tenth = 2 * AudioClip::Rate / 10;  // for both ears
        double most = 0;
        for (size_t from = 0; from < samples.size(); from += tenth / 4) {
            double sum = 0;
            for (size_t i = from; i < std::min(from + tenth, samples.size()); ++i)
                sum += samples[i] / 32768.0 * samples[i] / 32768.0;
            most = std::max(most, sum / tenth);
        }
        return 10 * std::log10(most);
    }
    void LeaveOutBelow(double hertz) {
        const double share = 1 / (1 + 2 * 3.14159 * hertz / AudioClip::Rate);
        for (size_t ear : {0, 1}) {
            double before = 0, rest = 0;
            for (size_t i = ear; i < samples.size(); i += 2) {
                rest = share * (rest + samples[i] - before);
                before = samples[i];
                samples[i] = static_cast<int16_t>(rest);
            }
        }
    }
    int Step(size_t frame) const {  // to the next one on the left; after the last comes the first
        const size_t next = 2 * (frame + 1) % samples.size();
        return std::abs(samples[next] - samples[2 * frame]);
    }
    std::vector<int16_t> samples;  // left, right, left ...
};

void forEach(const char* folder, Function<void(const std::string& name, const Wave&)> check) {
    for (auto& file : std::filesystem::directory_iterator(folder)) check(file.path().stem(), Wave(file.path()));
}
}  // namespace

TEST(SoundFiles, EffectsAreAboutEquallyLoudAndLeaveRoomForEachOther) {
    forEach("content/Sound", [](const std::string& name, const Wave& wave) {
        EXPECT_LT(wave.Peak(), 0.5) << name;
        if (name.starts_with("music")) return;
        EXPECT_GT(wave.LoudestTenth(), -29) << name;
        EXPECT_LT(wave.LoudestTenth(), -17) << name;
    });
}

// What lies lower than a phone's speaker goes is lost there.
TEST(SoundFiles, BombsAndStonesAreHeardOnAPhone) {
    for (std::string name :
         {"m_bomb", "m_double_bomb", "m_color_color", "m_line_erase3", "m_cross_2", "m_stone", "m_wood"}) {
        Wave wave("content/Sound/" + name + "_en.wav");
        const double all = wave.LoudestTenth();
        wave.LeaveOutBelow(150);
        EXPECT_GT(wave.LoudestTenth(), all - 3) << name;
    }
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
