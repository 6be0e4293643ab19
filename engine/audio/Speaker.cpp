#include "engine/audio/Speaker.h"

#include <fstream>

#include <SDL.h>
#include <unistd.h>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Application.h"
#include "engine/scene/World.h"

static SDL_AudioDeviceID card = 0;  // none
static std::ofstream recording;

static void fill(void*, Uint8* out, int bytes) {
    Speaker::Output().Render(reinterpret_cast<int16_t*>(out), static_cast<size_t>(bytes) / (2 * sizeof(int16_t)));
}

static SDL_AudioDeviceID openCard() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return 0;
    SDL_AudioSpec wanted{};
    wanted.freq = AudioClip::Rate;
    wanted.format = AUDIO_S16SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = fill;
    return SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
}

// Where there is no card, the system's sound library fills the terminal with its search for one.
static SDL_AudioDeviceID openQuietly() {
    const int terminal = dup(STDERR_FILENO);
    if (std::FILE* nowhere = std::fopen("/dev/null", "w")) {
        dup2(fileno(nowhere), STDERR_FILENO);
        std::fclose(nowhere);
    }
    const SDL_AudioDeviceID opened = openCard();
    dup2(terminal, STDERR_FILENO);
    close(terminal);
    return opened;
}

void Speaker::Open() {
    card = openQuietly();
    if (!IsOpen()) return Log::Warning("no sound: {0}", std::string(SDL_GetError()));
    World::Every(World::Render, [] { Output().EndFrame(); });
    Application::paused += [](bool now) { SDL_PauseAudioDevice(card, now); };
    Application::quitting += [] { Close(); };
    SDL_PauseAudioDevice(card, false);
}

void Speaker::Close() {
    if (card != 0) SDL_CloseAudioDevice(std::exchange(card, 0));
}

void Speaker::Record(const std::string& file) {
    recording.open(file, std::ios::binary | std::ios::app);
    World::Every(World::Render, [] {
        std::vector<int16_t> samples(2 * static_cast<size_t>(std::lround(Clock::realDelta * AudioClip::Rate)));
        Output().EndFrame();
        Output().Render(samples.data(), samples.size() / 2);
        recording.write(reinterpret_cast<const char*>(samples.data()),
                        static_cast<std::streamsize>(samples.size() * sizeof(int16_t)));
    });
}

bool Speaker::IsOpen() { return card != 0 || recording.is_open(); }

Mixer& Speaker::Output() {
    static Mixer mixer;
    return mixer;
}
