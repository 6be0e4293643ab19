// Turns what happens in the game into what is heard: sounds by their names, and the music of each place.
#pragma once
#include "game/runtime/VLogicBase.h"
#include "game/ui/UiTypes.h"
#include "game/ui/audio/VAudioManager.h"

class VAudioLogic : public VLogicBase {
public:
    using WhereSwitchMusic = VWhereSwitchMusic;
    bool CanPlayMusic() const;  // no place holds it

private:
    static constexpr int CurrentHouse = -1;

    ON(VSettingEvents::SoundEnabled, e);
    ON(VSettingEvents::MusicEnabled, e);

    ON(GameEvents::FirstEnterMain);
    ON(GameEvents::GameToHome) { PlayHomeMusic(CurrentHouse); }
    ON(GameEvents::CurrentlyEnterHome) { PlayHomeMusic(CurrentHouse); }
    ON(GameEvents::PlayHomeMusic) { PlayHomeMusic(CurrentHouse); }
    ON(GameEvents::PlayHomeMusicForHouseId, e) { PlayHomeMusic(e.houseId); }
    ON(GameEvents::PlayChallengeMusic) { PlayChallengeMusic(); }
    ON(GameEvents::EraseStartGame) { PlayMatchMusic(); }
    ON(GameEvents::EraseStartChallenge) { PlayMatchMusic(); }
    ON(GameEvents::EraseEndGame) { _isPlayingMatchMusic = false; }
    ON(GameEvents::PauseMusic, e);

    ON(GameEvents::PlaySound, e);
    ON(GameEvents::StopSound, e) { PlayOrStopSound(e.audioName, false); }

    ON(GameEvents::ResourceBundleDownloadDone, e);
    ON(PetEvents::PreloadPetToyAudio, e);
    ON(GameEvents::UnloadAudio, e);

    void registerEvents() override;
    void Init();
    void OnLanguageChange(const std::string& lang);
    static void PreloadAllAudio();
    Routine PreloadInTurn();

    void PlayOrStopSound(const std::string& name, bool isPlay, float volume = 1, Callback<> callback = {},
                         bool loop = false, bool isFadeStopMusic = false, bool ignoreTimeScale = true);
    void PlayHomeMusic(int houseId);
    void PlayChallengeMusic();
    void PlayMatchMusic();
    void PlayMainMusic();
    void PlayDefaultMusic(WhereAudioPlay scene, const std::string& name);
    bool IsPlaying(const std::string& name) const;
    void PlayWhenLoaded(const std::string& name, const std::string& path);
    void PlayIfStillWanted(const std::string& name);
    void PauseOrResumeMusic(bool pause, WhereSwitchMusic where);

    Dict<std::string, int> audioNameToId;
    Dict<WhereSwitchMusic, bool> whereSwitchMusic;  // whether each place that has spoken allows it
    std::string wantedMusic;                        // what was asked for last; others may still be loading
    bool _isPlayingMatchMusic = false;              // until the level ends
};
