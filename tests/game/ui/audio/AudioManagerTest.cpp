#include "engine/audio/AudioClip.h"
#include "engine/io/Files.h"
#include "game/ui/VLocalizationManager.h"
#include "tests/game/ui/audio/Hearing.h"

namespace {
enum : int { Tune = 1, OtherTune, Coin, Rare, Spaced, Voice, Missing };

struct AudioManager : Game {
    AudioManager() {
        auto row = [](int id, const char* resource, int type, int count, int scene, Cells more = {}) {
            more.insert(more.end(), {{"ID_ID", std::to_string(id)},
                                     {"ID_RESOURCE", resource},
                                     {"ID_TYPE", std::to_string(type)},
                                     {"ID_MAX_COUNT", std::to_string(count)},
                                     {"ID_SCENES", std::to_string(scene)}});
            return more;
        };
        Fill(VTableManager::GetAudio(),
             {row(Tune, "tune", 0, 1, 1), row(OtherTune, "other", 0, 1, 2), row(Coin, "coin", 1, 2, 0),
              row(Rare, "rare", 1, 1, 1, {{"ID_OVERRUN", "1"}}),
              row(Spaced, "spaced", 1, 3, 2, {{"ID_MIN_INTERVAL", "100"}}),
              row(Voice, "voice", 1, 3, 3, {{"ID_IS_LOCALIZATION", "1"}}), row(Missing, "missing", 1, 2, 3)});
        const std::string wav = *Resources::Text("Sound/ui_coin_en"), folder = dataFolder + "/content/";
        Files::Write(folder + "Audio/BaseAudio.yaml", *Resources::Text("Audio/BaseAudio"));
        for (std::string name : {"tune_en", "other_en", "coin_en", "rare_en", "spaced_en", "voice_chs", "voice_cht"})
            Files::Write(folder + "Sound/" + name + ".wav", wav);
        Files::Write(folder + "Toys/coin.wav", wav);
        Resources::SetFolder(folder);
        length = AudioClip::Load("Sound/coin_en")->Length();
    }
    void Load(std::initializer_list<int> ids) {
        for (int id : ids) audio->PreloadAudio(id, counted);
        World::Run(0.2);
    }

    Ref<VAudioManager> audio = VAudioManager::Instance();
    float length = 0;
    int calls = 0;
    Callback<> counted = loose([this] { ++calls; });
};
}  // namespace

TEST_F(AudioManager, ASceneLoadsItsOwnSoundsAndTheCommonOnes) {
    audio->PreloadAudio(WhereAudioPlay::Game);
    World::Run(0.2);
    EXPECT_EQ(SourcesNamed("coin_en"), 2);
    EXPECT_EQ(SourcesNamed("spaced_en"), 3);
    EXPECT_EQ(audio->object->ChildCount(), 5);
    EXPECT_EQ(Heard(), "");

    audio->PreloadDefaultMusic(WhereAudioPlay::Game, counted);
    audio->PreloadDefaultMusic(WhereAudioPlay::Commom, counted);  // there is none
    World::Run(0.2);
    EXPECT_EQ(SourcesNamed("other_en"), 1);
    EXPECT_EQ(calls, 1);
}

TEST_F(AudioManager, ALoadCallsBackForEachSourceOrAtOnce) {
    Load({Voice});
    EXPECT_EQ(SourcesNamed("voice_chs"), 3);
    EXPECT_EQ(calls, 3);
    audio->PreloadAudio(Voice, counted);
    audio->PreloadAudio(99, counted);
    EXPECT_EQ(calls, 5);
    EXPECT_TRUE(Logged("Preload audio error! Sound data not find. id==99"));
    EXPECT_FALSE(audio->PlayAudio(99));

    audio->PreloadAudioByPath(Coin, "Toys", counted);
    World::Run(0.2);
    EXPECT_EQ(calls, 7);
    EXPECT_EQ(audio->PlayAudio(Coin)->clip->name, "Toys/coin");
}

TEST_F(AudioManager, AMissingClipIsTriedTwiceAndLeavesNothingBehind) {
    Load({Missing});
    EXPECT_EQ(Log::Count("Create resource async: Sound/missing_en"), 4);
    EXPECT_TRUE(Logged("can't find audioClip: missing_en in lang: CHS"));
    EXPECT_TRUE(Logged("can't find audioClip: Sound/missing_en"));
    EXPECT_EQ(calls, 2);

    audio->PreloadHomeMusic(Tune, "Music/none", counted);
    World::Run(0.2);
    EXPECT_TRUE(Logged("can't find audioClip: tune") && Logged("can't find audioClip: Music/none"));
    EXPECT_EQ(calls, 2);
    EXPECT_TRUE(World::FindAll<AudioSource>(true).empty());
}

TEST_F(AudioManager, AClipThatComesLateIsStillFound) {
    audio->PreloadHomeMusic(Tune, "Music/late", counted);
    while (!Logged("can't find audioClip: tune")) World::Frame();
    Files::Write(dataFolder + "/content/Music/late.wav", "no sound at all");
    Resources::SetFolder(dataFolder + "/content");
    World::Run(0.2);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(SourcesNamed("tune"), 1);
    EXPECT_TRUE(Logged("audioClip load failed: Music/late"));
    Logged("late.wav");
}

TEST_F(AudioManager, BusySourcesAreTakenOverUnlessTheRowForbidsIt) {
    Load({Coin, Rare});
    auto first = audio->PlayAudio(Coin), second = audio->PlayAudio(Coin);
    EXPECT_NE(first, second);
    EXPECT_EQ(audio->PlayAudio(Coin), first);
    EXPECT_EQ(audio->PlayAudio(Coin), second);
    EXPECT_TRUE(audio->PlayAudio(Rare));
    EXPECT_FALSE(audio->PlayAudio(Rare));
    EXPECT_EQ(Heard(), "coin_en coin_en rare_en");

    World::Run(length + 0.1);
    EXPECT_FALSE(audio->IsAudioPlaying(Coin));
    EXPECT_TRUE(audio->PlayAudio(Rare));
}

