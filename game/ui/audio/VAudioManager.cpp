#include "game/ui/audio/VAudioManager.h"

#include "engine/audio/AudioClip.h"

// ---- rows ----
Row<VTableAudio::Entry> VAudioManager::GetAudioData(int id) const {
    auto row = audioDatas.Get(id);
    if (!row) Log::Warning("Can't get audio info name=={0}", id);
    return row;
}

std::string VAudioManager::GetAudioName(int id) const {
    auto row = GetAudioData(id);
    return row ? row->Resource : "";
}
bool VAudioManager::GetAudioIsLocalization(int id) const {
    auto row = GetAudioData(id);
    return row && row->IsLocalization > 0;
}
int VAudioManager::GetAudioCacheNum(int id) const {
    auto row = GetAudioData(id);
    return row ? row->MaxCount : 0;
}
AudioType VAudioManager::GetAudioType(int id) const {
    auto row = GetAudioData(id);
    return row ? static_cast<AudioType>(row->Type) : AudioType::None;
}
WhereAudioPlay VAudioManager::GetAudioScenes(int id) const {
    auto row = GetAudioData(id);
    return row ? static_cast<WhereAudioPlay>(row->Scenes) : WhereAudioPlay::Commom;
}

// ---- playing ----
Ref<AudioSource> VAudioManager::PlayAudio(int id, float volume, Callback<> callback, bool loop, bool ignoreTimeScale) {
    auto row = GetAudioData(id);
    if (!row) return nullptr;
    const AudioType type = GetAudioType(id);
    const bool isMusic = type == AudioType::Music;
    if (!isMusic && !isPlaySound) return nullptr;
    if (isMusic && !IsMusicAllowed()) {
        if (auto held = GetReadyPlayAudio(id, type)) held->volume = musicVolume * volume;
        return nullptr;
    }
    const bool isSpaced = row->MinInterval > 0;
    if (isSpaced && (Clock::time - audioPlayTimestamps.Get(id)) * 1000 < row->MinInterval) return nullptr;
    Ref<AudioSource> source = GetReadyPlayAudio(id, type);
    if (!source) return nullptr;
    if (isSpaced) audioPlayTimestamps[id] = Clock::time;

    source->volume = (isMusic ? musicVolume : soundVolume) * volume;
    if (!isMusic && !ignoreTimeScale) source->pitch = timeScale;  // the source keeps it for its next sounds
    source->loop = loop || isMusic;
    const float delay = CheckPlayDelay(id) ? GetAudioDelay(id) : 0;
    source->Play(delay);
    if (callback && !source->loop) Delay(delay + source->clip->Length(), std::move(callback));
    return source;
}

bool VAudioManager::CheckPlayDelay(int id) { return std::exchange(lastPlayAudioId, id) == id; }

Ref<AudioSource> VAudioManager::GetReadyPlayAudio(int id, AudioType type) {
    Ptr<Sources> idle = cacheAudios.Find(id);
    if (!idle) {
        Log::Warning("not found cache AudioId:{0}", id);
        return nullptr;
    }
    const bool takesOver = idle->empty();
    if (takesOver && (type == AudioType::Music || GetAudioData(id)->Overrun == 1 || !IsAudioPlaying(id)))
        return nullptr;
    Sources& playing = playingAudios[id];
    Ref<AudioSource> source = takesOver ? playing.Take(0) : idle->Take(0);
    playing.push_back(source);
    source->beginsAt = leftAt.Get(id);
    return source;
}

// A level begins with the beginning of its music. The home was only left for a while.
bool VAudioManager::GoesOnLater(int id) const {
    return GetAudioType(id) == AudioType::Music && GetAudioScenes(id) == WhereAudioPlay::Lobby;
}

bool VAudioManager::IsAudioPlaying(int id) const {
    auto playing = playingAudios.Find(id);
    return playing && !playing->empty();
}

void VAudioManager::Frame() {
    for (auto& [id, playing] : playingAudios)
        if (!playing.empty() && !playing[0]->loop && !playing[0]->IsPlaying()) Recycle(id, playing.Take(0));
}

