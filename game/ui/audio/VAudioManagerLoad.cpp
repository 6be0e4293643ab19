// How the sources come and go.
#include "game/resources/VResourceManager.h"
#include "game/ui/VLocalizationManager.h"
#include "game/ui/audio/VAudioManager.h"

static bool isMusic(Row<VTableAudio::Entry> row) { return static_cast<AudioType>(row->Type) == AudioType::Music; }
static bool isOf(WhereAudioPlay scene, Row<VTableAudio::Entry> row) { return row->Scenes == static_cast<int>(scene); }
static const std::string& language() { return VLocalizationManager::Instance()->CurrentLang(); }

// The suffix is part of the file name even for a row that is not localized: one named "x" is read
// from "Sound/x_en" in whatever language.
std::string VAudioManager::GetSuffix(int id) const {
    return GetAudioIsLocalization(id) ? Lower(language()) : kDefaultSuffix;
}

// ---- what is asked for ----
void VAudioManager::PreloadAudio(WhereAudioPlay scene) {
    // Common rows turn up again with each scene; PreloadAudioData turns away those that already
    // have a queue.
    for (auto row : VTableManager::GetAudio().entries)
        if (!isMusic(row) && (isOf(WhereAudioPlay::Commom, row) || isOf(scene, row))) PreloadAudio(row->Id);
}

// The return ends the search, so just the first fitting row in the table's order is loaded.
void VAudioManager::PreloadDefaultMusic(WhereAudioPlay scene, const Callback<>& callback) {
    for (auto row : VTableManager::GetAudio().entries)
        if (isMusic(row) && isOf(scene, row)) return PreloadAudio(row->Id, callback);
}

void VAudioManager::PreloadAudio(int id, const Callback<>& callback) {
    // An id without a row also calls back here at once, so a caller who counts on the answer is
    // not left waiting.
    if (PreloadAudioData(id)) return callback();
    const std::string name = GetAudioName(id) + "_" + GetSuffix(id);
    // The row's cache number says how many sources are made, and each of them reads the clip by
    // itself. PreloadAudioData must have run before, as name, suffix and number come from the row
    // it has noted.
    LoadSources(GetAudioCacheNum(id),
                {.id = id, .name = name, .path = GetAudioPath(name), .callback = callback, .reportsDamage = false});
}

void VAudioManager::PreloadAudioByPath(int id, const std::string& folder, const Callback<>& callback) {
    if (PreloadAudioData(id)) return callback();
    const std::string name = GetAudioName(id);
    // The folder may end with a slash or not: "a" and "a/" both give "a/name", and an empty one
    // gives the name alone. No language suffix is added here.
    const std::string path = folder + (folder.empty() || folder.ends_with('/') ? "" : "/") + name;
    Log::Info("preload audio by path:++++++++" + path);
    LoadSources(GetAudioCacheNum(id), {.id = id, .name = name, .path = path, .callback = callback});
}

void VAudioManager::PreloadHomeMusic(int id, const std::string& path, const Callback<>& callback) {
    if (PreloadAudioData(id)) return callback();
    // One source, whatever the row's cache number says.
    LoadSources(1, {.id = id, .name = GetAudioName(id), .path = path, .callback = callback, .callsWithoutClip = false});
}

// One whose first sources are still on their way counts as not loaded.
bool VAudioManager::PreloadAudioData(int id) {
    // A noted row is not enough: UnloadAudio drops the queue but leaves the row, and this is how
    // such an id gets loaded again.
    if (audioDatas.Has(id)) return cacheAudios.Has(id);
    auto row = VTableManager::GetAudioByID(id);
    if (!row) {
        Log::Warning("Preload audio error! Sound data not find. id=={0}", id);
        return true;
    }
    audioDatas[id] = row;
    return false;
}

// ---- from the template to the cache ----
void VAudioManager::LoadSources(int count, const Preload& preload) {
    // Shared by all the sources of this request, so it runs once for each of them and must not
    // keep anything of a single one.
    Callback<Ref<AudioSource>> made = own([this, preload](Ref<AudioSource> source) {
        if (source) {
            // The source gets its place below the manager only in SetAudioClip. A change of scenes
            // while its clip is still being read must not take it away.
            source->object->SurviveScenes();
            LoadClip(source, preload, false);
        } else if (preload.callsWithoutClip) {
            preload.callback();
        }
    });
    for (int i = 0; i < count; ++i)
        VResourceManager::CreateAsync<AudioSource>(std::string("Audio/") + kAudioTemplate, made);
}

