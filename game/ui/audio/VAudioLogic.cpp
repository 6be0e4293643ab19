#include "game/ui/audio/VAudioLogic.h"

#include "engine/ui/Taps.h"
#include "engine/view/CalmFrame.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/ui/VLocalizationManager.h"
#include "game/ui/audio/VPlaySound.h"

LOGIC(VAudioLogic, 240);

static Ref<VAudioManager> audio() { return VAudioManager::Instance(); }

void VAudioLogic::registerEvents() {
    Init();
    Listen(Taps::heard, &VPlaySound::OnTap);
    audio()->PreloadAudio(WhereAudioPlay::Commom);  // there are buttons and dialogs before the home screen too
}

void VAudioLogic::Init() {
    for (auto row : VTableManager::GetAudio().entries)
        if (!audioNameToId.Has(row->Resource)) audioNameToId[row->Resource] = row->Id;
    Listen(VLocalizationManager::Instance()->LanguangeChangeEvent,
           [this](const std::string& lang) { OnLanguageChange(lang); });
}

void VAudioLogic::On(VSettingEvents::SoundEnabled& e) { audio()->SoundSetting(e.enabled); }
void VAudioLogic::On(VSettingEvents::MusicEnabled& e) { audio()->MusicSetting(e.enabled); }

// ---- loading ----
static constexpr WhereAudioPlay allScenes[] = {WhereAudioPlay::Commom, WhereAudioPlay::Lobby, WhereAudioPlay::Game};

void VAudioLogic::PreloadAllAudio() {
    for (auto scene : allScenes) audio()->PreloadAudio(scene);
}

// The home has just come, which is enough for one frame.
Routine VAudioLogic::PreloadInTurn() {
    for (auto scene : allScenes) {
        co_await NextFrame();
        co_await CalmFrame();
        audio()->PreloadAudio(scene);
    }
}

void VAudioLogic::On(GameEvents::FirstEnterMain&) {
    PlayHomeMusic(CurrentHouse);
    StartRoutine(PreloadInTurn());
}

void VAudioLogic::On(GameEvents::ResourceBundleDownloadDone& e) {
    if (e.bundleName == "sound") VResourceManagerEx::LoadBundle(VAssetBundleName("sound"), {[] { PreloadAllAudio(); }});
    if (e.bundleName == "music") VResourceManagerEx::LoadBundle(VAssetBundleName("music"));
}

void VAudioLogic::On(PetEvents::PreloadPetToyAudio& e) {
    Set<int> sounds;  // toys share them
    for (auto toy : e.toys)
        for (int id : toy->AudioId) sounds.Add(id);
    for (int id : sounds) audio()->PreloadAudioByPath(id, "Pet/ota/Sound/");
}

// The room that has come may play the same music as the one whose files go.
void VAudioLogic::On(GameEvents::UnloadAudio& e) {
    const bool wasHeard = audio()->IsAudioPlaying(e.AudioId) && audio()->GetAudioType(e.AudioId) == AudioType::Music;
    audio()->UnloadAudio(e.AudioId);
    if (wasHeard) PlayHomeMusic(CurrentHouse);
}

void VAudioLogic::OnLanguageChange(const std::string&) { audio()->PreloadAudioWhenLanguageChange(); }

// ---- sounds ----
void VAudioLogic::On(GameEvents::PlaySound& e) {
    PlayOrStopSound(e.audioName, true, e.volum, e.callback, e.loop, e.isFadeStopMusic, e.ignoreTimeScale);
}

void VAudioLogic::PlayOrStopSound(const std::string& name, bool isPlay, float volume, Callback<> callback, bool loop,
                                  bool isFadeStopMusic, bool ignoreTimeScale) {
    auto id = audioNameToId.Find(name);
    if (!id) return Log::Warning("Audio named " + name + " is not in audio table");
    if (!isPlay) return audio()->StopAudio(*id);
    bool started = bool(audio()->PlayAudio(*id, volume, std::move(callback), loop, ignoreTimeScale));
    if (started && isFadeStopMusic) audio()->HandleMusicFadeStop();
}

// ---- music ----
void VAudioLogic::PlayHomeMusic(int houseId) {
    auto shown = VRoomChapterHelper::OwnedHouses();
    auto house = shown ? shown->currentHouse() : nullptr;
    if (house && houseId < 1) houseId = house->id();
    std::string name = Format("music_house_bg_{0}", houseId), path = "Music/" + name;
    auto room = house && house->id() == houseId ? house->currentRoom() : nullptr;
    if (auto chosen = room && room->LatestFurBGM() != 0 ? VTableManager::GetAudioByID(room->LatestFurBGM()) : nullptr) {
        name = chosen->Resource;
        path = Format("Rooms/room{0}/music/{1}", room->id(), name);
    }

    const VResourceStatus state = VResourceManagerEx::CheckAssetState(path);
    const bool isMissing = state == VResourceStatus::None && !Resources::Has(path);
    if (houseId < 1 || !IsThere(state, false) || isMissing) return PlayMainMusic();
    if (!audioNameToId.Has(name)) return;
    if (IsPlaying(name))
        wantedMusic = name;
    else
        PlayWhenLoaded(name, path);
}

void VAudioLogic::PlayChallengeMusic() {
    const std::string name = "music_challenge", path = "Music/music_challenge";
    audio()->StopAudios();
    if (!audioNameToId.Has(name)) return;
    if (IsThere(VResourceManagerEx::CheckAssetState(path), false))
        PlayWhenLoaded(name, path);
    else
        PlayMainMusic();
}

// A running level keeps its own music.
void VAudioLogic::PlayWhenLoaded(const std::string& name, const std::string& path) {
    if (_isPlayingMatchMusic) return;
    wantedMusic = name;
    audio()->PreloadHomeMusic(audioNameToId.At(name), path, own([this, name] { PlayIfStillWanted(name); }));
}

// A load takes a while, and by then the player may be elsewhere.
void VAudioLogic::PlayIfStillWanted(const std::string& name) {
    if (wantedMusic != name || IsPlaying(name)) return;
    audio()->StopAudios();
    PlayOrStopSound(name, true);
}

void VAudioLogic::PlayMainMusic() { PlayDefaultMusic(WhereAudioPlay::Lobby, "music_main"); }

void VAudioLogic::PlayMatchMusic() {
    _isPlayingMatchMusic = true;
    PlayDefaultMusic(WhereAudioPlay::Game, "music_match");
}

void VAudioLogic::PlayDefaultMusic(WhereAudioPlay scene, const std::string& name) {
    wantedMusic = name;
    audio()->StopAudios();
    audio()->PreloadDefaultMusic(scene, own([this, name] { PlayIfStillWanted(name); }));
}

bool VAudioLogic::IsPlaying(const std::string& name) const {
    auto id = audioNameToId.Find(name);
    return id && audio()->IsAudioPlaying(*id);
}

// ---- holding it ----
void VAudioLogic::On(GameEvents::PauseMusic& e) {
    PauseOrResumeMusic(e.pause, e.where);
    if (e.pause && e.where == WhereSwitchMusic::game) _isPlayingMatchMusic = false;  // a level is won or lost
}

void VAudioLogic::PauseOrResumeMusic(bool pause, WhereSwitchMusic where) {
    whereSwitchMusic[where] = !pause;
    audio()->MusicPause(!CanPlayMusic());
}

bool VAudioLogic::CanPlayMusic() const {
    return std::ranges::all_of(whereSwitchMusic, [](auto& place) { return place.second; });
}
