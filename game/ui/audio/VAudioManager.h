// Plays the sounds and the music by their rows in the audio table. Each row has a few sources that are made ahead, so
// that nothing waits for a load when it plays. Features ask the VAudioLogic instead, by GameEvents::PlaySound.
#pragma once
#include "engine/audio/AudioSource.h"
#include "game/runtime/Singleton.h"
#include "game/runtime/VComponentBase.h"
#include "game/tables/defs/VTableAudio.h"

NAMED_ENUM(AudioType, None = -1, Music, Sound)
NAMED_ENUM(WhereAudioPlay, Commom, Lobby, Game)  // Commom is loaded with each of them

class VAudioManager : public Singleton<VAudioManager, VComponentBase> {
public:
    static constexpr const char* kAudioTemplate = "BaseAudio";
    static constexpr const char* kDefaultSuffix = "en";

    // ---- loading; the callback comes once for each source, or at once when there is nothing to load ----
    void PreloadAudio(WhereAudioPlay scene);  // its sounds
    void PreloadAudio(int id, const Callback<>& callback = {});
    void PreloadDefaultMusic(WhereAudioPlay scene, const Callback<>& callback = {});  // no such row: no callback
    void PreloadAudioByPath(int id, const std::string& folder, const Callback<>& callback = {});
    void PreloadHomeMusic(int id, const std::string& path, const Callback<>& callback = {});  // no clip: no callback
    void PreloadAudioWhenLanguageChange();
    void LoadAudio(int id, const Callback<Shared<AudioClip>>& callback);
    static std::string GetAudioPath(const std::string& name) { return "Sound/" + name; }
    std::string GetSuffix(int id) const;

    // ---- playing ----
    // None when nothing was started. Music that must not be heard now is held, and starts when it may. The callback
    // comes after the clip's length, and only when it was started and does not loop.
    Ref<AudioSource> PlayAudio(int id, float volume = 1, Callback<> callback = {}, bool loop = false,
                               bool ignoreTimeScale = true);
    void StopAudio(int id);
    void StopAudios();
    void StopAudios(AudioType type);
    void StopAudios(WhereAudioPlay scene);
    bool IsAudioPlaying(int id) const;  // or held
    bool CheckPlayDelay(int id);        // whether the sound before was this one too; it is noted for the next time

    // ---- switches and volume ----
    void MusicSetting(bool on);
    void SoundSetting(bool on) { isPlaySound = on; }
    void MusicPause(bool pause);
    void PauseAndUnPauseAudios(bool pause);  // all but the sounds
    void AddOrSubAudiosVolume(AudioType type, float volume);
    void FadeOutAudioVolume(float seconds);  // of the music
    void HandleMusicFadeStop();              // makes way for a jingle

    // ---- unloading ----
    void UnloadAudio(int id);
    void UnLoadAudio(WhereAudioPlay scene);
    void RelaseAllAudios();

    // ---- rows; neutral, with a warning, for one that is not loaded ----
    bool IsAudioLoad(int id) const { return bool(GetAudioData(id)); }
    std::string GetAudioName(int id) const;
    bool GetAudioIsLocalization(int id) const;
    int GetAudioCacheNum(int id) const;
    AudioType GetAudioType(int id) const;
    bool IsAudioLoop(int id) const { return GetAudioType(id) == AudioType::Music; }
    float GetAudioDelay(int /*id*/) const { return 0; }  // before a sound that follows itself; no row has one
    WhereAudioPlay GetAudioScenes(int id) const;

private:
    using Sources = List<Ref<AudioSource>>;  // the oldest first
    using Queues = Dict<int, Sources>;
    struct Preload {  // of one source
        int id = 0;
        std::string name, path;
        Callback<> callback;
        bool callsWithoutClip = true;
        bool reportsDamage = true;
    };

    Row<VTableAudio::Entry> GetAudioData(int id) const;
    bool PreloadAudioData(int id);  // true when there is nothing to load
    void LoadSources(int count, const Preload& preload);
    void LoadClip(const Ref<AudioSource>& source, const Preload& preload, bool isRetry);
    void SetAudioClip(int id, const Ref<AudioSource>& source, const Shared<AudioClip>& clip, const std::string& name);

    Ref<AudioSource> GetReadyPlayAudio(int id, AudioType type);
    void Recycle(int id, const Ref<AudioSource>& source);
    bool GoesOnLater(int id) const;
    bool IsMusicAllowed() const { return isPlayMusic && !isMusicPaused; }
    Sources PlayingMusic() const;
    void Fade(int id, const Ref<AudioSource>& source, float seconds, Action callback);
    Routine FadeOutAudioVolume(Ref<AudioSource> source, float seconds, Action callback);
    void Frame() override;

    bool isPlayMusic = true;     // the player's switch
    bool isMusicPaused = false;  // the game's
    bool isPlaySound = true;
    float musicVolume = 1, soundVolume = 1;
    int lastPlayAudioId = -1;
    Dict<int, Row<VTableAudio::Entry>> audioDatas;
    Dict<int, double> audioPlayTimestamps;  // game time, of those with a MinInterval
    Dict<int, double> leftAt;               // seconds into the music that goes on there
    Queues cacheAudios, playingAudios;
    Dict<int, RoutineHandle> fades;
};
