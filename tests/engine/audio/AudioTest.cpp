#include "engine/audio/AudioSource.h"

#include "engine/audio/Mixer.h"
#include "engine/io/Files.h"

namespace {
using Samples = std::vector<int16_t>;

Samples tone(size_t pairs, int16_t value) { return Samples(2 * pairs, value); }

// The bytes of a .wav file.
std::string wave(const Samples& s, int rate = AudioClip::Rate) {
    auto number = [](uint32_t n, int bytes) {
        return std::string(reinterpret_cast<const char*>(&n), static_cast<size_t>(bytes));
    };
    auto size = static_cast<uint32_t>(2 * s.size());
    return "RIFF" + number(36 + size, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(2, 2) +
           number(static_cast<uint32_t>(rate), 4) + number(static_cast<uint32_t>(4 * rate), 4) + number(4, 2) +
           number(16, 2) + "data" + number(size, 4) + std::string(reinterpret_cast<const char*>(s.data()), size);
}

Shared<AudioClip> clip(const Samples& s) { return Shared<AudioClip>::Make("made", s); }

struct Sound : Game {
    Sound() {
        Files::Write(dataFolder + "/content/Sound/half_en.wav", wave(tone(AudioClip::Rate / 2, 1000)));
        Files::Write(dataFolder + "/content/Sound/slow_en.wav",
                     wave(tone(AudioClip::Rate / 2, 1000), AudioClip::Rate / 2));
        Files::Write(dataFolder + "/content/Sound/broken_en.wav", "no sound at all");
        Files::Write(dataFolder + "/content/Sound/cut_en.wav", wave({}).substr(0, 30));
        Files::Write(dataFolder + "/content/Sound/spoilt_en.ogg", "OggS, and nothing that belongs to it");
        Resources::SetFolder(dataFolder + "/content");
    }
    Ref<AudioSource> source = Add<AudioSource>();
};
}  // namespace

TEST_F(Sound, ClipsAreHeardFromTheirFiles) {
    auto half = AudioClip::Load("Sound/half_en");
    EXPECT_EQ(half, AudioClip::Load("Sound/half_en"));
    EXPECT_FALSE(AudioClip::Load("Sound/none_en"));
    EXPECT_FLOAT_EQ(half->Length(), 0.5f);
    EXPECT_EQ(half->Read()[1000], 1000);
    Files::Write(dataFolder + "/content/Sound/half_en.wav", "");  // made anew while it plays
    EXPECT_EQ(half->Read().back(), 1000);
}

TEST_F(Sound, UnfitFilesAreSilentAndLogged) {
    for (std::string unfit : {"slow_en.wav", "broken_en.wav", "cut_en.wav", "spoilt_en.ogg"}) {
        EXPECT_EQ(AudioClip::Load("Sound/" + unfit)->Length(), 0) << unfit;
        EXPECT_TRUE(Logged(unfit + " cannot be heard")) << unfit;
    }
}

TEST_F(Sound, ASourceEndsAfterItsClip) {
    source->Play();
    EXPECT_FALSE(source->IsPlaying());  // without a clip
    source->clip = AudioClip::Load("Sound/half_en");
    struct Case {
        float delay, pitch, seconds;
        bool loop;
    };
    for (Case c : {Case{0, 1, 0.5f, false}, {1, 1, 1.5f, false}, {0, 2, 0.25f, false}, {0, 1, 100, true}}) {
        source->pitch = c.pitch;
        source->loop = c.loop;
        source->Play(c.delay);
        World::Run(c.seconds - 0.05);
        EXPECT_TRUE(source->IsPlaying()) << c.seconds;
        World::Run(0.1);
        EXPECT_EQ(source->IsPlaying(), c.loop) << c.seconds;
    }
    source->Stop();
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(Sound, ASourceThatRestsGoesOnWhereItWas) {
    source->clip = AudioClip::Load("Sound/half_en");
    source->UnPause();
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    World::Run(0.3);
    source->Pause();
    EXPECT_FALSE(source->IsPlaying());
    World::Run(3);
    source->UnPause();
    World::Run(0.15);
    EXPECT_TRUE(source->IsPlaying());
    World::Run(0.1);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(Sound, ASourceThatPlaysRoundTellsWhereInItsClipItIs) {
    source->clip = AudioClip::Load("Sound/half_en");
    source->loop = true;
    source->Play();
    World::Run(1.2);
    EXPECT_NEAR(source->Time(), 0.2, 0.03);
}

TEST_F(Sound, ASourceThatWaitsBeginsWhereItShall) {
    source->clip = AudioClip::Load("Sound/half_en");
    source->beginsAt = 0.3;
    source->Play(1);
    World::Run(0.5);
    EXPECT_EQ(source->Time(), 0.3);
    World::Run(0.65);
    EXPECT_TRUE(source->IsPlaying());
    World::Run(0.1);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(Sound, SoundsOfTheGameCanBeHeard) {
    Resources::SetFolder("content");
    for (auto name : {"Sound/ui_button_en", "Sound/m_combo_7_en", "Music/music_house_bg_1"}) {
        auto clip = AudioClip::Load(name);
        ASSERT_TRUE(clip) << name;
        EXPECT_GT(clip->Length(), 0.2f) << name;
    }
}

TEST_F(Sound, MusicIsUnpackedAsItIsHeard) {
    Resources::SetFolder("content");
    auto music = AudioClip::Load("Music/music_house_bg_1");
    AudioReader inTurn(music), fromAnywhere(music);
    const size_t length = inTurn.Length();
    EXPECT_FLOAT_EQ(static_cast<float>(length) / AudioClip::Rate, music->Length());
    std::vector<int16_t> heard;
    for (size_t at = 0; at < length; ++at) heard.push_back(inTurn.At(at).left);
    for (size_t at : {length / 2, size_t{5}, length - 1, size_t{0}, length / 3, length / 3 + 1, length / 3}) {
        EXPECT_EQ(fromAnywhere.At(at).left, heard[at]) << at;
        EXPECT_EQ(inTurn.At(at).left, heard[at]) << at;
    }
}

TEST_F(Sound, MusicIsSilentBehindItsEnd) {
    const std::string file = Files::Read("content/Music/music_house_bg_1.ogg").value();
    PackedMusic music(file);
    const size_t middle = music.Length() / 2, behind = music.Length() + 1;
    const Samples silence(64);
    Samples expected(64), heard(64);
    music.Read(middle, expected);
    ASSERT_NE(expected, silence);
    for (const char* time : {"first", "again"}) {
        std::ranges::fill(heard, int16_t{7});
        music.Read(behind, heard);
        EXPECT_EQ(heard, silence) << time;
    }
    music.Read(middle, heard);
    EXPECT_EQ(heard, expected);
}

TEST_F(Sound, ATemplateNamesTheClip) {
    auto o = SceneObject::Make("music");
    o->SetActive(false);
    auto music = o->Add<AudioSource>();
    music->sound = "Sound/half_en";
    music->playAtStart = true;
    o->SetActive(true);
    EXPECT_TRUE(music->IsPlaying());
    o->SetActive(false);
    EXPECT_FALSE(music->IsPlaying());
}

namespace {
// What comes out of the mixer, on the left.
struct Mixing : testing::Test {
    Mixer mixer;
    std::vector<int16_t> Frame(std::initializer_list<Mixer::Voice> voices, size_t count = 735) {
        for (auto& v : voices) mixer.Play(v);
        mixer.EndFrame();
        std::vector<int16_t> both(2 * count), left;
        mixer.Render(both.data(), count);
        for (size_t i = 0; i < both.size(); i += 2) left.push_back(both[i]);
        return left;
    }
};
}  // namespace

TEST_F(Mixing, AddsUpWhatPlays) {
    int a = 0, b = 0;
    Mixer::Voice loud{&a, 1, clip(tone(800, 8000))}, soft{&b, 1, clip(tone(5000, 8000)), 0, 0.5f};
    auto first = Frame({loud, soft});
    EXPECT_EQ(first[0], 12000);
    EXPECT_EQ(first[734], 12000);
    auto second = Frame({loud, soft});  // the game may still tell it when it has ended
    EXPECT_EQ(second[64], 12000);
    EXPECT_EQ(second[66], 4000);
    EXPECT_EQ(Frame({loud, soft})[0], 4000);
    auto last = Frame({});  // stopped: it fades, which takes a moment
    EXPECT_GT(last[10], 3000);
    EXPECT_EQ(last[734], 0);
    loud.start = 2;
    EXPECT_EQ(Frame({loud})[0], 8000);
}

TEST_F(Mixing, PlaysALoopRoundAtItsPitch) {
    int a = 0;
    Samples rising;
    for (int i = 0; i < 100; ++i) rising.insert(rising.end(), 2, static_cast<int16_t>(100 * i));
    auto heard = Frame({{&a, 1, clip(rising), 0, 1, 0.5f, true}});
    EXPECT_EQ(heard[1], 50);
    EXPECT_EQ(heard[10], 500);
    EXPECT_EQ(heard[210], 500);  // the second time
}

TEST_F(Mixing, PressesAndTurnsDownWhatIsTooLoud) {
    int a = 0;
    std::vector<Mixer::Voice> many(9, {&a, 1, clip(tone(1000, 30000))});
    for (size_t i = 0; i < many.size(); ++i) many[i].start += static_cast<int>(i);
    for (auto& v : many) mixer.Play(v);
    const auto together = Frame({});
    EXPECT_GT(together[0], 25000);  // pressed together, with no turn to the other side
    EXPECT_GT(together[700], 18000);
    EXPECT_LT(together[700], 20000);  // and turned down
}

TEST_F(Mixing, MusicFadesInPlaceOfACut) {
    int home = 0, level = 0;
    constexpr size_t quarter = AudioClip::Rate / 4;
    const Mixer::Voice first{&home, 1, clip(tone(1000, 8000)), 0, 1, 1, true};
    Mixer::Voice again = first;
    again.start = 2;
    again.at = 0.01;
    EXPECT_EQ(Frame({first}, quarter).back(), 8000);
    const auto leaves = Frame({}, quarter), gone = Frame({}, 2 * quarter);
    EXPECT_NEAR(leaves.back(), 4000, 50);
    EXPECT_EQ(gone.back(), 0);
    EXPECT_NEAR(Frame({again}, quarter).back(), 4000, 50);                                       // goes on where it was
    EXPECT_NEAR(Frame({{&level, 1, clip(tone(1000, 8000)), 0, 1, 1, true}}, 10)[0], 12000, 50);  // one begins at once
}