// Gives a source its clip, with one more try at the same path. The first miss logs and calls this
// again with isRetry set; the second gives the source up. The callback waits for the outcome, so a
// retry does not make it come twice.
void VAudioManager::LoadClip(const Ref<AudioSource>& source, const Preload& preload, bool isRetry) {
    auto arrived = [=, this](Shared<AudioClip> clip) {
        if (gone()) return;
        if (clip) {
            // An empty clip is only logged. It still goes into the source like any other.
            if (preload.reportsDamage && clip->Length() == 0) Log::Error("audioClip load failed: {0}", preload.path);
            // The source is in the cache before the callback runs, so the callback already finds
            // it there.
            SetAudioClip(preload.id, source, clip, preload.name);
            preload.callback();
        } else if (!isRetry) {
            Log::Error("can't find audioClip: {0} in lang: {1}", preload.name, language());
            LoadClip(source, preload, true);
        } else {
            // This source never reached a queue, so nobody else would destroy it.
            Destroy(source->object);
            Log::Error("can't find audioClip: {0}", preload.path);
            if (preload.callsWithoutClip) preload.callback();
        }
    };
    VResourceManager::CreateAsync<AudioClip>(preload.path, own(arrived));
}

void VAudioManager::SetAudioClip(int id, const Ref<AudioSource>& source, const Shared<AudioClip>& clip,
                                 const std::string& name) {
    // The first source to arrive makes the queue, and from then on PreloadAudioData takes the id
    // for loaded. With a cache number of 3, two may still be on their way.
    cacheAudios[id].push_back(source);
    source->clip = clip;
    source->playAtStart = false;
    source->loop = IsAudioLoop(id);
    source->object->name = name;
    source->object->SetParent(object);
}

// ---- languages ----
void VAudioManager::LoadAudio(int id, const Callback<Shared<AudioClip>>& callback) {
    VResourceManager::CreateAsync<AudioClip>(GetAudioPath(GetAudioName(id) + "_" + GetSuffix(id)), callback);
}

// Gives the localized sources the clip of the current language. GetSuffix reads that language when
// the load is asked for, so it must have changed before this is called.
void VAudioManager::PreloadAudioWhenLanguageChange() {
    for (auto& [id, row] : audioDatas) {
        if (row->IsLocalization <= 0 || !cacheAudios.Has(id)) continue;
        // Sources go from one queue to the other while the clip is read: both get it at the same moment.
        LoadAudio(id, own([this, id = id](Shared<AudioClip> clip) {
            // When the new clip cannot be read, the sources keep the one they have.
            if (!clip || gone()) return;
            for (const Queues* queues : {&cacheAudios, &playingAudios})
                for (const Ref<AudioSource>& source : queues->Get(id)) source->clip = clip;
        }));
    }
}

// ---- unloading ----
void VAudioManager::UnloadAudio(int id) {
    Log::Info("[AudioManager]UnloadAudio :{0}", id);
    StopAudio(id);
    // Read after StopAudio, so that it also has whatever stopping put back into the queue.
    const Sources idle = cacheAudios.Get(id);
    for (int i = 0; i < idle.Count(); ++i) {
        Log::Info("[AudioManager]Destroy :{0}-{1}", id, i);
        Destroy(idle[i]->object);
    }
    cacheAudios.Remove(id);
}

void VAudioManager::UnLoadAudio(WhereAudioPlay scene) {
    // Unlike UnloadAudio, this forgets the rows too, so the next preload starts from the table
    // again. Sources that play are destroyed along with the idle ones. Each is taken out of its
    // queue first, which leaves no dead entries behind and ends the loop.
    audioDatas.RemoveWhere([&](int id, Row<VTableAudio::Entry> row) {
        if (!isOf(scene, row)) return false;
        for (Ptr<Sources> queue : {cacheAudios.Find(id), playingAudios.Find(id)})
            while (queue && !queue->empty()) Destroy(queue->Take(0)->object);
        return true;
    });
}

// SetAudioClip has put the sources below the manager, so they can still be found as its children
// once the dictionaries are empty.
void VAudioManager::RelaseAllAudios() {
    StopAudios();
    audioDatas.Clear();
    cacheAudios.Clear();
    playingAudios.Clear();
    while (object->ChildCount() > 0) Destroy(object->Child(object->ChildCount() - 1));
}
