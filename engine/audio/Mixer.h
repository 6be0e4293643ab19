// Adds up what is heard.
#pragma once
#include <mutex>

#include "engine/audio/AudioReader.h"

class Mixer {
public:
    struct Voice {
        const void* source = nullptr;
        int start = 0;  // a source that starts anew is another voice
        Shared<AudioClip> clip;
        double at = 0;  // seconds, where it begins
        float volume = 1, pitch = 1;
        bool loop = false;
    };
    // The game tells every frame what plays now; what it does not tell any more falls silent.
    void Play(const Voice& voice);
    void EndFrame();
    double TimeOf(const void* source, int start);  // seconds; 0 when it does not play

    void Render(int16_t* out, size_t count);  // on the sound card's thread: so many pairs

private:
    struct Playing {
        Voice voice;
        AudioReader reader;
        double at;         // in pairs
        float volume = 0;  // glides to the voice's: jumps would crackle
        bool told = true, over = false;
        size_t unforgotten = 0;  // pairs that were heard and are still in memory
    };
    void add(Playing& playing, size_t count);
    static void forgetNowAndThen(Playing& playing, size_t heard);
    void turnDownWhatIsTooLoud();
    std::mutex lock_;
    std::vector<Voice> told_;
    std::vector<Playing> playing_;
    std::vector<float> sum_;
    float gain_ = 1;
};