TEST_F(AudioManager, ARefusedStartDoesNotLengthenTheInterval) {
    Load({Spaced});
    EXPECT_TRUE(audio->PlayAudio(Spaced));
    World::Frame(0.06);
    EXPECT_FALSE(audio->PlayAudio(Spaced));
    World::Frame(0.06);
    EXPECT_TRUE(audio->PlayAudio(Spaced));
}

TEST_F(AudioManager, ASoundHasItsVolumePitchAndCallback) {
    Load({Coin});
    calls = 0;
    VComponentBase::timeScale = 1.5f;
    audio->AddOrSubAudiosVolume(AudioType::Sound, 0.5f);
    auto plain = audio->PlayAudio(Coin, 0.5f, counted), fast = audio->PlayAudio(Coin, 1, counted, true, false);
    EXPECT_EQ(plain->volume, 0.25f);
    EXPECT_EQ(plain->pitch, 1);
    EXPECT_EQ(fast->pitch, 1.5f);
    World::Run(length - 0.05);
    EXPECT_EQ(calls, 0);
    World::Run(2);
    EXPECT_EQ(calls, 1);  // a loop has no end

    audio->SoundSetting(false);
    EXPECT_FALSE(audio->PlayAudio(Coin));
    EXPECT_EQ(Heard(), "coin_en");
}

TEST_F(AudioManager, MusicWaitsForBothThePlayerAndTheGame) {
    Load({Tune, Coin});
    audio->MusicSetting(false);
    EXPECT_FALSE(audio->PlayAudio(Tune));
    EXPECT_TRUE(audio->IsAudioPlaying(Tune));
    audio->PlayAudio(Coin, 1, {}, true);
    const struct {
        bool on, paused;
        const char* heard;
    } steps[] = {{false, false, "coin_en"},
                 {true, true, "coin_en"},
                 {true, false, "coin_en tune_en"},
                 {false, false, "coin_en"},
                 {true, false, "coin_en tune_en"}};
    for (auto [on, paused, heard] : steps) {
        audio->MusicPause(paused);
        audio->MusicSetting(on);
        World::Run(length + 0.1);
        EXPECT_EQ(Heard(), heard) << on << paused;
    }
    EXPECT_FALSE(audio->PlayAudio(Tune));  // never twice
}

TEST_F(AudioManager, StopsByKindAndByScene) {
    Load({Tune, OtherTune, Coin, Rare});
    for (int id : {Tune, OtherTune, Coin, Rare}) audio->PlayAudio(id);
    audio->StopAudios(WhereAudioPlay::Lobby);
    EXPECT_EQ(Heard(), "coin_en other_en");
    audio->StopAudios(AudioType::Music);
    EXPECT_EQ(Heard(), "coin_en");
    audio->StopAudios();
    EXPECT_EQ(Heard(), "");
    EXPECT_TRUE(audio->PlayAudio(Tune));
}

TEST_F(AudioManager, MusicFadesAndKeepsItsVolumeForTheNextTime) {
    Load({Tune});
    auto music = audio->PlayAudio(Tune);
    audio->AddOrSubAudiosVolume(AudioType::Music, 0.8f);
    audio->MusicPause(true);
    audio->HandleMusicFadeStop();
    World::Run(2);
    audio->MusicPause(false);
    EXPECT_EQ(Heard(), "tune_en");

    audio->HandleMusicFadeStop();
    World::Run(0.5);
    EXPECT_NEAR(music->volume, 0.4, 0.03);
    World::Run(0.55);
    EXPECT_FALSE(audio->IsAudioPlaying(Tune));
    EXPECT_EQ(music->volume, 0.8f);

    audio->PlayAudio(Tune, 0);
    audio->FadeOutAudioVolume(5);
    EXPECT_EQ(Heard(), "");
}

TEST_F(AudioManager, WhatIsUnloadedCanBeLoadedAgain) {
    const Action ways[] = {[this] { audio->UnloadAudio(Tune); }, [this] { audio->UnLoadAudio(WhereAudioPlay::Lobby); },
                           [this] { audio->RelaseAllAudios(); }};
    for (const Action& unload : ways) {
        Load({Tune});
        EXPECT_TRUE(audio->PlayAudio(Tune));
        audio->HandleMusicFadeStop();
        unload();
        EXPECT_EQ(audio->object->ChildCount(), 0);
        EXPECT_FALSE(audio->PlayAudio(Tune));
        World::Run(1.5);
    }
    EXPECT_EQ(Log::Count("not found cache AudioId:1"), 1);
}

TEST_F(AudioManager, AnotherLanguageChangesTheClipsOfVoices) {
    Load({Voice, Coin});
    audio->PlayAudio(Voice, 1, {}, true);
    auto clips = [&] {
        constexpr size_t folder = std::string_view("Sound/").size();
        std::string all;
        for (auto& source : World::FindAll<AudioSource>()) all += source->clip->name.substr(folder) + " ";
        return all;
    };
    auto texts = VLocalizationManager::Instance();
    for (const char* language : {"CHT", "JP"}) {  // the second has no clip
        texts->AddLanguage(language, VTableString::ID_NAME);
        texts->SetCurrentLang(language);
        audio->PreloadAudioWhenLanguageChange();
        World::Run(0.2);
        EXPECT_EQ(clips(), "voice_cht voice_cht voice_cht coin_en coin_en ");
    }
}