void VAudioManager::Recycle(int id, const Ref<AudioSource>& source) {
    if (auto idle = cacheAudios.Find(id))
        idle->push_back(source);
    else
        Log::Error("Recycle to cache audios error! name=={0}", id);
}

// ---- stopping ----
void VAudioManager::StopAudio(int id) {
    if (!IsAudioPlaying(id)) return;
    fades.Get(id).Stop();  // its sources may play something new at once
    for (const Ref<AudioSource>& source : std::exchange(playingAudios[id], {})) {
        if (GoesOnLater(id)) leftAt[id] = source->Time();
        source->Stop();
        Recycle(id, source);
    }
}

void VAudioManager::StopAudios() {
    for (auto& [id, playing] : playingAudios) StopAudio(id);
}
void VAudioManager::StopAudios(AudioType type) {
    for (auto& [id, playing] : playingAudios)
        if (!playing.empty() && GetAudioType(id) == type) StopAudio(id);
}
void VAudioManager::StopAudios(WhereAudioPlay scene) {
    for (auto& [id, playing] : playingAudios)
        if (!playing.empty() && GetAudioScenes(id) == scene) StopAudio(id);
}

// ---- switches and volume ----
void VAudioManager::MusicSetting(bool on) {
    isPlayMusic = on;
    PauseAndUnPauseAudios(!IsMusicAllowed());
}

void VAudioManager::MusicPause(bool pause) {
    isMusicPaused = pause;
    PauseAndUnPauseAudios(!IsMusicAllowed());
}

VAudioManager::Sources VAudioManager::PlayingMusic() const {
    Sources all;
    for (auto& [id, playing] : playingAudios)
        if (!playing.empty() && GetAudioType(id) != AudioType::Sound)
            all.insert(all.end(), playing.begin(), playing.end());
    return all;
}

void VAudioManager::PauseAndUnPauseAudios(bool pause) {
    for (const Ref<AudioSource>& source : PlayingMusic()) {
        if (pause) {
            source->Pause();
            continue;
        }
        source->UnPause();
        if (!source->IsPlaying()) source->Play();  // it was held
    }
}

void VAudioManager::AddOrSubAudiosVolume(AudioType type, float volume) {
    if (type == AudioType::Sound) soundVolume = volume;
    if (type != AudioType::Music) return;
    musicVolume = volume;
    for (const Ref<AudioSource>& source : PlayingMusic()) source->volume = volume;
}

// ---- fades ----
void VAudioManager::FadeOutAudioVolume(float seconds) {
    if (!IsMusicAllowed()) return;
    for (auto& [id, playing] : playingAudios)
        if (!playing.empty() && GetAudioType(id) != AudioType::Sound && playing[0]->IsPlaying())
            Fade(id, playing[0], seconds, {});
}

void VAudioManager::HandleMusicFadeStop() {
    if (!IsMusicAllowed()) return;
    int musicId = 0;
    Ref<AudioSource> music;
    for (auto& [id, playing] : playingAudios) {
        auto heard = std::ranges::find_if(playing, [](auto& source) { return source->IsPlaying(); });
        if (heard == playing.end() || GetAudioType(id) != AudioType::Music) continue;
        musicId = id;
        music = *heard;
    }
    if (!music) return;
    Log::Info("HandleMusicFadeStop audio Id:{0}", musicId);
    Fade(musicId, music, 1, [this, musicId] { StopAudio(musicId); });
}

void VAudioManager::Fade(int id, const Ref<AudioSource>& source, float seconds, Action callback) {
    fades.Get(id).Stop();
    fades[id] = StartRoutine(FadeOutAudioVolume(source, seconds, std::move(callback)));
}

Routine VAudioManager::FadeOutAudioVolume(Ref<AudioSource> source, float seconds, Action callback) {
    const float startVolume = source->volume;
    while (source->volume > 0) {
        source->volume = seconds > 0 ? std::max(0.f, source->volume - startVolume * Clock::delta / seconds) : 0;
        co_await NextFrame();
        if (!source) co_return;  // it was unloaded
    }
    source->Stop();
    source->volume = startVolume;
    callback();
}
