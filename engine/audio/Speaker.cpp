#include "engine/audio/Speaker.h"

#include <atomic>

#include <SDL.h>
#include <SDL_mixer.h>
#include <unistd.h>

#include "engine/core/Log.h"
#include "engine/scene/Application.h"
#include "engine/scene/World.h"

static bool ready = false, open = false;
static std::atomic<bool> away = false;

// Where there is no card, the system's sound library fills the terminal with its search for one.
static bool openQuietly(int pairsAtOnce) {
    const int terminal = dup(STDERR_FILENO);
    if (std::FILE* nowhere = std::fopen("/dev/null", "w")) {
        dup2(fileno(nowhere), STDERR_FILENO);
        std::fclose(nowhere);
    }
    const bool isOpen = Mix_OpenAudioDevice(AudioClip::Rate, AUDIO_S16SYS, 2, pairsAtOnce, nullptr, 0) == 0;
    dup2(terminal, STDERR_FILENO);
    close(terminal);
    return isOpen;
}

static bool start(const char* driver) {
    constexpr int pairsAtOnce = 1024;
    if (driver) SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, driver, SDL_HINT_OVERRIDE);
    ready = openQuietly(pairsAtOnce);
    if (ready) return true;
    Log::Warning("no sound: {0}", std::string(SDL_GetError()));
    SDL_QuitSubSystem(SDL_INIT_AUDIO);  // else the next try keeps this driver
    return false;
}

// Instead of SDL's own channels, which know no pitch.
static void fill(void*, Uint8* out, int bytes) {
    if (away) return;  // it is silent by itself
    Speaker::Output().Render(reinterpret_cast<int16_t*>(out), static_cast<size_t>(bytes) / (2 * sizeof(int16_t)));
}

void Speaker::Open() {
    if (open) return;
    Close();
    open = start(nullptr);
    if (!open) return;
    static const bool known = [] {
        Application::paused += [](bool now) { away = now; };
        Application::quitting += [] { Close(); };
        return true;
    }();
    (void)known;
    World::Every(World::Render, [] { Output().EndFrame(); });
    Mix_HookMusic(fill, nullptr);
}

void Speaker::Close() {
    if (ready) {
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    ready = open = false;
}

bool Speaker::IsOpen() { return open; }

Mixer& Speaker::Output() {
    static Mixer mixer;
    return mixer;
}

void Speaker::Prepare() {
    if (!ready) start("dummy");
}

AudioClip::Samples Speaker::Decode(const std::string& path) {
    AudioClip::Samples samples;
    if (Mix_Chunk* chunk = Mix_LoadWAV(path.c_str())) {
        auto* first = reinterpret_cast<const int16_t*>(chunk->abuf);
        samples.assign(first, first + chunk->alen / sizeof(int16_t));
        Mix_FreeChunk(chunk);
    } else {
        World::Post(
            loose([path, why = std::string(SDL_GetError())] { Log::Error("{0} cannot be heard: {1}", path, why); }));
    }
    SDL_TLSCleanup();  // SDL keeps a text for errors on every thread
    return samples;
}
