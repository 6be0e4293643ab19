// Reads films. The libraries for that are a hundred files, so what stands here is a module of its own, which is
// loaded for the first film. It knows nothing of the game.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

class Film {
public:
    static constexpr const char* Module = "film.so";
    static constexpr int SoundRate = 44100;  // pairs of samples a second: the left ear's, then the right one's

    struct Picture {
        double at = 0;  // seconds since the film began
        int width = 0, height = 0;
        std::vector<uint32_t> pixels;  // 0xAARRGGBB, row by row from the top
    };

    virtual ~Film() = default;
    virtual std::vector<int16_t> TakeSound() = 0;  // all of it, and exactly as long as the film
    virtual bool Read(Picture& next) = 0;          // false after the last
};

// The film from `firstPicture` on, for the caller to delete. What cannot be shown raises an error.
extern "C" Film* openFilm(const std::string& path, int firstPicture);
using OpenFilm = decltype(openFilm);
